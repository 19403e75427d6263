#include "game/login/LogoutCommand.h"

#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/castle/GameConfig.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/initdata/DataParse.h"
#include "game/login/News.h"
#include "game/models/State.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"
#include "game/scripts/LuaController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// What Java tells of the device, the app and the channel's account, much of it only once in its process.
constexpr std::string AccountState::*toldByJava[] = {
    &AccountState::version,       &AccountState::platform,        &AccountState::platformUID,    &AccountState::platformToken,
    &AccountState::analyticID,    &AccountState::platformMessage, &AccountState::gaidFromDevice, &AccountState::referrer,
    &AccountState::gcmRegisterId, &AccountState::parseRegisterId, &AccountState::fromCountry,    &AccountState::connectMode,
};

/// Begins a new game state on the same device. A payment that came while the game slept is still to be handled.
void renewGameState() {
    SessionState session = state();
    AccountState account = state();
    int cityStyle = state().cityStyle;
    GlobalData::purgeData();

    for (auto member : toldByJava) state().*member = account.*member;
    state().isChannelLogin = account.isChannelLogin;
    state().isManualLogin = session.isManualLogin;
    state().pendingPayPushes = session.pendingPayPushes;
    state().cityStyle = cityStyle;
}

}  // namespace

void LogoutCommand::endSession() {
    transport().clearAllRequest();
    DataParse::stop();
    ChatServiceVantor::forgetPlayer();  // or the chat would come back when the views below are closed
    popups().forgetWaitingViews();
    while (isAnyViewOpen()) popups().removeAllPopupView();  // some open others as they close
    scenes().doLastSceneClear(SceneController::Loading);
    scenes().removeGUI();
    transport().clearAllRequest();  // what the views have sent as they closed would go out for the next lord
    GameController::purgeData();
    PlayerObjects::purge();
    GameConfig::getInstance()->purgeData();
    scripts().forgetPlayer();
    renewGameState();
    popups().removeAllFlyHints();
}

void LogoutCommand::logOut(const std::string& reason) {
    if (transport().isConnected()) (new LogoutCommand)->sendAndRelease();
    logOutHere(reason);
}

void LogoutCommand::logOutHere(const std::string& reason) { make<LogoutCommand>(reason)->handleSuccess(Dictionary::create()); }

bool LogoutCommand::isAtGate() { return isInScene(SceneController::Loading) && !state().isInitRunning && !state().isInitFinish; }

void LogoutCommand::leadToGate(const std::string& reason) {
    post(News::mustLogInAgain);
    logOutHere(reason);
}

std::string LogoutCommand::refusalIn(const Dictionary* params) const { return params->has("zoneName") ? "" : "no zone"; }

void LogoutCommand::handleSuccess(Dictionary*) {
    logInfo("logout success");
    ChatServiceVantor::isAccountChanged = true;
    callSuccess(NetResult::create(NetResult::Success));

    transport().leave();
    CCAsyncTask::sharedTaskManager()->push(Callback::create(nullptr, [reason = m_reason](Object*) {
        endSession();
        scenes().gotoLoading(true);
        if (!reason.empty()) YesNoDialog::showYesDialog(reason);
    }));
}
