#pragma once

#include "engine/base/Object.h"

#include <set>
#include <string>

/// Tells which calls for help still count among those that wait for the player. The server gives their number, but the news that
/// a call has had all its help comes also to those who have answered it, and must not be counted off a second time.
class HelpCalls : public engine::Object {
public:
    static HelpCalls* getInstance();
    HelpCalls();

    void add(const std::string& id) { m_open.insert(id); }
    void answer(const std::string& id);
    void answerAll();
    /// Forgets the calls, of which only the number is known from here on: the player has left their alliance, or missed news of
    /// them.
    void forgetOpen() { m_open.clear(); }
    /// Takes back the answer to all calls, which the server has refused.
    void forgetAnswers() { m_settled.clear(); }
    /// Ends a call that has had all its help. Returns whether it has waited for the player until now.
    bool end(const std::string& id);

private:
    void compareNumber();

    std::set<std::string> m_open;     // that have come in this session; of earlier ones only the number is known
    std::set<std::string> m_settled;  // need the player no more
};

inline HelpCalls& helpCalls() { return *HelpCalls::getInstance(); }
