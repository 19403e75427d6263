#include "game/settings/community/QQGroupJoinView.h"

#include "game/base/java/CCDevice.h"
#include "game/models/State.h"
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
    if (isOffered()) CCDevice::joinQQGroup(state().gameSetText1);
}
