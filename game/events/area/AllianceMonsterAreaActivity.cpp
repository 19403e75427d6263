#include "game/events/area/AllianceMonsterAreaActivity.h"

#include "game/events/ActivityController.h"
#include "game/kingdom/RankCommands.h"

bool AllianceMonsterAreaActivity::init() {
    (new GeMAFRankInfoCommand())->sendAndRelease();
    return AreaEventView::init({
        .event = &ActivityController::monsterAreaEvent,
        .title = "event_57010",
        .description = "event_57010_info",
        .picture = "event_57010.png",
        .players = ActivityHistoryView::MonsterAreaPlayers,
        .alliances = ActivityHistoryView::MonsterAreaAlliances,
    });
}
