/*
 * Lets the player choose whether the alliance's teleport looks for a place on the territory or
 * near the leader. Both buttons pass their choice to `findPlace`, which may send the search to the
 * server and then closes the dialog. A tap outside closes it without a search.
 */
#include "game/alliance/territory/AllianceMoveCityConfirmView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/net/SendAndThen.h"
#include "game/ui/dialogs/CrossFightNotice.h"

using namespace engine;

bool AllianceMoveCityConfirmView::init() {
    if (!setLayout("AllianceMoveCityView")) return false;
    closeOnTapOutside(m_touchNode);
    alliances().closeWithMembership(this);
    return true;
}

void AllianceMoveCityConfirmView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode));
    layout.handler("onClickTerMoveBtn", this, &AllianceMoveCityConfirmView::onClickTerMoveBtn);
    layout.handler("onClickHeadMoveBtn", this, &AllianceMoveCityConfirmView::onClickHeadMoveBtn);
}

void AllianceMoveCityConfirmView::onClickTerMoveBtn() { findPlace(AlPointFindCommand::OnTerritory); }
void AllianceMoveCityConfirmView::onClickHeadMoveBtn() { findPlace(AlPointFindCommand::NearLeader); }

void AllianceMoveCityConfirmView::findPlace(AlPointFindCommand::Place place) {
    bool hasItem = toolOf(ItemId::AllianceMove).getCNT() > 0;
    // The cross fight is tested first, so its notice comes even to a player without the item. The
    // search goes out only when neither stands in the way, but the dialog closes in any case.
    if (!tellIfInCrossFight() && hasItem) sendAndWait(new AlPointFindCommand(place));
    closeSelf();
}
