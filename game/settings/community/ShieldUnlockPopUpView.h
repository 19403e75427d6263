#pragma once

#include "game/settings/options/SettingsList.h"

/// The players whose messages the player has blocked.
class ShieldUnlockPopUpView : public SettingsList {
public:
    static ShieldUnlockPopUpView* create() { return engine::makeInitialised<ShieldUnlockPopUpView>(); }
    bool init();

private:
    void fill();
    void refreshView();
};
