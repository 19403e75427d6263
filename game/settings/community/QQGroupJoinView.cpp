/*
 * Invites the player to a QQ group: a tap closes the popup and then asks the device to open the
 * group named in the game's state.
 */
#include "game/settings/community/QQGroupJoinView.h"

#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool QQGroupJoinView::init() { return setLayout("QQGroupJoinView"); }
bool QQGroupJoinView::isOffered() { return state().gameSetK1; }

void QQGroupJoinView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panel, m_closeBtn));
    layout.handler("onCloseClick", this, &QQGroupJoinView::closeWithSound);
    layout.handler("gotoJoinQQGroup", this, &QQGroupJoinView::gotoJoinQQGroup);
}

void QQGroupJoinView::gotoJoinQQGroup() {
    playSoundEffect("currency");
    closeSelf();
    // The offer is checked again at the tap; without it the popup just closes. After closeSelf()
    // only static methods and shared state are used.
    if (isOffered()) join(state().gameSetText1);
}

void QQGroupJoinView::join(const std::string& group) {
    if (!CCDevice::joinQQGroup(group)) CCCommonUtils::flyWarning(textFor(Text::playersGroupNotOpened));
}
