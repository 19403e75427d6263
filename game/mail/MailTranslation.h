#pragma once

#include "engine/base/Values.h"

#include <deque>
#include <optional>
#include <string>

class MailDialogInfo;
struct Translation;

/// Gives the messages of conversations their translations, from the game's server or from a web service.
class MailTranslation {
public:
    /// The player wants a translation that a message lacks. The web service is not asked for it; what is under way is dropped.
    void addLocalTranslate(const MailDialogInfo*) { m_translatingDialog.reset(); }
    /// Has the web service translate `m_translatingDialog`, and then those that wait, however each one ends.
    void localTranslate();

    /// What the server could translate; each list is joined by ",".
    struct Translatable {
        std::string messageUids, mailUids;
    };
    /// Nothing after the first time, and while translations are switched off.
    Translatable initTranslateMails();
    /// Takes the server's translations for the messages of these mails.
    static void backInitTranslateMails(const engine::Array* result, const std::string& mailUids);

    // The uids of messages
    std::optional<std::string> m_translatingDialog;
    std::deque<std::string> m_dialogTranslateQueue;

private:
    void onMailLocalTranslate(const std::string& messageUid, const Translation* translation);
    void translateNext();

    bool m_translateMailsInited = false;
};
