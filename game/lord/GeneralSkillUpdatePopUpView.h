#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// One talent of the lord, to be learnt.
class GeneralSkillUpdatePopUpView : public PopupBaseView {
public:
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial a talent's buttons"); }
};
