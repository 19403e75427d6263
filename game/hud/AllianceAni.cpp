/*
 * Loads the alliance button's layout and starts its animation; init fails if the layout cannot be
 * loaded.
 */
#include "game/hud/AllianceAni.h"

#include "game/ui/layout/CCBLoadFile.h"

bool AllianceAni::init() {
    if (!CCBLoadFile("AllianceBtnAni", this, this)) return false;
    if (auto* animation = getAnimationManager()) animation->play("showAni");
    return true;
}
