/*
 * Turns chat messages and lines of mail conversations into entries of one kind, ChatMailInfo, for
 * the chat screen. A ChatInfo is read from a reply first, with its text completed by kind of post,
 * and is then copied into an entry. A mail line goes straight into an entry, whose sender is
 * either the player or the partner. Both ways end with findCustomPicture for the sender's own
 * picture, which works from uid and headPicVer, so these must be set by then.
 */
#include "game/models/mail/ChatInfo.h"

#include "engine/base/Log.h"
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/VipUtil.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/pictures/VqUrlImageCache.h"

#include <filesystem>

using namespace engine;

namespace {

bool isEquipment(int post) { return post == ChatPost::Equipment || post == ChatPost::Equipment2; }

std::vector<std::string> textsOf(const Array* list) {
    std::vector<std::string> texts;
    for (size_t i = 0; i < list->size(); ++i) texts.push_back(list->text(i));
    return texts;
}

/// Whether the text of a shared battle names the defender; others name the attacker.
bool tellsOfDefender(const std::string& text) {
    return text == Text::sharedAttackWon || text == Text::sharedAttackLost || text == Text::sharedAttackDrawn;
}

/// A VIP level as conversations show it; nothing once the VIP state is over.
std::string vipTextOf(int level, double endTime) { return endTime > gameTime() ? std::to_string(level) : std::string(); }

/// What the app's chat screen makes a piece of equipment from: its colour and its name's text key.
std::string equipmentText(int id) {
    // Colour 3 and the name key "500" give "3|500". A piece without a name gives an empty text,
    // which tells the caller to keep the message as it is.
    auto* kind = groupFor("equipment")->dictionary(id);
    auto name = kind->text("name");
    return name.empty() ? name : std::to_string(kind->integer("color")) + "|" + name;
}

}  // namespace

ChatInfo::ChatInfo(const Dictionary* data) {
    readAll(data, {{"senderUid", uid},
                   {"type", type},
                   {"senderName", name},
                   {"msg", msg},
                   {"time", seconds(time)},
                   {"senderPic", headPic},
                   {"asn", asn},
                   {"vip", vip},
                   {"translationMsg", translationMsg},
                   {"originalLang", originalLang},
                   {"post", post},
                   {"gmFlag", gmFlag},
                   {"banTime", gameClock(banTime)},
                   {"banGmName", banGmName},
                   {"officer", officer},
                   {"guardian", guardian},
                   {"allianceId", allianceId},
                   {"reportAtt", reportAtt},
                   {"reportDef", reportDef},
                   {"reportLang", reportLang},
                   {"reportUid", reportUid},
                   {"itemId", itemId}});
    // Some values come under a second name, such as "message" for "msg" or "abbr" for "asn". This
    // pass runs after the first and touches just what is present, so a missing second name can't
    // wipe what the first one brought.
    readPresent(data, {{"sendLocalTime", sendLocalTime},
                       {"message", msg},
                       {"abbr", asn},
                       {"icon", headPic},
                       {"translate", translationMsg},
                       {"name", name},
                       {"lang", originalLang},
                       {"senderAllianceId", senderAllianceId},
                       {"type", msgType},
                       {"senderPicVer", headPicVer},
                       {"seqId", seqId},
                       {"lastUpdateTime", lastUpdateTime},
                       {"reportAttAbbr", reportAttAbbr},
                       {"reportDefAbbr", reportDefAbbr}});
    if (!sendLocalTime.empty()) logDebug("ChatInfo sendLocalTime {}", sendLocalTime);

    // The text of a shared battle is made here in the player's language and replaces any "msg". It
    // has room for one side's name, so the text key decides which one; both alliance abbreviations
    // must have been read by now.
    if (post == ChatPost::Battle) {
        bool isDefender = tellsOfDefender(reportLang);
        msg = textFor(reportLang,
                      isDefender ? nameWithAlliance(reportDefAbbr, reportDef) : nameWithAlliance(reportAttAbbr, reportAtt));
    }
    if (post == ChatPost::Report) postUid = reportUid;
    // The parts of a place arrive as a list: "12" and "34" become "12:34".
    if (post == ChatPost::Place) place = joined(textsOf(data->array("msgarr")), ":");
    // Read for posts about equipment alone; in others equipId keeps its initial value.
    if (isEquipment(post)) readPresent(data, {{"equipId", equipId}});
    // Must follow the reading of names, since it replaces the name that was sent with a translated
    // one.
    if (uid == systemSender) name = textFor(systemSender);
}

ChatMailInfo* ChatMailInfo::create(const ChatInfo& info, bool isNew) {
    logDebug("ChatMailInfo(ChatInfo info,bool isNew)");
    auto* entry = make<ChatMailInfo>();
    entry->headPic = CCCommonUtils::picOrStandard(info.headPic);
    entry->headPicVer = info.headPicVer;
    logDebug("headPicVer :{}", info.headPicVer);
    entry->vipText = VipUtil::getVipName(info.vip);
    entry->timeText = CCCommonUtils::timeStampToDHM(info.time);
    entry->time = info.time;
    entry->isSelf = info.uid == player().uid;
    entry->isNew = isNew;
    // The screen's channel numbers are not those of ChatChannel: country becomes 0 and alliance 1.
    // Messages of another type leave the channel at its initial value.
    if (info.type == ChatChannel::Country) entry->channel = 0;
    if (info.type == ChatChannel::Alliance) entry->channel = 1;

    entry->msg = info.msg;
    entry->translationMsg = info.translationMsg;
    entry->name = info.name;
    entry->uid = info.uid;
    entry->asn = info.asn;
    entry->post = info.post;
    entry->gmFlag = info.gmFlag;
    entry->allianceId = info.allianceId;
    entry->reportUid = info.reportUid;
    entry->equipId = info.equipId;
    entry->postUid = info.postUid;
    entry->originalLang = info.originalLang;
    entry->itemId = info.itemId;
    entry->sendLocalTime = info.sendLocalTime;
    entry->seqId = info.seqId;
    entry->lastUpdateTime = info.lastUpdateTime;

    // Comes after msg was copied, because the text for the piece takes its place. Without a valid
    // id or a name in the table, the message that was sent remains.
    if (isEquipment(info.post) && info.equipId > 0) {
        if (auto text = equipmentText(info.equipId); !text.empty()) entry->msg = text;
    }
    entry->findCustomPicture();
    return entry;
}

ChatMailInfo* ChatMailInfo::create(const MailInfo* mail, const MailDialogInfo* line, bool isNew, int channel) {
    auto* entry = make<ChatMailInfo>();
    // Set before the sender is filled in, because takePartnersLine clears it again for chat rooms.
    entry->dialogUid = line->uid;
    entry->timeText = CCCommonUtils::timeStampToDHM(line->createTime);
    entry->time = line->createTime;
    entry->oldName = mail->oldName;

    auto& ownUid = player().uid;
    // A line is the player's own by its type or by its sender. An empty sender is ruled out first,
    // as it would match while the player's uid is empty, too.
    bool isOwn = MailType::isOwnMessage(line->type) || (!line->fromUid.empty() && line->fromUid == ownUid);
    if (isOwn) entry->takeOwnLine(*mail);
    else entry->takePartnersLine(*mail, *line);
    // Needs the uid and picture version that one of the two branches above has just set.
    entry->findCustomPicture();

    if (mail->detectContent) entry->postUid = mail->detectContent->text("id");
    entry->isNew = isNew;
    entry->msg = line->contents;
    entry->channel = channel;
    entry->translationMsg = line->translationMsg;
    // Moderator lines come first: one with tipFlag 1 is still shown as a moderator's, not as a
    // notice.
    entry->post = MailType::isModerators(line->type) ? ChatPost::Moderator
                  : line->tipFlag == 1               ? ChatPost::Notice
                                                     : ChatPost::Plain;
    entry->reportUid = mail->reportUid;
    entry->originalLang = line->originalLang;
    entry->sendLocalTime = line->sendLocalTime;
    entry->seqId = line->seqId;
    entry->lastUpdateTime = line->lastUpdateTime;
    return entry;
}

void ChatMailInfo::takeOwnLine(const MailInfo& mail) {
    isSelf = true;
    // The mail's sender, not the player: fromUid tells whose conversation it is, uid who wrote the
    // line.
    fromUid = mail.fromUid;
    uid = player().uid;
    // Name, picture and alliance are the player's present ones, so old lines also show them as
    // they are now.
    name = player().name;
    headPic = player().pic;
    headPicVer = player().picVer;
    gmFlag = player().gmFlag;
    allianceId = player().getAllianceId();
    asn = ownAlliance().abbr;
    vipText = vipTextOf(VipUtil::getVipLevel(player().score), player().vipEndTime);
}

void ChatMailInfo::takePartnersLine(const MailInfo& mail, const MailDialogInfo& line) {
    // Lines of a chat room can come from different people, so the sender is taken from the line
    // itself. Elsewhere the mail names the one partner.
    if (line.type == MailType::ChatRoom) {
        fromUid = mail.chatRoomId;
        dialogUid.clear();
        uid = line.fromUid;
        name = line.fromName;
        headPic = line.pic;
        headPicVer = line.picVer;
        allianceId = line.allianceId;
        asn = line.asn;
        vipText = vipTextOf(line.vip, double(line.vipEndTime));
        return;
    }
    // Other kinds of mail leave fromUid as it was; the sender's values below are set for them all
    // the same.
    if (line.type == MailType::Conversation || line.type == MailType::Conversation2) fromUid = mail.fromUid;
    uid = mail.fromUid;
    name = mail.fromName;
    headPic = mail.pic;
    headPicVer = mail.picVer;
    allianceId = mail.allianceId;
}

void ChatMailInfo::findCustomPicture() {
    // Without a uid or a picture of one's own, the address and path stay unset and the standard
    // picture in headPic serves.
    if (uid.empty() || !CCCommonUtils::isUseCustomPic(headPicVer)) return;
    customHeadPicUrl = CCCommonUtils::getCustomPicUrl(uid, headPicVer);
    logDebug("customHeadPicUrl {}", customHeadPicUrl);
    customHeadPicPath = VqUrlImageCache::shared()->getCachePath(customHeadPicUrl);
    logDebug("customHeadPic {}", customHeadPicPath);
    // Tells only whether the picture is on the device at this moment; nothing is loaded here. If
    // it is not there, the address is known all the same.
    hasCustomHeadPic = std::filesystem::exists(customHeadPicPath);
}
