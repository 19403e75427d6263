/*
 * A command is fed a parsed reply through handleRecieve, or ended with callFail, and what its
 * hooks and its sender's callback hear is compared word for word. Both write into the one list,
 * heard, so the order between them is checked too.
 */
#include "engine/system/Json.h"
#include "game/net/CommandBase.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

/// Writes down what it and its sender hear. The reply's "ends" has it tell its sender something of its own.
class TellingCommand : public CommandBase {
public:
    TellingCommand() : CommandBase("tell") {
        setCallback(Callback::create(nullptr, [this](Object* told) {
            auto& result = dynamic_cast<NetResult&>(*told);
            heard.push_back(fmt::format("{}:{}", result.getErrorCode(), result.getParams()->text("note")));
        }));
    }

    std::vector<std::string> heard;

protected:
    void handleSuccess(Dictionary* params) override { hear("success", params); }
    void handleRefusal(Dictionary* params) override { hear("refusal", params); }
    void handleFailure() override { heard.emplace_back("failure"); }

private:
    void hear(const char* what, Dictionary* params) {
        heard.emplace_back(what);
        // Ending the command from inside a hook comes before the base class has told the sender
        // its own outcome, which must then not follow as a second one.
        if (params->has("ends")) callFail(NetResult::create(params->integer("ends")));
    }
};

TEST(CommandBaseTest, ItsSenderHearsOneOutcomeAndNoRefusalAsSuccess) {
    // An empty errorCode counts as success. A refusal reaches the sender as code 4, even if the
    // hook tries to end it with 0. An end with 2 still carries the reply's note.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"({"note": "a"})", {"success", "0:a"}},
        {R"({"note": "a", "errorCode": ""})", {"success", "0:a"}},
        {R"({"note": "a", "errorCode": "E1"})", {"refusal", "failure", "4:a"}},
        {R"({"note": "a", "errorCode": "E1", "ends": 0})", {"refusal", "failure", "4:a"}},
        {R"({"note": "a", "ends": 2})", {"success", "failure", "2:a"}},
    };
    for (auto& [params, expected] : cases) {
        auto* command = make<TellingCommand>();
        command->handleRecieve(parseJsonDictionary(fmt::format(R"({{"cmd": "tell", "params": {}}})", params)));
        EXPECT_EQ(command->heard, expected) << params;
    }
}

TEST(CommandBaseTest, TakesBackWhenNoAnswerComes) {
    auto* command = make<TellingCommand>();
    command->callFail(NetResult::create(NetResult::ConnectionLost));
    // There was no reply, so the note after the code is empty.
    EXPECT_THAT(command->heard, ElementsAre("failure", "24:"));
}

}  // namespace
