#include "game/events/area/AllianceAreaActivity.h"

#include "game/events/ActivityController.h"
#include "game/kingdom/RankCommands.h"

bool AllianceAreaActivity::init() {
    (new GePTFRankInfoCommand())->sendAndRelease();
    return AreaEventView::init({
        .event = &ActivityController::areaEvent,
        .title = "event_57011",
        .description = "event_57011_info",
        .picture = "event_57011.png",
        .players = ActivityHistoryView::AreaPlayers,
        .alliances = ActivityHistoryView::AreaAlliances,
    });
}
