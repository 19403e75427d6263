/*
 * Sends a text to the web translation service as a form and picks the translation and its source
 * language out of the answer. The answer is not parsed as JSON but cut at fixed marks, so its
 * layout matters.
 */
#include "game/chat/WebTranslation.h"

#include "engine/system/HttpClient.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/net/CCAsyncTask.h"

using namespace engine;

namespace {

// Gives an empty view if the text is shorter than `count`.
std::string_view withoutLast(std::string_view text, size_t count) {
    return text.substr(0, text.size() - std::min(count, text.size()));
}

}  // namespace

void WebTranslation::request(std::string_view text, std::function<void(const Translation*)> done) {
    auto& address = Settings::shared().translationAddress;
    if (address.empty())
        return CCAsyncTask::sharedTaskManager()->push(Callback::create(nullptr, [done](Object*) { done(nullptr); }));

    // Counted before the answer is known, so failed requests count too, but not those without an
    // address.
    callZtApiForGoogleTranslate();
    auto form = fmt::format("client=t&sl=auto&tl={}&dt=t&ie=UTF-8&oe=UTF-8&source=btn&q={}",
                            escapeForUrl(localization().getLanguageFileName()), escapeForUrl(text));
    HttpClient::shared().send({.url = address, .method = "POST", .body = form}, nullptr, [done](const HttpAnswer& answer) {
        logDebug("response code: {}", answer.status);
        if (!answer.succeeded()) {
            logInfo("response failed!\nerror buffer: {}", answer.error);
            return done(nullptr);
        }
        // Lives only during the call: `done` must copy what it wants to keep.
        auto translation = getTranslateInfo(answer.body);
        done(&translation);
    });
}

Translation WebTranslation::getTranslateInfo(std::string_view answer) {
    constexpr std::string_view opening = R"([[[")", beforeLanguage = R"("]],,")";
    size_t end = answer.rfind(",,,,");
    // Cuts off what follows the language, or only the last character if the mark is missing.
    auto body = end == answer.npos ? withoutLast(answer, 1) : answer.substr(0, end);
    body.remove_prefix(std::min(opening.size(), body.size()));

    Translation translation;
    // Holds if no language is found; `language` then stays empty.
    auto sentences = withoutLast(body, beforeLanguage.size());
    if (size_t mark = body.rfind(beforeLanguage); mark != body.npos) {
        sentences = body.substr(0, mark);
        translation.language = withoutLast(body.substr(mark + beforeLanguage.size()), 1);
    }
    // For the header's example the sentences are cut into Hello","Hallo and friend","Freund. The
    // part before each middle is taken, which gives "Hello friend". A piece without a middle is
    // skipped.
    for (auto& pair : CCCommonUtils::split(sentences, R"("],[")"))
        if (size_t middle = pair.find(R"(",")"); middle != pair.npos)
            translation.text += (translation.text.empty() ? "" : " ") + pair.substr(0, middle);
    return translation;
}

void WebTranslation::callZtApiForGoogleTranslate() {
    if (auto& language = localization().getLanguageFileName(); !language.empty())
        theGame().callZtApi("action=Google_Translate_TargetLang." + language);
}
