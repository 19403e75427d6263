#pragma once

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/kingdom/News.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/models/world/RankLists.h"

/// A leaderboard: where its places are kept, and how a reply tells them.
template <class Entry>
struct RankBoard {
    std::vector<CCSafeObject<Entry>> RankLists::*places;
    int RankLists::*ownPlace = nullptr;  // null for a board that the player has no place in
    const char* key = "rankArr";
    NewsName news = News::alliancesRanked;  // tells that the board is filled

    const auto& entries() const { return state().*places; }
    int placeOfPlayer() const { return ownPlace ? state().*ownPlace : 0; }

    /// Fills the board from a reply. One that doesn't tell the player's place has none for him.
    void refill(const engine::Dictionary& reply) const {
        if (ownPlace) state().*ownPlace = reply.integer("selfRanking");
        auto& list = state().*places;
        list.clear();
        for (auto* data : recordsOf(reply.array(key))) {
            auto& entry = list.emplace_back(Entry::create());
            if constexpr (std::same_as<Entry, AllianceRankInfo>) entry->update(data);
            else entry->update(data, reply.number("refreshTime") / 1000);
        }
    }
};

/// Commands that rank by different things may share a board: it holds what was asked for last.
namespace RankBoards {

inline constexpr RankBoard players{&RankLists::playerRankList, &RankLists::playerRankSelf, "serverRanking", News::lordsRanked};
inline constexpr RankBoard alliances{&RankLists::allianceRankList, &RankLists::allianceRankSelf, "allianceRanking"};

inline constexpr RankBoard weekKills{&RankLists::allianceKillRankWeek, &RankLists::allianceKillRankSelf};
inline constexpr RankBoard weekLosses{&RankLists::allianceDeadRankWeek, &RankLists::allianceDeadRankSelf};
inline constexpr RankBoard enemyKills{&RankLists::enemyKillRankWeek};
inline constexpr RankBoard enemyPlunder{&RankLists::enemyPlunderRankWeek};
inline constexpr RankBoard throne{&RankLists::throneRankWeek, &RankLists::throneRankSelf};

inline constexpr RankBoard donatedEver{&RankLists::donateRankAll, nullptr, "donateRank", News::allDonorsRanked};
inline constexpr RankBoard donatedToday{&RankLists::donateRankToday, nullptr, "donateRank", News::todaysDonorsRanked};
inline constexpr RankBoard donatedThisWeek{&RankLists::donateRankWeek, nullptr, "donateRank", News::weeksDonorsRanked};

}  // namespace RankBoards
