/*
 * Loads the glow's layout and starts its animation "showAni" at once.
 */
#include "game/unopened/hud/AllianceAni.h"

bool AllianceAni::init() {
    if (!setLayout("AllianceBtnAni")) return false;
    getAnimationManager()->play("showAni");
    return true;
}
