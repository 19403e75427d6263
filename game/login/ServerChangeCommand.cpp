/*
 * Moves the player to the server that a reply or a piece of news names. Both ways end in `follow`,
 * which reads the account, checks it, takes a picture of the screen, stores the new address and
 * logs out without asking the old server. `wayBackIn` builds news of the same shape from the
 * stored account.
 */
#include "game/login/ServerChangeCommand.h"

#include "engine/draw/RenderTexture.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/login/LogoutCommand.h"
#include "game/login/ServerAccount.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/News.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr auto changeFailed = Text::otherKingdomUnreachable;

// Starts from the stored account, so what the news doesn't name, such as `serverId` and `uuid`,
// keeps its stored value.
ServerAccount accountIn(const Dictionary* params) {
    auto* server = params->dictionary("serverInfo");
    auto account = ServerAccount::stored();
    account.ip = server->text("ip");
    account.zone = server->text("zone");
    account.port = server->integer("port");
    account.gameUid = params->text("uid");
    return account;
}

bool isComplete(const ServerAccount& account) { return account.hasAddress() && !account.gameUid.empty(); }

void captureScreen() {
    // Hints and the map's cover have to go before the scene is painted, or they would be in the
    // picture.
    post(News::hintsMustGo);
    if (auto* map = WorldMapView::instance()) map->removeCover();
    auto* picture = RenderTexture::create(windowSize());
    picture->clear({0, 0, 0, 255});
    picture->paintRunningScene();
    scenes().screenCapture = picture;
}

}  // namespace

void ServerChangeCommand::follow(const Dictionary* news) {
    auto account = accountIn(news);
    if (!isComplete(account)) return CCCommonUtils::tellInDialog(textFor(changeFailed));
    // The picture comes first, because logging out takes the views down. The address is stored
    // before the log-out, so that the next log-in finds it.
    captureScreen();
    account.moveThere();
    LogoutCommand::logOutHere();
}

Dictionary* ServerChangeCommand::wayBackIn() {
    auto account = ServerAccount::stored();
    auto* server = Dictionary::create();
    server->set("ip", account.ip);
    server->set("zone", account.zone);
    server->set("port", account.port);
    auto* news = Dictionary::create();
    news->set("uid", account.gameUid);
    news->set("serverInfo", server);
    return news;
}

std::string ServerChangeCommand::refusalIn(const Dictionary* params) const {
    if (auto refusal = CommandBase::refusalIn(params); !refusal.empty()) return refusal;
    return isComplete(accountIn(params)) ? "" : changeFailed;
}

void ServerChangeCommand::handleSuccess(Dictionary* params) { follow(params); }
