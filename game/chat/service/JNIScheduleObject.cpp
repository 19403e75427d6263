/*
 * Leads the player from the chat service's screens into the game and back. An action is parked by
 * setActionAfterResume, onResume schedules the follow-up steps, and handleResume runs the action
 * and starts watching popups if a return is wanted. Once the popups are down to the remembered
 * count, goBackToNewMailList reopens the right screen. The steps share m_action, the waiting flag
 * and the statics of ChatServiceVantor, so their order matters.
 */
#include "game/chat/service/JNIScheduleObject.h"

#include "engine/scene/Scheduler.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/Exporting.h"
#include "game/hud/UIComponent.h"
#include "game/mail/MailService.h"
#include "game/net/NetController.h"
#include "game/ui/News.h"

using namespace engine;

JNIScheduleObject* JNIScheduleObject::getInstance() { return PlayerObjects::get<JNIScheduleObject>(); }

void JNIScheduleObject::runAfter(float seconds, void (JNIScheduleObject::*step)(float)) {
    Scheduler::shared().scheduleOnce(this, step, seconds);
}

void JNIScheduleObject::setActionAfterResume(DeferredAction action) {
    logInfo("setActionAfterResume: actionAfterResume={}", action.actionAfterResume);  // the rest names another player
    m_action = std::move(action);
}

void JNIScheduleObject::onResume(int channel) {
    logInfo("onResume: actionAfterResume={}  chatType={}", m_action.actionAfterResume, channel);
    // Stored first, because the delayed steps take no argument but the time and read the channel
    // from here.
    ChatServiceVantor::m_channelType = channel;
    ChatServiceVantor::noteClosed();
    // The action goes first, at 0.01 s against 1 s for the others: updateMailCell must already see
    // the isChatDialogNeedBack that handleResume sets.
    if (!m_action.actionAfterResume.empty()) runAfter(0.01f, &JNIScheduleObject::handleResume);
    if (ServiceChannel::isChat(channel)) runAfter(1, &JNIScheduleObject::showLatestMessage);
    if (ServiceChannel::isMail(channel)) runAfter(1, &JNIScheduleObject::updateMailCell);
    ChatServiceVantor::notifyReturnGame();
}

void JNIScheduleObject::handleResume(float) {
    if (!isPlayerIn()) return;  // the player has been logged out meanwhile
    logInfo("JNIScheduleObject::handleResume {}", m_action.actionAfterResume);
    ChatServiceVantor::isChatDialogNeedBack = true;
    // A copy is run, because run() may clear the return flag and m_action is emptied right after
    // it.
    auto action = m_action;
    if (!action.run()) return;
    m_action = {};
    // While a return is already awaited the observer is in place, and a second one is not added.
    if (!action.returnToChatAfterPopup || waitingForReturnToChatAfterPopup) return;
    // The name alone decides in goBackToNewMailList which screen comes back.
    m_action.actionAfterResume = action.actionAfterResume;
    waitingForReturnToChatAfterPopup = true;
    observe(this, News::popupGone, &JNIScheduleObject::popupCloseEvent);
    // No popupGone will follow from an action without a view, so the check is made at once.
    if (!action.opensView()) popupCloseEvent();
}

void JNIScheduleObject::popupCloseEvent() {
    int count = ChatServiceVantor::popupCount();
    logDebug("popupCloseEvent popUpCount = {} m_curPopupWindowNum = {}", count, ChatServiceVantor::m_curPopupWindowNum);
    // Popups may be stacked, so one closing is not enough. With a remembered count of 1 and two
    // popups opened on top, the count falls from 3 to 2 and nothing happens; at 1 the service
    // comes back.
    if (count == ChatServiceVantor::m_curPopupWindowNum) goBackToNewMailList();
}

void JNIScheduleObject::goBackToNewMailList() {
    if (!waitingForReturnToChatAfterPopup || !ChatServiceVantor::isChatDialogNeedBack) return;
    // Taken before stopReturnToChat, which clears it.
    auto action = m_action.actionAfterResume;
    stopReturnToChat();
    ChatServiceVantor::m_rememberPosition = true;
    if (action == "showMailPopup") {
        ChatServiceVantor::m_channelType = ChatServiceVantor::noChannel;
        ChatServiceVantor::showChannelListFromGame(true);
    } else if (!ChatServiceVantor::isChatShowing) {
        // The moderator state is set before the screen is opened.
        if (action == "showPlayerInfo@mod") ChatServiceVantor::setContactModState();
        ChatServiceVantor::showChatActivityFromGame();
    }
}

void JNIScheduleObject::stopReturnToChat() {
    // The exchange makes a repeated call harmless: without a pending return, neither the flag, the
    // action nor the observer is touched.
    if (!std::exchange(waitingForReturnToChatAfterPopup, false)) return;
    ChatServiceVantor::isChatDialogNeedBack = false;
    m_action.actionAfterResume.clear();
    stopObserving(this, News::popupGone);
}

void JNIScheduleObject::showLatestMessage(float) {
    // The channel is read again here, since it may have changed in the second that has passed.
    if (int channel = ChatServiceVantor::m_channelType; ServiceChannel::isChat(channel)) {
        hud().showCountryIcon(channel == ServiceChannel::Country);
        chat().showLatestMessage(ServiceChannel::chatTypeOf(channel));
    }
    hud().refreshUIComponent();
}

void JNIScheduleObject::updateMailCell(float) {
    mailService().updateMailList();
    hud().refreshUIComponent();
    mailService().mailMsgBatches->clear();  // nobody fetches them now that the service's screens are closed
    ChatServiceVantor::m_curSendMailIndex = 0;
    // With a return pending the channel is kept, so that the service can reopen where the player
    // left it.
    if (!ChatServiceVantor::isChatDialogNeedBack) ChatServiceVantor::m_channelType = ChatServiceVantor::noChannel;
}

void JNIScheduleObject::getMultiUserInfo(const std::string& uids) {
    // Parked in a static, because a scheduled step can't be given the uids. A later call replaces
    // uids that are still waiting.
    ChatServiceVantor::uidStr = uids;
    if (!ChatServiceVantor::isChatShowing) runAfter(0.1f, &JNIScheduleObject::requestUserInfo);
    else if (transport().isProcessing()) logInfo("getMultiUserInfo: 3 aborted, since another command is processing");
    else requestUserInfo();
}

void JNIScheduleObject::requestUserInfo(float) {
    // Emptied while it is read, so the same uids are not asked for twice.
    auto uids = CCCommonUtils::splitString(std::exchange(ChatServiceVantor::uidStr, {}), "|");
    chat().getMultiUserInfo(uids);
}

void JNIScheduleObject::refreshUISoon() { runAfter(0.1f, &JNIScheduleObject::refreshUI); }
void JNIScheduleObject::refreshUI(float) { hud().updateMailNum(); }

void JNIScheduleObject::refreshMailWriteNameSoon() { runAfter(1, &JNIScheduleObject::refreshMailWriteName); }
void JNIScheduleObject::refreshMailWriteName(float) { post(News::roomPrepared); }
