/*
 * Puts the music and effects switches into one small dialog, whose base class does the rest.
 */
#pragma once

#include "game/settings/options/SettingsList.h"
#include "game/texts/lord/Community.h"

/// Music and sounds.
class MusicSettingView : public SwitchDialog {
public:
    static MusicSettingView* create() { return engine::makeInitialised<MusicSettingView>(); }
    bool init() { return SwitchDialog::init(Text::soundSettings, {musicSwitch(), effectsSwitch()}); }
};
