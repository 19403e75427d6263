#include "game/login/ServerChangeCommand.h"

#include "engine/draw/RenderTexture.h"
#include "engine/scene/Director.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

ServerAccount accountIn(const Dictionary* params) {
    auto* server = params->dictionary("serverInfo");
    auto account = ServerAccount::stored();
    account.ip = server->text("ip");
    account.zone = server->text("zone");
    account.port = server->integer("port");
    account.gameUid = params->text("uid");
    return account;
}

void captureScreen() {
    post("removeAllHint");
    if (auto* map = WorldMapView::instance()) map->removeCover();
    auto* picture = RenderTexture::create(Director::shared().getWinSize());
    picture->clear({0, 0, 0, 255});
    picture->paintRunningScene();
    SceneController::getInstance()->screenCapture = picture;
}

}  // namespace

std::string ServerChangeCommand::refusalIn(const Dictionary* params) const {
    if (auto refusal = CommandBase::refusalIn(params); !refusal.empty()) return refusal;
    auto account = accountIn(params);
    return account.ip.empty() || account.port <= 0 || account.gameUid.empty() ? "server_change_failed" : "";
}

void ServerChangeCommand::handleSuccess(Dictionary* params) {
    captureScreen();
    auto account = accountIn(params);
    account.store();
    account.use();
    LogoutCommand::logOutHere();
}
