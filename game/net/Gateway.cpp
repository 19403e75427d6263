/*
 * Turns a command name and its parameters into a POST request with a JSON body, whose authkey is
 * an MD5 digest over a secret, the name and the parameters.
 */
#include "game/net/Gateway.h"

#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"

using namespace engine;

namespace {

std::string signatureOf(std::string_view commandName, const Dictionary& params) {
    auto text = fmt::format("{}data0commandName{}params0", Settings::shared().photoSecret, commandName);
    auto keys = params.keys();
    // Sorting makes the signed text independent of the dictionary's own order: for command x with
    // b=2 and a=1, the secret is followed by data0commandNamexparams0a1b2.
    std::ranges::sort(keys);
    for (auto& key : keys) text += key + params.text(key);
    auto digest = CCCommonUtils::md5(text);
    std::ranges::transform(digest, digest.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
    return digest;
}

}  // namespace

/// The gateway wants the members in this order, and the uid as a number.
HttpRequest gatewayRequest(std::string_view commandName, Dictionary* params) {
    auto *command = Dictionary::create(), *body = Dictionary::create();
    // Must precede signatureOf, which reads this same dictionary: a uid set later would be sent
    // without being covered by the authkey.
    params->set("gameuid", integerOf(player().uid));
    command->set("commandName", std::string(commandName));
    command->set("params", listOfOne(params));
    body->set("data", listOfOne(command));
    body->set("authkey", signatureOf(commandName, *params));
    return {
        .url = Settings::shared().gatewayAddress + "gameservice/www/gateway/json.php", .method = "POST", .body = writeJson(body)};
}
