#pragma once

#include "game/models/mail/ChatInfo.h"

#include <deque>
#include <optional>

struct Translation;

/// Has lines of chat translated by the web service, one after the other.
class ChatTranslation {
public:
    /// Tells the Java chat which languages the player wants to read as they are.
    static void setDisableTranslateLang();
    static bool isReadAsWritten(const std::string& language);
    static void setReadAsWritten(const std::string& language, bool isSo);
    /// All such languages, joined by "|".
    static std::string untranslatedLanguages();
    static void callZtApiForGoogleTranslate();

    /// For a line without a translation. The server sends those that it has, so this only ends what is under way.
    void addLocalTranslate(const ChatInfo&) { m_translating.reset(); }
    /// Translates `m_translating`, then what is queued.
    void localTranslate();

    // Copies: the lists change meanwhile.
    std::optional<ChatInfo> m_translating;
    std::deque<ChatInfo> m_translateQueue;

private:
    void onLocalTranslate(const ChatInfo& asked, const Translation* translation);
};
