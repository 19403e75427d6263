/*
 * Runs the player's research: tells the tree, starts a level in the research queue or buys it at
 * once, and applies what it brings. Both ways pass obstacleTo and pay, and both end in `reach`,
 * which the queue's work calls when it finishes and `buy` calls directly. The records in "science"
 * hold the level reached, along with the price, time and conditions of the next. Growth is summed
 * under "effect", from where it is offered as a source of bonuses.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/common/Bonuses.h"
#include "game/models/city/NeededLevel.h"
#include "game/models/city/QueueInfo.h"
#include "host/answers/troops/Wall.h"
#include "host/server/Levels.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto ResearchComplete = "research_complete";
constexpr auto ResearchFirst = "research_first";
constexpr auto AcademyBusy = "research_busy";
}  // namespace Refusal

namespace {

Dictionary* researchOf(PracticeServer& server, int id) { return findRecord(*server.player()->array("science"), "itemId", id); }

// Works on a copy, so the player's record stays at its level until `reach`. Only the keys listed
// are carried over; the rest, such as the "para2" that `reach` compares, has to come from
// describeResearch for the raised level.
Dictionary* nextLevelOf(const Dictionary& research) {
    auto* next = copyOf(research, {"itemId", "level", "max_lv", "para1"});
    addTo(*next, "level", 1);
    describeResearch(*next);
    return next;
}

Dictionary* priceOf(const Dictionary& research) { return ServerCity::priceOf(research.text("research_need")); }

int64_t secondsOf(PracticeServer& server, const Dictionary& research) {
    return secondsWithBonus(server, research.number("time_research"), Effect::ResearchSpeed);
}

/// Why the next level can't be had, in whatever way; null when it can.
const char* obstacleTo(PracticeServer& server, const Dictionary* research) {
    if (!research) return Refusal::NotFound;
    ServerCity city(server);
    if (research->integer("level") >= research->integer("max_lv")) return Refusal::ResearchComplete;
    // Matters most for `buy`, which doesn't ask whether the queue is busy: another research may be
    // bought while one runs, but not the running one, which would otherwise be reached twice.
    if (city.openQueue(QueueType::Research).dictionary("itemObj")->integer("itemId") == research->integer("itemId"))
        return Refusal::AcademyBusy;
    // Each number between the semicolons holds both an id and a level, which ofResearch takes
    // apart. All of them must be met, and one that the player has no record of counts as unmet.
    for (int condition : numbersIn<int>(research->text("science_condition"), ";")) {
        auto [id, level] = NeededLevel::ofResearch(condition);
        auto* needed = researchOf(server, id);
        if (!needed || needed->integer("level") < level) return Refusal::ResearchFirst;
    }
    auto academy = NeededLevel::ofBuilding(research->integer("building_condition"));
    return city.hasBuilding(academy.id, academy.level) ? nullptr : Refusal::BuildingsFirst;
}

/// Gives the player a type of soldier or trap; `kind` is its research's "para1".
void openType(PracticeServer& server, const std::string& kind, const std::string& id) {
    // Every kind other than "army" goes to "fort", and the push is named after the list, as in
    // "army.open".
    auto list = kind == "army" ? "army" : "fort";
    auto* type = copyOf(*rowFor(id));
    listAt(*server.player(), list).add(type);
    server.push(fmt::format("{}.open", list), copyOf(*type));
}

// `work` is the queue's item or, from `buy`, the request itself, so nothing but its "itemId" may
// be relied on here.
void reach(PracticeServer& server, const Dictionary& work, Reply& reply) {
    auto* research = researchOf(server, work.integer("itemId"));
    if (!research) return;
    auto* row = rowFor(research->integer("itemId"));
    auto* next = nextLevelOf(*research);
    // Taken before the update overwrites the old "para2". That value is the whole effect of a
    // level: going from 12 to 15 adds 3 to what the player has.
    int64_t growth = next->integer64("para2") - research->integer64("para2");
    update(*research, *next);
    if (row->has("opens")) openType(server, row->text("para1"), row->text("opens"));
    else addTo(recordAt(*server.player(), "effect"), row->text("para1"), growth);
    // The wall's defence is raised here besides the entry in "effect", by the same growth.
    if (row->integer("para1") == Effect::CityDefence) raiseDefence(server, growth);
    // Each level adds more than the one before: with a "power" of 10, reaching level 4 adds 40.
    addPower(server, Power::Research, row->integer64("power") * next->integer("level"));
    // Told after the record and the power have changed, so whoever listens to the deed sees the
    // new level.
    tellDeed(server, {Deed::Researched, research->integer("itemId")});
    update(*reply.params, *next);
    reply.set("sciencePower", powerOf(server, Power::Research));
}

void callOff(PracticeServer& server, const Dictionary& work, Reply&) {
    // The record still has the level at which the research was started, so this is the price of
    // the level that is called off.
    if (auto* research = researchOf(server, work.integer("itemId"))) ServerCity(server).refundHalf(*priceOf(*research));
}

/// Takes the price of research, with gold for what is missing of it, and `goldForTime` besides. False when the answer is a
/// refusal.
bool pay(PracticeServer& server, const Dictionary& research, int64_t goldForTime, Reply& reply) {
    ServerCity city(server);
    if (!city.payWithGoldFor(*priceOf(research), goldForTime)) return reply.refuse<bool>(Refusal::NoGold);
    reply.set("gold", city.gold());
    reply.set("resource", city.resources());
    return true;
}

void begin(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* research = researchOf(server, request.integer("itemId"));
    if (auto* obstacle = obstacleTo(server, research)) return reply.refuse(obstacle);
    auto& queue = city.openQueue(QueueType::Research);
    if (city.isBusy(queue)) return reply.refuse(Refusal::AcademyBusy);
    // "gold" is what the player agreed to pay for missing resources. If 45 is needed, an offer of
    // 30 is answered with PriceChanged and 0 with NoResources. An offer of 50 passes, but `pay`
    // isn't given that number and works from the price.
    if (request.integer64("gold") < city.goldForMissing(*priceOf(*research)))
        return reply.refuse(request.integer64("gold") > 0 ? Refusal::PriceChanged : Refusal::NoResources);
    if (!pay(server, *research, 0, reply)) return;
    // Comes after paying, so a refused payment starts nothing. The item handed over is the next
    // level, while the time is read from the present record, which describes the way there.
    city.start(queue, nextLevelOf(*research), secondsOf(server, *research));
    reply.set("queue", copyOf(queue));
}

void buy(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* research = researchOf(server, request.integer("itemId"));
    if (auto* obstacle = obstacleTo(server, research)) return reply.refuse(obstacle);
    // Counted from the full research time, before anything is paid. `reach` follows only when
    // `pay` succeeds, and adds to the same reply as the gold and resources.
    int64_t goldForTime = ServerCity(server).goldForTime(secondsOf(server, *research));
    if (pay(server, *research, goldForTime, reply)) reach(server, request, reply);
}

/// All research, with the end of the one that runs.
Array* treeOf(PracticeServer& server) {
    auto* queue = ServerCity(server).queueOf(QueueType::Research);
    int running = queue ? queue->dictionary("itemObj")->integer("itemId") : 0;
    auto* tree = Array::create();
    for (auto& research : recordsIn(*server.player()->array("science"))) {
        auto* told = copyOf(*research);
        // The end time is taken from the queue only for the research whose id matches; the others
        // get 0, as do all when there is no queue.
        told->set("cd", research->integer("itemId") == running ? queue->integer64("updateTime") : 0);
        tree->add(told);
    }
    return tree;
}

void tellAll(PracticeServer& server, const Dictionary&, Reply& reply) {
    reply.set("science", treeOf(server));
    if (auto* alliance = ownAlliance(server)) reply.set("allianceScience", describeAllianceResearch(*alliance));
}

const Answers answers([](PracticeServer& server) {
    // Reads the sums that `reach` adds up, under the same numbers of effects.
    addBonusSource(server,
                   [](PracticeServer& server, int effect) { return server.player()->dictionary("effect")->number(effect); });
    // Ties the queue to this code: its work ends in `reach` or, when cancelled, in callOff, and
    // may also end while the player is away.
    defineWork(server, {QueueType::Research},
               {.finish = reach, .cancel = callOff, .endsWhileAway = true, .goldForRest = goldBeyondFreeTime});
    server.onLogIn([](PracticeServer& server, Dictionary& data) { data.set("science", treeOf(server)); });
    server.on("science.data.init", tellAll);
    server.on("science.research", begin);
    server.on("science.directly", buy);
    server.on("science.upgrade", [&server](const Dictionary& request, Reply& reply) {
        finishOnRequest(server, request.text("uuid"), request.integer("itemId"), reply);
    });
});

}  // namespace
