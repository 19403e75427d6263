/*
 * Tells what the player is looking at from the class of the frontmost popup alone, and picks by it
 * how a finished piece is presented.
 */
#include "game/equipment/forge/ForgeViews.h"

#include "game/base/News.h"
#include "game/equipment/EquipNewUseView.h"
#include "game/equipment/forge/EquipFinishView.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/equipment/News.h"
#include "game/items/workshop/ToolCreateView.h"
#include "game/models/city/QueueInfo.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

/// The view in front, if it is of that class.
template <class View>
View* shown() {
    // The cast of a null pointer is null, so without a popup nothing counts as shown.
    return dynamic_cast<View*>(popups().getCurrentPopupView());
}

}  // namespace

bool ForgeViews::isForgeOpen() {
    return shown<EquipSiteView>() || shown<EquipmentListView>() || shown<EquipmentCreateView>() || shown<EquipNewUseView>();
}

bool ForgeViews::isWorkshopShown(int queueType) {
    // Takes a view of either class; null, when something else is in front, counts as not opened.
    auto hasOpened = [](auto* view) { return view && view->hasOpened(); };
    if (queueType == QueueType::Forging) return hasOpened(shown<EquipmentCreateView>());
    return queueType == QueueType::Material && hasOpened(shown<ToolCreateView>());
}

void ForgeViews::showForged(int itemId) {
    auto* view = EquipFinishView::create(itemId);
    if (!view) return;
    if (!isForgeOpen()) return popups().pushPop(view, true);
    if (auto* wardrobe = shown<EquipNewUseView>()) {
        // The new view takes over the wardrobe's site, and the wardrobe's change is announced
        // before that view opens.
        view->setCurPopType(wardrobe->getSite());
        post(News::wardrobeChanged);
    }
    openPopup(view);
}
