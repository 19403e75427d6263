/*
 * Tests the rewards for bought gold from both ends. The first test feeds the controller a made-up
 * event and adds points by hand; the second tells the server of a purchase and fetches the state,
 * so that the points come from there.
 */
#include "game/store/offers/RepayController.h"
#include "host/server/player/Deeds.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using PayBackTest = Agreeing<EventGame>;

TEST_F(PayBackTest, CountsOnlyRisingPointsWhileItIsOn) {
    repayEvents().initRepayInfo(json(fmt::format(R"({{"startTime": {}, "endTime": {}, "payPoint": 50, "payRewards": [
        {{"point": 1000, "reward": []}}, {{"point": 7}}, {{"point": 500, "reward": []}},
        {{"point": 100, "reward": [{{"type": 7, "value": 3}}, {{"type": 7, "value": {{"id": 9, "num": 2}}}}, {{"type": 6, "value": 4}}]}}]}})",
                                                 in(-5), in(50))));
    // The steps are sorted to 100, 500 and 1000, and the one without a reward is dropped. The
    // level is the index of the next step, held at the last: 999 gives 2, and so does 5000.
    for (auto [points, level] : {std::pair{0, 0}, {100, 1}, {999, 2}, {5000, 2}})
        EXPECT_EQ(repayEvents().getLVIndexByPoint(points), level);
    EXPECT_THAT(repayEvents().payRewards[0].rewards,
                ElementsAre(testing::FieldsAre(7, "9", 2, 1), testing::FieldsAre(6, "6", 4, 5)));
    repayEvents().addPoint(40);
    EXPECT_FALSE(repayEvents().getChangeLV());
    repayEvents().addPoint(300);
    EXPECT_TRUE(repayEvents().getChangeLV());
    // Passes the end set by in(50), so the 900 points are ignored.
    skip(60);
    repayEvents().addPoint(900);
    EXPECT_EQ(repayEvents().getNewPayPoint(), 300);
}

TEST_F(PayBackTest, PurchasesBringGiftsByMail) {
    auto mails = [&] { return server.player()->array("mails")->size(); };
    auto before = mails();
    tellDeed(server, {Deed::GoldBought, 0, 2600});
    fetchState();
    EXPECT_TRUE(repayEvents().isBegin());
    EXPECT_EQ(repayEvents().getNewPayPoint(), 2600);
    EXPECT_EQ(mails(), before + 2);
}

}  // namespace
