#pragma once

#include "game/settings/options/SettingsList.h"

/// The language of the game, and those that the chat is to translate.
class LanguageSettingView : public SettingsList {
public:
    static LanguageSettingView* create() { return engine::makeInitialised<LanguageSettingView>(); }
    bool init();
};
