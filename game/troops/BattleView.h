#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string>

/// Lets the player choose the soldiers of a march.
class BattleView : public PopupBaseView {
public:
    static BattleView* create(int ownIndex, int targetIndex, int haveOwner, float timeFactor, int maxSoldiers, int marchType,
                              int waitIndex, const std::string& teamUuid, int rallyTargetType) {
        return notBuilt("choose the soldiers of a march");
    }
};
