/*
 * Turns one record into a message of a conversation or chat room. The first group of fields is
 * read before two of them are adjusted by type, and both adjustments change what identity()
 * returns.
 */
#include "game/models/mail/MailDialogInfo.h"

#include "game/base/LocalController.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/texts/mail/Mail.h"

using namespace engine;

void MailDialogInfo::parse(const Dictionary* data) {
    readAll(data, {{"type", type},
                   {"uid", uid},
                   {"fromUid", fromUid},
                   {"toUid", toUid},
                   {"contents", contents},
                   {"createTime", seconds(createTime)},
                   {"pic", pic},
                   {"picVer", picVer},
                   {"sendLocalTime", sendLocalTime}});
    // Needs fromUid, so it follows the reading above. The time and the words then have to tell one
    // sender's messages apart.
    if (type == MailType::ChatRoom) uid = fromUid;
    if (type == MailType::Conversation2) contents = textFor(Text::toAllMembers) + contents;

    readPresent(data, {{"translationMsg", translationMsg},
                       {"originalLang", originalLang},
                       {"title", title},
                       {"seqId", seqId},
                       {"lastUpdateTime", lastUpdateTime},
                       {"fromName", fromName},
                       {"vip", vip},
                       {"vipEndTime", vipEndTime},
                       {"asn", asn},
                       {"allianceId", allianceId},
                       {"status", status}});
    // Without an integer "tipFlag" the earlier value stays, -1 in a new message.
    if (auto* flag = data->as<IntValue>("tipFlag")) tipFlag = flag->value();
}
