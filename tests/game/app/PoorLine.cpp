#include "tests/game/app/PoorLine.h"

#include "game/net/NetController.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/Delivery.h"

#include <gtest/gtest.h>
#include <utility>
#include <vector>

using namespace engine;

namespace {

/// Which messages or commands are meant: those of one name, or all.
struct Which {
    std::string name;
    bool onlyAnswers = false;  // but for those to a log-in

    bool has(const std::string& other, bool isReply) const {
        if (onlyAnswers) return isReply && !other.starts_with("login");
        return name.empty() || name == other;
    }
};

/// Strikes these for as long as somebody keeps it. A name that has never come fails the test, which would prove nothing.
template <class... What>
struct Trouble {
    Trouble(Which which, std::function<void(What...)> strike) : which(std::move(which)), strike(std::move(strike)) {}
    ~Trouble() { EXPECT_TRUE(hasStruck || which.name.empty()) << which.name << " has not come over the poor line"; }

    bool strikes(const std::string& name, bool isReply, What... what) {
        if (!which.has(name, isReply)) return false;
        hasStruck = true;
        strike(what...);
        return true;
    }

    Which which;
    std::function<void(What...)> strike;
    bool hasStruck = false;
};

/// Takes messages off the line for as long as the result is kept. The others go on to the trouble that was there before, if that
/// is not over: either may end first.
std::shared_ptr<void> takeMessages(PracticeServer& server, Which which,
                                   std::function<void(const std::string&, const Dictionary*)> take) {
    auto trouble = std::make_shared<Trouble<const std::string&, const Dictionary*>>(std::move(which), std::move(take));
    server.carrier = [trouble = std::weak_ptr(trouble), others = std::move(server.carrier)](auto& name, auto* params,
                                                                                            bool isReply) {
        auto present = trouble.lock();
        if (present && present->strikes(name, isReply, name, params)) return;
        others ? others(name, params, isReply) : deliver(name, params);
    };
    return trouble;
}

/// Answers commands in the server's place for as long as the result is kept. The others go on in the same way.
std::shared_ptr<void> answerCommands(PracticeServer& server, std::string_view command, std::function<void(Reply&)> answer) {
    auto trouble = std::make_shared<Trouble<Reply&>>(Which{std::string(command)}, std::move(answer));
    server.doorkeeper = [trouble = std::weak_ptr(trouble), others = std::move(server.doorkeeper)](auto& command, Reply& reply) {
        auto present = trouble.lock();
        if (present && present->strikes(command, true, reply)) return false;
        return !others || others(command, reply);
    };
    return trouble;
}

/// Messages that arrive when nobody holds them back any more.
class Late {
public:
    ~Late() {
        for (auto& [name, params] : m_messages) deliver(name, params);
    }
    void add(const std::string& name, const Dictionary* params) {
        m_messages.emplace_back(name, static_cast<Dictionary*>(params->clone()));
    }

private:
    std::vector<std::pair<std::string, Ref<Dictionary>>> m_messages;
};

std::shared_ptr<void> holdMessages(PracticeServer& server, Which which) {
    auto late = std::make_shared<Late>();
    return takeMessages(server, std::move(which), [late](auto& name, auto* params) { late->add(name, params); });
}

std::shared_ptr<void> loseMessages(PracticeServer& server, Which which) {
    return takeMessages(server, std::move(which), [](auto&&...) {});
}

const Which allAnswers{.name = "", .onlyAnswers = true};

}  // namespace

PoorLine PoorLine::losing(PracticeServer& server, std::string_view name) {
    return PoorLine(loseMessages(server, {std::string(name)}));
}
PoorLine PoorLine::losingAnswers(PracticeServer& server) { return PoorLine(loseMessages(server, allAnswers)); }

PoorLine PoorLine::holding(PracticeServer& server, std::string_view name) {
    return PoorLine(holdMessages(server, {std::string(name)}));
}
PoorLine PoorLine::holdingAnswers(PracticeServer& server) { return PoorLine(holdMessages(server, allAnswers)); }

PoorLine PoorLine::unanswered(PracticeServer& server, std::string_view command) {
    return PoorLine(answerCommands(server, command, [](Reply& reply) { reply.withhold(); }));
}

PoorLine PoorLine::refusing(PracticeServer& server, std::string_view command, std::string_view errorCode) {
    return PoorLine(answerCommands(server, command, [code = std::string(errorCode)](Reply& reply) { reply.refuse(code); }));
}

void cutLine(PracticeServer& server) {
    server.isOpen = false;
    server.loseConnection();
}

void loseAnswerTo(PracticeServer& server, const std::function<void()>& request) {
    auto line = PoorLine::losing(server);
    request();
    PlayedGame::pass(0.1f);
    line.heal();
    server.loseConnection();
    PlayedGame::pass(0.2f);
    constexpr float longestPause = 16;  // before a line that has just been lost several times is made again
    EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }, longestPause + 4));
    PlayedGame::pass(0.5f);
}

void answerLate(PracticeServer& server, const std::function<void()>& request, const std::function<void()>& goOn) {
    auto line = PoorLine::holding(server);
    request();
    goOn();
    PlayedGame::pass(0.5f);
    line.heal();
    PlayedGame::pass(0.5f);
}

void answerAfterWheel(PracticeServer& server, const std::function<void()>& request, const std::function<void()>& goOn) {
    auto requestAndWait = [&] {
        request();
        PlayedGame::hurry(WaitInterface::longestOverScreen + 1);
    };
    answerLate(server, requestAndWait, goOn);
}

void hearNewsFirst(PracticeServer& server, const std::function<void()>& request) {
    auto line = PoorLine::holdingAnswers(server);
    request();
    PlayedGame::pass(0.3f);
    line.heal();
    PlayedGame::pass(0.3f);
}
