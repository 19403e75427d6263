/*
 * Keeps the player's winter gifts and takes in pushes about the stocking. A push lengthens the
 * history, hands its rewards on and then shows a hint for each item among them.
 */
#include "game/events/ChristmasActController.h"

#include "game/app/News.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/common/texts/Names.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/Reward.h"
#include "game/models/State.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

ChristmasActController* ChristmasActController::getInstance() { return PlayerObjects::get<ChristmasActController>(); }

ChristmasActController::ChristmasActController() {
    // The flag stays up until endGetLogin14Day brings new calendar data.
    observe(this, News::dayChanged, [this] { dayChanged = true; });
}

void ChristmasActController::pushSocksMsg(const Dictionary* news) {
    // Each message is appended behind a "|", so "a" followed by "b" becomes "a|b".
    if (news->has("msg")) sockHistory += "|" + news->text("msg");
    rewardFlights().retReward2(news->array("rewards"), false);
    for (auto& reward : Reward::allPromised(news->array("rewards"))) {
        if (reward.type != Resource::Item) continue;
        CCCommonUtils::flyHintWithDefault(CCCommonUtils::getIcon(reward.id), "", textFor(Text::itemReceived, reward.name()));
    }
}
