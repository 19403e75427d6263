/*
 * Tells how a queue is shown and which kind of queue a building works with. One table holds the
 * icon, place and text key of the kinds; `kindOf` searches it, and the getters that take a queue
 * type each read one field of the row it finds. A type without a row gets a blank one instead, so
 * these getters need no check for it. `getQueueTypeByBuildType` doesn't use the table, but its
 * result can be handed to the getters.
 */
#include "game/common/Queues.h"

#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/MarchQueueType.h"
#include "game/texts/castle/Queues.h"

#include <algorithm>

namespace {

struct QueueKind {
    int type;
    const char* icon;
    int place = 0;               // in the order of the queues; 0 for the errands of armies
    // Null for the later training queues and the errands of armies, which have no text here.
    const char* name = nullptr;  // key of the text
};

// Places may repeat and leave gaps: both kinds of marches share 2, and 7 is not given. A new kind
// needs a row here, else it has an empty icon and place 0.
constexpr QueueKind kinds[] = {
    {QueueType::Building, "building_icon.png", 1, Text::queueOfBuilding},
    {QueueType::March, "march_icon.png", 2, Text::queueOfMarches},
    {QueueType::CrossMarch, "march_icon.png", 2, Text::queueOfMarches},
    {QueueType::Research, "science_icon.png", 3, Text::queueOfResearch},
    {QueueType::Training, "force_icon.png", 4, Text::queueOfTraining},
    {QueueType::Healing, "hospital_icon.png", 5, Text::queueOfHealing},
    {QueueType::Affairs, "affairs_icon.png", 6, Text::queueOfAffairs},
    {QueueType::Fort, "fort_icon.png", 8, Text::queueOfTraps},
    {QueueType::Affairs2, "affairs_icon.png", 9, Text::secondQueueOfAffairs},
    {QueueType::Training2, "force_icon.png", 10},
    {QueueType::Training3, "force_icon.png", 11},
    {QueueType::Training4, "force_icon.png", 12},
    {QueueType::Forging, "science_icon.png", 13, Text::queueOfResearch},
    {QueueType::Material, "science_icon.png", 14, Text::queueOfResearch},
    {QueueType::VillageBuilding, "building_icon.png", 15, Text::queueOfBuilding},

    {QueueType::Gathering, "march_icon.png"},
    {QueueType::Exploring, "march_icon.png"},
    {QueueType::Stationed, "march_icon.png"},
    {QueueType::Rallying, "jijie.png"},
    {QueueType::Supporting, "march_icon.png"},
    {QueueType::BuildingTerritory, "tile_pop_icon23.png"},
    {QueueType::RepairingTerritory, "tile_pop_icon25.png"},
    {QueueType::GuardingTerritory, "tile_pop_icon24.png"},
    {QueueType::RazingTerritory, "territory_destroy.png"},
    {QueueType::AtSuperMine, "tile_pop_icon27.png"},
    {QueueType::AtVillage, "march_icon.png"},
    {QueueType::Fishing, "march_icon.png"},
};

const QueueKind& kindOf(int type) {
    // Static because a reference to it is returned; its place stays 0 and its name null.
    static constexpr QueueKind unseen{.type = -1, .icon = ""};
    auto* found = std::ranges::find(kinds, type, &QueueKind::type);
    return found == std::end(kinds) ? unseen : *found;
}

}  // namespace

namespace CCCommonUtils {

std::string getQueueNameByType(int type) {
    auto* name = kindOf(type).name;
    return name ? textFor(name) : "";
}
std::string getQueueIconByType(int type) { return kindOf(type).icon; }
// A 0 can mean an errand of an army or a type that has no row.
int getQueueSortByType(int type) { return kindOf(type).place; }

// The cases of both enums share one switch, so a number listed from `DragonBuilding` must differ
// from those of `BuildingType`.
int getQueueTypeByBuildType(int buildingType) {
    switch (buildingType) {
        case BuildingType::InfantryCamp: return QueueType::Training;
        case BuildingType::CavalryCamp: return QueueType::Training2;
        case BuildingType::ArcheryCamp: return QueueType::Training3;
        case BuildingType::SiegeCamp: return QueueType::Training4;
        case BuildingType::Forts: return QueueType::Fort;
        case BuildingType::Hospital: return QueueType::Healing;
        case BuildingType::Research: return QueueType::Research;
        case BuildingType::Armoury: return QueueType::Forging;
        case BuildingType::MaterialWorkshop: return QueueType::Material;
        // The crafting kinds and the two dragon kinds below are not listed in `kinds`.
        case BuildingType::TradingPost: return QueueType::Crafting1;
        case BuildingType::Alchemist: return QueueType::Crafting2;
        case BuildingType::Forge: return QueueType::Crafting3;
        case DragonBuilding::Nest: return QueueType::DragonBirth;
        case DragonBuilding::Hatchery: return QueueType::DragonEgg;
        default: return -1;
    }
}

}  // namespace CCCommonUtils
