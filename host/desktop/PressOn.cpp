/*
 * Searches the running scene for the button to press and sends it the event of a finished tap, as
 * long as the loading scene is current.
 */
#include "host/desktop/PressOn.h"

#include "engine/scene/Director.h"
#include "engine/widgets/Control.h"
#include "game/app/SceneController.h"

#include <ranges>

using namespace engine;

/// The one in front: of a notice, the opening story or the gate.
static Control* buttonThatLeadsOn(Node* node) {
    // A hidden node hides its whole branch, so nothing below it is searched.
    if (!node->isVisible()) return nullptr;
    if (auto* button = dynamic_cast<Control*>(node); button && node->getName() == "Button_1") return button;
    for (auto& child : node->getChildren() | std::views::reverse)
        if (auto* button = buttonThatLeadsOn(child)) return button;
    return nullptr;
}

bool pressOn() {
    if (scenes().currentSceneId != SceneController::Loading) return false;
    if (auto* button = buttonThatLeadsOn(Director::shared().getRunningScene())) button->sendEvent(ControlEvent::TouchUpInside);
    // True even when no button was found, for one may still appear.
    return true;
}
