/*
 * Plays a fixed row of constructions on the device, one at a time, with replies made here. keep
 * has to see the log-in's buildings first, since play can answer only from the copies that it
 * stored. Both find the construction that is due from one text on the device, "start_n" or
 * "end_n", which also carries the progress over to the next start of the game.
 */
#include "game/quests/tutorial/TutorialBuildings.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"

#include <array>

using namespace engine;

namespace {

struct Construction {
    int type;
    int pos;
    bool operator==(const Construction&) const = default;
};

// The order here is the order of play. The stored stage holds these numbers, so moving an entry
// changes what a stage already on a device means.
constexpr std::array<Construction, 4> script{
    {{BuildingType::Wood, 26}, {BuildingType::CavalryCamp, 11}, {BuildingType::Food, 21}, {BuildingType::InfantryCamp, 10}}};
constexpr int lastNumber = int(script.size());
constexpr auto stageKey = "Guide_Fake";

/// From 1; beyond the last for what is not in the script.
int numberOf(Construction construction) { return int(std::ranges::find(script, construction) - script.begin()) + 1; }

/// The construction that comes next.
int nextNumber() {
    auto stage = deviceStore().text(stageKey);
    for (int number = 1; number <= lastNumber; ++number) {
        // Both "end_1" and "start_2" give 2, so a construction that was begun but not finished
        // comes again. "end_4" matches nothing and gives 5, which is past the last.
        auto afterEarlier = number == 1 ? "" : fmt::format("end_{}", number - 1);
        if (stage == afterEarlier || stage == fmt::format("start_{}", number)) return number;
    }
    return lastNumber + 1;
}

void storeStage(std::string_view moment, int number) {
    auto stage = fmt::format("{}_{}", moment, number);
    // keep comes here for each building it is given, mostly with the same stage, so an unchanged
    // text is not written again.
    if (deviceStore().text(stageKey) == stage) return;
    remember(stageKey, stage);
}

bool hasTrained() { return army().getTotalArmy() > 0 || queues().findBusy(QueueType::Training2); }

}  // namespace

TutorialBuildings* TutorialBuildings::getInstance() { return PlayerObjects::get<TutorialBuildings>(); }

void TutorialBuildings::keep(const Dictionary* building) {
    int next = nextNumber();
    if (next > lastNumber) return;
    if (hasTrained()) next = lastNumber;  // who has soldiers has built the others
    // Stored before the building is looked at: a player with soldiers moves on to "start_4"
    // whatever this building is.
    storeStage("start", next);

    int type = building->integer("itemId"), pos = building->integer("pos"), number = numberOf({type, pos});
    // With 2 as the next, numbers 2 to 4 are kept and 1 is passed over as played. A building
    // outside the script has number 5 and fails the last test.
    if (building->integer("level") == 1 && number >= next && number <= lastNumber)
        m_templates[FunBuildController::getBuildKey(type, pos)] = dynamic_cast<Dictionary*>(building->clone());
}

Dictionary* TutorialBuildings::play(int type, int pos) {
    int key = FunBuildController::getBuildKey(type, pos), number = numberOf({type, pos});
    if (!m_templates.contains(key) || number != nextNumber()) return nullptr;
    // Moves the stage on, so a second call for the same construction returns null.
    storeStage("end", number);
    m_played.insert(key);
    // The extracted entry lives until the end of this statement, long enough for the reply to be
    // built from it.
    return makeGuideBuildData(*m_templates.extract(key).mapped());
}

Dictionary* TutorialBuildings::makeGuideBuildData(const Dictionary& building) {
    constexpr int64_t workMilliseconds = 2000;
    int64_t now = unixTime() * 1000;
    auto* row = rowFor(building.integer("itemId"));
    auto* work = Dictionary::create();
    for (auto* key : {"itemId", "uuid", "pos", "level", "opType", "exp", "building", "time", "destroy_time", "wood", "food",
                      "stone", "iron", "silver", "para1", "para2", "para3", "nextLevelParas"})
        work->set(key, (building.has(key) ? &building : row)->text(key));
    work->set("refreshTime", now);

    auto* reply = Dictionary::create();
    reply->set("itemObj", work);
    reply->set("qid", 1);
    reply->set("type", int(QueueType::Building));
    reply->set("startTime", now);
    // The times are in milliseconds, so the work ends two seconds after it starts.
    reply->set("updateTime", now + workMilliseconds);
    reply->set("endTime", 0);
    return reply;
}
