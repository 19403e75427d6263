/*
 * Sets the shared area event screen up for the monster event, with its own event record, texts,
 * picture and winner lists, once a rank info command has been sent.
 */
#include "game/events/area/AllianceMonsterAreaActivity.h"

#include "game/events/ActivityController.h"
#include "game/kingdom/RankCommands.h"
#include "game/texts/events/Events.h"

bool AllianceMonsterAreaActivity::init() {
    (new GeMAFRankInfoCommand())->sendAndRelease();
    return AreaEventView::init({
        .event = &ActivityController::monsterAreaEvent,
        .title = Text::hordeEvent,
        .description = Text::hordeEventRules,
        .picture = "event_57010.png",
        .players = ActivityHistoryView::MonsterAreaPlayers,
        .alliances = ActivityHistoryView::MonsterAreaAlliances,
    });
}
