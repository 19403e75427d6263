/*
 * Checks how the practice server hands out rewards, counts time, adds up bonuses and picks an
 * item's use. The fixture sets the shared clock to a fixed moment before its server is built and
 * gives it back to the system afterwards, so days and hours come out alike on every run. The tests
 * hook their own callbacks into the server, let time pass or grant something, and compare what the
 * callbacks saw with the player's records. The last test needs no server and reads source files
 * instead.
 */
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace engine;

namespace {

/// What all answers stand on, with Rowena as the player.
struct AnswersTest : testing::Test {
    AnswersTest() { Clock::shared().setWallTime(1'700'000'000'000); }
    ~AnswersTest() override { Clock::shared().followSystem(); }

    PracticeServer server;
    ServerCity city{server};
};

TEST_F(AnswersTest, RewardsAreGivenAndToldWithTheirTotals) {
    int64_t wood = city.resources()->integer64("wood"), power = totalPowerOf(server);
    int had = city.item(200201)->integer("count");
    size_t pieces = server.player()->array("equip")->size();
    // Hooked to reward type 0 alone. The "seen" mark in the first granted entry below shows that
    // the hook may still change an entry before it is told.
    afterReward(server, 0, [](PracticeServer&, Dictionary& granted) { granted.set("seen", true); });

    // The factor 2 doubles amounts and pieces: 500 wood become 1000, 3 goods become 6, and one
    // piece of equipment becomes two entries. "broken" yields nothing and stops nothing, so the
    // five entries are 1 + 1 + 2 + 1.
    auto* granted = grant(server, *rewardsOf("0,0,500|7,200201,3|broken|14,1000002,1|9,0,10"), 2);
    ASSERT_EQ(granted->size(), 5u);
    EXPECT_EQ(writeJson(granted->object(0)), fmt::format(R"({{"type":0,"value":1000,"total":{},"seen":true}})", wood + 1000));
    EXPECT_EQ(granted->dictionary(1)->dictionary("value")->integer("count"), had + 6);
    EXPECT_EQ(granted->dictionary(1)->dictionary("value")->integer("rewardAdd"), 6);
    EXPECT_EQ(server.player()->array("equip")->size(), pieces + 2);
    EXPECT_EQ(totalPowerOf(server), power + 20);

    // Power was granted too, yet has no key among the totals. The two pieces of equipment must
    // differ in uuid, or they would be one piece told twice.
    auto* totals = totalsOf(*granted);
    EXPECT_THAT(totals->keys(), testing::ElementsAre("wood", "goods", "equip"));
    EXPECT_EQ(totals->integer64("wood"), city.resources()->integer64("wood"));
    EXPECT_NE(totals->array("equip")->dictionary(0)->text("uuid"), totals->array("equip")->dictionary(1)->text("uuid"));

    server.changePlayer("100000900");
    EXPECT_TRUE(grant(server, *rewardsOf("10,0,50"))->empty()) << "honour without an alliance";
    EXPECT_FALSE(server.player()->has("alliance"));
}

// A count at either end of the 64-bit range is taken for 0 before adding, so the result is 0 + 5 =
// 5. Adding to it as it stands would overflow.
TEST_F(AnswersTest, ADamagedNumberCountsAsNone) {
    auto& record = *recordOf({{"gold", INT64_MAX}, {"debt", INT64_MIN}});
    EXPECT_EQ(addTo(record, "gold", 5), 5);
    EXPECT_EQ(addTo(record, "debt", -5), -5);
}

TEST_F(AnswersTest, TimeIsCaughtUpWithOnce) {
    // A kind of work defined only here, so that no other handler can end it.
    constexpr int ownKind = 99;
    int days = 0, finished = 0, hours = 0;
    std::vector<int> raised;
    server.onNewDay([&](PracticeServer&) { ++days; });
    server.onTime([&](PracticeServer&) { hours += int(takePeriods(server.kept("test"), "counted", ServerTime::hour)); });
    onDeed(server, [&](PracticeServer&, const Deed& deed) {
        if (deed.kind == Deed::BuildingRaised) raised.push_back(deed.id);
    });
    defineWork(server, {ownKind},
               {.finish = [&](auto&, auto& work, auto&) { finished += work.integer("itemId"); }, .endsByItself = true});
    // Takes 7200 seconds, which are over at the third case, after 90 + 30 minutes. Its itemId is
    // added up: 7 means ended once, 14 would mean twice.
    city.start(city.openQueue(ownKind), recordOf({{"itemId", 7}}), 7200);

    struct Case {
        int minutes, days, hours, finished;
    };
    // Each row holds the minutes to step and the sums expected after it. The first log in counts
    // as a day, and midnight passes in the third row. Ten days at once add a single new day, but
    // all their 240 hours: 2 + 240 = 242. A step of 0 must change nothing.
    for (auto [minutes, allDays, allHours, allFinished] :
         {Case{0, 1, 0, 0}, {90, 1, 1, 0}, {30, 2, 2, 7}, {0, 2, 2, 7}, {10 * 24 * 60, 3, 242, 7}}) {  // from 22:13
        Clock::shared().step(minutes * 60);
        // "tomorrow" is in seconds, the server's time in milliseconds.
        int64_t untilTomorrow = server.logInData()->integer64("tomorrow") - ServerTime::now() / 1000;
        EXPECT_EQ(std::tuple(days, hours, finished), std::tuple(allDays, allHours, allFinished)) << minutes;
        EXPECT_TRUE(untilTomorrow > 0 && untilTomorrow <= 86400) << untilTomorrow;
    }
    EXPECT_THAT(raised, testing::ElementsAre(BuildingType::Wall));
}

TEST_F(AnswersTest, BonusesAddUpAndStatusesEnd) {
    double defence = bonusOf(server, 1030), building = bonusOf(server, Effect::BuildingSpeed);
    // Two of the three entries speak of effect 68, so the source adds 30 + 8 = 38, and the 50 is
    // passed over.
    addBonusSource(server, [](PracticeServer&, int effect) { return bonusIn("68;30|50;1|68;8", effect); });
    EXPECT_EQ(bonusOf(server, Effect::BuildingSpeed), building + 38);
    Clock::shared().step(4 * 3600);
    EXPECT_EQ(bonusOf(server, 1030), defence - 10);
}

TEST_F(AnswersTest, TheNarrowestUseOfAnItemHolds) {
    // From the narrowest kind to the widest. A second type of 0 is a given value here, not a
    // missing one: an item with type2 1 falls through to the use for the whole type.
    for (auto [kind, name] : {std::pair{ItemKind{.id = 5}, "id"}, {{90, 0}, "type2"}, {{90}, "type"}}) {
        defineItemUse(server, kind, [name](PracticeServer&, ItemUse& use) {
            use.effect.set("by", name);
            return true;
        });
    }
    // The last row has a type nobody defined, so applyItem returns false and leaves the effect
    // without a name.
    for (auto [id, type, type2, name] : {std::tuple{5, 90, 0, "id"}, {6, 90, 0, "type2"}, {6, 90, 1, "type"}, {6, 91, 0, ""}}) {
        Reply reply(Dictionary::create());
        auto* row = recordOf({{"id", id}, {"type", type}, {"type2", type2}});
        ItemUse use{*row, 1, *row, *reply.params, reply};
        EXPECT_EQ(applyItem(server, use), type == 90);
        EXPECT_EQ(use.effect.text("by"), name);
    }
}

// Searches the text of the sources, found relative to this file's own path, so comments and
// strings count as well as code.
TEST(Answers, NeverAskTheGame) {
    auto host = std::filesystem::path(__FILE__).parent_path() / "../../../host";
    for (auto* folder : {"answers", "server"}) {
        for (auto& file : std::filesystem::recursive_directory_iterator(host / folder)) {
            if (!file.is_regular_file()) continue;
            auto code = *readFile(file.path());
            for (auto* word :
                 {"GlobalData", "getInstance()", "PlayerObjects", "getCurVipValue", "ValueByNum(", "common/prices/Prices.h"})
                EXPECT_EQ(code.find(word), std::string::npos) << file.path() << " has " << word;
        }
    }
}

}  // namespace
