/*
 * Lists the screens of an alliance's economy, each with a name and a function that opens it. Some
 * entries add a preparation, another player or a step to take afterwards. What is prepared on the
 * server shows only once the client has loaded it, so preparations that change research also send
 * the command that fetches it. The same view appears more than once where its look depends on the
 * state.
 */
#include "engine/scene/Director.h"
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/alliance/economy/AllianceResourceTradeView.h"
#include "game/alliance/economy/AllianceScienceDonateView.h"
#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/economy/AllianceShopView.h"
#include "game/alliance/economy/AllToolNumSelectView.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/alliance/settings/AllianceUnlockView.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

// Keys of three researches in the alliance's "science" record; advance puts each at a different
// stage.
constexpr int food = 750001, wood = 750002, builders = 750003;

/// Makes the player an officer, and his alliance one that has blocked some and whose research is at every stage.
void advance(PlayedGame& game) {
    auto& server = game.server;
    takeRank(server, AllianceRank::Officer);
    // A reference into the server's own record, so what is set here takes effect at once. The
    // player must belong to an alliance, as the pointer is followed unchecked.
    auto& alliance = *ownAlliance(server);
    alliance.set("blocked", listOf({recordOf({{"uuid", "1"}, {"type", 1}, {"name", "Baldur"}, {"abbr", "WLF"}})}));
    auto& science = *alliance.dictionary("science");
    int64_t now = ServerTime::now();
    // Three stages side by side: one at level 10, one with five stars and progress 200, and one
    // under way, an hour into its three.
    science.set(std::to_string(food), recordOf({{"level", 10}}));
    science.set(std::to_string(wood), recordOf({{"level", 2}, {"star", 5}, {"currentPro", 200}}));
    science.set(std::to_string(builders),
                recordOf({{"level", 1}, {"startTime", now - ServerTime::hour}, {"finishTime", now + 2 * ServerTime::hour}}));
}

/// Taps the second tab of the shop.
void lookAtStock() {
    // Waits a moment for the view before tapping. The tab is found by its place, with the height
    // taken from the window, so the distance of 134 to the upper edge holds for any height.
    PlayedGame::hurry(0.3f);
    PlayedGame::tap({474, Director::shared().getWinSize().height - 134});
}

void loadResearch() { (new ScienceDataInitCommand)->sendAndRelease(); }

// The functions run only when a screen is called for, not when the table is built, so they may
// rely on a running game.
const Screens economy{
    {"AllianceHelpView", [] { openFullView(AllianceHelpView::create()); }, {.prepare = [] { alliances().callHelp(1101); }}},
    {"AllianceHelpView_noAlliance", [] { openFullView(AllianceHelpView::create()); }, {.player = PlayedGame::newcomer}},
    {"AllianceEditAnnounceView", [] { openPopup(AllianceEditAnnounceView::create("Rally tonight at eight!", true)); }},
    {"AllianceUnlockView", [] { openFullView(AllianceUnlockView::create()); }, {.prepare = advance}},
    {"AllianceDonateView", [] { openFullView(AllianceDonateView::create()); }},
    {"AllianceResourceTradeView",
     [] {
         AllianceResourceTradeView::createResurceTradeByUid({osmund, 580000, 9});
     }},
    {"AllianceShopView", [] { openFullView(AllianceShopView::create()); }},
    {"AllianceShopView_stock", [] { openFullView(AllianceShopView::create()); }, {.then = lookAtStock}},
    {"AllToolNumSelectView", [] { openPopup(AllToolNumSelectView::create(200202)); }},
    {"AllianceScienceView", [] { openFullView(AllianceScienceView::create()); }},
    {"AllianceScienceView_advanced",
     [] { openFullView(AllianceScienceView::create()); },
     {.prepare =
          [](PlayedGame& game) {
              // The order matters: the server's records are changed first, then the client is told
              // of the alliance, and then it loads the research.
              advance(game);
              pushAllianceUpdate(game.server);
              loadResearch();
          }}},
    {"AllianceScienceDonateView",
     [] { openPopup(AllianceScienceDonateView::create(food)); },
     {.prepare =
          [] {
              // The research must be loaded before a donation to it can start.
              loadResearch();
              academy().startDonate(food, 1);
          }}},
    {"AllianceScienceDonateView_starsFull",
     [] { openPopup(AllianceScienceDonateView::create(wood)); },
     {.prepare =
          [](PlayedGame& game) {
              advance(game);
              loadResearch();
          }}},
};

}  // namespace
