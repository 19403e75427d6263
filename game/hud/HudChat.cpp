/*
 * Turns touches on the chat line into a change of channel or an open chat. The two icons hold the
 * state: changeChatChannel shows one and hides the other, and onChatBtnClick reads from them which
 * channel to open. A setting in GlobalData decides between the game's own chat view and the native
 * one.
 */
#include "game/hud/HudChat.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatView.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/MailService.h"
#include "game/models/ChatInfo.h"
#include "game/models/GlobalData.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr float swipeLength = 20;

}  // namespace

HudChat::HudChat(const HudNodes& nodes) : m_nodes(nodes) {
    nodes.bind("m_messageText", m_messageText);
    m_messageText->setString(textFor("105310"));
}

// A way of 30 picks the country, -30 the alliance, and anything from -20 to 20 counts as a tap.
// Without an alliance, the swipe opens the alliance chat and leaves the icons as they are; only
// then is the result false.
bool HudChat::onSwipe(float way) {
    if (way > swipeLength) {
        changeChatChannel(ChatChannel::Country);
    } else if (way >= -swipeLength) {
        onChatBtnClick();
    } else if (GlobalData::shared()->playerInfo.isInAlliance()) {
        changeChatChannel(ChatChannel::Alliance);
    } else {
        openChat(ChatChannel::Alliance);
        return false;
    }
    return true;
}

void HudChat::onChatBtnClick() { openChat(m_nodes.isVisible("m_allianceIcon") ? ChatChannel::Alliance : ChatChannel::Country); }

void HudChat::openChat(int channel) {
    int native = GlobalData::shared()->android_native_chat;
    logInfo("GlobalData::shared()->android_native_chat = {}", native);
    if (native != 1) openFullView(ChatView::create(channel), false);
    else
        ChatServiceVantor::showChatActivityFromGame(channel == ChatChannel::Alliance ? ServiceChannel::Alliance
                                                                                     : ServiceChannel::Country);
}

void HudChat::changeChatChannel(int channel) {
    // Other channels have no icon here and change nothing.
    if (channel == ChatChannel::Country || channel == ChatChannel::Alliance) showCountryIcon(channel == ChatChannel::Country);
}

void HudChat::showCountryIcon(bool country) {
    // While the native chat is on screen the icons stay as they are.
    if (GlobalData::shared()->android_native_chat == 1 && ChatServiceVantor::isChatShowing) return;
    m_nodes.setVisible("m_countryIcon", country);
    m_nodes.setVisible("m_allianceIcon", !country);
}
