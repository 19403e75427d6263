#pragma once

#include "game/settings/options/SettingsList.h"

/// All switches of the game itself.
class InnerSettingView : public SettingsList {
public:
    static InnerSettingView* create() { return engine::makeInitialised<InnerSettingView>(); }
    bool init();
};
