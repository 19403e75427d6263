/*
 * Notes the scene and the front view's number when made, and compares them with the present ones
 * later.
 */
#include "game/ui/popups/Whereabouts.h"

#include "game/app/SceneController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

/// Each opening has a higher number.
int frontView() {
    auto* view = popups().getCurrentPopupView();
    return view ? view->getViewID() : 0;
}

}  // namespace

Whereabouts::Whereabouts() : m_scene(currentScene()), m_frontView(frontView()) {}

// Greater, not unequal: if 7 was in front, 0 means that he has closed all, and he may still be led
// on; 8 means he has gone on.
bool Whereabouts::hasGoneOn() const { return currentScene() != m_scene || frontView() > m_frontView; }

void Whereabouts::replaceViews(const std::function<void()>& openNext) const {
    if (hasGoneOn()) openNext();
    else replaceAllViews(openNext);
}
