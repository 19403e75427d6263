/*
 * Registers a table of named screens for the alliance views, each with a function that brings the
 * view up and, where needed, options such as a player, a scene or a step of preparation. Whole
 * views go through openFullView, popups through openPopup, and loose parts are laid on a node and
 * shown with openPart. The helpers above the table hold the longer openings. The table is an
 * object at namespace scope, so it is built at start-up, while its functions run only when a
 * screen is opened.
 */
#include "tests/game/screens/Screens.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/models/world/RankInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/alliance/AllianceCommentView.h"
#include "game/unopened/alliance/economy/AllianceMarketView.h"
#include "game/unopened/alliance/joining/AllianceApplyView.h"
#include "game/unopened/alliance/members/MemberListParts.h"
#include "game/unopened/alliance/search/SearchResultViews.h"
#include "game/unopened/alliance/search/SearchView.h"
#include "game/unopened/alliance/settings/EmblemSection.h"
#include "game/unopened/alliance/territory/details/TerritoryResourceInfoView.h"
#include "game/unopened/alliance/war/YuanJunView.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Strangers.h"
#include "tests/game/alliance/TerritoryDetails.h"
#include "tests/game/ui/Finding.h"

using namespace Tiles;
using namespace engine;

namespace {

// Plays the search by hand. The heights are counted down from the top of the window, so the taps
// follow a window of another height, while the x values are fixed. Tab 0 is tapped at 168, any
// other number at 472.
void search(int tab, const char* key) {
    openFullView(SearchView::create());
    PlayedGame::pass(0.5f);
    auto [width, height] = Director::shared().getWinSize();
    PlayedGame::tap(Vec2{tab == 0 ? 168.f : 472.f, height - 128});
    // The box is looked up after the tab was tapped, so the key goes into the one shown by then.
    // With no box on the screen the key is left out and the last tap still follows.
    if (auto* box = shown<EditBox>()) box->setText(key);
    PlayedGame::tap(Vec2{530, height - 202});
}

/// Opens the emblems on parchment, as they would lie in a row of the settings.
void openEmblems() {
    // The section comes first because the parchment is stretched to its size.
    auto* section = make<EmblemSection>(std::vector<std::string>{"Alliance_symbol001", "Alliance_symbol036"});
    auto* parchment = CCLoadSprite::createScale9Sprite("panel_parchment.png");
    parchment->setContentSize(section->getContentSize());
    parchment->addChild(section);
    openPart(parchment);
}

void showMemberListParts() {
    auto* place = Node::create();
    place->setContentSize({640, 690});
    // The rows are moved into the list, so they are spent once it is shown.
    ListRows rows;
    rows.add<AllianceTitleRankCell>(4, "Elder");
    rows.add<AllianceMembersFooter>();
    ListView::create(place)->show(std::move(rows));
    openPart(place);
}

const Screens screens{
    {"AllianceCommentView", [] { openFullView(AllianceCommentView::create("al_ravens")); }},
    {"AllianceMarketView", [] { openFullView(AllianceMarketView::create()); }},
    {"AllianceApplyView",
     [](PlayedGame& game) {
         // The applicant is written into the server's record before the view is created.
         listAt(*ownAlliance(game.server), "applicants").add(recordOf({{"uid", "100000250"}}));
         openFullView(AllianceApplyView::create());
     },
     {.prepare = [](PlayedGame& game) { takeRank(game.server, AllianceRank::Leader); }}},
    {"SearchView_players", [] { search(0, "ric"); }},
    {"SearchView_alliances", [] { search(1, "the"); }},
    {"SearchPlayerInfoBtnView",
     [] {
         openPopup(SearchPlayerInfoBtnView::create(make<PlayerSearchInfo>(recordOf({{"name", "Osmund"}}))));
     }},
    {"SearchAllianceInfoView",
     [](PlayedGame& game) { openFullView(SearchAllianceInfoView::create(allianceCalled(game, "al_tide"))); },
     {.player = PlayedGame::newcomer}},
    {"TerritoryDetail_mineInBrief",
     [] { openPopup(TerritoryResourceInfoView::create(builtAt(mine))); },
     {.scene = SceneController::World, .prepare = openMinesMenu}},
    {"YuanJunView",
     [] { openFullView(YuanJunView::create()); },
     {.prepare = [] { (new GetAllianceRankCommand(player().allianceId))->sendAndRelease(); }}},
    {"EmblemSection", openEmblems},
    {"MemberListParts", showMemberListParts},
};

}  // namespace
