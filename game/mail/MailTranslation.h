#pragma once

#include "engine/base/Values.h"
#include "game/chat/TranslationQueue.h"

#include <string>

class MailDialogInfo;

/// Gives the messages of conversations their translations, from the game's server or from a web service.
class MailTranslation {
public:
    /// Drops the translation that is under way, when the player wants one that a message lacks. The web service is not asked for
    /// it.
    void addLocalTranslate(const MailDialogInfo*) { m_dialogTranslateQueue.drop(); }

    /// What the server could translate; each list is joined by ",".
    struct Translatable {
        std::string messageUids, mailUids;
    };
    /// Returns what can be translated of the mails that are there; nothing after the first time, or while translations are
    /// switched off.
    Translatable initTranslateMails();
    /// Takes the server's translations for the messages of these mails.
    static void backInitTranslateMails(const engine::Array* result, const std::string& mailUids);

    // Nothing in the game calls these.
    void localTranslate() { m_dialogTranslateQueue.translate(); }

    TranslationQueue<std::string> m_dialogTranslateQueue{contentsOf, onMailLocalTranslate};  // of messages, by their uids

private:
    static const std::string* contentsOf(const std::string& messageUid);
    static void onMailLocalTranslate(const std::string& messageUid, const Translation& translation);

    bool m_translateMailsInited = false;
};

MailTranslation& mailTranslation();
