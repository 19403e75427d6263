/*
 * Fades a layout in when it enters and out before it leaves, or removes it at once if that cannot
 * play.
 */
#include "game/unopened/world/marches/AAreaBuildCCB.h"

void AAreaBuildCCB::onEnter() {
    if (auto* animation = getAnimationManager()) animation->play("FadeIn");
}

void AAreaBuildCCB::OnPlayOver() {
    auto* animation = getAnimationManager();
    if (!animation || !animation->play("FadeOut")) return OnRemoveSelf();
    animation->setCompletion(this, &AAreaBuildCCB::OnRemoveSelf);
}
