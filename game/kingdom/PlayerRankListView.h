#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The best players by one measure, such as their power or how far they are in the campaign.
class PlayerRankListView : public PopupBaseView {
public:
    static PlayerRankListView* create(int kind) { return notBuilt("list the best players"); }
};
