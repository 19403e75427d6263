#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Spends win points on the skills of a fight between kingdoms.
class UseCKFSkillView : public PopupBaseView {
public:
    static UseCKFSkillView* create() { return notBuilt("offer the skills of a fight between kingdoms"); }
};
