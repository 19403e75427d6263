#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of a fight with a boss.
class WorldBossMailView : public PopupBaseView {
public:
    static WorldBossMailView* create(MailInfo* mail) { return notBuilt("show the report of a fight with a boss"); }
};
