/*
 * Declares the forge's popup; opening it or asking it for a guide node goes to notBuilt with a
 * phrase for what was wanted.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The forge.
class EquipSiteView : public PopupBaseView {
public:
    static EquipSiteView* create() { return notBuilt("open the forge"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial a place of the body"); }
};
