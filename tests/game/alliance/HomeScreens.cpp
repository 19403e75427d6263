/*
 * A table names the alliance screens and gives for each the function that opens it, with optional
 * steps that set up the game first. beforeLogIn changes what the player's record holds when he
 * logs in, while prepare gives him a rank. The opening functions themselves add server events,
 * stored settings or a local member where a screen needs them.
 */
#include "engine/system/KeyValueStore.h"
#include "game/alliance/home/AllianceFunView.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/alliance/members/AllianceManagerFunView.h"
#include "game/alliance/members/AllianceOrderView.h"
#include "game/alliance/members/AllianceRankAttrView.h"
#include "game/alliance/members/MemberListRows.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/GlobalData.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/world/WorldController.h"
#include "host/server/people/Alliances.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

void lead(PlayedGame& game) { takeRank(game.server, AllianceRank::Leader); }

// The events go into the server's record before the view is created, so that its history has them
// to fetch. The tap, 220 below the view's top, turns to the history once half a second has let the
// view appear.
void openHistory(PlayedGame& game) {
    addAllianceEvent(game.server, *ownAlliance(game.server), 1, {"1", "Osmund", "412", "388", "WLF", "Baldur"});
    addAllianceEvent(game.server, *ownAlliance(game.server), 8, {"1", "Osmund", "", "", "", "200202"});
    auto* view = AllianceInfoView::create(&ownAlliance());
    openFullView(view);
    game.pass(0.5f);
    game.tap(view->toWorld({560, view->getContentSize().height - 220}));
}

void openMembers() {
    KeyValueStore::shared().set("alliance_member_btn_status", "1,1,0,0,0,0");
    openFullView(AllianceInfoMembersView::create("al_ravens"));
}

// The appointment ends an hour from now, so it still runs while the screen is open.
void winPalace(PlayedGame& game) {
    listAt(recordAt(*game.server.player(), "user"), "appointGuardianArr")
        .add(recordOf({{"l", 1}, {"appointEndTime", ServerTime::now() + ServerTime::hour}}));
}

// The record names no alliance, so allianceId is set by hand; the actions on a member differ
// between the player's own alliance and another.
void openActions() {
    auto* member = make<AllianceInfoMember>();
    member->parseInfo(recordOf({{"uid", leofric}, {"name", "Leofric"}, {"rank", 2}}));
    member->allianceId = ownAlliance().uid;
    openPopup(AllianceManagerFunView::create(member, {100, 300}, 1));
}

const Screens allianceHome{
    {"AllianceHome", [] { openFullView(AllianceInfoView::create(&ownAlliance())); }},
    {"AllianceHome_history", openHistory},
    {"AllianceHome_manage", [] { openFullView(AllianceFunView::create()); }, {.prepare = lead}},
    {"AllianceHome_rights", [] { openFullView(AllianceRankAttrView::create()); }},
    {"AllianceHome_members", openMembers},
    {"AllianceHome_noAlliance", [] { openFullView(AllianceInfoMembersView::create("")); }, {.player = PlayedGame::newcomer}},
    {"AllianceHome_actions", openActions, {.beforeLogIn = winPalace, .prepare = lead}},
    {"AllianceHome_order", [] { openPopup(AllianceOrderView::create(leofric, "Leofric")); }},
    {"AllianceHome_invite", [] { openFullView(AllianceInviteView::create({AllianceInviteView::Invite})); }},
};

}  // namespace
