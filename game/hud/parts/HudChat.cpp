/*
 * Keeps one line of chat up to date and leads from it into the full chat. Which channel is shown
 * isn't stored in a member: the visibility of m_allianceIcon is the state, and taps and updates
 * both read it. A swipe goes through changeChatChannel, which turns the icon first and then fills
 * in the line from the game's own chat or from Java's. Both sources end in showLine.
 */
#include "game/hud/parts/HudChat.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/window/ChatView.h"
#include "game/common/texts/NameTexts.h"
#include "game/hud/UIComponent.h"
#include "game/mail/MailService.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Exactly 20 either way is still a tap; 21 changes the chat.
constexpr float swipeLength = 20;
constexpr int longestLine = 50;  // characters

std::string previewOf(const ChatInfo& message) {
    // Name and alliance count towards the limit too, so a long name leaves less room for the
    // message. Line breaks are dropped without a space in their place.
    auto line = nameWithAlliance(message.asn, message.name) + ": " + message.msg;
    std::erase(line, '\n');
    return shortened(line, longestLine);
}

}  // namespace

HudChat::HudChat(const HudNodes& nodes) : m_nodes(nodes) {
    nodes.bind("m_messageText", m_messageText);
    m_messageText->setString(textFor(Text::sayHelloInChat));
}

bool HudChat::onSwipe(float way) {
    // Tells the chat service first, also when a player without an alliance ends up in the window
    // instead of a new line.
    if (std::abs(way) > swipeLength)
        ChatServiceVantor::m_channelType = way > 0 ? ServiceChannel::Country : ServiceChannel::Alliance;
    if (way > swipeLength) {
        changeChatChannel(ChatChannel::Country);
    } else if (way >= -swipeLength) {
        onChatBtnClick();
    } else if (player().isInAlliance()) {
        changeChatChannel(ChatChannel::Alliance);
    } else {
        openChat(ChatChannel::Alliance);
        return false;
    }
    return true;
}

void HudChat::onChatBtnClick() { openChat(m_nodes.isVisible("m_allianceIcon") ? ChatChannel::Alliance : ChatChannel::Country); }

void HudChat::openChat(int channel) {
    int native = state().android_native_chat;
    logInfo("GlobalData::shared()->android_native_chat = {}", native);
    // The two windows number their channels differently, hence the translation; whatever isn't the
    // alliance opens the country's chat in Java's.
    if (native != 1) openFullView(ChatView::create(channel));
    else
        ChatServiceVantor::showChatActivityFromGame(channel == ChatChannel::Alliance ? ServiceChannel::Alliance
                                                                                     : ServiceChannel::Country);
}

void HudChat::changeChatChannel(int channel) {
    // Must come before the line is updated: both update methods return at once unless the icon
    // already stands for their channel.
    if (channel == ChatChannel::Country || channel == ChatChannel::Alliance) showCountryIcon(channel == ChatChannel::Country);
    if (ChatServiceVantor::enableNativeChat) refreshChatInfo(channel);
    else updateChatInfo(channel);
    bool isJavaChat = ChatServiceVantor::enableNativeChat || state().android_native_chat == 1;
    // Only the game's own chat fetches lines here, and not before the game's data are complete.
    if (!isJavaChat && state().isInitFinish) chat().fetchMissedLines(channel);
}

void HudChat::updateChatInfo(int channel) {
    if (state().android_native_chat == 1 || !isShown(channel)) return;
    logDebug("UIComponent::updateChatInfo");
    auto* lines = chat().linesOf(channel);
    showLine(channel, lines->empty() ? nullptr : &lines->back());
}

void HudChat::refreshChatInfo(int channel) {
    if (!ChatServiceVantor::enableNativeChat || ChatServiceVantor::isChatShowing || !isShown(channel)) return;
    // A copy, since the next lines change it for display and the chat's own message must stay as
    // it is.
    ChatInfo line = channel == ChatChannel::Country ? chat().m_lastCountryMsg : chat().m_lastAllianceMsg;
    if (channel == ChatChannel::Alliance) line.asn.clear();
    if (ChatServiceVantor::isStickMsg(line.msg)) line.msg = "[" + textFor(Text::chatSticker) + "]";
    // A seqId of 0 or less stands for no message, and brings the greeting.
    showLine(channel, line.seqId > 0 ? &line : nullptr);
}

bool HudChat::isShown(int channel) const {
    return channel == (m_nodes.isVisible("m_allianceIcon") ? ChatChannel::Alliance : ChatChannel::Country);
}

void HudChat::showLine(int channel, const ChatInfo* line) {
    bool mayRead = channel == ChatChannel::Country || player().isInAlliance();
    // A line with neither name nor text leaves the label as it was.
    if (!line || !mayRead) m_messageText->setString(textFor(Text::sayHelloInChat));
    else if (!line->name.empty() || !line->msg.empty()) m_messageText->setString(previewOf(*line));
}

void HudChat::showCountryIcon(bool country) {
    // Behind Java's chat the icons stay, and with them the channel that isShown accepts.
    if (UIComponent::isBehindJavaChat()) return;
    m_nodes.setVisible("m_countryIcon", country);
    m_nodes.setVisible("m_allianceIcon", !country);
}
