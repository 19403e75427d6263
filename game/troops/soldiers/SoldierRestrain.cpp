/*
 * Shows a picture with a close button and keeps the tutorial guide informed: a tap is taken and
 * reported only while the guide stands at the step WhoBeatsWhom, whereas closing is reported at
 * any step.
 */
#include "game/troops/soldiers/SoldierRestrain.h"

#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

bool doesTutorialWaitForTap() { return GuideController::share()->getCurGuideID() == Step::WhoBeatsWhom; }

}  // namespace

void SoldierRestrain::bindLayout(LayoutBinder& layout) {
    layout.member("Image_1", m_picture);
    layout.member("Button_1", m_closeButton);
    layout.handler("onCloseClick", this, &SoldierRestrain::onCloseClick);
}

bool SoldierRestrain::onTouchBegan(Touch*) { return doesTutorialWaitForTap(); }

// The step is asked again, as the guide may have moved on since the touch began.
void SoldierRestrain::onTouchEnded(Touch*) {
    if (doesTutorialWaitForTap()) tellGuide("SR_tip");
}

void SoldierRestrain::onCloseClick() {
    playSoundEffect("cancel");
    closeSelf();
    tellGuide("SR_end");
}
