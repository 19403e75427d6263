#include "game/login/LoginCommand.h"

#include "engine/system/KeyValueStore.h"
#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/NotBuilt.h"
#include "game/net/NetController.h"

using namespace engine;

LoginCommand::LoginCommand() : CommandBase("login") { notBuilt("tell the server of device, channel and account at log-in"); }

void LoginCommand::setDefaultUserName() { setUsername(KeyValueStore::shared().text("game_uid")); }

void LoginCommand::handleReply(Dictionary*) {
    notBuilt("read refusals, updates and resource packs from the answer to the log-in");
    NetController::shared()->setIsGetServerList(false);
    callSuccess(NetResult::create(NetResult::Success));
    NetController::shared()->setIsLogout(false);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("LoginSucess");
}
