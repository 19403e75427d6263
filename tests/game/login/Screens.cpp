#include "tests/game/screens/Screens.h"

#include "engine/system/Json.h"
#include "game/login/LoginNotice.h"
#include "game/settings/KoreaPermitPopUPView.h"
#include "game/settings/ServerListView.h"

namespace {

constexpr int noticeTag = 77;
constexpr auto notice = "The masons work tonight from two to three.|4711;Builders;key|https://example.org";

engine::Node& stage() { return *engine::Director::shared().getRunningScene(); }

void listServers(PlayedGame& game) {
    ServerList list;
    list.read(writeJson(game.server.answerTo("getserverlist.php")));
    openPopup(ServerListView::create(list.characters, list.servers, list.lastServer));
}

void askForConsent() {
    KoreaPermitPopUPView::Lines terms(40, "Play fair."), privacy(40, "We keep your name.");
    openPopup(KoreaPermitPopUPView::create("", terms, privacy));
}

const Screens screens{
    {"ServerListView", listServers, {.scene = SceneController::Loading}},
    {"KoreaPermitPopUPView", askForConsent, {.scene = SceneController::Loading}},
    {"LoginNotice",
     [] { stage().addChild(LoginNotice::create(notice, "Enter", nullptr), 1, noticeTag); },
     {.scene = SceneController::Loading, .close = [] { stage().getChildByTag(noticeTag)->removeFromParent(); }}},
};

}  // namespace
