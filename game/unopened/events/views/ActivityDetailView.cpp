/*
 * Has the script controller build an activity's page and shows it centred with a close button;
 * without an event, valid scripts or a page there is no view.
 */
#include "game/unopened/events/views/ActivityDetailView.h"

#include "game/models/quests/ActivityInfo.h"
#include "game/scripts/LuaController.h"
#include "game/ui/popups/CloseButton.h"

using namespace engine;

bool ActivityDetailView::init(const ActivityEventObj* event) {
    auto* page = event && scripts().checkActLuaValid(event) ? scripts().createActivityView(event) : nullptr;
    if (!page) return false;
    setContentSize({640, 852});
    Rect box = page->getBoundingBox();
    // Shifts the box's middle to (320, 426), whatever the page's anchor: a box from x 0 to 600
    // moves right by 20.
    page->setPosition(page->getPosition() + Vec2{320 - (box.minX() + box.maxX()) / 2, 426 - (box.minY() + box.maxY()) / 2});
    addChild(page);
    addCloseButton(page);
    closeOnTapOutside(page);
    return true;
}
