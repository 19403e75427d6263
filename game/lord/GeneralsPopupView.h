/*
 * Each method returns the result of notBuilt, which gets a phrase for the feature; which guide
 * node is asked for makes no difference.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The profile of the player's lord.
class GeneralsPopupView : public PopupBaseView {
public:
    static GeneralsPopupView* create() { return notBuilt("show the profile of the lord"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial the parts of the profile"); }
};
