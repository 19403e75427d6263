#pragma once

#include "engine/base/Object.h"

#include <set>
#include <string>

/// Remembers which of his allies' calls for help the player has answered. Those count no more, and the news that they need nobody
/// else must not be counted a second time.
class HelpCalls : public engine::Object {
public:
    static HelpCalls* getInstance();
    HelpCalls();

    void add(const std::string& id) { m_open.insert(id); }
    void answer(const std::string& id) { m_answered.insert(id); }
    void answerAll();
    /// Calls may wait of which nothing was heard, or an answer to all was refused.
    void doubtAnswers() { m_isOnlyOpenLeft = false; }
    /// A call has had all its help. Returns whether it has waited for the player until now.
    bool end(const std::string& id);

private:
    std::set<std::string> m_open;  // that have come since the server last told their number
    std::set<std::string> m_answered;
    bool m_isOnlyOpenLeft = false;  // he has answered all that there was
};

inline HelpCalls& helpCalls() { return *HelpCalls::getInstance(); }
