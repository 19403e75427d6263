/*
 * Gives the dragon views their few reactions: they change the hud on entering, one sets a title,
 * and one leaves on a tap outside its board.
 */
#include "game/legacy/dragons/DragonViews.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void DragonBornView::onEnter() { hud().showResourceBar(true); }

bool DragonMakeEggView::init() {
    setTitleName(textFor(Text::chooseWhatToForge));
    return setLayout("DragonMakeEggView");
}

void DragonInfoView::onEnter() { hud().hideReturnBtn(); }

bool DragonInfoView::onTouchBegan(Touch* touch) { return !isSeenAt(m_buildBG, touch->getLocation()); }

// The end of the touch is checked as well, so a drag that begins outside and ends on the board
// does not close the view.
void DragonInfoView::onTouchEnded(Touch* touch) {
    if (isSeenAt(m_buildBG, touch->getLocation())) return;
    playSoundEffect("cancel");
    leaveView(this);
}

void DragonUpgradeView::onEnter() { hud().showResourceBar(true); }
