/*
 * Sends the device's id and, from the reply, takes over the account and address to play under,
 * then drops the present connection and logs in anew.
 */
#include "game/unopened/login/GetServerListCommand.h"

#include "game/base/java/CCDevice.h"
#include "game/login/LoginCommand.h"
#include "game/login/ServerAccount.h"
#include "game/models/State.h"
#include "game/net/NetController.h"

using namespace engine;

GetServerListCommand::GetServerListCommand() : CommandBase("user.getserverlist") { putParam("uuid", CCDevice::getDeviceUid()); }

void GetServerListCommand::handleSuccess(Dictionary* params) {
    auto* server = params->dictionary("serverList");
    ServerAccount account{.ip = server->text("ip"),
                          .zone = server->text("zone"),
                          .port = server->integer("port"),
                          .uuid = params->text("uuid"),
                          .gameUid = params->text("gameUid")};
    state().serverListNotice = server->text("repairMessage");
    account.moveThere();
    transport().leave();
    // The login comes last: by then the account has been moved and the old connection left, so it
    // starts from the new address.
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->sendAndRelease();
}
