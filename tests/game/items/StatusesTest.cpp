/*
 * Follows timed statuses from their start to their end, and the castle skin, which is kept under a
 * status number of its own. The tests move the clock or use an item, let time pass so that
 * requests are answered, and compare `m_statusItems` and `statusEndTime` with the requests sent
 * and the server's `effectState`.
 */
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "host/server/ServerCity.h"
#include "tests/game/login/Downloading.h"

using namespace engine;

namespace {

struct StatusesTest : Downloading {
    StatusesTest() {
        logInWithoutScene();
        // Leaves time for the answer to what the log-in asked; the first test relies on the
        // statuses being there.
        pass(0.1f);
    }

    // Changes the game alone, not the server. Skin and end are both in place before the check that
    // puts the skin in force.
    static void startSkin(const ToolCustomSkin& skin, int seconds) {
        tools().m_customSkins[skinStatus] = skin;
        state().statusEndTime[skinStatus] = double(gameTime() + seconds);
        tools().checkMaincityCustom();
    }

    static constexpr int skinStatus = 510000;
    static constexpr int attack = 2, defence = 3;  // further kinds, besides those of `StatusKind`
};

TEST_F(StatusesTest, ThoseThatAreOverAreReportedOneASecond) {
    EXPECT_THAT(tools().m_statusItems, testing::ElementsAre(testing::Key(attack), testing::Key(defence)))
        << "the log-in has asked for them";
    // Seven hours put both statuses behind at once, yet the first wait must end with a single
    // request; the second follows within the next 2.2 seconds.
    Clock::shared().step(7 * 3600);
    ASSERT_TRUE(passUntil([this] { return sent.count("effects.remove") == 1; }));
    EXPECT_TRUE(sent.has("effects.remove", R"({"statusId": 500200})"));
    hurry(2.2f);
    EXPECT_EQ(sent.count("effects.remove"), 2);
    EXPECT_TRUE(tools().m_statusItems.empty());
    for (int status : {500200, 500300}) EXPECT_FALSE(server.player()->dictionary("effectState")->has(status));
}

TEST_F(StatusesTest, OneThatBeganInThisSessionIsReportedToo) {
    constexpr int shieldItem = 200601, shield = 500000;
    tools().addTool(shieldItem, 1);
    ASSERT_TRUE(tools().useTool(shieldItem));
    pass(0.1f);
    EXPECT_EQ(tools().m_statusItems.at(StatusKind::Protection)->integer("id"), shield);
}

TEST_F(StatusesTest, WhatIsLeftOfOneGoesOnInTheNextOfItsKind) {
    constexpr int dayOfAttack = 200612, forEightHours = 500200, forADay = 500201;
    auto& ends = *server.player()->dictionary("effectState");
    // Read before the item is used: the new status has another number but takes over the time
    // left, so it ends a day after the old end and not a day from now.
    int64_t end = ends.integer64(forEightHours) + 24 * ServerTime::hour;
    // The bag gets the uuid the server gave its item, so that the request names one the server
    // has.
    tools().addTool(dayOfAttack, 1, ServerCity(server).addItem(dayOfAttack, 1).text("uuid"));
    ASSERT_TRUE(tools().useTool(dayOfAttack));
    pass(0.1f);
    EXPECT_EQ(ends.integer64(forADay), end);
    EXPECT_EQ(tools().m_statusItems.at(attack)->integer64("endTime"), end);
}

TEST_F(StatusesTest, ASkinWaitsForItsPicturesAndEndsInTime) {
    auto files = Downloads::packFiles("skin_1", "downloads/ckf_map");
    files["dresource/skinparticle/skin_1.config"] = "count=3\n";
    startSkin({downloads.offerNamedPack("skin_1", files), "skin_1", "", ""}, 3600);
    // Naming another pack must not end the wait for this one.
    tools().setMaincityCustom("another_pack");
    EXPECT_FALSE(tools().canChangeSkin());
    finishDownloads();
    hurry(2.5f);
    EXPECT_TRUE(tools().canChangeSkin());
    EXPECT_EQ(tools().m_skinConfig["count"], "3");
    skip(3600);
    EXPECT_EQ(tools().getMaincitySkin(), "");
}

TEST_F(StatusesTest, ASkinIsOnlyCancelledWhenTheServerAgrees) {
    // No skin is on yet, so this must send nothing; the count of one further down would otherwise
    // be two.
    tools().cancelCustomSkin();
    startSkin({"", "", "checksum", "banners"}, 3600);
    EXPECT_FALSE(tools().canChangeSkin());
    refuse("status.remove", "refusal_not_allowed");
    tools().cancelCustomSkin();
    pass(0.1f);
    EXPECT_EQ(sent.count("status.remove"), 1);
    EXPECT_EQ(tools().getMaincitySkin(), "banners");

    // Once the server agrees, the skin and its end time go together.
    answerWith("status.remove", "{}");
    tools().cancelCustomSkin();
    pass(0.1f);
    EXPECT_EQ(tools().getMaincitySkin(), "");
    EXPECT_FALSE(state().statusEndTime.contains(skinStatus));
}

}  // namespace
