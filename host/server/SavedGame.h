#pragma once

#include "engine/base/Values.h"
#include "host/server/FolderLock.h"

#include <future>
#include <string>

class PracticeServer;

/// Keeps all that a practice server knows in a file, for as long as it lives: soon after commands, now and then, and at the end.
/// The file is replaced in one step, so players and world always fit together, and a failure leaves the last good one. The
/// server's clock is kept with them, and goes on from there.
class SavedGame : public engine::Object {
public:
    /// Gives a server that nobody has played on yet what the folder has. A damaged file is set aside. A newer
    /// version's stays, and is an obstacle.
    SavedGame(PracticeServer& server, const std::string& folder);
    ~SavedGame() override;

    /// Why nothing can be kept in the folder, and what to do about it; empty when all is well.
    const std::string& obstacle() const { return m_obstacle; }
    /// When the game that was found had been saved; 0 for a new one.
    int64_t savedAt() const { return m_savedAt; }

    /// Why nothing is saved any more, until somebody has told the player and empties it.
    std::string untoldTrouble;

private:
    void load();
    void setAside();
    void keepTime();
    void saveIfDue();
    void save();
    void finishWriting();

    PracticeServer& m_server;
    std::string m_path;
    FolderLock m_lock;
    std::string m_obstacle;
    int64_t m_savedAt = 0;
    int64_t m_deviceTime = 0;  // when it was last looked at
    double m_lastTry = 0;      // on the scheduler's clock
    int m_answersSaved = 0;
    std::future<int> m_writing;  // its error number
    bool m_isFailing = false;
};
