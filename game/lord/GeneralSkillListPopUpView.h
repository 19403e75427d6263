/*
 * Both methods hand notBuilt a phrase that names the wanted feature and return its result; the ids
 * and the node's name that they are given play no part.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A general's trees of skills, opened at one of them.
class GeneralSkillListPopUpView : public PopupBaseView {
public:
    static GeneralSkillListPopUpView* create(const std::string& generalUid, const std::string& abilityId = {},
                                             const std::string& skillId = {}) {
        return notBuilt("show the lord's skills");
    }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial the talents"); }
};
