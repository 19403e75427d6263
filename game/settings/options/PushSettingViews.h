#pragma once

#include "game/settings/options/SettingsList.h"

/// One switch for all the notices that come while the game is closed.
class PushSettingTempView : public SwitchDialog {
public:
    static PushSettingTempView* create() { return engine::makeInitialised<PushSettingTempView>(); }
    bool init();
};

// Nothing in the game uses this class.
/// A switch for each kind of notice, and for its sound.
class PushSettingView : public SettingsList {
public:
    static PushSettingView* create() { return engine::makeInitialised<PushSettingView>(); }
    bool init();
};
