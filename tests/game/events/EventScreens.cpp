/*
 * Lists the event screens by name, with the function that opens each. Several need something to
 * show first, so a step prepares it: a deed told to the server, offers asked for, pushes sent, or
 * cards dealt straight into the lottery controller. Pushes and requests travel between game and
 * server, while the dealt cards skip the server entirely. Some screens are opened through the
 * events controller and the others by creating the view directly.
 */
#include "engine/system/Json.h"
#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/area/AllianceAreaActivity.h"
#include "game/events/area/AllianceMonsterAreaActivity.h"
#include "game/events/exchange/ActExcConfirmView.h"
#include "game/events/kingdoms/CrossServiceTargetView.h"
#include "game/events/kingdoms/FightPages.h"
#include "game/events/lottery/LotteryAct2View.h"
#include "game/events/lottery/LotteryActView.h"
#include "game/events/LotteryController.h"
#include "game/events/News.h"
#include "game/events/score/ActivityBeginView.h"
#include "game/events/views/ActivityHistoryView.h"
#include "game/events/views/ActivityPopupView.h"
#include "game/events/views/ActivityRewardView.h"
#include "game/events/views/BaoZangView.h"
#include "game/events/views/EmperorRoadView.h"
#include "game/events/views/MineFriendsView.h"
#include "game/models/quests/QuestInfo.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/model/WorldCityInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/Records.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

constexpr auto exchangeId = "57005";  // the event at which tokens are exchanged

// The deed goes to the server and not to the game, so the score shown is the one the server has
// counted.
void score(PlayedGame& game) { tellDeed(game.server, {Deed::MonsterBeaten, 1, 18}); }
// Offers are not there until asked for. The request belongs in the preparation, since the views
// that use it look up an offer as they open.
void fetchOffers() { events().startGetAct6Data(); }

// The view must exist before the news is posted, because it is the one that reacts. Posting the
// news stands in for a tap on the head of offer 2.
void openOffer() {
    events().createRwdViewByActId(exchangeId);
    post(News::offerHeadTapped, IntValue::create(2));
}

// Fills the area screen with a notice and with the next round, which is set an hour ahead so that
// the time is still to come.
void tellNews(PlayedGame& game) {
    // The parser returns a dictionary, so the list of names is wrapped in one and taken out again.
    game.server.push(
        "push.activity.event",
        recordOf({{"ct", ServerTime::now()}, {"t", 6}, {"p", parseJsonDictionary(R"({"p": ["Ada", "the Keep"]})")->array("p")}}));
    game.server.push("push.maf.round", recordOf({{"nextRound", 4}, {"nextTime", ServerTime::now() + ServerTime::hour}}));
}

// Deals nine cards, of which two are already turned: 200:1 at position 5 and then 5:50 at position
// 1. The screen thus shows open and closed cards together, the same way on each run.
void dealCards() {
    lottery().parseLotteryData(parseJsonDictionary(
        R"({"type": 2, "lotteryInfo": "3:20000|4:2000|5:50|12:200|200204:2|200403:1|200503:1|200:1|201:1", "rewards": "200:1:5|5:50:1"})"));
}

// What a function needs from the controllers, such as the rewards of the current event, is read
// when the screen opens and not when this list is built. By then the game has logged in and the
// preparation is done.
const Screens eventScreens{
    {"ActivityListView", [] { events().openActivityView(); }},
    {"ActivityPopupView", [] { openPopup(ActivityPopupView::create("57001")); }},
    {"ActivityPopupView_none", [] { openPopup(ActivityPopupView::create("")); }},
    {"ActivityBeginView", [] { openPopup(ActivityBeginView::create()); }, {.prepare = score}},
    {"ActivityRewardView_bands",
     [] { openPopup(ActivityRewardView::create(events().currentEvent.rankReward, ActivityRewardView::Stage)); }},
    {"ActivityHistoryView", [] { openPopup(ActivityHistoryView::create(ActivityHistoryView::OwnScores)); }},
    {"ActivityHistoryView_alliances", [] { openPopup(ActivityHistoryView::create(ActivityHistoryView::AreaAlliances)); }},
    {"ActivityExcNewView", [] { events().createRwdViewByActId(exchangeId); }},
    {"ActivityExcNewView_opened", openOffer, {.prepare = fetchOffers}},
    {"ActExcConfirmView", [] { openPopup(ActExcConfirmView::create(exchangeId, 3)); }, {.prepare = fetchOffers}},
    {"EmperorRoadView", [] { openFullView(EmperorRoadView::create(QuestType::FirstRoad)); }},
    {"AllianceAreaActivity", [] { openFullView(AllianceAreaActivity::create()); }},
    {"AllianceMonsterAreaActivity", [] { openFullView(AllianceMonsterAreaActivity::create()); }, {.prepare = tellNews}},
    {"CrossServiceActivityView", [] { events().openCrossServerActivity(); }},
    {"CrossServiceTargetView", [] { openFullView(CrossServiceTargetView::create()); }},
    {"FightPrizesView", [] { openPopup(FightPrizesView::create()); }},
    {"FightStreaksView", [] { openPopup(FightStreaksView::create()); }},
    {"LotteryActView", [] { openFullView(LotteryActView::create()); }},
    {"LotteryAct2View", [] { openFullView(LotteryAct2View::create()); }, {.prepare = dealCards}},
    {"BaoZangView", [] { openFullView(BaoZangView::create()); }},
    {"MineFriendsView", [] { openPopup(MineFriendsView::create()); }},
};

}  // namespace
