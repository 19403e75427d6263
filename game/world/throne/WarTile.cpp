/*
 * Runs what the menus of war buildings share: it works out a phase, lets the subclass name the
 * buttons that fit, and carries out the button that is tapped. The phase is worked out anew every
 * second, so the buttons follow the war while the menu is open. Orders that may need questions are
 * handed to the subclass as a closure, which does the deed and then closes the menu.
 */
#include "game/world/throne/WarTile.h"

#include "game/alliance/AllianceManager.h"
#include "game/kingdom/ranks/AllRankListPopUpView.h"
#include "game/models/State.h"
#include "game/texts/world/Wars.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/throne/WarBuildInfoPopUpView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum TileButtonState;

bool WarTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    m_title->setString(WorldTiles::getWorldNameByType(tile().cityType, tile().getMainIndex()));
    showPhase();
    everySecond(&WarTile::showPhase);
    addToParent();
    return true;
}

/// Shows the buttons that fit the war's phase. While the menu is open the war may begin or end, and the player's side may take
/// the seat: what he orders then is to hold it.
void WarTile::showPhase() {
    if (isClosing()) return;
    takeNewTarget();
    // Away from home the building counts as at peace, whatever its war is doing, so phase() is
    // asked only in the player's own kingdom.
    showButtons(buttonsIn(isAtHome() ? phase() : Phase::Peace));
}

WarTile::Phase WarTile::phaseIn(WorldActivityState state) const {
    if (state == WorldActivityState::Fighting) return isSelfBuild() ? Phase::Defending : Phase::Attacking;
    // Relies on the order of WorldActivityState: Closed and the values before it count as not
    // open, and the later ones, apart from Fighting, as peace.
    return state <= WorldActivityState::Closed ? Phase::NotOpen : Phase::Peace;
}

WarTile::Phase WarTile::phaseOfThroneWar() const {
    if (!world().activities.contains(WorldActivityType::ThroneWar)) return Phase::Unknown;
    return phaseIn(world().getKingActivityStateByType(WorldActivityType::ThroneWar));
}

bool WarTile::onClickButton(TileButtonState action) {
    if (action != Scout) playSoundEffect("currency");
    switch (action) {
        case Details: openPopup(WarBuildInfoPopUpView::create(tile())); return true;
        case Notice: openFullView(ThroneRankListPopUpView::create()); return true;
        case Scout: TileActions::scout(target()); return true;
        case ViewTroops: onTroopClick(); return false;
        // The result is false here, as for Reinforce and Rally, because the closure from thenClose
        // closes the menu once the subclass has called it.
        case Attack: onClickOccupy(march()); return false;
        case Reinforce: onClickSurpport(march()); return false;
        case Rally:
            if (TileActions::tellIfNoRallyIsPossible()) return true;
            onClickRally(thenClose([seat = target()] { alliances().openAllianceMassView(seat); }));
            return false;
        default:
            popups().removeAllPopupView();
            onClickKing();
            return true;
    }
}

int WarTile::getOwnerFlag() const { return !building().allianceId.empty() || !building().occupierUid.empty(); }

WarTile::Action WarTile::thenClose(Action action) {
    // The Ref keeps the menu alive for as long as the closure exists, so closeThis still has an
    // object to work on when the player answers late.
    return [menu = Ref(this), action = std::move(action)] {
        action();
        menu->closeThis();
    };
}

WarTile::Action WarTile::march() {
    // The order is put together at the tap and kept in the closure, so a late answer still sends
    // the troops to the point chosen then.
    return thenClose([order = MarchOrder{.point = target(), .ownerFlag = getOwnerFlag()}] { world().openMarchDeploy(order); });
}

void WarTile::onTroopClick() const {
    if (!TileActions::viewTroopInfo(tile().getMainIndex())) TileActions::refuse(Text::noOwnTroopsHere);
}
