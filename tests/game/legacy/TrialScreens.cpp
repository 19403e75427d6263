/*
 * Registers the trial, anniversary and dragon battle views under names, each with a function that
 * opens it. Some entries add a setting whose hooks run around that function: `beforeLogIn` alters
 * the server's record, `prepare` opens a view beneath, `close` takes the page down. Full views go
 * through `openFullView`, popups through `openPopup`, and the anniversary page goes straight into
 * the running scene.
 */
#include "game/legacy/AnniversaryInfoView.h"
#include "game/legacy/dragon_battle/AgainstInfoView.h"
#include "game/legacy/dragon_battle/DragonBattleJoinView.h"
#include "game/legacy/dragon_battle/DragonBattleRewardView.h"
#include "game/legacy/dragon_battle/DragonBattleWarListView.h"
#include "game/legacy/dragon_battle/DragonHistoryView.h"
#include "game/legacy/dragon_battle/DragonManageView.h"
#include "game/legacy/dragon_battle/DragonStatisticsView.h"
#include "game/legacy/trial/Training1View.h"
#include "game/legacy/trial/Training2View.h"
#include "game/legacy/trial/TrainingConfirmView.h"
#include "game/legacy/trial/TrainingRwdView.h"
#include "game/legacy/trial/TrialRules.h"
#include "host/server/Records.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

// The hook runs long after this function has returned, so it captures by value. Of `chest` that
// copies the pointer alone: the text must outlive the table, as string literals do.
ScreenSetting duringTrial(int attacks, const char* chest = "") {
    return {.beforeLogIn = [=](PlayedGame& game) {
        update(recordAt(*game.server.player(), "trialField"), *recordOf({{"monster", "57406"},
                                                                         {"blood", 300},
                                                                         {"maxBlood", 400},
                                                                         {"freeAtk", attacks},
                                                                         {"rewardMonster", chest},
                                                                         {"screen", "0|0|1|2|2|0|1|1|2|2|0|1|0|1|2|0"}}));
    }};
}

Node* runningScene() { return Director::shared().getRunningScene(); }

// The page is added to the scene by hand, so `close` has to find it again by its name. The name
// here and the one in the table must stay the same.
void openAnniversary() {
    auto* page = AnniversaryInfoView::create();
    page->setName("anniversary");
    runningScene()->addChild(page, 1000);
}

template <class View>
void openLevel() {
    // `View` needs a static `create()` and an `updatePosition` that takes two numbers. The
    // position is set after the view has been opened.
    auto* view = View::create();
    openFullView(view);
    view->updatePosition(1, 1);
}

// The table is built during static initialization, when no game is running yet. That is why each
// view is created inside a lambda and not here. One view may appear under several names to show
// different states: `Training2View` has three attacks left in both entries, but a chest waiting in
// just one.
const Screens trial{
    {"Training1View", [] { openFullView(Training1View::create()); }},
    {"TrainingConfirmView", [] { openPopup(TrainingConfirmView::create(TrainingConfirmView::Start)); }},
    {"TrainingConfirmView_attacks", [] { openPopup(TrainingConfirmView::create(TrainingConfirmView::MoreAttacks)); },
     duringTrial(0)},
    {"Training2View", [] { openFullView(Training2View::create()); }, duringTrial(3)},
    {"Training2View_chest", [] { openFullView(Training2View::create()); }, duringTrial(3, "57404")},
    {"TrainingRwdView", [] { openPopup(TrainingRwdView::create()); }, duringTrial(0)},
    {"AnniversaryInfoView",
     openAnniversary,
     {.close = [] { runningScene()->getChildByName("anniversary")->removeFromParent(); }}},
    {"DragonBattleJoinView", [] { openFullView(DragonBattleJoinView::create()); }},
    {"DragonBattleWarListView", [] { openFullView(DragonBattleWarListView::create()); }},
    {"DragonBattleRewardView", [] { openLevel<DragonBattleRewardView>(); }},
    {"DragonHistoryView", [] { openFullView(DragonHistoryView::create()); }},
    {"DragonHistoryView_level", [] { openLevel<DragonHistoryView>(); }},
    {"DragonManageView", [] { openFullView(DragonManageView::create()); }},
    {"DragonStatisticsView", [] { openFullView(DragonStatisticsView::create()); }},
    {"AgainstInfoView",
     [] { openPopup(AgainstInfoView::create()); },
     {.prepare = [] { openFullView(DragonBattleJoinView::create()); }}},
};

}  // namespace
