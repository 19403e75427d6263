/*
 * Finds an event by its id and makes the view for it; an unknown id gives null.
 */
#include "game/events/views/ActivityRwdView.h"

#include "game/events/ActivityController.h"

ActivityRwdView* ActivityRwdView::createByActId(const std::string& id) {
    auto* event = events().getActObj(id);
    return event ? create(event) : nullptr;
}
