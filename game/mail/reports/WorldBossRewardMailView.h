#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// What a fight with a boss has earned.
class WorldBossRewardMailView : public PopupBaseView {
public:
    static WorldBossRewardMailView* create(MailInfo* mail) { return notBuilt("show what a fight with a boss has earned"); }
};
