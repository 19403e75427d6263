/*
 * Declares a popup whose create builds no view but passes its purpose to notBuilt.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldCityInfo.h"

/// Tells of an event's boss.
class ActBossPopUp : public PopupBaseView {
public:
    static ActBossPopUp* create(WorldCityInfo&) { return notBuilt("tell of an event's boss"); }
};
