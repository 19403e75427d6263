/*
 * Keeps the dragon battle up to date from server data, which may be partial: what a reply does not
 * name stays as it was. The table of ranks comes from the settings instead.
 */
#include "game/events/model/DragonBattleState.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/Fields.h"

using namespace engine;

void DragonBattleState::parssDragonData(const Dictionary* data) {
    if (!data) return;
    readPresent(data, {{"state", dragonState},
                       {"teamApplyState", dragonTeamApplyState},
                       {"fightBeginTime", gameClock(dragonFightBeginTime)},
                       {"applyEndTime", gameClock(dragonApplyEndTime)}});
    if (data->has("enemy")) dragonEnemy = data->dictionary("enemy");
}

// A later record with the same rank and level replaces the earlier one.
void DragonBattleState::initCatalog() {
    for (auto* item : recordsOf(groupFor("wa_rank")))
        dragonRankTable[item->text("rank") + "_" + item->text("level")] = make<DragonRankInfo>(item);
}
