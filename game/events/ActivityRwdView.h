#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The rewards of an activity that a script draws.
class ActivityRwdView : public PopupBaseView {
public:
    /// Null when no activity of this id runs.
    static ActivityRwdView* createByActId(const std::string& id) { return notBuilt("show the rewards of a scripted activity"); }
};
