#include "game/login/LogoutCommand.h"

#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/city/GameConfig.h"
#include "game/models/GlobalData.h"
#include "game/net/CCAsyncTask.h"
#include "game/net/NetController.h"
#include "game/push/DataParse.h"
#include "game/scripts/LuaController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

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
    fresh->pendingPayPushes = session.pendingPayPushes;
    fresh->isChannelLogin = account.isChannelLogin;
    fresh->version = account.version;
    fresh->platform = account.platform;
    fresh->platformUID = account.platformUID;
    fresh->analyticID = account.analyticID;
    fresh->gcmRegisterId = account.gcmRegisterId;
    fresh->gaidFromDevice = account.gaidFromDevice;
    fresh->fromCountry = account.fromCountry;
    fresh->cityStyle = cityStyle;
}

/// Takes everything down that knows the player, from what he sees to what it stands on.
void endSession() {
    NetController::shared()->clearAllRequest();
    DataParse::stop();
    while (isAnyViewOpen()) PopupViewController::getInstance()->removeAllPopupView();  // also those that waited for their turn
    auto* scenes = SceneController::getInstance();
    scenes->doLastSceneClear(SceneController::Loading);
    scenes->removeGUI();
    GameController::purgeData();
    PlayerObjects::purge();
    GameConfig::getInstance()->purgeData();
    LuaController::getInstance()->forgetPlayer();
    renewGameState();
    PopupViewController::getInstance()->removeAllFlyHints();
    scenes->gotoLoading(true);
}

}  // namespace

void LogoutCommand::logOutHere() { make<LogoutCommand>()->handleSuccess(Dictionary::create()); }

void LogoutCommand::leadToGate() {
    bool isThere = SceneController::getInstance()->currentSceneId == SceneController::Loading;
    if (!isThere) logOutHere();
}

std::string LogoutCommand::refusalIn(const Dictionary* params) const { return params->has("zoneName") ? "" : "no zone"; }

void LogoutCommand::handleSuccess(Dictionary*) {
    logInfo("logout success");
    ChatServiceVantor::isAccountChanged = true;
    callSuccess(NetResult::create(NetResult::Success));

    auto* transport = NetController::shared();
    transport->disconnect();
    transport->setIsChangingServer(true);
    transport->setIsLogout(true);
    CCAsyncTask::sharedTaskManager()->push(Callback::create(nullptr, [](Object*) { endSession(); }));
}
