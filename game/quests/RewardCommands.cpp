/*
 * Takes in the replies to reward claims: silver and gold go straight into the player's state,
 * generals to their manager, and the rewards of a notice to rewardFlights.
 */
#include "game/quests/RewardCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"

using namespace engine;

namespace {

constexpr auto feedReward = "feed.reward";

void takeFeedReward(const Dictionary* params) {
    auto& silver = state().resourceInfo.silver;
    // Must be read before "MONEY" overwrites silver, since the reply holds the new total and not
    // the gain: 500 before and 800 after are announced as "+ 300".
    int64_t before = silver;
    if (!params->readIfPresent("MONEY", silver)) return;
    post(News::resourcesChanged);
    post(News::silverGained, boxed(fmt::format("+ {}", silver - before)));
}

}  // namespace

bool GCMRewardCommand::handleRecieve(Dictionary* reply) {
    // The command takes over the reply's name first, so that handleSuccess can tell by getCommand
    // which kind of reward came.
    if (reply->text("cmd") == feedReward) setCommand(feedReward);
    return CommandBase::handleRecieve(reply);
}

void GCMRewardCommand::handleSuccess(Dictionary* params) {
    if (getCommand() == feedReward) takeFeedReward(params);
    else rewardFlights().retReward(params);
}

void GCMRewardCommand::handleRefusal(Dictionary* params) { rewardFlights().retReward(params); }

LoginAwards* LoginAwards::shared() { return PlayerObjects::get<LoginAwards>(); }

/// Reads the awards, and gives the player what they have brought: gold on the first day, silver on the second, and generals on
/// the third.
void LoginRewardCommand::handleSuccess(Dictionary* params) {
    int number = 0;
    for (auto& day : LoginAwards::shared()->days) {
        auto* award = params->as<Dictionary>(++number);
        // Days are numbered from 1 in the reply, and one that it leaves out keeps what was read
        // earlier.
        if (!award) continue;
        // Type 1 becomes kind 0, and a type of 0 or below becomes -1, for none.
        day.kind = std::max(award->integer("type"), 0) - 1;
        for (size_t at = 0; at < day.amounts.size(); ++at) day.amounts[at] = award->array("values")->integer(at);
    }
    // The totals replace the player's balance and are not added to it.
    params->dictionary("2")->readIfPresent("total", state().resourceInfo.silver);
    player().readGold(params->dictionary("1"), "total");
    for (auto* general : recordsOf(params->dictionary("3")->array("gens"))) generals().addGeneral(general);
}
