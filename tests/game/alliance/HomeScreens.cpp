#include "engine/system/KeyValueStore.h"
#include "game/alliance/AllianceIntroTip.h"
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
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "host/server/people/Alliances.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

void lead(PlayedGame& game) {
    setMembership(game.server, "100000102", "al_ravens", 4);
    setMembership(game.server, game.server.uid(), "al_ravens", ownAlliance().rank = AllianceRank::Leader);
}

void openHistory(PlayedGame& game) {
    addAllianceEvent(game.server, *ownAlliance(game.server), 1, {"1", "Godric", "412", "388", "WLF", "Baldur"});
    addAllianceEvent(game.server, *ownAlliance(game.server), 8, {"1", "Godric", "", "", "", "200202"});
    auto* view = AllianceInfoView::create(&ownAlliance());
    openFullView(view);
    game.pass(0.5f);
    game.tap(view->toWorld({560, view->getContentSize().height - 220}));
}

void openMembers() {
    KeyValueStore::shared().set("alliance_member_btn_status", "1,1,0,0,0,0");
    openFullView(AllianceInfoMembersView::create("al_ravens"));
}

void winPalace(PlayedGame& game) {
    listAt(recordAt(*game.server.player(), "user"), "appointGuardianArr")
        .add(recordOf({{"l", 1}, {"appointEndTime", ServerTime::now() + ServerTime::hour}}));
}

void openActions() {
    auto* member = make<AllianceInfoMember>();
    member->parseInfo(recordOf({{"uid", "100000106"}, {"name", "Aldith"}, {"rank", 2}}));
    member->allianceId = ownAlliance().uid;
    state().selectedPalaceId = 1;
    openPopup(AllianceManagerFunView::create(member, {100, 300}, false));
}

void showSmallParts() {
    auto* view = make<PopupBaseView>();
    view->setContentSize({640, 850});
    ListRows rows;
    rows.add<AllianceTitleRankCell>(4, "Elder");
    rows.add<AllianceMembersFooter>();
    auto* tip = AllianceIntroTip::create(true, {160, 122}, "Tap a chest to open it.");
    tip->setPosition(320, 60);
    rows.addNode(tip, 160);
    ListView::create(view)->show(std::move(rows));
    openFullView(view);
}

const Screens allianceHome{
    {"AllianceHome", [] { openFullView(AllianceInfoView::create(&ownAlliance())); }},
    {"AllianceHome_history", openHistory},
    {"AllianceHome_manage", [] { openFullView(AllianceFunView::create()); }, {.prepare = lead}},
    {"AllianceHome_rights", [] { openFullView(AllianceRankAttrView::create()); }},
    {"AllianceHome_members", openMembers},
    {"AllianceHome_noAlliance", [] { openFullView(AllianceInfoMembersView::create("")); }, {.player = PlayedGame::newcomer}},
    {"AllianceHome_actions", openActions, {.beforeLogIn = winPalace, .prepare = lead}},
    {"AllianceHome_order", [] { openPopup(AllianceOrderView::create("100000106")); }},
    {"AllianceHome_invite", [] { openFullView(AllianceInviteView::create(0, AllianceInviteView::Invite, "", "")); }},
    {"AllianceHome_smallParts", showSmallParts},
};

}  // namespace
