/*
 * Lists ranking and court screens in two tables that pair a name with a function that opens the
 * view. An entry may add settings, such as a player to start with or a step that prepares the
 * game. The helpers above the tables build what the openers need: office popups show records made
 * on the spot, and two of the king's views have the player crowned as their prepare step. The
 * tables are constants at file scope, so constructing them opens nothing; a view appears when its
 * function is called.
 */
#include "tests/game/screens/Screens.h"
#include "game/base/LocalController.h"
#include "game/kingdom/court/CheckKingdomView.h"
#include "game/kingdom/court/KingChangePalaceView.h"
#include "game/kingdom/court/KingdomAppointView.h"
#include "game/kingdom/court/KingdomNameChangeView.h"
#include "game/kingdom/court/KingdomRemoveAppointView.h"
#include "game/kingdom/court/KingsGiftView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/kingdom/court/ResourceFocusPanel.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/kingdom/ranks/AllRankListPopUpView.h"
#include "game/kingdom/ranks/RankListView.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/world/OfficeInfo.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/people/Offices.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PlayedGame.h"

namespace {

void crown(PlayedGame& game) { appoint(game.server, OfficeInfo::king, game.server.uid()); }

// Fills the record from the row for the id and sets the holder afterwards, so that the holder
// given here outlasts whatever parsing wrote. One text serves as both name and uid.
OfficeInfo* office(int id, const char* holder) {
    auto* office = OfficeInfo::create();
    office->parse(rowFor(id));
    office->playerName = office->uid = holder;
    return office;
}

// The panel gets its data before it opens, and goes through openPart instead of the openers for
// full views and popups.
void showResourceFocus() {
    auto* panel = engine::make<ResourceFocusPanel>();
    panel->setData(Resource::Food, 0);
    openPart(panel);
}

// The board is a template argument, so each instance is a plain function without parameters that
// can stand in the table as it is.
template <RankListView::Board board>
void openBoard() {
    openFullView(RankListView::create(board));
}

const Screens leaderboards{
    {"AllRankListView", [] { openFullView(AllRankListPopUpView::create(AllRankListPopUpView::Kingdom)); }},
    {"AllRankListView_alliance", [] { openFullView(AllRankListPopUpView::create(AllRankListPopUpView::Alliance)); }},
    {"ThroneRankListView", [] { openFullView(ThroneRankListPopUpView::create()); }},
    {"RankList_campaign", openBoard<RankListView::Campaign>},
    {"RankList_territory", openBoard<RankListView::AllianceTerritory>},
    {"RankList_noAlliance", openBoard<RankListView::AlliancePower>, {.player = PlayedGame::newcomer}},
    {"RankList_week", openBoard<RankListView::WeekKills>},
    {"RankList_enemies", openBoard<RankListView::EnemyPlunder>},
    {"RankList_donations", [] { openFullView(AllianceDonateRankView::create()); }},
};

const Screens court{
    {"Kingdom_check", [] { openFullView(CheckKingdomView::create()); }},
    {"Kingdom_manage", [] { openFullView(ManagerKingdomView::create()); }, {.prepare = crown}},
    {"Kingdom_resourceFocus", showResourceFocus},
    {"Kingdom_appoint", [] { openFullView(KingdomAppointView::create(wulfric, "Wulfric")); }},
    {"Kingdom_office", [] { openPopup(KingdomRemoveAppointView::create(office(216001, "Edda"))); }},
    {"Kingdom_vacancy", [] { openPopup(KingdomRemoveAppointView::create(office(216010, ""))); }},
    {"Kingdom_gifts", [] { openFullView(KingsGiftView::create()); }, {.prepare = crown}},
    {"Kingdom_giftHistory", [] { openPopup(GiftGiveHistoryView::create()); }},
    {"Kingdom_rename", [] { openPopup(KingdomNameChangeView::create(office(OfficeInfo::king, "Rowena"))); }},
    {"Kingdom_palace", [] { openFullView(KingChangePalaceView::create("303")); }},
};

}  // namespace
