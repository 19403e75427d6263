#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Shows and opens a chest: the daily one for so many points, or for "0" that of a quest.
class DailyActiveBoxInfoView : public PopupBaseView {
public:
    static DailyActiveBoxInfoView* create(const std::string& points, int questId) { return notBuilt("open a chest of rewards"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial the chest's button"); }
};
