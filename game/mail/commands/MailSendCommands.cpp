/*
 * Sends mails and gifts to other players and files what was sent as a message in the player's own
 * mailbox. Both commands put their request together in the constructor and do the rest in
 * `handleSuccess`, once the server has answered. There they share `addSentMessage`, which merges
 * the reply with what was written and picks the conversation it belongs to. News is posted for the
 * views that wait for the outcome.
 */
#include "game/mail/commands/MailSendCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/KeptWords.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/mail/News.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// A reply tells little more than a message's "uid" and "toUid": the rest is as it was written. "fromUid" and "fromName" are the
/// partner's, as in what he writes himself: they lead to his conversation.
Dictionary* sentMessage(const Dictionary* params, const OutgoingMail& mail) {
    // The reply is const, so a copy of it is turned into the message.
    auto* message = static_cast<Dictionary*>(params->clone());
    message->set("type", int(MailType::isModerators(mail.type) ? MailType::Moderator : MailType::Player));
    message->set("createTime", unixTime() * 1000);
    if (!message->has("fromName")) message->set("fromName", mail.toName);
    message->set("fromUid", params->text("toUid"));
    message->set("title", mail.title);
    message->set("contents", mail.contents);
    message->set("status", 1);
    for (auto* key : {"rewardId", "rewardStatus", "save", "itemIdFlag"}) message->remove(key);
    return message;
}

// Files the message under the conversation with the partner if there is one, else under the mail
// being answered if that is still stored, else under the message's own uid. With a reply uid "m9",
// a found conversation "c4" gives "c4"; without it, a stored `mailUid` "m5" gives "m5"; with
// neither, the message begins a conversation as "m9".
void addSentMessage(const Dictionary* params, const OutgoingMail& mail) {
    auto partnerUid = params->text("toUid"), uid = params->text("uid");
    auto* conversation = MailConversations::findConversation(partnerUid, mail.type);
    if (conversation) uid = conversation->uid;
    else if (MailStore::findMail(mail.mailUid)) uid = mail.mailUid;
    MailConversations::addOneDialogToMailEnd(sentMessage(params, mail), uid);
}

}  // namespace

MailSendCommand::MailSendCommand(const OutgoingMail& mail)
    : WordsCommand("mail.send", WordsBox::ofConversation(mail.partnerUid, mail.type)), m_mail(mail) {
    if (mail.showTip) setRefusalNotice(RefusalNotice::Banner);
    if (!mail.partnerUid.empty()) carry(mail.contents);
    putParam("name", mail.toName);
    putParam("title", mail.title);
    putParam("contents", mail.contents);
    putParam("allianceId", mail.allianceId);
    // From here on a parameter is left out when it has no value, whereas the four above are sent
    // even when empty.
    if (!mail.targetUid.empty()) putParam("targetUid", mail.targetUid);
    if (mail.getUnread) putParam("getUnread", 1);
    if (!mail.sendLocalTime.empty()) putParam("sendLocalTime", mail.sendLocalTime);
    // The request names another type than the local record, for which `sentMessage` uses
    // `MailType::Moderator`.
    if (MailType::isModerators(mail.type)) putParam("type", int(MailType::Moderator2));
    if (!mail.thanksUid.empty()) putParam("thanksUid", mail.thanksUid);
}

void MailSendCommand::handleSuccess(Dictionary* params) {
    if (m_mail.showTip) confirm();
    // Filed before the news goes out, so that whoever hears `News::mailSent` finds the message in
    // its conversation.
    addSentMessage(params, m_mail);
    post(News::mailSent);
}

/// Tells the player that his mail was sent. The Java part shows by itself that a message has gone.
void MailSendCommand::confirm() const {
    if (!m_mail.thanksUid.empty()) CCCommonUtils::flyWarning(textFor(Text::thanksSent));
    else if (!ChatServiceVantor::enableNativeMail || state().android_native_chat != 1)
        CCCommonUtils::flyHint("icon_kuang_gantan.png", textFor(Text::mailSent), textFor(Text::mailSentTo, m_mail.toName));
}

MailGiftSendCommand::MailGiftSendCommand(const std::string& name, int wrappingId, int giftId, const std::string& contents,
                                         const std::string& uids, int giftCount)
    : MailCommand("mail.gift.send", RefusalNotice::Banner),
      m_name(name),
      m_contents(contents),
      m_uids(uids),
      m_wrappingId(wrappingId),
      m_giftId(giftId),
      m_giftCount(giftCount) {
    putParam("name", name);
    putParam("contents", contents);
    putParam("consum_item", std::to_string(wrappingId));
    putParam("gift_item", std::to_string(giftId));
    putFilled("uids", uids);
    // The default 0 sends no count; `takeItems` then reckons with one item.
    if (giftCount > 0) putParam("gift_count", giftCount);
}

void MailGiftSendCommand::handleSuccess(Dictionary* params) {
    takeItems(params);
    post(News::giftAnswered, IntValue::create(1));
    CCCommonUtils::flyWarning(textFor(Text::giftSent));
    if (m_wrappingId != ItemId::AllianceGift) addToConversation(params);
}

void MailGiftSendCommand::handleFailure() { post(News::giftAnswered, IntValue::create(0)); }

void MailGiftSendCommand::takeItems(const Dictionary* params) const {
    tools().takeOne(m_wrappingId);
    // The server's remaining count replaces the local one. Without it the sent number is
    // subtracted: 3 takes away three, and 0 takes away one.
    if (params->has("remainCount")) tools().getToolInfoById(m_giftId).setCNT(params->integer("remainCount"));
    else tools().changeCount(m_giftId, -std::max(m_giftCount, 1));
}

void MailGiftSendCommand::addToConversation(const Dictionary* params) const {
    // With several receivers there is no single name to show, so the player's own stands in, and
    // that only if the reply brings no "fromName". Fields not named here keep their defaults.
    addSentMessage(params, {.toName = m_uids.empty() ? m_name : player().name, .contents = m_contents});
    post(News::mailsChanged);
}
