#pragma once

#include "game/settings/options/SettingsList.h"
#include "game/ui/popups/ReturnTitleUI.h"

/// The players whose messages the player has blocked.
class ShieldUnlockPopUpView : public SettingsList {
public:
    static ShieldUnlockPopUpView* create() { return engine::makeInitialised<ShieldUnlockPopUpView>(); }
    bool init();

private:
    void refreshView();
};
