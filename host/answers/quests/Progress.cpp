/*
 * Counts how far the player has come towards each goal, ever, this week and today. Deeds enter
 * through `count`, which turns them into goals and calls advance; advance adds to all three spans
 * and only then runs the steps given to onAdvance, so a step that asks progressOf sees the new
 * amount included. Levels, power and membership are looked at instead, and the highest value seen
 * is kept.
 */
#include "host/answers/quests/Progress.h"

#include "host/server/people/Alliances.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

constexpr int64_t endOfEarlyMorning = 8 * ServerTime::hour;

struct AdvanceSteps : std::vector<std::function<void(PracticeServer&, Goal, int64_t)>> {};

/// The goals to which a deed adds its amount.
const std::map<Deed::Kind, Goal::Kind> goalsOfDeeds = {
    {Deed::Researched, Goal::Researches},
    {Deed::MonsterBeaten, Goal::Monsters},
    {Deed::SpedUp, Goal::SecondsSpedUp},
    {Deed::ResourceGathered, Goal::Gathering},
    {Deed::SoldiersTrained, Goal::Training},
    {Deed::EquipmentForged, Goal::Forging},
    {Deed::AllyHelped, Goal::Helps},
    {Deed::GoldBought, Goal::GoldBought},
    {Deed::SoldiersKilled, Goal::Kills},
    {Deed::LoggedIn, Goal::LogIns},
    {Deed::BuildingRaised, Goal::BuildingsRaised},
    {Deed::ResourceCollected, Goal::Harvest},
    {Deed::SoldiersHealed, Goal::Healing},
    {Deed::ItemUsed, Goal::ItemsUsed},
    {Deed::SignedIn, Goal::SignIns},
    {Deed::Donated, Goal::Donations},
    {Deed::Wished, Goal::Wishes},
    {Deed::TrapsBuilt, Goal::Traps},
    {Deed::Scouted, Goal::Scouting},
    {Deed::ItemBought, Goal::ItemsBought},
};

// A building level with subject 7 is kept as "1:7", a goal without a subject as its bare kind,
// such as "22".
std::string keyOf(Goal goal) { return goal.subject ? fmt::format("{}:{}", goal.kind, goal.subject) : std::to_string(goal.kind); }

/// The counts of a span by `keyOf`; those of a day or a week that is over are gone.
Dictionary& countsOf(PracticeServer& server, Span span) {
    if (span == Span::Ever) return recordAt(server.kept("progress"), "ever");
    auto& counts = recordAt(server.kept("progress"), span == Span::Today ? "day" : "week");
    // Old counts are dropped on the first access in a new span, not by a timer. "since" shares the
    // record with the counts, whose keys are made of numbers.
    if (counts.integer64("since") != beginningOf(span)) {
        counts.clear();
        counts.set("since", beginningOf(span));
    }
    return counts;
}

/// Where the player stands now in a goal that is not counted but looked at.
int64_t standingIn(PracticeServer& server, Goal goal) {
    switch (goal.kind) {
        case Goal::BuildingLevel: return ServerCity(server).levelOf(goal.subject);
        case Goal::Power: return totalPowerOf(server);
        case Goal::Alliance: return ownAlliance(server) != nullptr;
        default: return 0;
    }
}

void lookAgainAt(PracticeServer& server, Goal goal) {
    // Advances by what exceeds the highest value kept. With 500 kept, a power of 480 gives -20,
    // which advance ignores, and 530 gives 30.
    advance(server, goal, standingIn(server, goal) - countsOf(server, Span::Ever).integer64(keyOf(goal)));
}

void count(PracticeServer& server, const Deed& deed) {
    // One deed can serve several goals: a raised building is counted here and also has its level
    // looked at below.
    if (auto goal = goalsOfDeeds.find(deed.kind); goal != goalsOfDeeds.end()) advance(server, {goal->second}, deed.amount);
    if (deed.kind == Deed::BuildingRaised) lookAgainAt(server, {Goal::BuildingLevel, deed.id});
    if (deed.kind == Deed::PowerGained) lookAgainAt(server, {Goal::Power});
    if (deed.kind == Deed::AllianceJoined) advance(server, {Goal::Alliance});
    if (deed.kind == Deed::CampaignWon) advance(server, {Goal::CampaignStage, deed.id});
    if (deed.kind == Deed::BattleWon && isAbroad(server)) advance(server, {Goal::BattlesAbroad}, deed.amount);
    // A log-in at 07:59 after the day's beginning counts as early, one at 08:00 does not.
    if (deed.kind == Deed::LoggedIn && ServerTime::now() - beginningOf(Span::Today) < endOfEarlyMorning)
        advance(server, {Goal::EarlyLogIns});
}

const Answers answers([](PracticeServer& server) { onDeed(server, count); });

}  // namespace

int64_t progressOf(PracticeServer& server, Goal goal, Span span) {
    auto& counts = countsOf(server, span);
    auto key = keyOf(goal);
    // Asking also writes: a higher standing is stored, so the answer stays when power falls or the
    // alliance is left. For goals that are only counted the standing is 0 and changes nothing.
    if (auto standing = standingIn(server, goal); standing > counts.integer64(key)) counts.set(key, standing);
    return counts.integer64(key);
}

void advance(PracticeServer& server, Goal goal, int64_t amount) {
    if (amount <= 0) return;
    // All spans are brought up to date before any step runs, since steps subtract `amount` from
    // progressOf to learn where the player stood before.
    for (auto span : {Span::Ever, Span::ThisWeek, Span::Today}) addTo(countsOf(server, span), keyOf(goal), amount);
    for (auto& step : server.part<AdvanceSteps>()) step(server, goal, amount);
}

void onAdvance(PracticeServer& server, std::function<void(PracticeServer&, Goal, int64_t)> step) {
    server.part<AdvanceSteps>().push_back(std::move(step));
}
