/*
 * Checks how many wishes a SacrificeInfo has left and how server replies change it, including
 * counts that are negative or too large.
 */
#include "game/models/lord/LordInfo.h"
#include "host/server/Records.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(SacrificeInfo, CountsTheWishesThatAreLeft) {
    struct Case {
        int free, made, fromItem, left;
        bool canWishForFree;
    };
    // Wishes from items come on top of the free ones left: 3 - 1 + 2 = 4. Wishes made beyond the
    // free ones do not use up the items, so 3, 5 and 2 leave 2. Without items an overdraft shows
    // as -1 however large it is, a negative item count acts as 0, and a sum beyond 32 bits stops
    // at INT32_MAX.
    const Case cases[] = {{3, 1, 2, 4, true},
                          {3, 3, 0, 0, false},
                          {3, 4, 0, -1, false},
                          {3, 6, 0, -1, false},
                          {3, 5, 2, 2, true},
                          {3, 3, -3, 0, false},
                          {2'000'000'000, -2'000'000'000, 5, INT32_MAX, true}};
    for (auto& [free, made, fromItem, left, canWishForFree] : cases) {
        SCOPED_TRACE(made);
        SacrificeInfo pool;
        pool.prayCountFree = free;
        // Made equals the maximum, which is why canPray stays false in all cases.
        pool.prayCount = pool.prayCountMax = made;
        pool.setPrayCountFromItem(fromItem);
        EXPECT_EQ(pool.getLeftFreeCount(), left);
        EXPECT_EQ(pool.canFreePray(), canWishForFree);
        EXPECT_FALSE(pool.canPray());
    }
}

TEST(SacrificeInfo, AReplyKeepsWhatItDoesNotName) {
    auto* data = recordOf({{"goldwood", "20"}, {"isSteelOpen", "0"}, {"freeFromItem", "-1"}, {"ct", "5000000000999"}});
    SacrificeInfo pool;
    pool.isReady = false;
    pool.parse(data);
    EXPECT_EQ(pool.ct, 5'000'000'000);
    // The reply's -1 is raised to 0.
    EXPECT_EQ(pool.freeFromItem, 0);
    EXPECT_TRUE(pool.isReady);
    // An empty reply keeps the amounts and the closed steel, but ct falls back to 0.
    pool.parse(Dictionary::create());
    EXPECT_EQ(pool.goldWood, 20);
    EXPECT_TRUE(pool.isSteelClosed);
    EXPECT_EQ(pool.ct, 0);
}

}  // namespace
