/*
 * Defines two named actions that draw on `Dice`: one opens either of two war views with an even
 * chance, the other starts the monsters' siege and opens the activity view right after, without
 * waiting for the answer.
 */
#include "game/alliance/commands/WarCommands.h"
#include "game/alliance/events/AllianceActivityView.h"
#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Whim visitWarRoom("goes to the war room", [](Dice& dice) {
    if (dice.percent(50)) openFullView(AllianceWarView::create());
    else openFullView(YuanJunDetailView::create());
});

const Whim callMonsters("calls the monsters", [](Dice&) {
    (new MonsterSiegeStartCommand)->sendAndRelease();
    openPopup(AllianceActivityView::create());
});

}  // namespace
