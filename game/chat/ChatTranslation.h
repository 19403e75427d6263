#pragma once

#include "game/chat/TranslationQueue.h"
#include "game/models/mail/ChatInfo.h"

/// Has the web service translate lines of chat, and knows which languages the player reads as they are.
class ChatTranslation {
public:
    /// Tells the Java chat which languages the player wants to read as they are.
    static void setDisableTranslateLang();
    static bool isReadAsWritten(const std::string& language);
    static void setReadAsWritten(const std::string& language, bool isSo);
    /// All such languages, joined by "|".
    static std::string untranslatedLanguages();
    static void callZtApiForGoogleTranslate();

    /// For a line without a translation: drops the one that is under way, and asks for none. The server sends those that it has.
    void addLocalTranslate(const ChatInfo&) { m_translateQueue.drop(); }

    // Nothing in the game calls these.
    void localTranslate() { m_translateQueue.translate(); }

    TranslationQueue<ChatInfo> m_translateQueue{[](auto& line) { return &line.msg; }, onLocalTranslate};

private:
    static void onLocalTranslate(const ChatInfo& asked, const Translation& translation);
};
