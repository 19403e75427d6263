/*
 * Receives the chat service's calls about mails and chat rooms and passes them to the game's mail
 * and room code. Each export turns its Java arguments into C++ values while it is still on the
 * caller's thread, then hands a lambda to forPlayer, which runs it only for a logged-in player.
 * Checks for empty texts and bad ranges stand inside the lambdas, and a call that fails them is
 * dropped without an answer. New rooms take two steps: planRoom notes name and members, and
 * createChatRoom relies on them.
 */
#include "game/base/text/Strings.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/Exporting.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/service/JNIScheduleObject.h"
#include "game/chat/service/MailHandles.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"

using namespace engine;

namespace {

void takeMail(int handle) {
    constexpr int firstDonationReply = 8;
    // Taking ends the handle, so a second call with the same number finds nothing and returns
    // here.
    auto data = MailHandles::getInstance()->take(handle);
    if (!data) return logInfo("transportMailInfo mailData==nullptr");
    auto* record = data->as<Dictionary>("mailInfo");
    if (!record) return;
    // The number becomes a text of whole digits, 1000 times as large: 12.5 is stored as "12500".
    // It must happen once per record, or the time would grow again.
    record->set("createTime", fmt::format("{:.0f}", record->number("createTime") * 1000));
    // A reply of 7 gives "0", one of 8 or more gives "1".
    record->set("donate", record->integer("reply") >= firstDonationReply ? "1" : "0");
    // The record is changed before this, because the store gets it as it stands.
    MailStore::addMailFromAndroidToList(record, true);
}

/// Players who have been chosen for a chat room.
struct Members {
    // Both are lists in one text. The order counts, since the exports fill them by position and a
    // swap would still compile.
    std::string names, uids;

    // Either list being empty counts as nobody, since a room needs both.
    bool isEmpty() const { return names.empty() || uids.empty(); }
    // Called only inside the work given to forPlayer, so the engine's array is made there and not
    // on the service's thread. The uids "12|34" give two entries.
    Array* uidList() const {
        auto* list = Array::create();
        for (auto& uid : CCCommonUtils::splitString(uids, "|")) list->add(uid);
        return list;
    }
};

/// Notes who is to be in the next room, which is called after them unless it has a name. False when there is nobody.
bool planRoom(const std::string& name, const Members& members) {
    if (members.isEmpty()) logInfo("selectChatRoomMember return");
    else chatRooms().setChatRoomInfo(name.empty() ? members.names : name, members.names, members.uids);
    // Callers go on only when this is true; otherwise chatRooms() still holds the members of an
    // earlier plan.
    return !members.isEmpty();
}

}  // namespace

void GAME_HOST(transportMailInfo)(JNIEnv*, jclass, jint handle) {
    forPlayer([=] { takeMail(handle); });
}

void GAME_HOST(readMail)(JNIEnv* java, jclass, jstring uid, jint type) {
    // The capture is evaluated before forPlayer is called. It has to be: a jstring is a local
    // reference, valid only on this thread and until the export returns. Inside the lambda, uid is
    // therefore the C++ text, not the Java one. The other exports follow the same pattern.
    forPlayer([=, uid = readText(java, uid)] { MailRequests::notyfyReadMail(uid, type); });
}

void GAME_HOST(readChatMail)(JNIEnv* java, jclass, jstring partnerUid, jboolean isModerators) {
    forPlayer([=, partnerUid = readText(java, partnerUid)] { MailConversations::notyfyReadChatMail(partnerUid, isModerators); });
}

void GAME_HOST(getUpdateMail)(JNIEnv* java, jclass, jstring since) {
    forPlayer([since = readText(java, since)] { MailService::getUpdateMail(since); });
}

void GAME_HOST(requestMoreMail)(JNIEnv* java, jclass, jstring partnerUid, jstring uid, jint held) {
    forPlayer([=, partnerUid = readText(java, partnerUid), uid = readText(java, uid)] {
        MailRequests::requestMoreMail(partnerUid, uid, held);
    });
}

void GAME_HOST(sendMailMsg)(JNIEnv* java, jclass, jstring toName, jstring title, jstring contents, jstring allianceId,
                            jstring mailUid, jboolean getUnread, jint type, jstring sendLocalTime, jstring targetUid) {
    // The fields are named, as so many texts in a row are easily mixed up, and they must keep the
    // order in which OutgoingMail declares them. Each null text is reported on its own and goes on
    // as an empty one.
    OutgoingMail letter{.targetUid = readText(java, targetUid),
                        .toName = readText(java, toName),
                        .title = readText(java, title),
                        .contents = readText(java, contents),
                        .allianceId = readText(java, allianceId),
                        .mailUid = readText(java, mailUid),
                        .getUnread = bool(getUnread),
                        .type = type,
                        .sendLocalTime = readText(java, sendLocalTime)};
    forPlayer([letter] { MailRequests::sendMail(letter); });
}

void GAME_HOST(deleteSingleMail)(JNIEnv* java, jclass, jint channel, jint type, jstring uid, jstring partnerUid) {
    forPlayer([=, uid = readText(java, uid), partnerUid = readText(java, partnerUid)] {
        MailRemoval::deleteMailFromAndroid(channel, type, uid, partnerUid);
    });
}

void GAME_HOST(deleteMutiMail)(JNIEnv* java, jclass, jstring uids, jstring types) {
    forPlayer([uids = readText(java, uids), types = readText(java, types)] {
        // One filled list is enough; the call is dropped only when both are empty.
        if (!uids.empty() || !types.empty()) MailRemoval::deleteMailBySelectFromAndroid(uids, types);
    });
}

void GAME_HOST(postUnreadMailNum)(JNIEnv*, jclass, jint count) {
    forPlayer([=] {
        // The count is stored first, since the badge is refreshed from the game's state a moment
        // later.
        mailService().setNewMailUnreadNum(count);
        JNIScheduleObject::getInstance()->refreshUISoon();
    });
}

void GAME_HOST(changeMailListSwitch)(JNIEnv*, jclass, jboolean isOn) {
    forPlayer([=] { mailService().setIsNewMailListEnable(isOn); });
}

void GAME_HOST(getAllianceMember)(JNIEnv*, jclass) { forPlayer(MailService::getAllianceMember); }

void GAME_HOST(createChatRoom)(JNIEnv* java, jclass, jstring memberNames, jstring memberUids, jstring roomName,
                               jstring firstMessage) {
    Members members{readText(java, memberNames), readText(java, memberUids)};
    forPlayer([members, name = readText(java, roomName), message = readText(java, firstMessage)] {
        // The room's name and members reach createChatRoom through chatRooms(), so planRoom must
        // come first. Only the first message is passed directly.
        if (planRoom(name, members)) chatRooms().createChatRoom(message);
    });
}

void GAME_HOST(selectChatRoomMember)(JNIEnv* java, jclass, jstring roomName, jstring memberNames, jstring memberUids) {
    Members members{readText(java, memberNames), readText(java, memberUids)};
    forPlayer([members, name = readText(java, roomName)] {
        // Nothing is created here: the choice is noted, and the view for writing a mail refreshes
        // its receivers after a second.
        if (planRoom(name, members)) JNIScheduleObject::getInstance()->refreshMailWriteNameSoon();
    });
}

void GAME_HOST(inviteChatRoomMember)(JNIEnv* java, jclass, jstring roomId, jstring memberNames, jstring memberUids) {
    Members members{readText(java, memberNames), readText(java, memberUids)};
    forPlayer([members, roomId = readText(java, roomId)] {
        // The room's id is checked as well, since a null one arrives as an empty text.
        if (!roomId.empty() && !members.isEmpty()) ChatRooms::inviteChatRoomMembers(members.uidList(), roomId);
    });
}

void GAME_HOST(kickChatRoomMember)(JNIEnv* java, jclass, jstring roomId, jstring memberNames, jstring memberUids) {
    Members members{readText(java, memberNames), readText(java, memberUids)};
    forPlayer([members, roomId = readText(java, roomId)] {
        if (!roomId.empty() && !members.isEmpty()) ChatRooms::kickChatRoomMembers(members.uidList(), roomId);
    });
}

void GAME_HOST(quitChatRoom)(JNIEnv* java, jclass, jstring roomId) {
    forPlayer([roomId = readText(java, roomId)] {
        if (!roomId.empty()) ChatRooms::quitChatRoom(roomId);
    });
}

void GAME_HOST(modifyChatRoomName)(JNIEnv* java, jclass, jstring roomId, jstring name) {
    forPlayer([roomId = readText(java, roomId), name = readText(java, name)] {
        // Mind the order: the service gives the id first, while modifyChatRoomName takes the name
        // first.
        if (!roomId.empty() && !name.empty()) ChatRooms::modifyChatRoomName(name, roomId);
    });
}

void GAME_HOST(getChatRoomMsgRecord)(JNIEnv* java, jclass, jstring roomId, jint start, jint count) {
    forPlayer([=, roomId = readText(java, roomId)] {
        // Both numbers must be at least 1, so a start of 0 asks the server for nothing.
        if (!roomId.empty() && start > 0 && count > 0) ChatRooms::requestChatRoomMsgRecord(start, count, roomId);
    });
}

void GAME_HOST(sendChatRoomMsg)(JNIEnv* java, jclass, jstring roomId, jstring message, jstring sendLocalTime) {
    forPlayer([roomId = readText(java, roomId), message = readText(java, message), time = readText(java, sendLocalTime)] {
        // The time may be empty; id and message may not.
        if (!roomId.empty() && !message.empty()) ChatRooms::sendChatRoomMsg(message, roomId, time);
    });
}
