/*
 * Two tables of screens, one for joining an alliance and one for its settings. A row pairs a name
 * with a function that opens the view and, where the default player will not do, a ScreenSetting
 * that picks the player or prepares the game. Openers that take the PlayedGame use its server to
 * look up an alliance or to script a reply.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/AlertAddAllianceView.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/joining/CreateAllianceView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/joining/QoAllianceShakeLayer.h"
#include "game/alliance/settings/AllianceChangeFunCell.h"
#include "game/alliance/settings/FlagChoosers.h"
#include "game/alliance/settings/UpdateAllianceInfoView.h"
#include "game/alliance/war/YuanJunTipView.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/settings/options/LanguageTile.h"
#include "game/world/ShakeController.h"
#include "host/server/people/Alliances.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Strangers.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

/// As if he came from a mail: others read first why to join an alliance.
const ScreenSetting asNewcomer{.player = PlayedGame::newcomer, .prepare = [] { state().isJoinAllianceFromMail = true; }};
// Changes only the rank, on the server; the player stays the default one.
const ScreenSetting asLeader{.prepare = [](PlayedGame& game) { takeRank(game.server, AllianceRank::Leader); }};

// With the kind as a template argument each instance is a function without parameters, so it can
// stand in a table by name.
template <AllianceChangeFunCell::Kind kind>
void openSetting() {
    openFullView(UpdateAllianceInfoView::create(kind));
}

/// Opens a setting that the list of settings leaves out.
void openUnlistedSetting(const char* title, AllianceChangeFunCell::Kind kind) {
    // Created without a kind, the view gets its row first and then opens it by the same kind.
    auto* view = UpdateAllianceInfoView::create();
    view->addRow(title, kind);
    view->openRow(kind);
    openFullView(view);
}

// A suffix after the underscore keeps apart rows that open the same view: JoinAllianceView appears
// once for a newcomer and once for the default player.
const Screens joining{
    {"JoinAllianceView", [] { openFullView(JoinAllianceView::create()); }, asNewcomer},
    {"JoinAllianceView_member", [] { openFullView(JoinAllianceView::create()); }},
    {"CheckAllianceInfoView",
     [](PlayedGame& game) { openFullView(CheckAllianceInfoView::create(allianceCalled(game, "al_wolves"))); }, asNewcomer},
    {"CreateAllianceView", [] { openPopup(CreateAllianceView::create()); }, asNewcomer},
    {"AlertAddAllianceView", [] { openPopup(AlertAddAllianceView::create()); }, asNewcomer},
    {"AllianceApplyInfoView", [] { openPopup(AllianceApplyInfoView::create("al_lance")); }, asNewcomer},
    {"AllianceApplyMessageView", [] { openPopup(AllianceApplyMessageView::create("May I join? My wolves need company.")); }},
    {"QoAllianceShakeLayer",
     [](PlayedGame& game) {
         // create() takes no alliance, so the one to offer must already be in the shared queue.
         // The assignment also drops whatever was queued before.
         shaking().alliances = {allianceCalled(game, "al_grove")};
         openPopup(QoAllianceShakeLayer::create());
     },
     asNewcomer},
    {"JoinRecAllianceTipView",
     [] {
         // The HUD brings up this tip itself, after the recommendations were asked for in prepare;
         // hurrying 3.5 seconds on gives it time to appear.
         hud().showAllianceTip();
         PlayedGame::hurry(3.5f);
     },
     {.player = PlayedGame::newcomer, .prepare = [] { alliances().starGetRecAlliance(); }, .close = [] {}}},
    {"YuanJunTipView",
     [](PlayedGame& game) {
         // Scripted before the view is created, so that its question about room finds this answer:
         // 3000 of 5000 leaves room for 2000.
         game.server.on("al.ref.cnt", [](const Dictionary&, Reply& reply) {
             reply.params = recordOf({{"forces", 3000}, {"max", 5000}});
         });
         openPopup(YuanJunTipView::create(1));
     }},
};

// Every row here needs the leader's rank.
const Screens settings{
    {"AllianceCheckView", [] { openPopup(AllianceCheckView::create()); }, asLeader},
    {"ChangeAllianceFlagView", [] { openPopup(ChangeAllianceFlagView::create()); }, asLeader},
    {"UpdateAllianceInfoView_announcement", openSetting<AllianceChangeFunCell::Announcement>, asLeader},
    {"UpdateAllianceInfoView_recruitment", openSetting<AllianceChangeFunCell::Recruitment>, asLeader},
    {"UpdateAllianceInfoView_name", openSetting<AllianceChangeFunCell::Name>, asLeader},
    {"UpdateAllianceInfoView_language", [] { openUnlistedSetting("Language", AllianceChangeFunCell::Language); }, asLeader},
    {"UpdateAllianceInfoView_territories", [] { openUnlistedSetting("Fortresses", AllianceChangeFunCell::TerritoryNames); },
     asLeader},
};

}  // namespace
