/*
 * Sends wishes as bare commands, without a view, and checks gold, stone and the pool's readiness
 * after a grant and after a refusal.
 */
#include "game/unopened/buildings/pool/WishCommands.h"
#include "game/unopened/News.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/storm/Agreeing.h"

namespace {

using WishTest = Agreeing<EventGame>;

TEST_F(WishTest, WishesAreFreeAtFirst) {
    auto gold = player().gold, stone = state().resourceInfo.stone;
    EXPECT_TRUE(ask(new SacrificeBuyCommand(Resource::Stone, 0, 900))->isSuccess());
    EXPECT_TRUE(posted.has(News::wishGranted, R"({"resource": "1"})"));
    EXPECT_GE(state().resourceInfo.stone, stone + 900);
    // The same free wish fails the second time. The next one offers 20 gold, and exactly 20 are
    // taken.
    EXPECT_FALSE(ask(new SacrificeBuyCommand(Resource::Stone, 0, 900))->isSuccess());
    deliver(new SacrificeBuyCommand(Resource::Stone, 20, 900));
    EXPECT_EQ(player().gold, gold - 20);
}

TEST_F(WishTest, ARefusedWishCostsNothing) {
    auto gold = player().gold;
    // Readiness is cleared first, so the last check proves that the refusal sets it again.
    state().sacrificeInfo.isReady = false;
    // The refusal carries a gold of 1, which must not become the player's amount.
    answerWith("user.pray", R"({"errorCode": "refusal_not_yet", "gold": 1})");
    EXPECT_FALSE(ask(new SacrificeBuyCommand(Resource::Food, 10, 500))->isSuccess());
    EXPECT_TRUE(sent.has("user.pray", R"({"resource": 3, "gold": 10, "num": 500})"));
    EXPECT_EQ(player().gold, gold);
    EXPECT_TRUE(state().sacrificeInfo.isReady);
}

}  // namespace
