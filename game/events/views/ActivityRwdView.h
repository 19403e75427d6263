#pragma once

#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// The rewards of an activity that a script draws. It has nothing to show yet, and is therefore never made.
class ActivityRwdView : public PopupBaseView {
public:
    static ActivityRwdView* create(const ActivityEventObj* event) { return engine::makeInitialised<ActivityRwdView>(event); }
    static ActivityRwdView* createByActId(const std::string& id);
    bool init(const ActivityEventObj*) { return false; }
};
