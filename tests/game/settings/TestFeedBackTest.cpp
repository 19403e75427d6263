/*
 * Tests the survey in which a player comments on changes to the game. An edit reaches the
 * controller as a notification, is held there until sendCmd, and goes to the server as
 * "suggestion.save"; initFeedBack must have fetched the survey first. The server is scripted in
 * the first test, told to refuse in the second, and left to its own answers in the third.
 */
#include "engine/system/Json.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/community/TestFeedBackCommands.h"
#include "game/settings/community/TestFeedBackController.h"
#include "host/server/Records.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct TestFeedBackTest : RunningGame {
    static void comment(int index, const char* text) {
        auto* edit = recordOf({{"index", index}, {"suggestion", text}});
        CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("TESTFEEDBACK_DATACHANGE", edit);
    }
};

TEST_F(TestFeedBackTest, SendsTheLastCommentOnEachChangeOnce) {
    std::vector<std::string> saved;
    // The endTime of "5000" is expected back as 5, since the reply counts in milliseconds and the
    // controller in seconds.
    server.on("suggestion.get", [](const Dictionary&, Reply& reply) {
        reply.params = parseJsonDictionary(R"({"version": "1.2", "name": "Ann", "serverId": "4", "endTime": "5000",
            "suggestion": [{"index": "1", "content": "Walls", "suggestion": ""}, {"index": "2", "content": "Farms", "suggestion": ""}]})");
    });
    server.on("suggestion.save", [&](const Dictionary& request, Reply&) {
        saved.push_back(request.text("name") + request.text("serverId") + " " + request.text("index") + ": " +
                        request.text("suggestion"));
    });
    transport().setIsLogout(false);
    transport().connect();
    pass(0.5f);
    state().isInitFinish = true;

    feedback().initFeedBack();
    pass(0.2f);
    ASSERT_TRUE(feedback().getHasInit());
    EXPECT_EQ(feedback().getEndTime(), 5);
    // The survey has entries 1 and 2, so a comment on 3 must not count as one.
    comment(3, "Nobody asked");
    EXPECT_FALSE(feedback().getHasAtLeastOne());

    comment(2, "Too small");
    comment(2, "Too large");
    EXPECT_TRUE(feedback().getHasAtLeastOne());
    feedback().sendCmd();
    // Nothing has changed since the first sending, so the second must add no entry to saved.
    feedback().sendCmd();
    pass(0.2f);
    EXPECT_THAT(saved, ElementsAre("Ann4 2: Too large"));
}

TEST_F(TestFeedBackTest, ACommentThatWasRefusedGoesOutWithTheNext) {
    logInWithoutScene();
    feedback().initFeedBack();
    pass(0.2f);
    comment(1, "Too slow");
    refuse("suggestion.save", "busy");
    // A refused comment stays due, so the count of requests rises to 1 and then to 2 without a new
    // edit.
    for (int attempt = 1; attempt <= 2; ++attempt) {
        feedback().sendCmd();
        pass(0.2f);
        EXPECT_EQ(sent.count("suggestion.save"), attempt);
    }
}

TEST_F(TestFeedBackTest, ThePracticeServersSurveyIsOpenAndKeepsComments) {
    logInWithoutScene();
    // Saved before the survey is fetched, so the name and the comment can come back with the
    // server's answer.
    deliver(new TestFeedBackSaveCommand("1.0", 2, "Too slow", "Ann", 1));
    feedback().initFeedBack();
    pass(0.2f);
    EXPECT_GT(feedback().getEndTime(), unixTime());
    EXPECT_EQ(feedback().getName(), "Ann");
    EXPECT_TRUE(feedback().getHasAtLeastOne());
}

}  // namespace
