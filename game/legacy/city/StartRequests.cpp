/*
 * Takes the advertising id from the device, binds it to the account and reports it to a tracking
 * address from the settings. recordGaid starts this chain and ends in trackDBM. The id lives in
 * the shared state, where its presence also marks the binding as begun. Two helpers prepare text
 * for such requests.
 */
#include "game/legacy/city/StartRequests.h"

#include "engine/system/HttpClient.h"
#include "game/alliance/AllianceManager.h"
#include "game/app/DeviceCommands.h"
#include "game/app/GameController.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/research/ScienceCommands.h"

using namespace engine;

namespace StartRequests {

namespace {

/// Changes the advertising id in the state itself: all later readers want it so.
const std::string& makeGaidUpperCase() {
    auto& gaid = state().gaid;
    // The cast matters: std::toupper is undefined for negative values, which a plain char may
    // have.
    for (char& letter : gaid) letter = char(std::toupper(uint8_t(letter)));
    return gaid;
}

// The answer is only logged; a failed report is not sent again from here.
void onTrackResponse(const HttpAnswer& answer) {
    logInfo("response code: {}", answer.status);
    if (answer.succeeded()) logInfo("track response {}", answer.body);
    else logInfo("response failed!\nerror buffer: {}", answer.error);
}

}  // namespace

void getScienceData() {
    if (!state().scienceInfo.serverLoaded) (new ScienceDataInitCommand())->sendAndRelease();
    events().loginEventData();
    recordGaid();
    theGame().recordPushData();
    alliances().starGetRecAlliance();
}

void recordGaid() {
    auto& gaid = state().gaid;
    // An id in the state ends the call, so the binding is sent once. If the device gives an empty
    // id, a later call goes through these steps again.
    if (!gaid.empty()) return;
    gaid = CCDevice::getGaid();
    (new UserBindGaidCommand(gaid))->sendAndRelease();
    // Comes after the command is made, because it changes the id in the state to capitals.
    trackDBM();
}

void trackDBM() {
    // Done before the checks, so the id becomes upper case even where no report is sent.
    makeGaidUpperCase();
    auto& address = Settings::shared().dbmTrackingAddress;
    if (!GlobalData::isGoogle() || address.empty()) return;
    logInfo("DBM track URL: {}", address);
    HttpClient::shared().send({.url = address}, nullptr, onTrackResponse);
}

void trackTencent() {
    auto& settings = Settings::shared();
    auto query = fmt::format("muid={}&conv_time={}", CCCommonUtils::md5(makeGaidUpperCase()), unixTime());
    auto sign = UrlEncode(CCCommonUtils::md5(settings.tencentSigningText));
    auto scrambled = simple_xor(fmt::format("{}&sign={}", query, sign), settings.tencentKey);
    if (scrambled.empty() || settings.tencentTrackingAddress.empty()) return;
    logInfo("Tencent track URL: {}", settings.tencentTrackingAddress);
    HttpClient::shared().send({.url = settings.tencentTrackingAddress + "?v=" + UrlEncode(CCDevice::base64Encode(scrambled))},
                              nullptr, onTrackResponse);
}

// "a b" is escaped to "a%20b" and then becomes "a+b".
std::string UrlEncode(std::string_view text) { return CCCommonUtils::replaceString(escapeForUrl(text), "%20", "+"); }

// Applying the same key twice gives the text back. With a key of 3 bytes, byte 4 of the text meets
// key byte 1, counted from 0. The result may hold zero bytes, so use its size and not a
// terminator.
std::string simple_xor(std::string_view text, std::string_view key) {
    // Also keeps the remainder below from dividing by zero.
    if (key.empty()) return {};
    std::string scrambled(text);
    for (size_t i = 0; i < text.size(); ++i) scrambled[i] = char(text[i] ^ key[i % key.size()]);
    return scrambled;
}

}  // namespace StartRequests
