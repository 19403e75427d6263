/*
 * Gathers the calls by which the game addresses the Java part about chat and mail. Each method
 * passes a short description of the request to `notBuilt`, and the two hint methods add the text
 * to be shown. The methods neither read nor change the static flags and indexes of the struct;
 * other code does, as when `ChatRoomMsgPush` checks `enableNativeMail` before it hands over a
 * message. The order of calls is therefore up to the callers.
 */
#include "game/chat/ChatServiceVantor.h"

#include "game/base/NotBuilt.h"

void ChatServiceVantor::exitChatActivityFromGame() { notBuilt("close the Java chat"); }
// Only `text` has a name, as it alone goes into the description; icon, title, times and
// placeholder make no difference to the outcome.
void ChatServiceVantor::flyHint(std::string_view, std::string_view, std::string_view text, float, float, bool) {
    notBuilt(fmt::format("show a hint in the Java chat: {}", text));
}
void ChatServiceVantor::flySystemUpdateHint(double, bool, bool, std::string_view text, std::string_view) {
    // The text is an argument and not the format string, so braces within it come out as they are.
    notBuilt(fmt::format("show news in the Java chat: {}", text));
}
// This overload takes no channel. The caller names it in `m_channelType`, which is not read here.
void ChatServiceVantor::showChatActivityFromGame() { notBuilt("open the Java chat"); }
void ChatServiceVantor::disableChatInputView() { notBuilt("hide the chat's input line"); }
// `joinAllianceCallback` calls this before its warning when the player asked about has no
// alliance.
void ChatServiceVantor::goBackToNewMailList() { notBuilt("go back to the list of system mails"); }
void ChatServiceVantor::resetPlayerFirstJoinAlliance() { notBuilt("tell the chat that the player is in no alliance"); }

void ChatServiceVantor::setCurrentUserId(const std::string&) { notBuilt("tell the chat who plays"); }
void ChatServiceVantor::initDatabase() { notBuilt("open what the chat keeps on the device"); }
void ChatServiceVantor::setPlayerInfo() { notBuilt("tell the chat of the player"); }
void ChatServiceVantor::setPlayerAllianceInfo(const std::string&, const std::string&, int, bool) {
    notBuilt("tell the chat of the player's alliance");
}
// `isAccountChanged` stays as it was; a caller who wants it changed has to do so himself.
void ChatServiceVantor::onPlayerChanged() { notBuilt("tell the chat that somebody else plays"); }
void ChatServiceVantor::resetPlayerIsInAlliance() { notBuilt("tell the chat that the player has left his alliance"); }
void ChatServiceVantor::notifyChangeLanguage() { notBuilt("tell the chat that the language has changed"); }
void ChatServiceVantor::setGameLanguage() { notBuilt("tell the chat the game's language"); }
void ChatServiceVantor::setAutoTranlateEnable() { notBuilt("tell the chat whether to translate"); }
// The answer is whatever the result of `notBuilt` becomes as a string, and the same holds for
// `getMailLastUpdateTime`. Callers cannot count on a particular content.
std::string ChatServiceVantor::getChannelInfo() { return notBuilt("ask the chat what it has missed"); }
void ChatServiceVantor::postChannelNoMoreData(int, bool) { notBuilt("tell the chat whether there are older messages"); }
std::string ChatServiceVantor::getMailLastUpdateTime() { return notBuilt("ask the Java part how old its mails are"); }
// The index comes from the caller and is not advanced here, nor is it in `notifyMailDataIndex`.
// Counting on `m_curSendChatIndex` and `m_curSendMailIndex` is thus the callers' task.
void ChatServiceVantor::notifyMessageIndex(int, std::string_view, std::string_view, bool) {
    notBuilt("tell the chat of a page of messages");
}
void ChatServiceVantor::notifyMailDataIndex(int, bool) { notBuilt("tell the Java part of a page of mails"); }
// A `string_view` owns no text. Anything that is to outlive the call has to be copied, here and in
// the other methods that take one.
void ChatServiceVantor::setMailInfo(std::string_view, std::string_view, std::string_view, int) {
    notBuilt("tell the chat which conversation to show");
}
void ChatServiceVantor::postChannelInfo(std::string_view) { notBuilt("tell the chat what its channels hold"); }
void ChatServiceVantor::handleGetNewMailMsg(std::string_view) {
    notBuilt("tell the Java part what its channels and folders hold");
}
void ChatServiceVantor::postNoMoreMessage(int) { notBuilt("tell the chat that no older messages have come"); }
void ChatServiceVantor::postMailUpdate(std::string_view) { notBuilt("tell the Java part of changed mails"); }
void ChatServiceVantor::setMailSave(std::string_view, int, int) { notBuilt("tell the Java part of a saved mail"); }
void ChatServiceVantor::setMailRewardStatus(std::string_view, int) { notBuilt("tell the Java part of a reward that is taken"); }
void ChatServiceVantor::deleteMail(std::string_view, int, int) { notBuilt("tell the Java part of a deleted mail"); }
void ChatServiceVantor::deleteUserMail(std::string_view) { notBuilt("tell the chat of a deleted conversation"); }
void ChatServiceVantor::deleteChatRoom(std::string_view) { notBuilt("tell the chat of a deleted room"); }
void ChatServiceVantor::setChannelMemberArray(int, std::string_view, std::string_view, std::string_view) {
    notBuilt("tell the chat who is in a room");
}
void ChatServiceVantor::postIsChatRoomMemberFlag(std::string_view, bool) {
    notBuilt("tell the chat whether the player is in a room");
}
// When a room's message is pushed, `handOver` calls this last, and only if the push names a
// founder.
void ChatServiceVantor::setChatRoomFounder(std::string_view, std::string_view) {
    notBuilt("tell the chat who has founded a room");
}
// This does not switch `enableNativeMail`, the flag that decides whether room messages are handed
// over.
void ChatServiceVantor::setIsNewMailListEnable(bool) { notBuilt("let the Java part list the mails"); }
void ChatServiceVantor::setMailNewUIEnable(bool) { notBuilt("let the Java part show the mails"); }
void ChatServiceVantor::setGlobalMailCount(int, int, int, int) { notBuilt("tell the Java part how many mails are new"); }
// Here the channel comes as an argument, and `m_channelType` keeps its former value.
void ChatServiceVantor::showChatActivityFromGame(int) { notBuilt("open the chat of the app's Java part"); }
// `isChatShowing` is not reset here. While it is true, `ChatRoomMsgPush` keeps its news from the
// game's own listeners.
void ChatServiceVantor::postUIShow() { notBuilt("tell the chat that the game is in front"); }
void ChatServiceVantor::notifyUserUids(std::string_view, std::string_view) {
    notBuilt("tell the chat which players it may show");
}
void ChatServiceVantor::postTranslateByLuaStart() { notBuilt("tell the chat that the scripts translate"); }
void ChatServiceVantor::postTranslatedResult(const std::string&) { notBuilt("hand the chat a translation"); }
void ChatServiceVantor::notifySearchedUserInfo(int) { notBuilt("show the players found in the chat"); }
void ChatServiceVantor::notifyUserInfo(int) { notBuilt("tell the chat of a page of players"); }
void ChatServiceVantor::updateChannelMemberArray(int, std::string_view, std::string_view, bool) {
    notBuilt("tell the chat who has entered or left a room");
}
// Only the name is passed, without a room id. `handOver` calls this right after the message
// itself, which goes out with the id.
void ChatServiceVantor::notifyChatRoomNameChanged(std::string_view) { notBuilt("tell the chat a room's new name"); }
void ChatServiceVantor::onCreateChatroomSuccess() { notBuilt("tell the chat that its room is made"); }
// Called from the callback of `ApplyAllianceCommand`, not at the moment the player applies.
void ChatServiceVantor::onJoinAnnounceInvitationSuccess() { notBuilt("tell the chat that the player has applied"); }
void ChatServiceVantor::setDisableLang(std::string_view) { notBuilt("tell the chat which languages not to translate"); }
