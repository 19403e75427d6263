/*
 * Handles what the player sends: letters, messages to his whole alliance and gifts, and the
 * request to translate messages. A letter's partner is looked up first, then the player's own copy
 * is kept, and only then is the letter delivered. Whoever has no player record gets no delivery
 * but may have an answer planned. Planned answers wait in the "answers" list kept under "mail",
 * which `write` fills at the end and `sendNextAnswer` empties from the front.
 */
#include "engine/base/Unicode.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/items/ItemId.h"
#include "game/texts/mail/Letters.h"
#include "host/answers/chat/Channels.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <strings.h>

using namespace engine;

namespace Refusal {
// Added to the shared namespace so that these reasons read like the others where a request is
// refused.
constexpr auto NoSuchPlayer = "mail_no_such_player";
constexpr auto ToYourself = Text::noLetterToOneself;
}  // namespace Refusal

namespace {

/// Everybody who can be written to: the lords of the kingdom, then those who have written before.
std::vector<Dictionary*> allPartners(PracticeServer& server) {
    std::vector<Dictionary*> partners;
    // Lords come first because `findPartner` takes the first match: for a lord who has also
    // written before, his current record wins over the details in an old mail. Such duplicates
    // stay in the list.
    for (auto& lord : allLords(server)) partners.push_back(asSender(server, lord));
    for (auto& mail : Mailbox(server).all())
        if (MailType::isMessage(mail->integer("type")))
            partners.push_back(copyOf(*mail, {"fromUid", "fromName", "pic", "picVer", "alliance"}));
    return partners;
}

/// Whom a letter is for, by uid or by name, whatever its capitals. Refuses and returns null for nobody and the player himself.
Dictionary* findPartner(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto name = trimmed(request.text("name")), uid = request.text("targetUid");
    auto isMeant = [&](Dictionary* partner) {
        // A uid decides alone when there is one; the name is then ignored.
        return uid.empty() ? partner->text("fromName") == name : partner->text("fromUid") == uid;
    };
    auto soundsMeant = [&](Dictionary* partner) { return strcasecmp(partner->text("fromName").c_str(), name.c_str()) == 0; };
    auto partners = allPartners(server);
    auto found = std::ranges::find_if(partners, isMeant);
    // The exact spelling goes first. With partners "Bob" and "bob", the name "bob" finds the
    // second, while "BOB" finds whichever is listed first.
    if (found == partners.end() && uid.empty()) found = std::ranges::find_if(partners, soundsMeant);
    if (found == partners.end()) reply.refuse(Refusal::NoSuchPlayer);
    else if ((*found)->text("fromUid") == server.uid()) reply.refuse(Refusal::ToYourself);
    // Asks the reply rather than `found`, which may be the end of the list and must not be read
    // then. A reply that was refused before the call would lose a partner who was found.
    return reply.isRefusal() ? nullptr : *found;
}

/// Keeps what the player has written, tells him under which uid, and returns its conversation.
Dictionary& keepOwnMessage(PracticeServer& server, const Dictionary& partner, int type, const Dictionary& request, Reply& reply) {
    // The message carries the partner's uid, name and picture, not the player's, as it is filed in
    // the conversation with that partner.
    auto* message = copyOf(partner);
    update(*message, *copyOf(request, {"title", "contents", "sendLocalTime"}));
    message->set("type", type);
    // Has to run before the reply is filled, which reads the "uid" of the message: nothing in this
    // function sets one.
    auto& conversation = Mailbox(server).keep(*message);
    update(*reply.params, *copyOf(*message, {"uid", "fromName", "pic", "picVer", "alliance", "sendLocalTime"}));
    reply.set("toUid", partner.text("fromUid"));
    return conversation;
}

/// Plans an answer for a minute later, from whoever is written to for the first time.
void expectAnswer(PracticeServer& server, const Dictionary& partner, int type) {
    auto* answer = copyOf(partner);
    answer->set("type", type);
    answer->set("contents", textFor("mail_first_answer"));
    // The time of creation lies in the future and doubles as the time when the answer is due,
    // which `nextAnswer` reads.
    answer->set("createTime", ServerTime::now() + ServerTime::minute);
    listAt(server.kept("mail"), "answers").add(answer);
}

int64_t nextAnswer(PracticeServer& server) {
    auto& answers = listAt(server.kept("mail"), "answers");
    // The first entry is enough to look at: all are appended with the same delay, so they lie in
    // order of time unless the clock is set back.
    return answers.empty() ? ServerTime::never : answers.dictionary(0)->integer64("createTime");
}

void sendNextAnswer(PracticeServer& server) {
    auto& answers = listAt(server.kept("mail"), "answers");
    // Needs a list that is not empty, so it may run only while `nextAnswer` names a time. An
    // answer from a blocked partner is dropped but still removed below, or it would stay first and
    // due and hold up those behind it.
    if (!isBlocked(server, answers.dictionary(0)->text("fromUid"))) sendMail(server, answers.dictionary(0));
    answers.removeAt(0);
}

/// Sends a message. What goes to all allies lies in the player's conversation with himself.
void write(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (trimmed(request.text("contents")).empty()) return reply.refuse(Refusal::BadRequest);
    bool isForAllies = !request.text("allianceId").empty(), isForModerator = MailType::isModerators(request.integer("type"));
    // The alliance named must be the player's own; its right to write to all is checked next.
    if (isForAllies && request.text("allianceId") != ownLord(server).allianceId) return reply.refuse(Refusal::NoAlliance);
    if (isForAllies && !allianceWithRight(server, reply, "allmail")) return;
    auto* partner = isForAllies ? asSender(server, ownLord(server)) : findPartner(server, request, reply);
    if (!partner) return;
    // The conversation with himself bears the name from the request instead of the player's own,
    // and no alliance.
    if (isForAllies) update(*partner, *recordOf({{"fromName", request.text("name")}, {"alliance", ""}}));

    auto& conversation = keepOwnMessage(server, *partner, isForModerator ? MailType::Moderator : MailType::Player, request,
                                        reply);
    // Counted after the message was kept, so 1 means that it opened the conversation.
    int messages = int(conversation.array("chats")->size());
    if (request.flag("getUnread"))
        update(*reply.params, *recordOf({{"unread", conversation.integer("unread")}, {"totalNum", messages}}));

    // The two ends file the same letter under different types: the player's copy is `Moderator` or
    // `Player`, the receiver's is one of these.
    int typeOfOthers = isForModerator ? MailType::Moderator2 : MailType::Conversation;
    auto uid = partner->text("fromUid");
    if (isForAllies)
        for (auto& ally : membersOf(server, request.text("allianceId")))
            deliverTo(server, ally.uid, MailType::Conversation2, request);
    else if (playerRecordOf(server, uid)) deliverTo(server, uid, typeOfOthers, request);
    else if (messages == 1) expectAnswer(server, *partner, typeOfOthers);
}

/// An item as it reaches the one whom the player gives it to.
Dictionary* wrapped(PracticeServer& server, const Dictionary& request, int count) {
    auto* mail = asSender(server, ownLord(server));
    // The reward is a row of type, id and count, as `addPromises` splits it when the gift is
    // taken: three of item 5 make "goods,5,3".
    update(*mail, *recordOf({{"type", +MailType::Gift},
                             {"contents", request.text("contents")},
                             {"rewardId", fmt::format("goods,{},{}", request.integer("gift_item"), count)}}));
    return mail;
}

void sendGift(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto receivers = CCCommonUtils::splitString(request.text("uids"), ",");
    // All receivers are checked before any item is taken, so one unknown uid refuses the whole
    // gift at no cost.
    for (auto& uid : receivers)
        if (!lordOf(server, uid)) return reply.refuse(Refusal::NoSuchPlayer);
    // For listed receivers the accompanying message goes into the player's conversation with
    // himself, as with letters to all allies.
    auto* partner = receivers.empty() ? findPartner(server, request, reply) : asSender(server, ownLord(server));
    if (!partner) return;

    int count = std::max({request.integer("gift_count"), int(receivers.size()), 1});
    // Wrapping and gift may be the same stack, and then one piece is used up as wrapping. From a
    // stack of 5, at most 4 can be given, and giving 4 leaves 5 - 1 - 4 = 0.
    auto *wrapping = city.item(request.integer("consum_item")), *gift = city.item(request.integer("gift_item"));
    if (!wrapping || !gift || wrapping->integer("count") < 1 || gift->integer("count") - (gift == wrapping) < count)
        return reply.refuse(Refusal::NoItems);
    // Worked out before the items are taken, while `gift` still holds its old count.
    reply.set("remainCount", gift->integer("count") - (gift == wrapping) - count);
    city.takeItem(*wrapping, 1);
    city.takeItem(*gift, count);
    if (receivers.empty()) sendMailTo(server, partner->text("fromUid"), wrapped(server, request, count));
    for (auto& uid : receivers) sendMailTo(server, uid, wrapped(server, request, 1));
    // An alliance gift leaves no message with the giver, and its reply has no "uid" or "toUid".
    if (request.integer("consum_item") != ItemId::AllianceGift)
        keepOwnMessage(server, *partner, MailType::Player, request, reply);
}

void translate(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto uids = CCCommonUtils::splitString(request.text("uids"), ",");
    auto& result = listAt(*reply.params, "result");
    // The result follows the order of the mailbox, not that of the request, and uids that are not
    // found are left out.
    for (auto& mail : Mailbox(server).all())
        for (auto& message : recordsIn(*mail->array("chats")))
            if (std::ranges::count(uids, message->text("uid")) > 0)
                result.add(recordOf(
                    {{"uid", message->text("uid")}, {"translationMsg", message->text("contents")}, {"originalLang", "en"}}));
}

const Answers answers([](PracticeServer& server) {
    server.on("mail.send", write);
    server.on("mail.gift.send", sendGift);
    server.on("mail.translate", translate);
    server.onDue(nextAnswer, sendNextAnswer);
});

}  // namespace
