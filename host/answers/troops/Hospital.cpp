/*
 * Heals wounded soldiers or lets them go. Both ways of healing have cureFor check the request and
 * admit take the price and move the wounded from "dead" to "heal"; the slow way then starts the
 * queue, the quick one discharges them at once. When healing ends, emptyBeds clears the records:
 * discharge turns the number into soldiers at home, callOff turns it back into waiting wounded.
 * admit overwrites "heal", so it must run only while the beds are empty, which cureFor ensures by
 * refusing while the queue is busy.
 */
#include "game/common/Bonuses.h"
#include "game/common/prices/PriceCurves.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/troops/TroopRules.h"
#include "host/answers/troops/Troops.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

// In the records of `hospitalOf`, "dead" are the wounded who wait, and "heal" those in bed.

namespace Refusal {
constexpr auto NoWounded = "hospital_no_wounded";
}  // namespace Refusal

namespace {

/// Whom a request names, and what it takes to heal them: in a fight between kingdoms only time, and less of it.
struct Cure {
    // By id of the soldier type, sorted as text, so that heal gets the first id in that order from
    // begin().
    std::map<std::string, int64_t> wounded;
    // The sum over all types. heal stores it with the queue's work, from which callOff takes what
    // to refund.
    Ref<Dictionary> price = Dictionary::create();
    int seconds = 0;
};

// The divisor for healing time. The lower bound of 1 keeps a setting of 0 from dividing by zero.
int paceOfHealing(PracticeServer& server) {
    return isAbroad(server) ? std::max(server.settings().dictionary("wb_info")->integer("k9"), 1) : 1;
}

/// The cure that a request asks for; nothing when the answer is a refusal.
std::optional<Cure> cureFor(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    Cure cure;
    auto discount = float(bonusOf(server, Effect::HealingDiscount)), speed = float(bonusOf(server, Effect::HealingSpeed));
    int pace = paceOfHealing(server);
    for (auto& id : request.keys()) {
        auto *type = soldiersOf(server, id), *wounded = woundedOf(server, id);
        // Keys that are no soldier type of the player are passed over, so a request may carry
        // other fields.
        if (!type) continue;
        int64_t count = cure.wounded[id] = request.integer64(id);
        // One bad count refuses the whole request, before anything is paid or moved.
        if (!wounded || count < 1 || count > wounded->integer64("dead"))
            return reply.refuse<std::optional<Cure>>(Refusal::NoWounded);
        // Each type loses its fraction of a second by itself: at a pace of 4, times of 10 and 7
        // seconds give 2 + 1 = 3, not 17 / 4 = 4.
        cure.seconds += healingSeconds(count * type->integer64("time"), type->integer64("heal_time"), speed) / pace;
        if (isAbroad(server)) continue;
        for (auto* resource : {"wood", "food", "iron"})
            addTo(*cure.price, resource, healingCost(count * type->integer64(resource), type->integer64("heal_res"), discount));
    }
    // Healing at once needs an idle queue, too: discharge empties all beds and would end the batch
    // that still lies in them.
    if (cure.wounded.empty()) reply.refuse(Refusal::NoWounded);
    else if (!city.bestBuilding(BuildingType::Hospital)) reply.refuse(Refusal::BuildingMissing);
    else if (city.isBusy(city.openQueue(QueueType::Healing))) reply.refuse(Refusal::QueueBusy);
    // The checks above only mark the reply. Here a refusal becomes an empty result, at which both
    // callers stop.
    return reply.isRefusal() ? std::nullopt : std::optional(cure);
}

/// Takes the price and puts the wounded to bed. False when the answer is a refusal.
bool admit(PracticeServer& server, const Cure& cure, int64_t goldForTime, Reply& reply) {
    ServerCity city(server);
    // Payment comes first, as it is the one step that can be refused: the wounded then stay where
    // they were.
    if (!city.payWithGoldFor(*cure.price, goldForTime)) return reply.refuse<bool>(Refusal::NoGold);
    for (auto& [id, count] : cure.wounded) {
        // With 50 waiting and 20 to heal, "dead" becomes 30 and "heal" 20.
        addTo(*woundedOf(server, id), "dead", -count);
        woundedOf(server, id)->set("heal", count);
    }
    reply.set("gold", city.gold());
    return true;
}

/// Gets those in bed up, and hands them to a step with their number.
template <class Step>
void emptyBeds(PracticeServer& server, Step step) {
    for (auto& wounded : recordsIn(hospitalOf(server))) {
        // Read before it is cleared, so the step gets the number while the record, which discharge
        // copies into the reply, shows an empty bed.
        int64_t count = wounded->integer64("heal");
        wounded->set("heal", 0);
        wounded->remove("finish");
        if (count > 0) step(*wounded, count);
    }
}

// Goes by the beds alone and ignores the work, so healAtOnce can call it without a queue.
void discharge(PracticeServer& server, const Dictionary&, Reply& reply) {
    emptyBeds(server, [&](Dictionary& wounded, int64_t count) {
        auto* type = soldiersOf(server, wounded.text("id"));
        if (!type) return;
        addUnits(server, *type, count);
        tellDeed(server, {Deed::SoldiersHealed, type->integer("id"), count});
        listAt(*reply.params, "army").add(countsOf(*type));
        listAt(*reply.params, "hospital").add(copyOf(wounded));
    });
}

void callOff(PracticeServer& server, const Dictionary& work, Reply&) {
    emptyBeds(server, [](Dictionary& wounded, int64_t count) { addTo(wounded, "dead", count); });
    ServerCity(server).refundHalf(*work.dictionary("price"));
}

void heal(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto cure = cureFor(server, request, reply);
    if (!cure) return;
    // Must be checked here, since admit would make up for missing resources with gold without
    // asking.
    if (request.integer("isBuyRes") == 0 && !city.canPay(*cure->price)) return reply.refuse(Refusal::NoResources);
    if (!admit(server, *cure, 0, reply)) return;

    auto& queue = city.openQueue(QueueType::Healing);
    // One queue serves the whole batch, so its work names just the first type. endHealing reads
    // that id back.
    city.start(queue, recordOf({{"itemId", cure->wounded.begin()->first}, {"price", cure->price.get()}}), cure->seconds);
    // The queue has to be started before this, as its "updateTime" then tells when this batch is
    // done.
    for (auto& [id, count] : cure->wounded) woundedOf(server, id)->set("finish", queue.integer64("updateTime"));
    update(*reply.params, *city.resources());
    reply.set("finish", queue.integer64("updateTime"));
    reply.set("queue", copyOf(queue));
}

void healAtOnce(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto cure = cureFor(server, request, reply);
    if (!cure || !admit(server, *cure, goldForHealingSeconds(cure->seconds), reply)) return;
    discharge(server, request, reply);
    reply.set("resource", ServerCity(server).resources());
}

void endHealing(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int healed = ServerCity(server).openQueue(QueueType::Healing).dictionary("itemObj")->integer("itemId");
    finishOnRequest(server, request.text("uuid"), healed, reply);
}

// Sends away only those who wait. Those in bed are counted under "heal" and stay.
void dismiss(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* wounded = woundedOf(server, request.text("id"));
    int64_t count = request.integer64("num");
    if (!wounded || count < 1 || count > wounded->integer64("dead")) return reply.refuse(Refusal::NoWounded);
    addTo(*wounded, "dead", -count);
    reply.set("hospital", listOf({copyOf(*wounded)}));
}

// With no time left the rest is free, and the price curve isn't asked.
int64_t goldForRestOfHealing(PracticeServer&, int64_t seconds) { return seconds > 0 ? goldForHealingSeconds(int(seconds)) : 0; }

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Healing},
               {.finish = discharge, .cancel = callOff, .endsWhileAway = true, .goldForRest = goldForRestOfHealing});
    server.on("hospital.cure", heal);
    server.on("hospital.cd", healAtOnce);
    server.on("hospital.cure.done", endHealing);
    server.on("hospital.fire", dismiss);
});

}  // namespace
