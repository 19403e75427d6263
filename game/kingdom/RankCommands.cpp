#include "game/kingdom/RankCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"

using namespace engine;

namespace {

template <class Entry>
void refill(std::vector<CCSafeObject<Entry>>& list, const Dictionary* params, const char* key) {
    list.clear();
    for (auto* data : recordsOf(params->array(key))) {
        auto& entry = list.emplace_back(Entry::create());
        if constexpr (std::same_as<Entry, AllianceRankInfo>) entry->update(data);
        else entry->update(data, params->number("refreshTime") / 1000);
    }
}

}  // namespace

/// A reply without the player's place has none for him.
void RankListCommand::handleSuccess(Dictionary* params) {
    RankLists& lists = state();
    int ownPlace = params->integer("selfRanking");
    switch (m_list) {
        case Players:
            lists.playerRankSelf = ownPlace;
            refill(lists.playerRankList, params, "serverRanking");
            return post("server.rank", boxed(getCommand()));
        case Alliances:
            lists.allianceRankSelf = ownPlace;
            refill(lists.allianceRankList, params, "allianceRanking");
            break;
        case WeekKills:
            lists.allianceKillRankSelf = ownPlace;
            refill(lists.allianceKillRankWeek, params, "rankArr");
            break;
        case WeekLosses:
            lists.allianceDeadRankSelf = ownPlace;
            refill(lists.allianceDeadRankWeek, params, "rankArr");
            break;
        case Throne:
            lists.throneRankSelf = ownPlace;
            refill(lists.throneRankWeek, params, "rankArr");
            break;
        case EnemyKills: refill(lists.enemyKillRankWeek, params, "rankArr"); break;
        case EnemyPlunder: refill(lists.enemyPlunderRankWeek, params, "rankArr"); break;
        case DonatedEver: refill(lists.donateRankAll, params, "donateRank"); return post(getCommand());
        case DonatedToday: refill(lists.donateRankToday, params, "donateRank"); return post(getCommand());
        case DonatedThisWeek: refill(lists.donateRankWeek, params, "donateRank"); return post(getCommand());
    }
    post("alliance.rank", boxed(getCommand()));
}
