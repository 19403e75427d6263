/*
 * Chooses the one short notice that a room shows. noticeOf goes by rank: an offer to finish
 * building for free, then goods, which silence the rest, then finished forging, then work in
 * progress, and at last whatever the type of building has to say. The helpers each answer for one
 * kind of room and return an empty notice when there is nothing to tell.
 */
#include "game/castle/rooms/RoomNotice.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/income/Taxes.h"
#include "game/buildings/queues/QueueController.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/common/Switches.h"
#include "game/events/PortActController.h"
#include "game/models/State.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Dialogs.h"
#include "game/troops/ArmyController.h"
#include "game/world/WorldController.h"

#include <cmath>

namespace {

constexpr float scaleOfLongText = 0.75f;

/// An amount in whole units, the last one begun.
std::string inUnits(double amount, double unit) { return std::to_string(int(std::ceil(amount / unit))); }

/// Building work that will soon be finished for free, or is now.
RoomNotice noticeOfBuildingSite(const RoomOccupant& room) {
    constexpr int soon = 15 * 60;
    // The free time is taken off first. With 300 seconds free, 290 remaining can be ended now, 961
    // remaining shows 12 minutes (661 / 60, rounded up), and 1201 remaining shows nothing yet.
    double left = room.remainingTime - double(state().freeSpdT);
    if (left <= 0) return {.text = textFor(Text::freeNow), .offer = RoomAction::GoldSpeedUp};
    if (left <= soon) return {textFor(Text::freeInMinutes, inUnits(left, 60)), scaleOfLongText};
    return {};
}

RoomNotice noticeOfTavern() {
    if (isPortGiftWaiting()) return {textFor(Text::roomDailyGift)};
    if (port().isSignInOpen() || !hasLevelFor("carbon")) return {};  // the campaign comes second
    if (world().sweepAccount == 0) return {textFor(Text::toTheCampaign)};
    auto* sweep = queues().findOfType(QueueType::Sweep);
    if (!sweep || sweep->updateTime == 0) return {};
    bool isRunning = sweep->updateTime > gameTime();
    return {isRunning ? textFor(Text::sweepingCampaign) : textFor(Text::campaignSweep) + ": " + textFor(Text::alreadyDone)};
}

RoomNotice noticeOfCargo() {
    double arrival = double(port().cargoTime);
    if (arrival <= 0) return {};
    // Cargo is measured against unixTime, the tavern's sweep against gameTime.
    double left = arrival - unixTime();
    if (left <= 0) return {textFor(Text::cargoIsHere)};
    // A mere countdown does not shake, as there is nothing to fetch yet.
    return {.text = CC_SECTOA(int64_t(left)), .shakes = false};
}

RoomNotice noticeOfMilitia() {
    if (state().isCanGetMilitiaMan()) return {};
    double minuteOfDay = state().nextGetMilitiaMan();
    // The time is in minutes of the day and rounded up to a full hour: 870, half past two, is
    // shown as 15. 0 stands for tomorrow.
    return {minuteOfDay == 0 ? textFor(Text::militiaTomorrow) : textFor(Text::militiaAtHour, inUnits(minuteOfDay, 60)),
            scaleOfLongText};
}

}  // namespace

bool isPortGiftWaiting() {
    // Where "guide_3" is on, players on day 0 with newcomers' rewards still listed do not count as
    // having this gift.
    bool isNewcomer = CCCommonUtils::isTestPlatformAndServer("guide_3") && port().newPlayerDay == 0 &&
                      !port().newPlayerRewards.empty();
    return port().isSignInOpen() && !isNewcomer;
}

RoomNotice noticeOf(const RoomOccupant& room, bool hasGoods) {
    auto notice = room.isUnderConstruction() ? noticeOfBuildingSite(room) : RoomNotice{};
    // A notice of the minutes left has no offer, so it gives way to goods and is returned further
    // down if the room is working.
    if (notice.offer) return notice;
    if (hasGoods) return {};
    // Asked before isWorking, which would return first and hide the finished piece if the forge
    // counted as working.
    if (room.buildingType == BuildingType::Forge && queues().findDone(QueueType::Forging)) return {textFor(Text::alreadyDone)};
    if (room.isWorking()) return notice;
    switch (room.buildingType) {
        case BuildingType::Main:
            if (!Taxes::canCollectNow()) return {};
            return {.text = textFor(Text::collectTaxes), .offer = RoomAction::SecondWork};
        case BuildingType::Alchemist:
        case BuildingType::TradingPost:
        case BuildingType::Forge:
        case BuildingType::Research: return {textFor(Text::roomReadyToWork)};
        case BuildingType::Hospital:
            if (army().getTotalDead() == 0) return {};
            return {.text = textFor(Text::roomHealWounded), .offer = RoomAction::Work};
        case BuildingType::Stone: return noticeOfCargo();
        case BuildingType::Iron: return noticeOfMilitia();
        case BuildingType::Tavern: return noticeOfTavern();
        default: return {};
    }
}
