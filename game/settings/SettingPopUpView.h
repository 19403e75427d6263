#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The settings and what belongs to the account.
class SettingPopUpView : public PopupBaseView {
public:
    static SettingPopUpView* create() { return notBuilt("open the settings"); }
};
