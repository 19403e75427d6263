/*
 * Decides which buttons the throne's menu offers and what happens when they are pressed. `phase`
 * refines the phase of the throne war by the player's right to appoint, and `buttonsIn` maps the
 * result to a list of choices. The click handlers wrap the march or rally in a warning or in the
 * question about the shield before it may run.
 */
#include "game/world/throne/ThroneTile.h"

#include "game/kingdom/court/CheckKingdomView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/kingdom/KingdomOffices.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Wars.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/CityAttack.h"
#include "game/world/tiles/menus/TileActions.h"

using namespace engine;
using enum TileButtonState;

std::vector<TileMenu::Choice> ThroneTile::buttonsIn(Phase phase) const {
    Choice details{Details, Text::seatDetails}, ranks{Notice, Text::warRankings};
    switch (phase) {
        case Phase::Unknown: return {};
        case Phase::NotOpen: return {ranks, details};
        case Phase::Appointing: return {{Appoint, Text::appointToOffice}, ranks, details};
        case Phase::Peace: return {{Instructions, isKingHere() ? Text::ruleKingdom : Text::kingdomCourt}, ranks, details};
        case Phase::Defending:
            return {details, {Reinforce, Text::tileReinforce}, {Rally, Text::seatRally}, ranks, {ViewTroops, Text::armyOverview}};
        case Phase::Attacking:
            return {details, {Attack, Text::tileAttack}, {Rally, Text::tileRally}, ranks, {Scout, Text::tileScout}};
    }
}

// Appointing replaces any known phase when the player holds the throne and may choose its king. An
// unknown phase stays unknown, so that no buttons appear before the war's state is there.
WarTile::Phase ThroneTile::phase() const {
    auto ofWar = phaseOfThroneWar();
    bool mayAppoint = isSelfBuild() && KingdomOffices::mayChooseKingOf(tile().serverId);
    return ofWar != Phase::Unknown && mayAppoint ? Phase::Appointing : ofWar;
}

// While the player's shield still runs, the question about losing it takes the place of the
// first-time warning.
void ThroneTile::onClickOccupy(Action march) {
    if (player().protectEndTime > mapTime()) TileActions::atCostOfShield(std::move(march));
    else warnFirstTime(WorldCityType::Throne, Text::confirmAttack, std::move(march));
}

// The warning comes first in either case. Only a rally to a throne that isn't the player's own
// then goes on to the question about the shield.
void ThroneTile::onClickRally(Action rally) {
    warnFirstTime(
        WorldCityType::Throne, Text::rallyMarch, isSelfBuild() ? rally : [rally] { TileActions::atCostOfShield(rally); });
}

void ThroneTile::onClickSurpport(Action march) { warnFirstTime(WorldCityType::Throne, Text::tileReinforce, std::move(march)); }

// Uses the same test as the button's label in `buttonsIn`, so the screen that opens fits the words
// on the button.
void ThroneTile::onClickKing() {
    if (isKingHere()) openFullView(ManagerKingdomView::create());
    else openFullView(CheckKingdomView::create());
}

bool ThroneTile::isKingHere() const { return KingdomOffices::isPlayerKingOf(tile().serverId); }
