/*
 * Compares the events as the game holds them with the practice server's records, and makes random
 * moves at those events. Each Agreement writes paired values into two ledgers, one for the game
 * and one for the server, under the same labels. Each Whim draws from the dice it is given and
 * starts at most one event command, sometimes after a fetch.
 */
#include "game/events/ActivityController.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/models/State.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement sameEvents([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto& player = *server.player();
    auto compare = [&](const char* record, std::initializer_list<std::pair<const char*, int64_t>> numbers) {
        noteBoth(inGame, onServer, record, player.dictionary(record), numbers);
    };
    compare("resource", {{"chip", state().resourceInfo.chip}, {"diamond", state().resourceInfo.diamond}});
    compare("lottery", {{"type", lottery().lotteryInfo.type}});
    compare("user", {{"signIn", port().signedToday}});
    compare("newSignIn", {{"day", port().newPlayerDay}, {"signIn", port().newPlayerSigned}});
    // The game counts in seconds, the record in milliseconds: 90 here must match 90000 there.
    compare("cargo", {{"rewardTime", port().cargoTime * 1000}});
    compare("pray", {{"prayCount", state().sacrificeInfo.prayCount}, {"freeFromItem", state().sacrificeInfo.freeFromItem}});
    if (!port().dailyRewards.empty() && !port().dailyStale)  // the calendar is fetched when it is looked at
        noteBoth(inGame, onServer, "calendar", &server.kept("signIn"),
                 {{"day", port().signInDay}, {"vip", port().vipSignedToday}});
});

/// The game keeps no score: the screen asks for it.
const Agreement contest([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto& event = events().currentEvent;
    auto& kept = server.kept("score");
    inGame.note("contest", event.id);
    onServer.note("contest", kept.text("id"));
    inGame.note("day of the contest", event.curPhase);
    // The server counts phases from 0 and the game from 1, so phase 0 in the record matches
    // curPhase 1.
    onServer.note("day of the contest", kept.integer64("phase") + 1);
});

const Whim gamble("plays the lottery", [](Dice& dice) {
    // While a lottery command is still under way, this whim does nothing.
    if (!lottery().getSendCMD()) (new LotteryActCommand(lottery().lotteryInfo.type, 1 + dice.below(9), true))->sendAndRelease();
});

const Whim visitPort("collects at the port", [](Dice& dice) {
    if (port().dailyRewards.empty()) port().startGetDailyRwdData();
    // Each later roll only shares what the earlier ones left: 20% exchange, 40% the timed reward,
    // 20% the check-in and 20% the newcomers' reward.
    if (dice.percent(20)) port().startExchange(1 + port().getLvByTime(port().usedOnlineSeconds));
    else if (dice.percent(50)) port().startTimeRwd();
    else if (dice.percent(50)) port().startGetCheckInRwd(dice.percent(50));
    else port().startGetNewPlayerRD();
});

const Whim exchange("exchanges goods at an event", [](Dice& dice) {
    auto* event = dice.oneOf(events().exchangeEntries);
    // With no event to exchange at, there is nothing to draw an offer from.
    if (!event) return;
    if (dice.percent(30)) events().startAct6Refresh(event->first);
    else if (auto* offer = dice.oneOf(event->second)) events().startAct6Exchange(event->first, offer->first);
});

}  // namespace
