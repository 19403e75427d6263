// Translation: the scripts know the service, and say what to ask it and what its answer means.

#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/lord/News.h"
#include "game/scripts/LuaController.h"
#include "game/scripts/ScriptPackage.h"

using namespace engine;

namespace {

// Attempts count from 0, so 0, 1 and 2 are sent and 3 ends the chain: at most three requests of
// two seconds each.
constexpr int timeLimitMilliseconds = 2000, mostAttempts = 3;
constexpr std::string_view firstTranslatingVersion = "1.0.53";

/// The request of the script's four results; none when it names no address.
std::optional<HttpRequest> requestOf(const Array& link) {
    auto agent = link.text(0), address = link.text(1), fields = link.text(2), method = link.text(3);
    if (address.empty()) return std::nullopt;
    HttpRequest request{.url = LuaController::encodeUrl(address), .totalMilliseconds = timeLimitMilliseconds};
    // Only the agent's first line is used, because a line break would end this header and begin
    // another: "A\r\nB" gives "A".
    request.headers = {"User-Agent: " + agent.substr(0, agent.find_first_of("\r\n"))};
    // Only "get" puts the fields behind the address, which must then bring no "?" of its own.
    // Every other method, even an empty one, is sent as POST.
    if (method == "get") {
        request.url += "?" + LuaController::encodeUrl(fields);
    } else {
        request.method = "POST";
        request.body = LuaController::encodeUrl(fields);
    }
    return request;
}

}  // namespace

void LuaController::translate(std::string_view message, std::string_view language, int retry, int type) {
    if (retry >= mostAttempts) return;
    auto request = requestOf(*call("getTranslateLink", ScriptPackage::getLuaPath(), message, language, retry));
    if (!request) return;
    // The answer comes after this call has returned, so the texts are copied out of their views,
    // and the controller is held weakly in case it is gone by then.
    auto onAnswer = [self = Weak(this), message = std::string(message), language = std::string(language), retry,
                     type](auto& answer) {
        if (!self) return;
        if (answer.succeeded()) return self->onTranslateBack(answer.body, message, type);
        logWarning("curl is error");
        // Only a timeout is tried again, with the script told the new count. Other failures end
        // here, and nobody is sent a result.
        if (answer.timedOut) self->translate(message, language, retry + 1, type);
    };
    HttpClient::shared().send(std::move(*request), nullptr, onAnswer);
}

// The script's third result is only tested for being there; the chat service gets `message`,
// exactly as it was passed to `translate`. Types other than `HintText` all go to the chat service.
void LuaController::onTranslateBack(const std::string& answer, const std::string& message, int type) {
    auto* parts = call("praseTranslateMsg", ScriptPackage::getLuaPath(), answer);
    auto translated = parts->text(0), originalLanguage = parts->text(1), original = parts->text(2);
    if (message.empty() || original.empty() || translated.empty()) return;
    if (type == HintText) return post(News::cardTextTranslated, TextValue::create(translated));

    auto* result = Dictionary::create();
    result->set("originalLang", originalLanguage);
    result->set("originalMsg", message);
    result->set("translatedMsg", translated);
    ChatServiceVantor::postTranslatedResult(writeJson(result));
}

// The version must have as many dots as "1.0.53" before the two are compared, so "1.1" is refused
// although it looks newer. "1.0.53" itself passes.
bool LuaController::canTranslate() const {
    auto& version = m_package->clientVersion();
    return m_package->isCurrent() && std::ranges::count(version, '.') == std::ranges::count(firstTranslatingVersion, '.') &&
           CCCommonUtils::compareVersions(version, firstTranslatingVersion) >= 0;
}

void LuaController::setTranslateMark() {
    if (canTranslate()) ChatServiceVantor::postTranslateByLuaStart();
}

// Works byte by byte on UTF-8: a blank becomes "%20" and "é" becomes "%C3%A9". "%", "&" and "="
// stay, so what a script has escaped is not escaped twice, but it must itself escape such signs
// inside a value.
std::string LuaController::encodeUrl(std::string_view text) {
    std::string encoded;
    for (char letter : text) {
        // `char` may be signed, and a negative value would fail the test for 128 and print
        // wrongly.
        auto byte = uint8_t(letter);
        if (byte >= 128 || letter == ' ') encoded += fmt::format("%{:02X}", byte);
        else encoded += letter;
    }
    return encoded;
}
