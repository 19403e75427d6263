/*
 * Updates ranking entries from one record and checks which fields each kind reads and which
 * survive an update. The weekly rankings are handled through their common base type.
 */
#include "game/models/world/RankInfo.h"
#include "host/server/Records.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(RankInfo, EachRankingOfTheWeekReadsItsOwnNumber) {
    // The numbers differ so that a wrong field shows up: the first two rankings have fields of
    // their own, the other three share count. Fighting power exceeds 32 bits and loses its
    // fraction.
    auto* data = recordOf({{"weekArmyKill", 1}, {"weekArmyDead", 2}, {"count", 3}, {"fightpower", "5000000000.9"}});
    AllianceWeekInfo* entries[] = {AllianceKillWeekInfo::create(), AllianceDeadWeekInfo::create(),
                                   AllianceEnemyKillWeekInfo::create(), AllianceEnemyPlunderKillWeekInfo::create(),
                                   ThroneKillWeekInfo::create()};
    const int values[] = {1, 2, 3, 3, 3};
    for (int i = 0; i < 5; ++i) {
        entries[i]->update(data, 60);
        EXPECT_EQ(entries[i]->weekValue, values[i]);
        EXPECT_EQ(entries[i]->fightpower, 5'000'000'000);
        EXPECT_EQ(entries[i]->refreshTime, 60);
    }
}

TEST(RankInfo, AnUpdateKeepsThePictureAndForgetsLeaderAndLevel) {
    auto* entry = AllianceKillWeekInfo::create();
    auto* data = recordOf({{"pic", "flag_3"}, {"leader", "Ada"}, {"allianceLevel", 4}});
    entry->update(data, 0);
    // An empty record clears leader and level, but the picture stays.
    entry->update(Dictionary::create(), 0);
    EXPECT_EQ(entry->pic, "flag_3");
    EXPECT_EQ(entry->leader, "");
    EXPECT_EQ(entry->allianceLevel, 0);
}

TEST(RankInfo, ASearchedPlayerWithoutKingdomHasNone) {
    auto* data = recordOf({{"lang", "en"}});
    Ref<PlayerSearchInfo> player = make<PlayerSearchInfo>(data);
    EXPECT_EQ(player->lang, "en");
    // Without a kingdom in the record the id is -1, not 0.
    EXPECT_EQ(player->serverId, -1);
}

}  // namespace
