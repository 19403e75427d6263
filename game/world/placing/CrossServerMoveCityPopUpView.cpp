#include "game/world/placing/CrossServerMoveCityPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/placing/PlacementRules.h"

using namespace engine;

namespace {

/// The most food, and the most wood, that a city takes along.
int64_t mostCarried() { return state().accountK6; }

bool mustAbandonResources() {
    bool isLimited = state().accountK5 == 1;
    return isLimited && std::max(state().resourceInfo.food, state().resourceInfo.wood) > mostCarried();
}

}  // namespace

bool CrossServerMoveCityPopUpView::init(std::optional<Vec2> start) {
    observe("crossServerConfirm", &CrossServerMoveCityPopUpView::doClick);
    return MoveCityPopUpView::init(MoveCityType::City, 0, start, 0);
}

void CrossServerMoveCityPopUpView::onMoveCityClick() {
    if (PlacementRules::isCastleYoung()) openPopup(CrossServerAlertPopUpView::create());
    else CCCommonUtils::flyWarning(textFor(Text::onlySmallCastlesMove));
}

void CrossServerMoveCityPopUpView::doWhenHasItem(const CityMoveOrder& order) {
    auto leave = [this, order](Object*) {
        CityMoves::afterCrossCityMove(order);
        closeSelf();
    };
    if (mustAbandonResources())
        YesNoDialog::marchAlertShow(textFor(Text::askToAbandonResources, CC_CMDITOA(mostCarried())),
                                    Callback::create(this, leave));
    else leave(nullptr);
}

/// The other kingdom takes no gold: the item is bought first.
void CrossServerMoveCityPopUpView::doWhenUseMoney() {
    Waiting waiting;
    auto* use = Callback::create(this, &CrossServerMoveCityPopUpView::useTool);
    tools().buyTool(getMoveItemId(), 1, {.done = use, .quiet = true});
}

void CrossServerAlertPopUpView::bindLayout(LayoutBinder& layout) {
    layout.handler("onClickOKBtn", this, &CrossServerAlertPopUpView::onClickOKBtn);
    layout.handler("onClickCancelBtn", this, &CrossServerAlertPopUpView::closeSelf);
}

void CrossServerAlertPopUpView::onClickOKBtn() {
    closeSelf();
    post("crossServerConfirm");
}
