/*
 * Calls the chat service's Java methods by name and keeps the game's own record of which of its
 * screens are open. Calls pass through small helpers that test a switch first: tellChat and
 * tellInputBar look at enableNativeChat, tellMailList asks the mail service. Helpers that report
 * success let the callers change their flags only after the service has been reached. Opening the
 * chat sends language, horn setting and player data first, then the request for the screen, and
 * closing it resets the flags through noteClosed.
 */
#include "game/chat/service/ChatServiceVantor.h"

#include "game/base/java/JavaCall.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/Exporting.h"
#include "game/chat/service/JNIScheduleObject.h"
#include "game/common/VipUtil.h"
#include "game/lord/UploadImageController.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;
using std::string_view;

namespace {

constexpr auto service = "com/ovrin/chatservice/controller/ServiceInterface";
constexpr auto inputBar = "com/ovrin/chatservice/controller/inputfield/InputViewServiceInterface";
// At this value of m_autoTranslateWithGoogle the script translations are passed on; at other
// values postTranslateByLuaStart and postTranslatedResult do nothing.
constexpr int translationByScripts = 2;

/// A text that may be null.
struct JavaText : JavaObject {
    using JavaObject::JavaObject;
    // This is the JNI descriptor of java.lang.String. It has to match the return type of the Java
    // method that is called.
    static constexpr string_view signature = "Ljava/lang/String;";
};

/// Calls the service while it has the chat, and says whether that has worked.
template <class... Arguments>
bool tellChat(const char* method, const Arguments&... arguments) {
    // The switch is tested first, so a service that is off is not called at all. The result is
    // then false, just as after a failed call.
    return ChatServiceVantor::enableNativeChat && callJava(service, method, arguments...);
}

/// Calls the chat service while it shows the list of mails.
template <class... Arguments>
bool tellMailList(const char* method, const Arguments&... arguments) {
    // The switch for chat plays no part here, so a caller that depends on both has to test
    // enableNativeChat itself.
    return mailService().getIsNewMailListEnable() && callJava(service, method, arguments...);
}

template <class... Arguments>
void tellInputBar(const char* method, const Arguments&... arguments) {
    if (ChatServiceVantor::enableNativeChat) callJava(inputBar, method, arguments...);
}

bool askWhether(const char* method, string_view text) {
    // False can mean no, a failed call or a service that is switched off; the caller cannot tell
    // these apart.
    return ChatServiceVantor::enableNativeChat && callJava<bool>(service, method, text).value_or(false);
}

// An empty result stands for an empty text as well as for a failure. The default argument is
// evaluated where the function is called, so a report names the asking method, such as
// getChannelInfo, and not this helper.
std::string askForText(const char* className, const char* method, std::source_location place = std::source_location::current()) {
    if (!ChatServiceVantor::enableNativeChat) return {};
    JavaCall call(className);
    if (auto text = call.run<JavaText>(method)) return textFromJava(javaEnvironment(), static_cast<jstring>(text->get()));
    // The call went through but gave no usable text, which is reported apart from a call that
    // failed.
    if (call.hasReturned()) reportUnreadableText(place);
    return {};
}

/// Logs why the service is not told something.
void refuse(string_view complaint) {
    // With the chat off the complaint is left out, since the call would have had no effect anyway.
    if (ChatServiceVantor::enableNativeChat) logInfo("{}", complaint);
}

}  // namespace

ChatServiceMessageListener::~ChatServiceMessageListener() {
    // The comparison protects a successor: if view A registers, then view B, the end of A must
    // leave B listening.
    if (ChatServiceVantor::sendMessageListener == this) ChatServiceVantor::setSendMessageListener(nullptr);
}

// Looks for the class without calling any method of it, and regardless of enableNativeChat.
bool ChatServiceVantor::isInstalled() { return JavaCall(service).findsClass(); }

void ChatServiceVantor::setCurrentUserId(string_view uid) { tellChat("setCurrentUserId", uid); }

void ChatServiceVantor::initDatabase() {
    // The flag is cleared only after a successful call, so an account change that did not get
    // through is told again next time.
    if (enableNativeChat && callJava("org/jor/Qo/Qo", "initDatabase", isAccountChanged)) isAccountChanged = false;
}

void ChatServiceVantor::setPlayerInfo() {
    // Order and types of the arguments have to fit the Java method. The times are cast to int to
    // be passed as 32-bit Java numbers, and the score is passed as the VIP level worked out from
    // it.
    tellChat("setPlayerInfo", player().selfServerId, int(unixTime()), player().gmFlag, player().picVer, player().name,
             player().uid, player().pic, VipUtil::getVipLevel(player().score), int(player().vipEndTime),
             int(player().lastUpdateTime), player().crossFightSrcServerId);
}

void ChatServiceVantor::setPlayerAllianceInfo(string_view abbreviation, string_view allianceId, int rank, bool isFirstJoin) {
    // Rank 0 still passes; a negative rank sends nothing and is logged.
    if (rank < 0) return refuse("setPlayerAllianceInfo error");
    tellChat("setPlayerAllianceInfo", abbreviation, allianceId, rank, isFirstJoin);
}

void ChatServiceVantor::resetPlayerFirstJoinAlliance() { tellChat("resetPlayerFirstJoinAlliance"); }
void ChatServiceVantor::resetPlayerIsInAlliance() { tellChat("resetPlayerIsInAlliance"); }
void ChatServiceVantor::onPlayerChanged() { tellChat("onPlayerChanged"); }

void ChatServiceVantor::forgetPlayer() {
    // The open chat is closed first, while its state still stands. The fields reset below steer
    // the next opening, so a leftover channel or scroll position would otherwise reach the next
    // player.
    if (isChatShowing) exitChatActivityFromGame();
    stopReturnToChat();
    m_channelType = noChannel;
    isOverGame = isChatDialogNeedBack = m_rememberPosition = m_isNoticItemUsed = false;
}

void ChatServiceVantor::notifyChangeLanguage() { tellChat("notifyChangeLanguage"); }
void ChatServiceVantor::setGameLanguage() { tellChat("setGameLanguage", localization().getLanguageFileName()); }
void ChatServiceVantor::setChatHorn() { tellChat("setChatHorn", chat().getIsNoticeOpen()); }

void ChatServiceVantor::trackExceptionOnFB(string_view type, string_view place) {
    if (enableNativeChat) callJava("org/jor/drel/halvend/sns/FBUtil", "appEventException", type, place, "", "");
}

int ChatServiceVantor::popupCount() { return popups().getCurrViewCount() + popups().getGoBackViewCount(); }

void ChatServiceVantor::showChatActivityFromGame() {
    if (!enableNativeChat || isChatShowing) return;
    // The count is taken before the chat opens, so it describes the views that the player leaves
    // behind. Two open views and one in the go-back history give 3.
    m_curPopupWindowNum = popupCount();
    // Language, horn setting and player data go ahead of the screen, so that it starts with
    // current values.
    setGameLanguage();
    setChatHorn();
    setPlayerInfo();
    // If the call fails, isChatShowing stays false and m_rememberPosition stays set, so a later
    // attempt can still open the chat at the old position.
    if (!tellChat("showChatActivityFromGame", chat().getNoticeCharMax(), m_channelType, chat().m_postInterval, m_rememberPosition,
                  uploads().getUploadImageFlag() == 1, m_isNoticItemUsed))
        return;
    // The chat is open now, so a return that was still pending must not bring it up once more.
    stopReturnToChat();
    isChatShowing = true;
    // The wish to keep the position holds for one opening and has to be set anew for the next.
    m_rememberPosition = false;
}

void ChatServiceVantor::showChatActivityFromGame(int channel, bool isNoticeItemUsed) {
    // The function called below makes the same test, but here it must come before the assignments,
    // or an open chat would have its channel and horn state overwritten.
    if (isChatShowing) return;
    m_channelType = channel;
    m_isNoticItemUsed = isNoticeItemUsed;
    showChatActivityFromGame();
}

void ChatServiceVantor::showChannelListFromGame(bool isReturn) {
    // Both switches must be on: enableNativeChat is tested here and the mail list's own in
    // tellMailList. An already open screen does not stop this call.
    if (!enableNativeChat || !tellMailList("showChannelListFromGame", isReturn)) return;
    stopReturnToChat();
    isChatShowing = true;
}

void ChatServiceVantor::showMemberSelectorFromGame() {
    // The selector counts as a screen of the chat, so exitChatActivityFromGame closes the books on
    // it too.
    if (!isChatShowing && tellChat("showMemberSelectorFromGame")) isChatShowing = true;
}

void ChatServiceVantor::exitChatActivityFromGame() {
    // The flags change only if the service has taken the call.
    if (tellChat("exitChatActivityFromGame")) noteClosed();
}

void ChatServiceVantor::notifyReturnGame() { tellChat("onReturnGame"); }
void ChatServiceVantor::setContactModState() { tellChat("setContactModState"); }
void ChatServiceVantor::postUIShow() { tellMailList("postUIShow"); }
void ChatServiceVantor::goBackToNewMailList() { JNIScheduleObject::getInstance()->goBackToNewMailList(); }

void ChatServiceVantor::stopReturnToChat() {
    if (enableNativeChat) JNIScheduleObject::getInstance()->stopReturnToChat();
}

void ChatServiceVantor::showChatInputView() { tellInputBar("showChatInputView"); }
void ChatServiceVantor::hideChatInputView() { tellInputBar("hideChatInputView"); }
void ChatServiceVantor::enableChatInputView() { tellInputBar("enableChatInputView"); }
void ChatServiceVantor::disableChatInputView() { tellInputBar("disableChatInputView"); }
std::string ChatServiceVantor::getChatInputText() { return askForText(inputBar, "getChatInputText"); }

bool ChatServiceVantor::notifyMessageIndex(int index, string_view channelId, string_view name, bool isModerators) {
    // An index below 0 or a missing channel id is not announced, and the false result tells the
    // caller that the service has not heard of the page.
    bool makesSense = index >= 0 && !channelId.empty();
    if (!makesSense) refuse("notifyMessageIndex error");
    return makesSense && tellChat("notifyMessageIndex", index, channelId, name, isModerators);
}

bool ChatServiceVantor::notifyMailDataIndex(int index, bool wasAskedFor) {
    if (index < 0) logInfo("notifyMailDataIndex error");
    // Goes to Java directly, so neither the switch for chat nor the one for the mail list holds it
    // back.
    return index >= 0 && callJava(service, "notifyMailDataIndex", index, wasAskedFor);
}

bool ChatServiceVantor::notifyUserInfo(int index) { return tellChat("notifyUserInfo", index); }
bool ChatServiceVantor::notifySearchedUserInfo(int index) { return tellChat("notifySearchedUserInfo", index); }
void ChatServiceVantor::notifyUserUids(string_view uids, string_view times) { tellChat("notifyUserUids", uids, times); }

std::string ChatServiceVantor::getChannelInfo() { return askForText(service, "getChannelInfo"); }
void ChatServiceVantor::postChannelInfo(string_view summary) { tellChat("postChannelInfo", summary); }
void ChatServiceVantor::postNoMoreMessage(int channel) { tellChat("postNoMoreMessage", channel); }
void ChatServiceVantor::postChannelNoMoreData(int channel, bool noMore) { tellChat("postChannelNoMoreData", channel, noMore); }
// The service was given the substitute for a message with an emoji, so the question has to use the
// same substitute to find it.
bool ChatServiceVantor::isStickMsg(string_view message) { return askWhether("isStickMsg", checkedMessage(message)); }

// Walks through the UTF-8 bytes and counts those still due. For "é", C3 sets missing to 1 and A9
// brings it back to 0, so the message is returned as it is. The result points into the argument or
// to the constant smile, so it must not outlive the caller's text.
string_view ChatServiceVantor::checkedMessage(string_view message) {
    constexpr string_view smile = "^_^";
    int missing = 0;  // bytes of the character that has begun
    for (unsigned char byte : message) {
        bool continues = (byte & 0xC0) == 0x80;
        // Bytes from F0 up begin four-byte characters, among them many emoji. The second test
        // catches a continuation byte that nothing has announced, and a new character where a
        // continuation was due.
        if (byte >= 0xF0 || continues != (missing > 0)) return smile;
        // A lead byte from E0 announces two more bytes, one from C0 to DF a single one. ASCII
        // bytes leave the count at 0.
        if (continues) --missing;
        else if (byte >= 0xC0) missing = byte >= 0xE0 ? 2 : 1;
    }
    // A count above 0 means that the text ends in the middle of a character, as "€" does when cut
    // after E2 82.
    return missing == 0 ? message : smile;
}

void ChatServiceVantor::onJoinAnnounceInvitationSuccess() { tellChat("onJoinAnnounceInvitationSuccess"); }

void ChatServiceVantor::flyHint(string_view icon, string_view title, string_view text, float seconds, float offset,
                                bool placeholder) {
    tellChat("flyHint", icon, title, text, seconds, offset, placeholder);
}

void ChatServiceVantor::flySystemUpdateHint(double secondsLeft, bool isCountdown, bool rollsAtOnce, string_view text,
                                            string_view icon) {
    // Zero and negative times pass, a time still to come does not. The numbers in the two
    // complaints tell a refused hint from a failed call in the log.
    if (secondsLeft > 0 || text.empty() || icon.empty()) return refuse("flySystemUpdateHint 1");
    if (!tellChat("flySystemUpdateHint", secondsLeft, isCountdown, rollsAtOnce, text, icon)) refuse("flySystemUpdateHint 2");
}

void ChatServiceVantor::setIsNewMailListEnable(bool enabled) { tellChat("setIsNewMailListEnable", enabled); }
void ChatServiceVantor::setMailNewUIEnable(bool enabled) { tellChat("setMailNewUIEnable", enabled); }

void ChatServiceVantor::setGlobalMailCount(int saved, int studio, int reports, int moderators) {
    // One negative count rejects all four: 3, 0, -1 and 2 have the minimum -1, so the service
    // keeps what it had. Zeros are valid.
    if (std::min({saved, studio, reports, moderators}) < 0) return refuse("setGlobalMailCount ERROR");
    tellChat("setGlobalMailCount", saved, studio, reports, moderators);
}

// The Java method's name has its words in another order, so a search for this name does not find
// it there.
std::string ChatServiceVantor::getMailLastUpdateTime() { return askForText(service, "getLastMailUpdateTime"); }

void ChatServiceVantor::setMailInfo(string_view partnerUid, string_view mailUid, string_view name, int type) {
    tellChat("setMailInfo", partnerUid, mailUid, name, type);
}

void ChatServiceVantor::deleteMail(string_view uid, int channel, int type) {
    // A negative channel or type is dropped without a log line, here and in the mail setters
    // below.
    if (channel >= 0 && type >= 0) tellMailList("deleteMail", uid, channel, type);
}

void ChatServiceVantor::deleteUserMail(string_view partnerUid) {
    // The Java method removes by partner, so a call without a uid is stopped here and logged.
    if (partnerUid.empty()) return refuse("deleteUserMail fromUid==null");
    tellChat("removeAllMailByUid", partnerUid);
}

void ChatServiceVantor::setMailRewardStatus(string_view uid, int type) {
    if (!uid.empty() && type >= 0) tellMailList("setMailRewardStatus", uid, type);
}

void ChatServiceVantor::setMailSave(string_view uid, int type, int saved) {
    if (!uid.empty() && type >= 0) tellMailList("setMailSave", uid, type, saved);
}

void ChatServiceVantor::postMailUpdate(string_view update) { tellMailList("postMailUpdate", update); }
void ChatServiceVantor::postMailDealStatus(string_view uid) { tellMailList("postMailDealStatus", uid); }
void ChatServiceVantor::handleGetNewMailMsg(string_view summary) { tellChat("handleGetNewMailMsg", summary); }

void ChatServiceVantor::setChannelMemberArray(int channel, string_view roomId, string_view memberUids, string_view roomName) {
    tellChat("setChannelMemberArray", channel, roomId, memberUids, roomName);
}

void ChatServiceVantor::updateChannelMemberArray(int channel, string_view roomId, string_view memberUids, bool haveJoined) {
    tellChat("updateChannelMemberArray", channel, roomId, memberUids, haveJoined);
}

void ChatServiceVantor::setChatRoomFounder(string_view roomId, string_view founderUid) {
    tellChat("setChatRoomFounder", roomId, founderUid);
}

void ChatServiceVantor::postIsChatRoomMemberFlag(string_view roomId, bool isMember) {
    // Room calls without an id, or without a message, end silently here and in the two functions
    // below.
    if (!roomId.empty()) tellChat("postIsChatRoomMemberFlag", roomId, isMember);
}

void ChatServiceVantor::notifyChatRoomNameChanged(string_view message) {
    if (!message.empty()) tellChat("notifyChatRoomNameChanged", message);
}

void ChatServiceVantor::deleteChatRoom(string_view roomId) {
    if (!roomId.empty()) tellChat("deleteChatRoom", roomId);
}

void ChatServiceVantor::onCreateChatroomSuccess() { tellChat("onCreateChatroomSuccess"); }

// Sends the mode number itself, not a yes or no, so m_autoTranslateWithGoogle has to be set before
// this call.
void ChatServiceVantor::setAutoTranlateEnable() { tellChat("setAutoTranlateMode", m_autoTranslateWithGoogle); }
void ChatServiceVantor::setDisableLang(string_view languages) { tellChat("setDisableLang", languages); }

void ChatServiceVantor::postTranslateByLuaStart() {
    // The translation mode alone decides here; enableNativeChat is not asked.
    if (m_autoTranslateWithGoogle == translationByScripts) callJava(service, "postTranslateByLuaStart");
}

void ChatServiceVantor::postTranslatedResult(string_view result) {
    // A result that arrives after the mode has changed is dropped.
    if (m_autoTranslateWithGoogle == translationByScripts) callJava(service, "postTranslatedResult", result);
}

// Nothing in the game calls these.

void ChatServiceVantor::showForumFromGame(std::optional<string_view> address) {
    if (isChatShowing || isForumShowing) return;
    setGameLanguage();
    if (address ? tellChat("showForumFromGame", *address) : tellChat("showForumFromGame", JavaText(nullptr)))
        isChatShowing = isForumShowing = true;
}

void ChatServiceVantor::toggleFullScreen(bool isFull) { tellChat("toggleFullScreen", isFull); }
void ChatServiceVantor::setSendButtonText(string_view text) { tellInputBar("setSendButtonText", text); }
void ChatServiceVantor::setEditTextHintText(string_view text) { tellInputBar("setEditTextHintText", text); }
void ChatServiceVantor::postMailDeleteStatus(string_view uid) { tellMailList("postMailDeleteStatus", uid); }
void ChatServiceVantor::postMailParseStart() { tellMailList("postMailParseStart"); }
void ChatServiceVantor::clearCurMailData() { tellChat("clearCurMailData"); }

bool ChatServiceVantor::getHasRequestDataBefore(string_view partnerUid) {
    return !partnerUid.empty() && askWhether("getHasRequestDataBefore", partnerUid);
}
