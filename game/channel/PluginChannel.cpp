/*
 * Runs the player's account on the channel that published the app. `loadPlugins` sets the listener
 * and loads the plug-ins, and from then on the account plug-in drives the flow: `onActionResult`
 * turns its codes into log-in, retry, log-out or quitting. Successful log-ins and account switches
 * go through `readAccount` to `takeAccount`, which writes the id to the shared state and the
 * device store and then posts the news. State must therefore be complete before `takeAccount` is
 * called, since hearers read it at once.
 */
#include "game/channel/PluginChannel.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"
#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/channel/AdTracking.h"
#include "game/channel/Analytics.h"
#include "game/channel/News.h"
#include "game/channel/Push.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"
#include "game/texts/items/Purchase.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;
using ChannelSdk::user;

namespace {

// Key in the device store for the last account that was not empty. `takeAccount` compares it with
// the new id to tell a change of account from a return.
constexpr auto lastAccount = "platformUid";
// Counts the first attempt too: two failures in a row are retried without asking, and the third
// brings up the dialog.
constexpr int mostLoginTries = 3;
constexpr float secondsBetweenLogins = 2;

}  // namespace

void PluginChannel::loadPlugins() {
    logInfo("Load plugins invoked");
    auto& settings = Settings::shared();
    // The path is joined on without a separator, so `channelAddress` has to end in a slash.
    // Without an address the SDK gets an empty log-in server.
    auto loginServer = settings.channelAddress.empty() ? "" : settings.channelAddress + "api/OauthLoginDemo/Login.php";
    ChannelSdk::init(settings.channelAppKey, settings.channelAppSecret, settings.channelPrivateKey, loginServer);
    user().setListener([this](auto& result) { onActionResult(result); });  // first: a plug-in may report while it loads
    ChannelSdk::loadAllPlugins();
    m_payPlugins = ChannelSdk::payments();
    for (auto& [id, plugin] : m_payPlugins) {
        // Both listeners hold a bare `this`. The destructor calls `unloadPlugins`, so the plug-ins
        // are unloaded before the object is gone.
        plugin.setListener([this](auto& result) { onPayResult(result); });
        plugin.setProductsListener([this](auto& products) { onRequestResult(products); });
    }

    constexpr int longestPause = 15000;  // milliseconds; after it a new session begins
    auto* analytics = Analytics::getInstance();
    analytics->setCaptureUncaughtException(true);
    analytics->setSessionContinueMillis(longestPause);
    analytics->logTimedEventBegin("Load");
    Push::getInstance()->startPush();
}

// The destructor calls this as well, so after an explicit call it runs a second time, with
// `m_payPlugins` already empty.
void PluginChannel::unloadPlugins() {
    logInfo("Unload plugins invoked");
    Analytics::getInstance()->logTimedEventEnd("Unload");  // while the plug-ins can still hear it
    m_payPlugins.clear();
    ChannelSdk::unloadAllPlugins();
}

std::string PluginChannel::getResourceId(std::string_view name) const {
    logInfo("getResourceId:{}", name);
    return {};
}

/// Takes over the account. The first of a device goes on with the lord who is played there already. Another one has lords of its
/// own, to whom the gate leads.
void PluginChannel::takeAccount(const std::string& id) {
    // An empty id clears the state but returns before the device store is touched. So if A logs
    // out and B logs in, the store still says A and B counts as another account; if A comes back,
    // nothing has changed. On a device with no stored account, the first id isn't another one
    // either.
    state().platformUID = id;
    if (id.empty()) return;
    auto last = deviceStore().text(lastAccount);
    bool isAnother = !last.empty() && last != id;
    // Comes before the news, so that whoever hears `channelAccountCame` or `accountChanged` no
    // longer finds the former account's character.
    if (isAnother) ServerAccount::forgetCharacter();
    remember(lastAccount, id);
    post(News::channelAccountCame);
    if (isAnother) post(News::accountChanged);
}

// Only asks. The outcome comes through `onActionResult`, so the logged event counts attempts and
// not successes. The first log-in, the timed retries and the dialog's button all end up here.
void PluginChannel::login() {
    if (!user().exists()) return;
    user().call("login");
    Analytics::getInstance()->logEvent("login");
}

// Where the plug-in can log out, `accountChanged` waits for its `LogoutSuccess` and is posted by
// `onLogout`. Where it has no such function no answer would come, so the news is posted here.
void PluginChannel::logout() {
    if (user().exists() && !callByName("logout")) post(News::accountChanged);
}

void PluginChannel::Exit() {
    logInfo("PluginChannel::Exit()_ start call");
    if (!user().exists()) return;
    // A plug-in with an exit screen of its own decides, and its `ExitPage` result then quits the
    // game. The game's own dialog is only for plug-ins without one, or the player would be asked
    // twice.
    if (callByName("exit")) return logInfo("PluginChannel::Exit()_ call");
    YesNoDialog::showQuitDialog(Callback::create(&theGame(), &GameController::quitGame));
}

bool PluginChannel::isFunctionSupported(std::string_view name) const {
    logDebug("isFunctionSupported:{}", name);
    return user().isFunctionSupported(name);
}

void PluginChannel::submitLoginGameRole(const std::string& type, const std::string& zoneId, const std::string& zoneName) {
    user().callIfSupported("submitLoginGameRole", PluginValues{{"dataType", type},
                                                               {"roleId", state().platformUID},
                                                               {"roleName", player().name},
                                                               {"roleLevel", std::to_string(player().level)},
                                                               {"zoneId", zoneId},
                                                               {"zoneName", zoneName},
                                                               {"balance", "1"},
                                                               {"partyName", "test"},
                                                               {"vipLevel", "1"},
                                                               {"roleCTime", "1480318110"},
                                                               {"roleLevelMTime", "-1"}});
}

void PluginChannel::showToolBar(int place) { user().callIfSupported("showToolBar", place); }

bool PluginChannel::callByName(std::string_view function) { return user().callIfSupported(function); }

void PluginChannel::onActionResult(const PluginResult& result) {
    logInfo("PluginChannel, onActionResult:{}", result.code);
    // Stored before the handlers run, so that `userActionCode` is already up to date for anything
    // they set off. Codes without a case below are stored and otherwise ignored.
    m_userActionCode = result.code;
    switch (result.code) {
        case UserAction::InitSuccess: return login();
        case UserAction::InitFail:
        case UserAction::PlatformLeft:
        case UserAction::ExitPage: return theGame().quitGame();
        case UserAction::LoginSuccess: return onLogin(result.message);
        case UserAction::LoginNetworkError:
        case UserAction::LoginNotNeeded:
        case UserAction::LoginFail:
        case UserAction::LoginCancel: return onLoginFailed();
        case UserAction::LogoutSuccess: return onLogout();
        case UserAction::AccountSwitchSuccess: return onAccountSwitch(result.message);
        case UserAction::AccountSwitchFail: return Analytics::getInstance()->logError("changeAccount", "fail");
    }
}

void PluginChannel::onLogin(const std::string& message) {
    m_failedLogins = 0;
    // A retry may still be waiting from an earlier failure. Left in place, it would ask for a
    // log-in again after this one has succeeded.
    Scheduler::shared().unschedule(this, &PluginChannel::retryLogin);
    // Set before `readAccount`, because that posts `channelAccountCame`, and its hearers should
    // find the message that belongs to the new account.
    state().platformMessage = message;
    readAccount("kLoginSuccess");
    // Alias and tag are read from the state that `readAccount` has just filled, so they can't be
    // set any earlier.
    Push::getInstance()->setAlias(state().platformUID);
    Push::getInstance()->setTags(state().platform);
    constexpr int middleLeft = 3;
    showToolBar(middleLeft);
    AdTracking::getInstance()->onLogin(
        {{"User_Id", state().platformUID}, {"Role_Id", player().uid}, {"Role_Name", player().name}});
}

/// Tries again a few times, and then leaves it to the player.
void PluginChannel::onLoginFailed() {
    Analytics::getInstance()->logError("login", "fail");
    if (++m_failedLogins < mostLoginTries)
        return Scheduler::shared().scheduleOnce(this, &PluginChannel::retryLogin, secondsBetweenLogins);
    // Starts the count afresh, so that each press of the dialog's button gives the player three
    // more tries.
    m_failedLogins = 0;
    YesNoDialog::showVariableTitle(textFor(Text::channelLoginFailed), Callback::create(this, &PluginChannel::login),
                                   textFor(Text::tryAgain), true);
}

/// Forgets the account. The channel asks who plays next, once the game has left the player's city.
void PluginChannel::onLogout() {
    // For an empty id `takeAccount` posts nothing, so `accountChanged` is posted below, once the
    // message is cleared too.
    takeAccount("");
    state().platformMessage.clear();
    post(News::accountChanged);
    Scheduler::shared().scheduleOnce(this, &PluginChannel::retryLogin, secondsBetweenLogins);
}

void PluginChannel::onAccountSwitch(const std::string& message) {
    // Must come before `readAccount`, which sets `platformUID` to this same id; afterwards the two
    // would no longer differ and the old message would stay.
    if (state().platformUID != getUserId()) state().platformMessage = message;  // one account's ticket lets no other in
    readAccount("kAccountSwitchSuccess");
}

void PluginChannel::readAccount(std::string_view occasion) {
    // The platform is set first because `takeAccount` posts news, and hearers may need both the
    // platform and the id.
    state().platform = getChannelId();
    takeAccount(getUserId());
    logInfo("{},GlobalData::shared()->platform ={}", occasion, state().platform);
    logInfo("{},GlobalData::shared()->platformUID ={}", occasion, state().platformUID);
}
