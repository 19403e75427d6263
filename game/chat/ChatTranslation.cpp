/*
 * Keeps on the device which languages the player reads untranslated, and writes finished
 * translations into the lines of chat. No list of the languages is held in memory: it is gathered
 * from the device store whenever it is needed. Each change of a choice passes the new list on to
 * the chat service.
 */
#include "game/chat/ChatTranslation.h"

#include "game/base/DeviceStore.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/WebTranslation.h"

using namespace engine;

namespace {

std::string keyOf(const std::string& language) { return "LanguageTranslation.set." + language; }

bool isSameLine(const ChatInfo& one, const ChatInfo& other) {
    return one.type == other.type && one.seqId == other.seqId && one.uid == other.uid && one.msg == other.msg;
}

}  // namespace

void ChatTranslation::setDisableTranslateLang() { ChatServiceVantor::setDisableLang(untranslatedLanguages()); }

bool ChatTranslation::isReadAsWritten(const std::string& language) { return !deviceStore().text(keyOf(language)).empty(); }

void ChatTranslation::setReadAsWritten(const std::string& language, bool isSo) {
    // An empty text means no, since isReadAsWritten only asks whether there is any. The store has
    // to change first, because setDisableTranslateLang reads it again.
    deviceStore().set(keyOf(language), isSo ? "1" : "");
    deviceStore().flush();
    setDisableTranslateLang();
}

std::string ChatTranslation::untranslatedLanguages() {
    std::vector<std::string> languages;
    // A choice for a code outside this list is stored but never told. With en and zh-Hans chosen
    // the result is "en|zh-CN".
    for (std::string code : {"en", "zh-Hans", "zh-Hant", "es", "fr", "pt", "de", "ru", "ko", "it", "da",
                             "el", "fi",      "ja",      "nl", "pl", "sv", "th", "tr", "vi", "ms"})
        if (isReadAsWritten(code)) languages.push_back(code == "zh-Hans" ? "zh-CN" : code == "zh-Hant" ? "zh-TW" : code);
    return joined(languages, "|");
}

void ChatTranslation::callZtApiForGoogleTranslate() { WebTranslation::callZtApiForGoogleTranslate(); }

void ChatTranslation::onLocalTranslate(const ChatInfo& asked, const Translation& translation) {
    auto* lines = chat().linesOf(asked.type);
    for (auto& line : lines ? *lines : chat().m_commentMsgs) {
        // A line whose text has changed since the question no longer matches, and stays as it is.
        if (!isSameLine(line, asked)) continue;
        line.translationMsg = translation.text;
        line.originalLang = translation.language;
        line.showTranslation = 0;
    }
    post(News::chatChanged);
}
