#pragma once

#include "tests/game/app/PlayedGame.h"

#include <functional>
#include <memory>
#include <string>

/// What is wrong between game and server for as long as it lives. That may be so for one command or push, or for all:
///
///     auto line = PoorLine::unanswered(server, "mail.send");
///     tapText("Send");
///     line.heal();
///
/// Several of them may be so at once, and end in any order.
class PoorLine {
public:
    /// A good one, on which something may go wrong later.
    PoorLine() = default;

    /// The server does what it is asked. What it says to that is lost.
    static PoorLine losing(PracticeServer& server, std::string_view name = "");
    /// Only the server's news and the log-in data arrive.
    static PoorLine losingAnswers(PracticeServer& server);
    /// What the server says is long on its way. It arrives when the line heals.
    static PoorLine holding(PracticeServer& server, std::string_view name = "");
    /// The same, but the server's news and the log-in data are ahead of it.
    static PoorLine holdingAnswers(PracticeServer& server);
    /// The server hears nothing of what it is asked, and does not do it.
    static PoorLine unanswered(PracticeServer& server, std::string_view command = "");
    /// The player reads the text of this key, see `Refusal`.
    static PoorLine refusing(PracticeServer& server, std::string_view command, std::string_view errorCode);

    /// All is well before the end of its scope.
    void heal() { m_trouble = nullptr; }

private:
    explicit PoorLine(std::shared_ptr<void> trouble) : m_trouble(std::move(trouble)) {}

    std::shared_ptr<void> m_trouble;
};

/// The line is lost, and the server accepts no other until its `isOpen` is set again.
void cutLine(PracticeServer& server);

/// The server does what it is asked. Its answer is lost, and the game fetches its data anew.
void loseAnswerTo(PracticeServer& server, const std::function<void()>& request);

/// The answer to a request arrives when the player has gone on to something else.
void answerLate(PracticeServer& server, const std::function<void()>& request, const std::function<void()>& goOn);

/// The same, but the player has waited until the wheel over the screen has gone.
void answerAfterWheel(PracticeServer& server, const std::function<void()>& request, const std::function<void()>& goOn);

/// The news that a request causes come before its answer.
void hearNewsFirst(PracticeServer& server, const std::function<void()>& request);
