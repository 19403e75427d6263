#pragma once

#include "game/chat/KeptWords.h"

#include <limits>

class CommandBase;
class NetResult;

/// What the player has last said in some place, as the server tells it. It is asked for page by page, until the pages reach back
/// to the time in question: others may have said a lot since.
class LastWords {
public:
    explicit LastWords(const WordsBox& place);

    const WordsBox& place() const { return m_place; }
    CommandBase* askForPage() const;
    void addPage(const NetResult& answer);

    /// Finds words that were said since then, and strikes them out: a line stands for what was sent once. `arrivedAt` is 0 where
    /// nobody knows it.
    bool strikeOut(const std::string& words, int64_t sentAt, int64_t arrivedAt);
    bool reachBackTo(int64_t time) const;
    /// Whether there is nothing left to ask for.
    bool areAll() const;
    /// Whether the player was not heard if his words are not among these. Of a chat or a room the server may have forgotten the
    /// older lines.
    bool proveSilenceAt(int64_t time) const;

    /// How many seconds the game's clock is from the server's, at most.
    static constexpr int64_t clocksDiffer = 10;

private:
    struct Line {
        std::string words;
        int64_t time;
        bool isOwn;
    };

    std::vector<Line> linesIn(const engine::Dictionary* answer) const;
    bool isRoomWhole() const;

    WordsBox m_place;
    int m_newest = 0;  // the number of a chat room's last line
    std::vector<Line> m_own;
    int64_t m_oldest = std::numeric_limits<int64_t>::max();  // when the oldest line was said
    int m_lines = 0, m_pages = 0;                            // read so far
    bool m_isAtEnd = false, m_isUnanswered = false;
};
