/*
 * Turns the server's record of a room message into what the rest of the chat needs. The
 * constructor reads the kind, the sender and the members, and works out whether the player himself
 * is concerned. `contents` makes a readable sentence from these, and `asMail` puts it into a form
 * under the keys that mails and their lines read.
 */
#include "game/chat/rooms/RoomMessage.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"

using namespace engine;

namespace {

constexpr auto wordForSelf = Text::chatYou;

}  // namespace

RoomMessage::RoomMessage(const Dictionary* data)
    : data(data), roomId(data->text("roomId")), roomName(data->text("name")), senderUid(data->text("senderUid")) {
    auto& ownUid = player().uid;
    senderIsSelf = senderUid == ownUid;
    // "msg" is read both as text and as a list; which one matters depends on the kind. Without a
    // "type" the kind stays `Unknown`.
    auto* body = data->dictionary("body");
    body->readIfPresent("type", kind);
    text = body->text("msg");
    members = body->array("msg");

    for (auto* member : recordsOf(members)) {
        bool isSelf = member->text("uid") == ownUid;
        // Set before the name is checked, so it also holds when the player is the sender and his
        // name is left out.
        selfInvolved |= isSelf;
        if (auto name = member->text("name"); name != data->text("senderName"))
            memberNames.push_back(isSelf ? textFor(wordForSelf) : name);
    }
}

std::string RoomMessage::contents() const {
    auto sender = senderIsSelf ? textFor(wordForSelf) : data->text("senderName");
    auto names = joined(memberNames, ", ");
    switch (kind) {
        case Created:
        case Invited: return textFor(Text::chatRoomInvited, sender, names);
        case Removed:
            // The sentence that addresses the player is for a removal by somebody else.
            return selfInvolved && !senderIsSelf ? textFor(Text::chatRoomRemovedYou, sender)
                                                 : textFor(Text::chatRoomRemoved, sender, names);
        case Left: return textFor(Text::chatRoomLeft, sender);
        case Said: return text;
        case Renamed: return textFor(Text::chatRoomRenamed, sender, text);
        default: return {};
    }
}

Dictionary* RoomMessage::asMail() const {
    using Keys = std::initializer_list<std::pair<const char*, const char*>>;
    auto* mail = Dictionary::create();
    for (auto key : {"vip", "vipEndTime", "asn", "allianceId", "sendLocalTime", "seqId", "lastUpdateTime"})
        mail->set(key, data->object(key));
    for (auto [from, to] : Keys{{"senderPic", "pic"},
                                {"senderPicVer", "picVer"},
                                {"name", "oldName"},
                                {"senderName", "fromName"},
                                {"senderUid", "fromUid"}})
        mail->set(to, data->text(from));

    int64_t time = data->integer64("time");
    // Seconds become milliseconds: 5000 gives 5000000. A message without a time gets the present
    // one.
    mail->set("createTime", (time > 0 ? time : unixTime()) * 1000);
    mail->set("type", int(MailType::ChatRoom));
    mail->set("contents", contents());
    // `ChatRooms::isHeard` uses this to tell speech from events.
    mail->set("tipFlag", int(kind != Said));
    return mail;
}

// The uids 7 and 12 give "7_12". Members without a uid are skipped, and an empty result tells the
// callers that there is nobody to pass on.
std::string joinedUids(const Array* members) {
    std::vector<std::string> uids;
    for (auto* member : recordsOf(members))
        if (auto uid = member->text("uid"); !uid.empty()) uids.push_back(uid);
    return joined(uids, "_");
}
