#pragma once

#include "game/settings/options/SettingsList.h"

/// The ways to the game's pages in the social networks.
class SocialPopUpView : public SettingsList {
public:
    static SocialPopUpView* create() { return engine::makeInitialised<SocialPopUpView>(); }
    bool init();
    ~SocialPopUpView() override;
};
