/*
 * Gives tests a running game and a practice server whose answers they can set. What the game sends
 * passes through the server's wiretap into the journal `sent`. Delivering a command or a push
 * first empties both journals, then lets enough game time pass for the exchange, so that
 * afterwards they hold only what it caused.
 */
#include "tests/game/app/RunningGame.h"

#include "engine/system/Json.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetController.h"

using namespace engine;

namespace {

constexpr float thereAndBack = 0.1f;

}  // namespace

RunningGame::RunningGame(Size window) : PlayedGame(window) {
    // The wiretap writes into a member of this object, so it must not outlive it; the destructor
    // takes it off.
    server.wiretap = [this](const std::string& command, Dictionary* request) { sent.add(command, request); };
    auto* test = testing::UnitTest::GetInstance()->current_test_info();
    // The same test name gives the same number from 0 to 999 in each run of a build. The remainder
    // is taken before the cast, so it is not negative.
    nextPlace = int(std::hash<std::string_view>()(test->name()) % 1000);
}

RunningGame::~RunningGame() { server.wiretap = nullptr; }

// Text that is no JSON object fails the test, but still gives an empty dictionary, so callers need
// not check for null.
Dictionary* RunningGame::json(std::string_view text) {
    auto* parsed = dynamic_cast<Dictionary*>(parseJson(text));
    EXPECT_TRUE(parsed) << "this is no JSON: " << text;
    return parsed ? parsed : Dictionary::create();
}

void RunningGame::answerWith(std::string_view command, std::string_view json) {
    ASSERT_TRUE(parseJson(json)) << "this is no JSON: " << json;
    // The handler keeps its own copy of the text and parses it for each answer, so no two replies
    // share a dictionary.
    server.on(command, [json = std::string(json)](const Dictionary&, Reply& reply) { reply.params = parseJsonDictionary(json); });
}

void RunningGame::refuse(std::string_view command, std::string_view errorCode) {
    server.on(command, [code = std::string(errorCode)](const Dictionary&, Reply& reply) { reply.refuse(code); });
}

void RunningGame::deliver(CommandBase* command) {
    sent.clear();
    posted.clear();
    command->sendAndRelease();
    pass(server.delay + thereAndBack);
}

// The name is read before the command is sent, because sending also releases it. If no result has
// come when the delivery is over, the test fails and the caller gets a ConnectionLost result
// instead of null.
Ref<NetResult> RunningGame::ask(CommandBase* command) {
    auto heard = std::make_shared<Ref<NetResult>>();  // the answer may be later than the test
    command->setCallback(Callback::create(nullptr, [heard](Object* result) { *heard = static_cast<NetResult*>(result); }));
    auto name = command->getCommand();
    deliver(command);
    if (*heard) return *heard;
    ADD_FAILURE() << "nobody has heard how " << name << " ended";
    return NetResult::create(NetResult::ConnectionLost);
}

void RunningGame::deliverPush(std::string_view name, std::string_view json) {
    ASSERT_TRUE(parseJson(json)) << "this is no JSON: " << json;
    sent.clear();
    posted.clear();
    server.push(name, parseJsonDictionary(json));
    // A push goes one way without a request, so the server's delay is not added.
    pass(thereAndBack);
}

void RunningGame::fetchState() {
    transport().doubtState();
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }));
    pass(0.5f);
}

int countOf(int itemId) { return toolOf(itemId).getCNT(); }

// Moves only the share of science by what is missing. If all sources give 15, 5 of them by
// science, a value of 20 adds 5 to science and leaves the others alone.
void setBonus(int effect, float value) { state().scienceEffect[effect] += value - CCCommonUtils::getEffectValueByNum(effect); }
