// Why the game server is out of reach, as the status service knows it.

#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/models/State.h"
#include "game/net/Connection.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

void Connection::getServerStatus() {
    auto& address = Settings::shared().statusAddress;
    if (address.empty()) return;
    // Escaped, since the values go into the query of the URL, where a "&" or a space in one would
    // break up the parameters.
    auto stored = [](std::string_view key) { return escapeForUrl(deviceStore().text(key)); };
    auto device = escapeForUrl(CCDevice::getDeviceUid());
    auto country = escapeForUrl(state().fromCountry);
    auto& language = localization().getLanguageFileName();
    auto url = fmt::format("{}probe.php?uuid={}&loginFlag=1&country={}&gameuid={}&lang={}&serverId={}&serverIp={}", address,
                           device, country, stored("game_uid"), language, stored("server_id"), stored("account_ip"));
    logInfo("server list URL: {}probe.php", address);  // what follows names the player
    HttpClient::shared().send({.url = url, .method = "POST"}, this,
                              [this](const HttpAnswer& answer) { getServerStatusBack(answer); });
}

// Chooses between two dialogs. A failed request shows the general message, and a "zemerrcode"
// other than 0, say 3, shows the service's own "message"; both come with the button to quit. With
// code 0 the player is asked whether to try again.
void Connection::getServerStatusBack(const HttpAnswer& answer) {
    auto message = textFor(Text::serversCannotBeReached);
    bool isDown = !answer.succeeded();
    if (!isDown) {
        Ref<Object> parsed = parseJson(answer.body);
        if (!parsed) logError("data error");
        // Null when parsing failed, and also when the JSON is something else, such as a list.
        // `isDown` then stays false, and the player gets the question about trying again.
        auto* status = dynamic_cast<Dictionary*>(parsed.get());
        isDown = status && status->integer("zemerrcode") != 0;
        if (isDown) message = status->text("message");
    }
    // `offerRetry` remembers its dialog in `m_question`, by which `onConnection` closes it once a
    // line stands. "Yes" leads to `doReconnection`, the other button to `funFeedBack`.
    if (!isDown) return offerRetry(Text::askToRetryServer, Text::getSupport, &Connection::funFeedBack);
    YesNoDialog::showVariableTitle(message, Callback::create(this, &Connection::funQuitGame), textFor(Text::quitGame), true);
}

void Connection::funFeedBack() { CCCommonUtils::showHelpShiftFAQ(HelpTopic::LogIn); }
