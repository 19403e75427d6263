/*
 * Lists the login screens for the screen tests: each entry has a name, a function that opens it
 * and the scene it belongs to. Views placed straight into the loading scene share one tag, by
 * which takeAway() finds them, so one at a time may be shown.
 */
#include "tests/game/screens/Screens.h"
#include "engine/system/Json.h"
#include "game/login/KoreaPermitPopUPView.h"
#include "game/login/LoginNotice.h"
#include "game/login/ServerListView.h"
#include "game/ui/dialogs/Support.h"

namespace {

constexpr int loading = SceneController::Loading;
constexpr int shownTag = 77;
// Has all parts of a notice: the body, the group "4711" with its key "key", and a link.
constexpr auto notice = "The masons work tonight from two to three.|4711;Builders;key|https://example.org";

std::string longNotice() {
    std::string text;
    for (int night = 1; night <= 20; ++night) text += "The masons work from two to three, and all gates are closed.\n";
    return text;
}

// The loading scene shows its list and its notice itself, not as popups.
void show(engine::Node* node) { engine::Director::shared().getRunningScene()->addChild(node, 1, shownTag); }
void takeAway() { engine::Director::shared().getRunningScene()->getChildByTag(shownTag)->removeFromParent(); }

void listServers(PlayedGame& game) {
    ServerList list;
    // The list is read from the test server's own answer, so its characters and last server match
    // the played game.
    list.read(writeJson(game.server.answerTo("getserverlist.php")));
    show(ServerListView::create(list.characters, list.choice(), list.lastServer));
}

void askForConsent() {
    KoreaPermitPopUPView::Lines terms(40, "Play fair."), privacy(40, "We keep your name.");
    openPopup(KoreaPermitPopUPView::create("", terms, privacy));
}

const Screens screens{
    {"LoadingScene", [] { scenes().gotoLoading(true); }, {.scene = loading, .close = [] {}}},
    {"ServerListView", listServers, {.scene = loading, .close = takeAway}},
    {"LoginNotice_long",
     [] { show(LoginNotice::create(longNotice(), "Enter", nullptr)); },
     {.scene = loading, .close = takeAway}},
    {"LoginNotice", [] { show(LoginNotice::create(notice, "Enter", nullptr)); }, {.scene = loading, .close = takeAway}},
    {"KoreaPermitPopUPView", askForConsent, {.scene = loading}},
    {"HelpTopic_logIn", [] { CCCommonUtils::showHelpShiftFAQ(HelpTopic::LogIn); }, {.scene = loading}},
};

}  // namespace
