/*
 * Lists the daily tasks with their chests, opens the chests, and pushes tasks whose progress
 * changes. Points are not added up as they come: pointsOf works them out from today's counts each
 * time. What is kept under "dailyChests" is the last chest opened and the points earned, and every
 * use goes through chestsOfToday, which first settles a day that is over. tellProgress keeps
 * "earned" current for that settling.
 */
#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "host/answers/quests/Progress.h"
#include "host/server/mail/MailedRewards.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

auto tasks() { return recordsIn(*groupFor("daily_quest")); }
auto chests() { return recordsIn(*groupFor("dailyChest")); }

/// How much of what a task asks for counts today: nothing while the castle is too small for it.
int64_t progressIn(PracticeServer& server, const Dictionary& task) {
    // The counts go on below that level, so what was done earlier in the day shows as soon as the
    // castle is big enough.
    if (ServerCity(server).levelOf(BuildingType::Main) < task.integer("accept1")) return 0;
    return progressOf(server, Goal::of(task), Span::Today);
}

int64_t targetOf(const Dictionary& task) { return task.integer64("totalNum") * task.integer("totalTimes"); }

Dictionary* describe(PracticeServer& server, const Dictionary& task) {
    // The cap keeps "times" within "totalTimes", and a step of at least 1 avoids a division by
    // zero. With steps of 5, 3 times, a progress of 12 gives times 2 and num 2; 17 is cut to 15
    // and gives 3 and 0.
    int step = std::max(task.integer("totalNum"), 1), done = int(std::min(progressIn(server, task), targetOf(task)));
    return recordOf({{"id", task.text("id")},
                     {"totalNum", step},
                     {"totalTimes", task.integer("totalTimes")},
                     {"times", done / step},
                     {"num", done % step}});
}

int pointsOf(PracticeServer& server) {
    int points = 0;
    for (auto& task : tasks()) points += task->integer("point") * describe(server, *task)->integer("times");
    return points;
}

/// Mails the player what is in the chests that he has earned on a day that is over, and has not opened.
void mailUnopened(PracticeServer& server, const Dictionary& lastDay) {
    auto* rewards = Array::create();
    for (auto& chest : chests()) {
        int points = chest->integer("point");
        // With 20 opened last and 65 earned, chests at 40 and 60 are mailed, those at 20 and 80
        // are not.
        if (points <= lastDay.integer("point") || points > lastDay.integer("earned")) continue;
        for (auto& reward : *rewardsOf(chest->text("reward"))) rewards->add(reward.get());
    }
    if (!rewards->empty()) mailRewards(server, textFor("daily_chests_left"), textFor("daily_chests_left_text"), *rewards);
}

/// The "point" of the last chest that was opened today, and the points that were "earned". The first call on a new day
/// also mails what was left in the chests of the last.
Dictionary& chestsOfToday(PracticeServer& server) {
    auto& kept = server.kept("dailyChests");
    if (kept.integer64("day") != beginningOf(Span::Today)) {
        // Copied first, because `kept` is the record itself and is cleared next. The new day is
        // set before mailing, so a further call finds it settled.
        Ref<Dictionary> lastDay = copyOf(kept);
        kept.clear();
        kept.set("day", beginningOf(Span::Today));
        mailUnopened(server, *lastDay);
    }
    return kept;
}

int lastChestOf(PracticeServer& server) { return chestsOfToday(server).integer("point"); }

void list(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& task : tasks()) listAt(*reply.params, "dailyQuest").add(describe(server, *task));
    for (auto& chest : chests())
        listAt(*reply.params, "rewardList")
            .add(recordOf({{"point", chest->integer("point")}, {"info", rewardsOf(chest->text("reward"))}}));
    reply.set("curReward", lastChestOf(server));
}

void openChest(PracticeServer& server, const Dictionary&, Reply& reply) {
    for (auto& chest : chests()) {
        int points = chest->integer("point");
        // Opens one chest per request, the first above the last opened; this relies on rows in
        // rising order of points.
        if (points <= lastChestOf(server)) continue;
        if (pointsOf(server) < points) return reply.refuse(Refusal::NotYet);
        chestsOfToday(server).set("point", points);
        return reply.set("award", grant(server, *rewardsOf(chest->text("reward"))));
    }
    reply.refuse(Refusal::AlreadyDone);
}

void tellProgress(PracticeServer& server, Goal goal, int64_t amount) {
    bool hasCastleGrown = goal == Goal{Goal::BuildingLevel, BuildingType::Main};
    auto* news = Array::create();
    for (auto& task : tasks()) {
        bool isOpened = hasCastleGrown && task->integer("accept1") == progressOf(server, goal);
        if (Goal::of(*task) != goal && !isOpened) continue;
        int64_t progress = progressIn(server, *task);
        // `progress` already includes `amount`. With a target of 15, going from 13 to 17 is told,
        // going on to 18 is not.
        if (progress > 0 && (isOpened || progress - amount < targetOf(*task))) news->add(describe(server, *task));
    }
    if (news->empty()) return;
    // Stored because today's counts are gone by the time mailUnopened needs the sum.
    chestsOfToday(server).set("earned", pointsOf(server));
    server.push("push.daily.quest", recordOf({{"quest", news}}));
}

const Answers answers([](PracticeServer& server) {
    server.on("daily.quest.ls", list);
    server.on("daily.quest.reward", openChest);
    onAdvance(server, tellProgress);
    server.onNewDay([](PracticeServer& server) { chestsOfToday(server); });
});

}  // namespace
