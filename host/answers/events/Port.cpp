/*
 * Answers for four kinds of gifts: the daily sign-in, the sign-in of new players, rewards for time
 * spent online, and a cargo that can be unloaded every 20 minutes. The counters lie partly in the
 * player's own records and partly in `kept("signIn")` and `kept("online")`. `countTimeOnline` adds
 * up the seconds that `exchangeTime` later checks and marks as used. `beginDay` opens the sign-ins
 * again and mails time rewards that were earned but not taken, before it clears the count.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/Luck.h"
#include "host/server/mail/MailedRewards.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/player/Vip.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using namespace ServerTime;

namespace {

// One entry for each day, in the form that `rewardsOf` reads. The length of the table is also the
// length of the round: `beginDay` starts over after the last entry.
constexpr const char* signInRewards[] = {"7,200201,5", "7,200402,2", "7,200241,1", "7,200204,1",
                                         "7,200501,1", "7,200251,2", "5,0,100"};
// `unloadCargo` draws from all of these, but the first is also the item that `rewardsForTime`
// gives, so their order matters.
constexpr int cargoes[] = {200201, 200202, 200401, 200411, 200501};
constexpr int64_t cargoInterval = 20 * minute;

// Signing in

void tellCalendar(PracticeServer& server, const Dictionary&, Reply& reply) {
    reply.set("currentDay", server.kept("signIn").integer("day"));
    // Both flags are 1 once the reward has been taken today, and 0 while it is still open.
    reply.set("isValid", userOf(server).integer("signIn"));
    reply.set("isVipValid", server.kept("signIn").integer("vip"));
    for (int day = 1; day <= std::ssize(signInRewards); ++day) {
        auto* rewards = rewardsOf(signInRewards[day - 1]);
        listAt(*reply.params, "loginReward")
            .add(recordOf({{"day", day},
                           {"showDay", day},
                           {"multiple", 1},
                           {"vipMultiple", 1},
                           {"reward", rewards},
                           {"vipReward", rewards}}));
    }
}

/// Gives the day's reward, to a VIP twice. Whichever he takes first turns the calendar.
void signIn(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& calendar = server.kept("signIn");
    bool asVip = request.flag("vip"), hasSigned = userOf(server).flag("signIn"), hasSignedAsVip = calendar.flag("vip");
    if (asVip ? hasSignedAsVip : hasSigned) return reply.refuse(Refusal::AlreadyDone);
    if (asVip && vipPrivilegesOf(server).empty()) return reply.refuse(Refusal::NotAllowed);

    if (asVip) calendar.set("vip", 1);
    else userOf(server).set("signIn", 1);
    // The day moves on only if neither reward was taken before, which is why both flags are read
    // before one is set. From day 3, the first signing makes it 4; the second adds 0 and gives the
    // reward of day 4 again.
    int64_t day = addTo(calendar, "day", !hasSigned && !hasSignedAsVip);
    reply.set("day", day);
    // Day 0 is possible here: if the player's files begin with "signIn" set, a VIP signing adds
    // nothing. He then gets the first entry instead of reading before the table.
    reply.set("reward", grant(server, *rewardsOf(signInRewards[std::max<int64_t>(day, 1) - 1])));
    if (!asVip) tellDeed(server, {Deed::SignedIn});
}

void signInAsNewPlayer(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* days = server.player()->dictionary("newSignIn");
    // Progress is the last day taken, so the next one must be in the list. After the last day
    // there is none, and the request is refused.
    auto* next = findRecord(*days->array("rewardInfo"), "day", days->integer("day") + 1);
    if (!next || days->flag("signIn")) return reply.refuse(Refusal::AlreadyDone);
    update(*days, *recordOf({{"day", next->integer("day")}, {"signIn", 1}}));
    reply.set("signIn", copyOf(*days, {"day", "signIn"}));
    reply.set("reward", grant(server, *next->array("reward")));
}

// Time spent in the game

/// Counts the time that the player has been here. A long gap was time away.
void countTimeOnline(PracticeServer& server) {
    // In seconds. `takePeriods` uses up the gap either way, so 61 seconds between two calls add
    // nothing at all, not 60.
    constexpr int64_t longestGap = 60;
    auto& count = server.kept("online");
    int64_t seconds = takePeriods(count, "counted", second);
    if (seconds > 0 && seconds <= longestGap) addTo(count, "online", seconds);
}

Dictionary* describeTimeOnline(PracticeServer& server) {
    return recordOf({{"online", server.kept("online").integer("online")}, {"use", server.kept("online").integer("use")}});
}

/// The minutes that a level of these rewards takes; 0 beyond the last level.
int minutesFor(PracticeServer& server, int level) {
    return server.settings().dictionary("online_reward")->integer(fmt::format("k{}", level));
}

int castleLevelOf(PracticeServer& server) { return ServerCity(server).levelOf(BuildingType::Main); }

Array* rewardsForTime(PracticeServer& server, int level) {
    // Odd levels give wood, even ones food. Level 3 with a castle of level 10 gives 200 * 3 * 10 =
    // 6000 wood and 3 of the item.
    int resource = level % 2 ? Resource::Wood : Resource::Food;
    return listOf({rewardOf(resource, 200 * level * castleLevelOf(server)), rewardOf(Resource::Item, level, cargoes[0])});
}

void tellTimeRewards(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* table = recordOf({{"castleLV", castleLevelOf(server)}});
    // The first level without minutes ends the table, so the settings must number the levels
    // without a gap.
    for (int level = 1; minutesFor(server, level); ++level)
        table->set(fmt::format("rewardID{}", level), rewardsForTime(server, level));
    reply.set("xml", table);
    reply.set("onlineReward", describeTimeOnline(server));
}

void exchangeTime(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int leeway = 2;  // seconds that the game's count may be ahead
    auto& count = server.kept("online");
    // Finds the first level not yet taken. "use" holds the seconds of the last one taken, and the
    // minutes count from the start of the day, not from the level before: with levels at 5, 10 and
    // 30 minutes and a "use" of 300, level 2 is next.
    int level = 1;
    while (minutesFor(server, level) && minutesFor(server, level) * 60 <= count.integer("use")) ++level;
    int minutes = minutesFor(server, level);
    if (!minutes || minutes != request.integer("online") || minutes * 60 > count.integer("online") + leeway) {
        // A request for fewer minutes than the open level is for one already taken; otherwise the
        // time is not yet reached. The counts go along with the refusal, so that the game can
        // correct its own.
        reply.refuse(minutes > 0 && minutes <= request.integer("online") ? Refusal::NotYet : Refusal::AlreadyDone);
        return update(*reply.params, *describeTimeOnline(server));
    }
    // Takes the level's threshold, not the time online, so that what goes beyond it still counts
    // for the next level.
    count.set("use", minutes * 60);
    reply.set("onlineReward", describeTimeOnline(server));
    reply.set("reward", grant(server, *rewardsForTime(server, level)));
}

/// Mails the player what his time has earned on a day that is over, and he has not taken.
void mailTimeGifts(PracticeServer& server) {
    auto& count = server.kept("online");
    auto* rewards = Array::create();
    for (int level = 1; int minutes = minutesFor(server, level); ++level) {
        // Skips levels already taken and those not reached. Here the time must be reached in full,
        // without the leeway of `exchangeTime`.
        if (minutes * 60 <= count.integer("use") || minutes * 60 > count.integer("online")) continue;
        for (auto& reward : *rewardsForTime(server, level)) rewards->add(reward.get());
    }
    if (!rewards->empty()) mailRewards(server, textFor("time_gifts_left"), textFor("time_gifts_left_text"), *rewards);
}

// The cargo

void unloadCargo(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& cargo = recordAt(*server.player(), "cargo");
    if (now() < cargo.integer64("rewardTime")) {
        reply.refuse(Refusal::NotYet);
    } else {
        // The stored text names its kind as "goods", which is replaced by the number of
        // `Resource::Item` before `rewardsOf` reads it. This comes before the next cargo
        // overwrites the text.
        auto* goods = rewardsOf(CCCommonUtils::replaceString(cargo.text("rewardInfo"), "goods", std::to_string(Resource::Item)));
        reply.set("reward", totalsOf(*grant(server, *goods)));
        // Rounds down to a full second.
        cargo.set("rewardTime", (now() + cargoInterval) / second * second);
        cargo.set("rewardInfo", fmt::format("goods,{},1", drawAnyOf(server, cargoes)));
        tellDeed(server, {Deed::PortRewardTaken});
    }
    reply.set("cargo", &cargo);
}

void beginDay(PracticeServer& server) {
    auto& calendar = server.kept("signIn");
    if (addTo(calendar, "daysPlayed", 1) == 1) {  // his files tell how the first one stands
        // On the first day the flag may have come with the player's files, without a call of
        // `signIn` that would have told the deed.
        if (userOf(server).flag("signIn")) tellDeed(server, {Deed::SignedIn});
        return;
    }
    userOf(server).set("signIn", 0);
    calendar.set("vip", 0);
    // After the seventh day the count returns to 0, so the next signing makes it day 1. This keeps
    // the index in `signInRewards` within the table.
    if (calendar.integer("day") >= std::ssize(signInRewards)) calendar.set("day", 0);
    // Must come before the clearing, which wipes the "online" and "use" that it compares.
    mailTimeGifts(server);
    server.kept("online").clear();

    auto* days = server.player()->dictionary("newSignIn");
    days->set("signIn", 0);
    // Removed only on the day after the last reward was taken, when nothing is left to sign in
    // for.
    if (days->integer("day") >= std::ssize(*days->array("rewardInfo"))) server.player()->remove("newSignIn");
}

const Answers answers([](PracticeServer& server) {
    server.on("signIn.info", tellCalendar);
    server.on("signIn.reward", signIn);
    server.on("fresh.signIn", signInAsNewPlayer);
    server.on("online.info", tellTimeRewards);
    server.on("online.reward", exchangeTime);
    server.on("cargo.reward", unloadCargo);
    server.onTime(countTimeOnline);
    server.onNewDay(beginDay);
});

}  // namespace
