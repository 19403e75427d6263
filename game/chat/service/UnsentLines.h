#pragma once

#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>
#include <vector>

class CommandBase;
struct WordsBox;

/// What the player has written in the chat service's screens while there was no line to the server. It goes out by itself once
/// there is one. The device keeps it, too, for the phone may end the game before: then it goes out after the next log-in. When
/// that takes too long, or he plays elsewhere by then, he reads that it was not sent; the service still shows it.
class UnsentLines : public engine::Object {
public:
    static UnsentLines* getInstance();
    UnsentLines();

    /// Returns a number by which the command knows its line.
    int hold(const CommandBase& command, const WordsBox& readers);
    /// Forgets a line that has gone out.
    void release(int number);
    /// Forgets a line that has waited for too long, and tells the player.
    void giveUp(int number);
    /// Sends what the device has kept from the last time, now that the player is in again. He is told if it is too late for some
    /// of it.
    void sendThoseOfLastTime();

private:
    struct Line {
        int number;
        CCSafeObject<engine::Dictionary> record;
    };

    void save() const;

    std::vector<Line> m_lines;
    std::vector<CCSafeObject<engine::Dictionary>> m_ofLastTime;
    int m_lastNumber = 0;
    std::string m_storeKey;
};
