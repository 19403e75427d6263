/*
 * Builds the log-in request and deals with its reply. Device, account and a signature are put in
 * while the command is constructed, mostly from the device store and the global state, so both
 * must be up to date by then. A reply that lets the player in fills the global state before the
 * sender is told of the success. A refusal is sorted by its code: an unknown account leads back to
 * the gate, a closed one to a dialog, and anything else fails the command and shows the reason at
 * the gate.
 */
#include "game/login/LoginCommand.h"

#include "engine/system/Screen.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/base/text/RefusalText.h"
#include "game/base/text/Strings.h"
#include "game/common/Display.h"
#include "game/common/texts/Languages.h"
#include "game/login/DynamicResourceController.h"
#include "game/login/GmController.h"
#include "game/login/LogoutCommand.h"
#include "game/login/News.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/scripts/LuaController.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/Help.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

std::string stored(std::string_view key) { return deviceStore().text(key); }

// What a refusal says of the account that this device remembers
bool isUnknown(std::string_view refusal) { return refusal == "E001" || refusal == "E002"; }
bool isClosed(std::string_view refusal) { return refusal == "4" || refusal == Text::accountIsClosed; }

/// Whether a message of the server keeps the player out. It may also have one for a player whom it lets in: the answer then holds
/// more than the message.
bool turnsAway(std::string_view message, const Dictionary& answer) {
    // These codes keep the player out even when the answer holds more. Any other message does so
    // only if it is the sole entry: a greeting beside the player's data passes, the same greeting
    // alone is a refusal.
    bool isRefusal = isUnknown(message) || isClosed(message) || message == Text::deviceCannotLogIn;
    return !message.empty() && (answer.size() == 1 || isRefusal);
}

/// The server writes "nullptr" where there is no link.
std::string linkIn(const Dictionary* params, std::string_view key) {
    auto link = params->text(key);
    return link == "nullptr" ? "" : link;
}

/// The text that a refusal names, or the server's own words. A code that has no text only helps the support.
std::string wordsFor(const std::string& refusal) {
    auto text = withoutGaps(textFor(refusal));
    if (!text.empty()) return text;
    // Only letters, digits and underscores make a code: "E105" without a text is put into the
    // general message, while "Server is full" has spaces and is shown as it stands. The parameter
    // is an unsigned char because std::isalnum must not get a negative value.
    bool isCode = std::ranges::all_of(refusal, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
    return isCode ? textFor(Text::logInFailedWithCode, refusal) : refusal;
}

}  // namespace

LoginCommand::LoginCommand() : CommandBase("login") {
    putDevice();
    putAccount();
    // The signature covers the same stored game_uid that putAccount sends as gameUid, so the two
    // must not differ. The order of the three parts matters, as another order gives another hash.
    auto signedText = getData()->text("cmdBaseTime") + Settings::shared().loginSecret + stored("game_uid");
    putParam("SecurityCode", CCCommonUtils::md5(signedText));
    // The flag is used up here: the next log-in command sends 0 unless it is set again.
    putParam("gmLogin", std::exchange(moderatorLogin().gmLogin, 0));
}

void LoginCommand::putDevice() {
    auto [width, height] = Screen::shared().pixels;
    // Asked for once, so that the id kept on the device and the one sent are the same.
    auto deviceUid = CCDevice::getDeviceUidForLogIn();
    deviceStore().set("device_uid", deviceUid);
    putParam("mt", CCDevice::getHandSetInfo());
    // The format writes six decimals, such as "1080.000000*1920.000000".
    putParam("phone_screen", fmt::format("{:f}*{:f}", width, height));
    putParam("mac", CCDevice::getMacId());
    putParam("phoneDevice", stored("phoneDevice"));
    putParam("deviceId", deviceUid);
    putParam("googlePlay", CCDevice::getAccountInfo());
    putParam("isHDLogin", CCCommonUtils::getIsUseHD() ? "1" : "0");
    putParam("appVersion", CCDevice::getVersionName());
    putParam("lang", CCCommonUtils::getLanguage());
    putParam("packageName", stored("android_packageName"));
}

void LoginCommand::putAccount() {
    putParam("country", 1);
    putParam("suggestCountry", false);
    putParam("platform", "1");
    putParam("gcmRegisterId", state().gcmRegisterId);
    putParam("referrer", state().referrer);
    putParam("fbId", OutsideAccount::facebook.id());
    putParam("fbName", OutsideAccount::facebook.name());
    putParam("pf", state().platform);
    putParam("pfId", state().platformUID);
    putParam("parseRegisterId", state().parseRegisterId);
    putParam("fromCountry", state().fromCountry);
    putParam("gameUid", stored("game_uid"));
    putParam("uuid", stored("account_uuid"));
    putParam("serverId", stored("server_id"));
    putParam("ext", state().platformMessage);
}

void LoginCommand::setDefaultUserName() { setUsername(stored("game_uid")); }

bool LoginCommand::handleRecieve(Dictionary* reply) {
    // Only a reply to this very command that has no "params" is handled here; all others take the
    // usual way through the base class.
    if (reply->text("cmd") != getCommand() || reply->has("params")) return CommandBase::handleRecieve(reply);
    handleError(Text::connectionWasLost);  // an answer that says nothing lets nobody in
    return true;
}

std::string LoginCommand::refusalIn(const Dictionary* params) const {
    // The message is judged by turnsAway first. One that does not keep the player out leaves the
    // decision to the base class.
    auto message = params->text("errorMessage");
    return turnsAway(message, *params) ? message : CommandBase::refusalIn(params);
}

void LoginCommand::handleSuccess(Dictionary* params) {
    readUpdate(params);
    state().xmlVersion = params->text("xmlVersion");
    state().serverVersion = params->text("serverVersion");
    state().loginNotice = params->text("noticeMessage");
    scripts().readLoginReply(params);
    resourcePacks().readLoginReply(params);

    transport().setIsGetServerList(false);
    // Comes after the reply has been read, so that whoever is told of the success finds the new
    // versions, links and notice in the state.
    callSuccess(NetResult::create(NetResult::Success));
    transport().setIsLogout(false);
    logInfo("login success");
    post(News::loggedIn);
}

void LoginCommand::readUpdate(const Dictionary* params) {
    state().updateUrl = linkIn(params, "downloadurl");
    state().updateApk = linkIn(params, "downloadapk");
    if (state().isInitFinish) return;  // only the line is new: the player has been asked already

    // Looks at the raw texts, so a link of "nullptr" still announces an update, though linkIn has
    // made it empty. With both texts empty the type is None, whatever updateType says.
    bool isAnnounced = !params->text("downloadurl").empty() || !params->text("downloadapk").empty();
    bool canBeFetched = !state().updateUrl.empty() || !state().updateApk.empty();
    int type = isAnnounced ? params->integer("updateType") : AppUpdate::None;
    // An offer without a usable link is dropped: downloadurl "nullptr", no downloadapk and the
    // type Offered give None. Other types stay even without a link.
    state().updateType = type == AppUpdate::Offered && !canBeFetched ? AppUpdate::None : type;
}

void LoginCommand::handleRefusal(Dictionary* params) { handleError(refusalIn(params)); }

void LoginCommand::handleError(const std::string& error) {
    logInfo("LoginCommand::handleRecieve::error:{}", error);
    if (isUnknown(error)) {
        cancel();
        // Must come before the way to the gate, which reads the stored account to decide which
        // buttons to show.
        ServerAccount::forgetCharacter();
        LogoutCommand::leadToGate(textFor(Text::accountIsUnknown));
    } else if (isClosed(error)) {
        cancel();  // the sender of this command would try again
        auto* dialog = YesNoDialog::show(textFor(Text::accountIsClosed), Callback::create(&theGame(), &GameController::quitGame),
                                         0, Callback::create(this, &LoginCommand::feedBack));
        if (!dialog) return;
        dialog->showCancelButton();
        // Closing the dialog counts as quitting, so the player cannot get past it into the game.
        dialog->setCloseCallback(dialog->getYesCallback());
        dialog->setYesButtonTitle(textFor(Text::quitGame));
        dialog->setNoButtonTitle(textFor(Text::getSupport));
    } else {
        // Unlike the two cases above, the command is not cancelled but fails, so its sender learns
        // that the log-in was refused.
        callFail(NetResult::create(NetResult::LoginRefused));
        LogoutCommand::leadToGate(wordsFor(error));
    }
}

void LoginCommand::feedBack() {
    // The callback has no owner and captures nothing, so it does not need this command to be alive
    // when the button is tapped.
    auto* leave = Callback::create(nullptr, [](Object*) { CCCommonUtils::showBanHelpShift(); });
    YesNoDialog::showVariableTitle(textFor(Text::whyAccountsAreClosed), leave, textFor(Text::quitGame), true);
}
