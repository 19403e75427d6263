/*
 * Reads and writes message texts straight in the mails of the game's state. The translation queue
 * is built with contentsOf and onMailLocalTranslate, which look a message up anew by its uid, so
 * one that has gone is passed over. For requests, initTranslateMails gathers uids and
 * backInitTranslateMails spreads a reply over the mails named.
 */
#include "game/mail/MailTranslation.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/mail/MailController.h"
#include "game/mail/News.h"
#include "game/mail/store/MailStore.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"

using namespace engine;

namespace {

// Returns the first match over all mails, or null. Lines of chat rooms are skipped even if their
// uid fits.
MailDialogInfo* findMessage(const std::string& uid) {
    for (auto& [mailUid, mail] : state().mailList)
        for (auto& message : mail->dialogs)
            if (message->uid == uid && message->type != MailType::ChatRoom) return message;
    return nullptr;
}

}  // namespace

MailTranslation& mailTranslation() { return *MailController::getInstance(); }

const std::string* MailTranslation::contentsOf(const std::string& messageUid) {
    auto* message = findMessage(messageUid);
    return message ? &message->contents : nullptr;
}

void MailTranslation::onMailLocalTranslate(const std::string& messageUid, const Translation& translation) {
    auto* message = findMessage(messageUid);
    if (!message) return;
    message->originalLang = translation.language;
    message->translationMsg = translation.text;
    message->showOriginal = false;
    post(News::conversationChanged);
}

MailTranslation::Translatable MailTranslation::initTranslateMails() {
    // The flag is set only while translation is on, since || stops at the first true: a call made
    // while it is off doesn't use up the single turn.
    if (!state().isTranslationOn || std::exchange(m_translateMailsInited, true)) return {};
    std::vector<std::string> messageUids, mailUids;
    for (auto& [uid, mail] : state().mailList) {
        // A count that grows shows that this mail has something to translate. With m1 and m2 from
        // others in mail a, and only own messages in mail b, the result is "m1,m2" and "a".
        size_t before = messageUids.size();
        for (auto& message : mail->dialogs)
            if (MailType::isMessage(message->type) && !MailType::isOwnMessage(message->type)) messageUids.push_back(message->uid);
        if (messageUids.size() > before) mailUids.push_back(uid);
    }
    return {joined(messageUids, ","), joined(mailUids, ",")};
}

// Nothing in the game calls these: the server is asked for no translations.

void MailTranslation::backInitTranslateMails(const Array* result, const std::string& mailUids) {
    // The entries still belong to the result. Of two with the same uid, the later one counts.
    std::map<std::string, const Dictionary*> translations;
    for (auto* entry : recordsOf(result))
        if (entry->has("translationMsg") && entry->has("originalLang")) translations[entry->text("uid")] = entry;
    for (auto& uid : CCCommonUtils::splitString(mailUids, ",")) {
        auto* mail = MailStore::findMail(uid);
        if (!mail) continue;
        for (auto& message : mail->dialogs)
            if (auto entry = translations.extract(message->uid))
                readAll(entry.mapped(), {{"translationMsg", message->translationMsg}, {"originalLang", message->originalLang}});
    }
}
