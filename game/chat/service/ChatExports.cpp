/*
 * Lets the app's Java part call into the game through JNI. Texts are read out of their Java
 * strings first, then the work goes as a closure to forPlayer, askGame or ifLaunched. Questions
 * about horns and gold go through askGame, which brings the answer back to Java. Events of the
 * input bar pass through tellListener to the view registered in ChatServiceVantor, while other
 * calls reach a controller, a server command or JNIScheduleObject.
 */
#include "game/chat/ChatCommands.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/service/Exporting.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/service/JNIScheduleObject.h"
#include "game/common/Resources.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"

namespace {

// Returns the seconds left of the ban and, as a side effect, shows the notice while there are any.
// With 90 seconds left the notice appears and 90 is returned; 0 or less comes back without a
// notice.
int showHornBan() {
    int secondsLeft = chat().secondsOfNoticeBan();
    if (secondsLeft > 0) chat().showNoticeBan();
    return secondsLeft;
}

// Looks the listener up when the closure runs, not when Java calls, so a view that has signed off
// by then is not reached. Without a listener the event is dropped.
void tellListener(std::function<void(ChatServiceMessageListener&)> tell) {
    forPlayer([tell] {
        if (auto* listener = ChatServiceVantor::sendMessageListener) tell(*listener);
    });
}

}  // namespace

void GAME_HOST(sendChatMessage)(JNIEnv* java, jclass, jstring message, jint channel, jint sendLocalTime) {
    // The text is read before the closure is made, since a jstring argument is valid only until
    // the native call returns.
    forPlayer([=, message = readText(java, message)] {
        // A channel outside the chats drops the message, and Java gets no word of it.
        if (!ServiceChannel::isChat(channel)) return;
        chat().say(ServiceChannel::chatTypeOf(channel), {.text = message, .sendLocalTime = std::to_string(sendLocalTime)});
    });
}

void GAME_HOST(requestChatMsg)(JNIEnv*, jclass, jint chatType) {
    forPlayer([=] { chat().sendRequestChatFromAndroid(chatType); });
}

void GAME_HOST(getMsgBySeqId)(JNIEnv* java, jclass, jint start, jint end, jint channel, jstring id) {
    // The command gets its release from sendAndRelease, so nothing here may use or delete it
    // afterwards.
    forPlayer([=, id = readText(java, id)] { (new GetMsgBySeqIdCommand(start, end, channel, id))->sendAndRelease(); });
}

void GAME_HOST(postCurChannel)(JNIEnv*, jclass, jint channel) {
    // This is also the channel on which showChatActivityFromGame opens the chat when it is given
    // none.
    forPlayer([=] { ChatServiceVantor::m_channelType = channel; });
}

void GAME_HOST(sendHornMessage)(JNIEnv* java, jclass, jstring message, jboolean paysWithGold, jint sendLocalTime) {
    forPlayer([=, message = readText(java, message)] {
        chat().sendNotice(message, ItemId::Horn, paysWithGold, std::to_string(sendLocalTime));
    });
}

jint GAME_HOST(isHornEnough)(JNIEnv*, jclass) {
    // Zero means that a horn is in stock, otherwise the price of a notice is returned. Three horns
    // give 0; no horn and a price of 200 give 200.
    return askGame([] { return tools().getToolInfoById(ItemId::Horn).getCNT() > 0 ? 0 : chat().getNoticePrice(); });
}

jboolean GAME_HOST(isCornEnough)(JNIEnv*, jclass, jint gold) {
    return askGame([=] { return CCCommonUtils::isEnoughResourceByType(Resource::Gold, gold); });
}

// Asking can also bring up the ban notice, see showHornBan.
jint GAME_HOST(getHornBanedTime)(JNIEnv*, jclass) { return askGame(showHornBan); }

void GAME_HOST(shieldPlayer)(JNIEnv* java, jclass, jstring uid) {
    forPlayer([uid = readText(java, uid)] { chat().shieldPlayer(uid); });
}

void GAME_HOST(unShieldPlayer)(JNIEnv* java, jclass, jstring uid, jstring name) {
    forPlayer([uid = readText(java, uid), name = readText(java, name)] { chat().unShieldPlayer(uid, name); });
}

void GAME_HOST(banPlayerByIndex)(JNIEnv* java, jclass, jstring uid, jint banTimeIndex) {
    forPlayer([=, uid = readText(java, uid)] { chat().banPlayer(uid, banTimeIndex); });
}

void GAME_HOST(unBanPlayer)(JNIEnv* java, jclass, jstring uid) {
    forPlayer([uid = readText(java, uid)] { chat().unBanPlayer(uid); });
}

void GAME_HOST(joinAnnounceInvitation)(JNIEnv* java, jclass, jstring allianceId) {
    forPlayer([allianceId = readText(java, allianceId)] { chat().joinAnnounceInvitation(allianceId); });
}

void GAME_HOST(reportCustomHeadImg)(JNIEnv* java, jclass, jstring uid) {
    forPlayer([uid = readText(java, uid)] { chat().reportCustomHeadPic(uid); });
}

void GAME_HOST(searchPlayer)(JNIEnv* java, jclass, jstring name) {
    forPlayer([name = readText(java, name)] { mailService().searchPlayer(name); });
}

void GAME_HOST(getMultiUserInfo)(JNIEnv* java, jclass, jstring uids) {
    forPlayer([uids = readText(java, uids)] { JNIScheduleObject::getInstance()->getMultiUserInfo(uids); });
}

void GAME_HOST(testMailCommand)(JNIEnv*, jclass) {
    forPlayer([] { chat().testMailCommand(); });
}

void GAME_HOST(callZtApi)(JNIEnv*, jclass) {
    forPlayer([] { chat().callZtApiForGoogleTranslate(); });
}

void GAME_HOST(translateMsgByLua)(JNIEnv* java, jclass, jstring message, jstring language) {
    forPlayer([message = readText(java, message), language = readText(java, language)] {
        constexpr int firstTry = 0;
        scripts().translate(message, language, firstTry, LuaController::ChatMessage);
    });
}

jboolean GAME_HOST(canTransalteByLua)(JNIEnv*, jclass) { return false; }

void GAME_HOST(sendMessage)(JNIEnv* java, jclass, jstring text) {
    tellListener([text = readText(java, text)](auto& listener) { listener.sendMessage(text); });
}

void GAME_HOST(onTextChanged)(JNIEnv* java, jclass, jstring text) {
    tellListener([text = readText(java, text)](auto& listener) { listener.onTextChanged(text); });
}

// The pointer to member is called on the listener itself, so the view's own override runs.
void GAME_HOST(onBackPressed)(JNIEnv*, jclass) { tellListener(&ChatServiceMessageListener::onBackPressed); }

void GAME_HOST(setGameViewHeight)(JNIEnv*, jclass, jint first, jint second) {
    tellListener([=](auto& listener) { listener.setHeightFromNative(first, second); });
}

void GAME_HOST(setActionAfterResume)(JNIEnv* java, jclass, jstring name, jstring uid, jstring playerName, jstring attachmentId,
                                     jboolean returnToChatAfterPopup) {
    // The cast to bool is needed because braces forbid the narrowing from jboolean.
    DeferredAction action{readText(java, name), readText(java, uid), readText(java, playerName), readText(java, attachmentId),
                          bool(returnToChatAfterPopup)};
    forPlayer([action] { JNIScheduleObject::getInstance()->setActionAfterResume(action); });
}

void GAME_HOST(onResume)(JNIEnv*, jclass, jint channel) {
    // This closure can run while no player is in the game, and the channel from Java then gives
    // way to noChannel, which is -1. The player is checked inside, so the state at that moment
    // counts.
    ifLaunched([=] { JNIScheduleObject::getInstance()->onResume(isPlayerIn() ? channel : ChatServiceVantor::noChannel); });
}
