/*
 * Makes three screens available to the screen tests under their names: a flight of rewards granted
 * by the game's server, and the promotion popup in two variants. Closing the first lets five
 * seconds pass, so that its flight is over.
 */
#include "tests/game/screens/Screens.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "host/server/player/Rewards.h"

namespace {

void flyRewards(PlayedGame& game) {
    state().goodDelayTime = 4;
    auto* rewards = rewardsOf("0,0,15000|1,0,900|2,0,400|3,0,12000|5,0,20|6,0,5|12,0,3|7,200204,2|7,200501,1");
    rewardFlights().retReward2(grant(game.server, *rewards), true);
}

const Screens screens{
    {"RewardFlight", flyRewards, {.close = [] { PlayedGame::hurry(5); }}},
    {"PromoteInfoView", [] { openPopup(PromoteInfoView::create(PromoteInfoView::Resources)); }},
    {"PromoteInfoView_short", [] { openPopup(PromoteInfoView::create(PromoteInfoView::Marches)); }},
};

}  // namespace
