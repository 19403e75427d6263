#pragma once

#include <jni.h>

/// The name of a native method of the chat service's class `GameHost`.
#define GAME_HOST(method) Java_com_ovrin_chatservice_host_GameHost_##method

/// What the chat service calls in the game, from any thread. The work is done on the game's; an export with a result waits for
/// that, and answers with nothing when the game is not there. Channels are `ServiceChannel`s, lists of uids are joined by "|".
extern "C" {
// Texts, names and pictures
JNIEXPORT jstring GAME_HOST(getLang)(JNIEnv*, jclass, jstring key);
JNIEXPORT jstring GAME_HOST(getLang1ByKey)(JNIEnv*, jclass, jstring key, jstring first);
JNIEXPORT jstring GAME_HOST(getLang2ByKey)(JNIEnv*, jclass, jstring key, jstring first, jstring second);
JNIEXPORT jstring GAME_HOST(getLang3ByKey)(JNIEnv*, jclass, jstring key, jstring first, jstring second, jstring third);
JNIEXPORT jstring GAME_HOST(getNameById)(JNIEnv*, jclass, jstring id);
JNIEXPORT jstring GAME_HOST(getPropById)(JNIEnv*, jclass, jstring id, jstring attribute);
JNIEXPORT jstring GAME_HOST(getPicByType)(JNIEnv*, jclass, jint rewardType, jint value);
JNIEXPORT jstring GAME_HOST(getPointByIndex)(JNIEnv*, jclass, jint tileIndex);
JNIEXPORT jstring GAME_HOST(getCustomHeadPicUrl)(JNIEnv*, jclass, jstring uid, jint version);
/// Where a downloaded picture is kept.
JNIEXPORT jstring GAME_HOST(getCustomHeadPic)(JNIEnv*, jclass, jstring address);
/// All texts of the service's screens at once.
JNIEXPORT jobjectArray GAME_HOST(getChatLangArray)(JNIEnv*, jclass);

// Parked pages; null for none
/// `kind` is "0" for a page of chat and "1" for one of a conversation or room; with any other the latter stays parked.
JNIEXPORT jobjectArray GAME_HOST(getChatInfoArray)(JNIEnv*, jclass, jint index, jstring kind);
JNIEXPORT jobjectArray GAME_HOST(getMailDataArray)(JNIEnv*, jclass, jint index);
/// A page of players, which stays parked when it is fetched.
JNIEXPORT jobjectArray GAME_HOST(getUserInfoArray)(JNIEnv*, jclass, jint index);

// Chat and horn
JNIEXPORT void GAME_HOST(sendChatMessage)(JNIEnv*, jclass, jstring message, jint channel, jint sendLocalTime);
/// The next older page of a `ChatChannel`.
JNIEXPORT void GAME_HOST(requestChatMsg)(JNIEnv*, jclass, jint chatType);
JNIEXPORT void GAME_HOST(getMsgBySeqId)(JNIEnv*, jclass, jint start, jint end, jint channel, jstring id);
JNIEXPORT void GAME_HOST(postCurChannel)(JNIEnv*, jclass, jint channel);
JNIEXPORT void GAME_HOST(sendHornMessage)(JNIEnv*, jclass, jstring message, jboolean paysWithGold, jint sendLocalTime);
/// The gold that a horn message costs: 0 while the player has a horn.
JNIEXPORT jint GAME_HOST(isHornEnough)(JNIEnv*, jclass);
JNIEXPORT jboolean GAME_HOST(isCornEnough)(JNIEnv*, jclass, jint gold);
/// For how many seconds the player may not use the horn, which he is told.
JNIEXPORT jint GAME_HOST(getHornBanedTime)(JNIEnv*, jclass);

// Players
JNIEXPORT void GAME_HOST(shieldPlayer)(JNIEnv*, jclass, jstring uid);
JNIEXPORT void GAME_HOST(unShieldPlayer)(JNIEnv*, jclass, jstring uid, jstring name);
JNIEXPORT void GAME_HOST(banPlayerByIndex)(JNIEnv*, jclass, jstring uid, jint banTimeIndex);
JNIEXPORT void GAME_HOST(unBanPlayer)(JNIEnv*, jclass, jstring uid);
JNIEXPORT void GAME_HOST(joinAnnounceInvitation)(JNIEnv*, jclass, jstring allianceId);
JNIEXPORT void GAME_HOST(reportCustomHeadImg)(JNIEnv*, jclass, jstring uid);
JNIEXPORT void GAME_HOST(searchPlayer)(JNIEnv*, jclass, jstring name);
JNIEXPORT void GAME_HOST(getMultiUserInfo)(JNIEnv*, jclass, jstring uids);

// Mail
/// Takes the "mailInfo" of one of the `MailHandles` into the game's store.
JNIEXPORT void GAME_HOST(transportMailInfo)(JNIEnv*, jclass, jint handle);
JNIEXPORT void GAME_HOST(readMail)(JNIEnv*, jclass, jstring uid, jint type);
JNIEXPORT void GAME_HOST(readChatMail)(JNIEnv*, jclass, jstring partnerUid, jboolean isModerators);
JNIEXPORT void GAME_HOST(getUpdateMail)(JNIEnv*, jclass, jstring since);
JNIEXPORT void GAME_HOST(requestMoreMail)(JNIEnv*, jclass, jstring partnerUid, jstring uid, jint held);
JNIEXPORT void GAME_HOST(sendMailMsg)(JNIEnv*, jclass, jstring toName, jstring title, jstring contents, jstring allianceId,
                                      jstring mailUid, jboolean getUnread, jint type, jstring sendLocalTime, jstring targetUid);
/// Here `channel` is 0 for a conversation, and anything else for other mails.
JNIEXPORT void GAME_HOST(deleteSingleMail)(JNIEnv*, jclass, jint channel, jint type, jstring uid, jstring partnerUid);
JNIEXPORT void GAME_HOST(deleteMutiMail)(JNIEnv*, jclass, jstring uids, jstring types);
JNIEXPORT void GAME_HOST(postUnreadMailNum)(JNIEnv*, jclass, jint count);
JNIEXPORT void GAME_HOST(changeMailListSwitch)(JNIEnv*, jclass, jboolean isOn);
JNIEXPORT void GAME_HOST(getAllianceMember)(JNIEnv*, jclass);
JNIEXPORT void GAME_HOST(testMailCommand)(JNIEnv*, jclass);

// Chat rooms
JNIEXPORT void GAME_HOST(createChatRoom)(JNIEnv*, jclass, jstring memberNames, jstring memberUids, jstring roomName,
                                         jstring firstMessage);
JNIEXPORT void GAME_HOST(selectChatRoomMember)(JNIEnv*, jclass, jstring roomName, jstring memberNames, jstring memberUids);
JNIEXPORT void GAME_HOST(inviteChatRoomMember)(JNIEnv*, jclass, jstring roomId, jstring memberNames, jstring memberUids);
JNIEXPORT void GAME_HOST(kickChatRoomMember)(JNIEnv*, jclass, jstring roomId, jstring memberNames, jstring memberUids);
JNIEXPORT void GAME_HOST(quitChatRoom)(JNIEnv*, jclass, jstring roomId);
JNIEXPORT void GAME_HOST(modifyChatRoomName)(JNIEnv*, jclass, jstring roomId, jstring name);
JNIEXPORT void GAME_HOST(getChatRoomMsgRecord)(JNIEnv*, jclass, jstring roomId, jint start, jint count);
JNIEXPORT void GAME_HOST(sendChatRoomMsg)(JNIEnv*, jclass, jstring roomId, jstring message, jstring sendLocalTime);

// Translation
JNIEXPORT void GAME_HOST(callZtApi)(JNIEnv*, jclass);
JNIEXPORT void GAME_HOST(translateMsgByLua)(JNIEnv*, jclass, jstring message, jstring language);
JNIEXPORT jboolean GAME_HOST(canTransalteByLua)(JNIEnv*, jclass);

// The input bar, for the `ChatServiceMessageListener`
JNIEXPORT void GAME_HOST(sendMessage)(JNIEnv*, jclass, jstring text);
JNIEXPORT void GAME_HOST(onTextChanged)(JNIEnv*, jclass, jstring text);
JNIEXPORT void GAME_HOST(onBackPressed)(JNIEnv*, jclass);
JNIEXPORT void GAME_HOST(setGameViewHeight)(JNIEnv*, jclass, jint, jint);

// Back to the game, see `DeferredAction`
JNIEXPORT void GAME_HOST(setActionAfterResume)(JNIEnv*, jclass, jstring action, jstring uid, jstring name, jstring attachmentId,
                                               jboolean returnToChatAfterPopup);
JNIEXPORT void GAME_HOST(onResume)(JNIEnv*, jclass, jint channel);
}
