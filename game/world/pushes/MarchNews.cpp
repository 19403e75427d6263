/*
 * Holds the steps that the pushes about won, lost and recalled marches share: the banner, the way
 * home, the pause for the fight, the monster's health and the accounts. A march that has fought
 * goes through sendHome first and waitForFight second, because the first sets the times that the
 * second moves.
 */
#include "game/world/pushes/MarchNews.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/hints/Hints.h"
#include "game/world/model/MarchInfo.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

void settle(const Dictionary* params) {
    // A push may carry some of these lists or none; those it lacks are passed over.
    for (auto* key : {"reward", "rateReward", "monthReward", "killReward"})
        if (auto* rewards = params->as<Array>(key)) rewardKeeper().retReward(rewards);
    // The time has to be read ahead of the stamina, since the reset below takes both. If the push
    // has no new time, the known one is used.
    params->readIfPresent("lastStaminaTime", world().lastStaminaTime);
    if (params->has("stamina")) world().resetStaime(params->integer("stamina"), world().lastStaminaTime);
}

}  // namespace

void showMarchHint(MarchHint hint) {
    auto show = [](const char* title, const char* message) {
        CCCommonUtils::flyNews("icon_xingjun_qizhi.png", textFor(title), textFor(message, player().name));
    };
    switch (hint) {
        case MarchHint::Arrived: return show(Text::troopsArrived, Text::troopsReachedTarget);
        case MarchHint::ScoutsArrived: return show(Text::scoutsArrived, Text::scoutsReachedTarget);
        case MarchHint::HelpArrived: return show(Text::troopsJoined, Text::troopsJoinedAllies);
        case MarchHint::CaravanArrived: return show(Text::caravanArrived, Text::caravanDeliveredLoad);
        case MarchHint::InVain: return show(Text::marchReturning, Text::marchWasInVain);
    }
}

void sendHome(MarchInfo& march, const Dictionary* params) {
    readAll(params, {{"sp", march.startIndex}, {"dp", march.targetIndex}, {"st", march.startTime}, {"et", march.endTime}});
    // Without "mt" the duration follows from the times just read: a start of 1'000 and an end of
    // 61'000 give 60'000.
    march.marchTime = params->has("mt") ? params->number("mt") : march.endTime - march.startTime;
    march.parseMarchTime(params->array("mt2"));
    march.updateSoldiers(params);
    march.treasureMapFinishTime = 0;
    march.treasureMapTime = 0;
    march.stateType = MarchState::Returning;
}

void waitForFight(MarchInfo& march) {
    constexpr double fightTime = 2000;  // in milliseconds
    march.displayState = MarchDisplay::Fighting;
    // Start and end move together, so the duration stays the same: 10'000 to 70'000 becomes 12'000
    // to 72'000.
    march.startTime += fightTime;
    march.endTime += fightTime;
}

void woundMonster(WorldCityInfo* tile, const Dictionary* params) {
    if (tile && params->readIfPresent("mchp", tile->monster.currentHp)) tile->monster.needRedraw = true;
}

void settleAccounts(const MarchInfo& march, const Dictionary* params) {
    settle(params);
    if (march.targetType == Relic) post(News::relicFought, boxed(march.startIndex));
}

void settleLateAccounts(const Dictionary* params) {
    // There is no march left to ask for its owner, so the push itself has to say whose it was.
    if (params->text("ouid") == player().uid) settle(params);
}
