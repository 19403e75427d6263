// While this event is on, each piece of gold that is bought counts a point, and the rewards of each level come by mail.

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "host/answers/events/Calendar.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/store/GoldPacks.h"

using namespace engine;

namespace {

// Both the list that the game shows and the mails are made from these rows, so the two agree.
constexpr std::pair<int, const char*> levels[] = {
    {500, "0,0,50000|7,200204,2"}, {2500, "3,0,200000|7,200502,2"}, {10000, "5,0,1000|7,200503,3"}};

void describe(PracticeServer& server, Dictionary& data) {
    auto run = runOf(server, EventId::PayBack);
    auto* event = recordOf(
        {{"startTime", run.start}, {"endTime", run.end}, {"payPoint", keptDuring(server, run).integer("points")}});
    for (auto [points, rewards] : levels)
        listAt(*event, "payRewards").add(recordOf({{"point", points}, {"reward", rewardsOf(rewards)}}));
    data.set("repayinfo", event);
}

// Hears of other deeds too, and so picks out bought gold first. Points are kept by the run of the
// event; gold bought while it is off adds none.
void count(PracticeServer& server, const Deed& deed) {
    if (deed.kind != Deed::GoldBought) return;
    auto run = runOf(server, EventId::PayBack);
    if (!run.isOn()) return;
    // The total before this purchase is `total - deed.amount`, and a level is due when it lies
    // above that and not above the new total. From 400 points, 2600 more make 3000: the mails for
    // 500 and 2500 go out together, and neither comes again in this run.
    int64_t total = addTo(keptDuring(server, run), "points", deed.amount);
    for (auto [points, rewards] : levels)
        if (total - deed.amount < points && points <= total)
            mailPrize(server, run.id, rewards, textFor("event_prize_gold", CC_CMDITOA(points)));
}

// Sends the sum of the run so far, not the share of one purchase, and adds no key while the event
// is off.
void addPoints(PracticeServer& server, Dictionary& verdict) {
    if (auto run = runOf(server, EventId::PayBack); run.isOn())
        verdict.set("repay_add", keptDuring(server, run).integer("points"));
}

const Answers answers([](PracticeServer& server) {
    server.onLogIn(describe);
    onDeed(server, count);
    addToVerdicts(server, addPoints);
});

}  // namespace
