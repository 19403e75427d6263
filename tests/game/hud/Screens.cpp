/*
 * Lists the screens of the main display for the screen tests, each with a name, an action that
 * brings it up and options for player, scene, preparation and closing. The alert entries share
 * raiseAllAlerts(), which writes into the client's models; the kingdom fight adds a changed log-in
 * and a wait for the map before it.
 */
#include "tests/game/screens/Screens.h"
#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/buildings/News.h"
#include "game/castle/MainLayer.h"
#include "game/events/ActivityController.h"
#include "game/hud/AccountSwitch.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/world/WorldMapView.h"
#include "tests/game/login/Downloading.h"

namespace {

constexpr int formTag = 189;

void raiseAllAlerts() {
    // Map time counts milliseconds and game time seconds, so 600'000 here and 600 below both lie
    // ten minutes ahead.
    state().cityDefFireTime = mapTime() + 600'000;
    ownAlliance().militaryNum = 2;
    player().officer = std::to_string(OfficeInfo::king);
    auto& siege = events().allianceActivity;
    siege.siegeET = double(gameTime() + 600);
    siege.count = 1;
    // The news goes out last, so that those who listen find all the values above already written.
    for (auto news : {News::cityFireChanged, News::warsCounted, News::moveMarked}) post(news);
}

// Has to run before the log-in, because the fight is entered in the server's user record that the
// log-in data are made from.
void joinFight(PlayedGame& game) {
    downloadsOf(game).offerAll();
    game.server.player()->dictionary("user")->set("crossFightSrcServerId", 1);
}

void enterFightsMap() {
    finishDownloads();
    scenes().gotoScene(SceneController::World);
    // Changing the scene does not put the map there at once; alerts raised before it exists would
    // not be shown on it.
    engine::expect(PlayedGame::passUntil([] { return WorldMapView::instance() != nullptr; }), "the map of the fight appears");
}

/// The king's presents are not shown there: a horde that has come makes the fourth alert.
void raiseAlertsInKingdomFight() {
    raiseAllAlerts();
    auto* horde = engine::make<ActivityEventObj>();
    horde->activityEnum = EventKind::Horde;
    horde->endTime = gameTime() + 600;
    events().activityList.emplace_back(horde);
}

void nothing() {}

const Screens hudScreens{
    {"Hud_alerts", raiseAllAlerts, {.close = nothing}},
    {"Hud_world", raiseAllAlerts, {.scene = SceneController::World, .close = nothing}},
    {"Hud_kingdomFight", raiseAlertsInKingdomFight, {.beforeLogIn = joinFight, .prepare = enterFightsMap, .close = nothing}},
    {"Hud_newcomer", [] { hud().refreshUIComponent(); }, {.player = PlayedGame::newcomer, .close = nothing}},
    {"Hud_room",
     [] { PlayedGame::tap(MainLayer::getInstance()->getBuildById(3)); },
     {.prepare =
          [] {
              // The city is moved to the building first and given half a second, so that the tap
              // in the action finds it in place.
              MainLayer::getInstance()->onMoveToBuildAndPlayByPos(3, false);
              PlayedGame::pass(0.5f);
          },
      .close = nothing}},
    {"ViewHelp", [] { ViewHelp::show(ViewHelp::SignIn); }},
    {"AccountSwitch",
     [] { hud().addChild(AccountSwitch::create(), 0, formTag); },
     {.close = [] { hud().removeChildByTag(formTag); }}},
};

}  // namespace
