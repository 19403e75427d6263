#pragma once

#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// The page of an activity that a script draws.
class ActivityDetailView : public PopupBaseView {
public:
    /// Null while the activity's scripts are missing or out of date.
    static ActivityDetailView* create(const ActivityEventObj* event) {
        return engine::makeInitialised<ActivityDetailView>(event);
    }
    bool init(const ActivityEventObj* event);
};
