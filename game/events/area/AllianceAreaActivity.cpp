/*
 * Fills the shared area event screen with the texts, picture, event record and winner lists of one
 * event, after sending a command for its rank info.
 */
#include "game/events/area/AllianceAreaActivity.h"

#include "game/events/ActivityController.h"
#include "game/kingdom/RankCommands.h"
#include "game/texts/events/Events.h"

bool AllianceAreaActivity::init() {
    (new GePTFRankInfoCommand())->sendAndRelease();
    return AreaEventView::init({
        .event = &ActivityController::areaEvent,
        .title = Text::palaceWarEvent,
        .description = Text::palaceWarEventRules,
        .picture = "event_57011.png",
        .players = ActivityHistoryView::AreaPlayers,
        .alliances = ActivityHistoryView::AreaAlliances,
    });
}
