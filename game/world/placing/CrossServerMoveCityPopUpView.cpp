#include "game/world/placing/CrossServerMoveCityPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/WorldMap.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/News.h"
#include "game/world/placing/PlacementRules.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// The most food, and the most wood, that a city takes along.
int64_t mostCarried() { return state().accountK6; }

bool mustAbandonResources() {
    bool isLimited = state().accountK5 == 1;
    return isLimited && std::max(state().resourceInfo.food, state().resourceInfo.wood) > mostCarried();
}

std::string questionOfAbandoning() { return textFor(Text::askToAbandonResources, CC_CMDITOA(mostCarried())); }

/// Whether anybody is out who must come home: also fishermen and those who fetch goods from villages, though they don't count as
/// marches otherwise.
bool isAnybodyOut() {
    return std::ranges::any_of(world().marches, [](auto& entry) { return entry.second.isOwn(); });
}

/// Whether something keeps the player in his kingdom, which he is told before he pays for the move.
bool tellIfUnableToLeave() {
    const char* obstacle = !PlacementRules::isCastleYoung() ? Text::onlySmallCastlesMove
                           : player().isInAlliance()        ? Text::leaveAllianceFirst
                           : isAnybodyOut()                 ? Text::troopsOutPreventMove
                                                            : nullptr;
    if (obstacle) CCCommonUtils::flyWarning(textFor(obstacle));
    return obstacle;
}

}  // namespace

bool CrossServerMoveCityPopUpView::init(std::optional<Vec2> start) {
    observe(News::leavingKingdomConfirmed, &CrossServerMoveCityPopUpView::doClick);
    return MoveCityPopUpView::init(MoveCityType::City, 0, start, 0);
}

void CrossServerMoveCityPopUpView::onMoveCityClick() {
    if (!tellIfUnableToLeave()) openPopup(CrossServerAlertPopUpView::create());
}

void CrossServerMoveCityPopUpView::doWhenHasItem(const CityMoveOrder& order) {
    if (!mustAbandonResources()) return leaveKingdom(order);
    auto* leave = Callback::create(this, [this, order](Object*) { leaveKingdom(order); });
    if (auto* dialog = YesNoDialog::show(questionOfAbandoning(), leave)) dialog->showCancelButton();
}

void CrossServerMoveCityPopUpView::leaveKingdom(const CityMoveOrder& order) {
    CityMoves::afterCrossCityMove(order, [kept = Ref(this)] { kept->onPlaced(); });
}

std::string CrossServerMoveCityPopUpView::questionOfPrice() const {
    return mustAbandonResources() ? questionOfAbandoning() : MoveCityPopUpView::questionOfPrice();
}

/// Buys the item first, since the other kingdom takes no gold. By the time it comes, the player may look at another kingdom.
void CrossServerMoveCityPopUpView::doWhenUseMoney() {
    int item = getMoveItemId(), tile = getTileIndex(), kingdom = player().currentServerId;
    auto use = [=, this, kept = Ref(this)] {
        leaveKingdom({.point = tile, .goodsId = toolOf(item).uuid});
        return true;
    };
    buyForUse(item, 1,
              {.use = use, .tellIfHindered = [=] { return player().currentServerId != kingdom || tellIfUnableToLeave(); }});
}

void CrossServerAlertPopUpView::bindLayout(LayoutBinder& layout) {
    layout.handler("onClickOKBtn", this, &CrossServerAlertPopUpView::onClickOKBtn);
    layout.handler("onClickCancelBtn", this, &CrossServerAlertPopUpView::closeSelf);
}

void CrossServerAlertPopUpView::onClickOKBtn() {
    closeSelf();
    post(News::leavingKingdomConfirmed);
}
