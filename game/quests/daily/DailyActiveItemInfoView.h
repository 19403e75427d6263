#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// One of today's tasks.
class DailyActiveItemInfoView : public PopupBaseView {
public:
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial a task's button"); }
};
