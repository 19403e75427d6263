#include "game/login/LogoutCommand.h"

#include "game/app/GameController.h"
#include "game/app/NotBuilt.h"
#include "game/app/PopupViewController.h"
#include "game/app/SceneController.h"
#include "game/models/GlobalData.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"

using namespace engine;

namespace {

/// Begins a new game state on the same device and account. A payment that came while the game slept is still to be handled.
void renewGameState() {
    auto* old = GlobalData::shared();
    SessionState session = *old;
    AccountState account = *old;
    int cityStyle = old->cityStyle;
    GlobalData::purgeData();

    auto* fresh = GlobalData::shared();
    fresh->isManualLogin = session.isManualLogin;
    fresh->pendingPayPush = session.pendingPayPush;
    fresh->isChannelLogin = account.isChannelLogin;
    fresh->version = account.version;
    fresh->platform = account.platform;
    fresh->platformUID = account.platformUID;
    fresh->analyticID = account.analyticID;
    fresh->gcmRegisterId = account.gcmRegisterId;
    fresh->fromCountry = account.fromCountry;
    fresh->cityStyle = cityStyle;
}

void endSession(bool forceLoading) {
    NetController::shared()->clearAllRequest();  // none of it may reach the next player
    SceneController::getInstance()->gotoLoading(forceLoading);
    PopupViewController::getInstance()->removeAllPopupView();
    SceneController::getInstance()->removeGUI();
    GameController::purgeData();
    notBuilt("let every feature forget the player");
    renewGameState();
}

}  // namespace

void LogoutCommand::handleReply(Dictionary* params) {
    if (!params->has("zoneName")) return;
    logInfo("logout success");
    callSuccess(NetResult::create(NetResult::Success));

    auto* transport = NetController::shared();
    transport->disconnect();
    transport->setIsChangingServer(true);
    transport->setIsLogout(true);
    bool forceLoading = params->has("xiaomi");
    CCAsyncTask::sharedTaskManager()->push(Callback::create(nullptr, [=](Object*) { endSession(forceLoading); }));
}
