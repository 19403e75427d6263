/*
 * Gathers the quest, sign-in and medal screens into one table, as names with a function that opens
 * each. Where a screen needs a certain player or state, the entry also names the player or a
 * function that prepares the state, through the server or directly in the client's controllers. A
 * tab that a view does not open by itself is reached by tapping, as a player would reach it.
 */
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/signin/DailyCell.h"
#include "game/events/signin/DailyRwdView.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveBoxInfoView.h"
#include "game/quests/daily/DailyActiveItemInfoView.h"
#include "game/quests/daily/DailyActiveView.h"
#include "game/quests/honours/AchievementNewView.h"
#include "game/quests/honours/MedalNewView.h"
#include "game/quests/QuestController.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/views/AchievementDetailPopUpView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/Records.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

// Told to the server and not written into the client, so the daily views show progress that both
// sides agree on.
void hunt(PlayedGame& game) { tellDeed(game.server, {Deed::MonsterBeaten, 1, 4}); }

void openDailyTab() {
    auto* view = TaskCollectionView::create();
    openFullView(view);
    // The view needs a moment to lay itself out before a tap can land on its tab.
    PlayedGame::pass(0.1f);
    PlayedGame::tap(view->getGuideNode("wine"));
}

void openTimeTab() {
    openPopup(PortActView::create());
    PlayedGame::pass(0.4f);
    // The place is reckoned from the middle of the window, so it holds for windows of other
    // heights: with a height of 1280 the tap lands at 640 - 384 = 256.
    PlayedGame::tap(Vec2{470, Director::shared().getWinSize().height / 2 - 384});
}

// Hands two medals of another player straight to the controller, so nothing has to be fetched
// before MedalNewView opens.
void meetChampion() {
    achievements().getOtherMedalInfo(
        listOf({recordOf({{"id", "9201"}, {"level", 7}}), recordOf({{"id", "9203"}, {"level", 4}})}));
}

// Changes the client's count alone; the server still knows of no claims, which is enough for a
// picture but not for claiming.
void claimTwoDays() { port().newPlayerDay = 2; }
void fetchCalendar() { port().startGetDailyRwdData(); }
// To be called while a game is running: the quest it finds depends on the player who is logged in.
QuestInfo* recommended() { return quests().getRecommendQuest(); }

// This table is built before any test begins, when there is no game yet. Whatever touches a view
// or a controller must therefore stay inside a function, as the call of recommended does. An
// underscore in a name sets apart several looks of one view. Entries that change the quests or the
// calendar do so in prepare, so the opener finds the state ready.
const Screens rewards{
    {"TaskCollectionView", [] { openFullView(TaskCollectionView::create()); }},
    {"TaskCollectionView_mainQuestsDone",
     [] { openFullView(TaskCollectionView::create(TaskCollectionView::Quests)); },
     {.prepare =
          [] { std::erase_if(quests().currentQuests, [](auto& quest) { return quest.second->type == QuestType::Main; }); }}},
    {"TaskCollectionView_daily", openDailyTab, {.prepare = hunt}},
    {"AchievementDetailPopUpView", [] { openFullView(AchievementDetailPopUpView::create(recommended())); }},
    {"RewardShowInfoView",
     [] { openPopup(RewardShowInfoView::create(Reward::allPromised(rewardsOf("5,0,1500|7,200204,2|14,1000001,1|6,0,40")), 3)); }},
    {"DailyActiveView", [] { openFullView(DailyActiveView::create()); }, {.player = PlayedGame::newcomer}},
    {"DailyActiveBoxInfoView", [] { openPopup(DailyActiveBoxInfoView::create(30)); }, {.prepare = hunt}},
    {"DailyActiveBoxInfoView_last", [] { openPopup(DailyActiveBoxInfoView::create(420)); }, {.prepare = hunt}},
    {"DailyActiveItemInfoView", [] { openPopup(DailyActiveItemInfoView::create("2860004")); }},
    {"NewPlayerQianDaoView",
     [] { openFullView(NewPlayerQianDaoView::create()); },
     {.player = PlayedGame::newcomer, .prepare = claimTwoDays}},
    {"NewPlayerQianDaoPopView",
     [] { events().showEnterViewByType("sign_pop_guide"); },
     {.player = PlayedGame::newcomer, .prepare = claimTwoDays}},
    {"AchievementNewView", [] { openFullView(AchievementNewView::create(AchievementNewView::Achievements)); }},
    {"AchievementNewView_medals", [] { openFullView(AchievementNewView::create(AchievementNewView::Medals)); }},
    {"MedalNewView", [] { openFullView(MedalNewView::create()); }, {.prepare = meetChampion}},
    {"PortActView", [] { openPopup(PortActView::create()); }, {.player = PlayedGame::newcomer}},
    {"PortActView_greeting", [] { openFullView(PortActView::create(PortActView::Greeting)); }},
    {"PortActView_time", openTimeTab},
    {"DailyRwdView", [] { events().showEnterViewByType("sign_pop"); }},
    {"DailyRwdView_popup", [] { openPart(DailyRwdView::create(DailyRwdView::Popup)); }, {.prepare = fetchCalendar}},
    {"DailyRwdPop", [] { openPopup(DailyRwdPop::create(4)); }, {.prepare = fetchCalendar}},
};

}  // namespace
