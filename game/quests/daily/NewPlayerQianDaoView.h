#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The gifts of a new player's first seven days.
class NewPlayerQianDaoView : public PopupBaseView {
public:
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial today's gift"); }
};
