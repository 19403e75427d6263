/*
 * Turns the server's answers about gold packs into game state and rewards. `News::packsCame` is
 * posted last, so that listeners find the change already made.
 */
#include "game/purchase/GoldStoreCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/RewardFlight.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"

using namespace engine;

void replaceGoldPacks(const Dictionary* data) {
    auto* packs = data->as<Array>("exchange");
    if (!packs) return;
    // Packs that the server no longer lists go here; adding alone would leave them on offer.
    state().goldExchangeList.clear();
    for (auto* pack : recordsOf(packs)) GoldPacks::add(pack);
    // Set only together with a new list, so that the time tells how old the packs are.
    state().goldExchangeDataTime = gameTime();
}

void GoldExchangeInfoCommand::handleSuccess(Dictionary* params) {
    replaceGoldPacks(params);
    post(News::packsCame);
}

void MonthCardRewardCommand::handleSuccess(Dictionary* params) {
    rewardFlights().retReward2(rewardsInOrder(params->array("reward")), true);
    auto itemId = getData()->text("itemId");
    auto* card = GoldPacks::monthCardOf(itemId);
    if (card && !card->addTime()) keepTapsUntilLanded();  // it has run out, and its button sells the next one
    post(News::packsCame, boxed(itemId));
}
