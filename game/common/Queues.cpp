#include "game/common/Queues.h"

#include "game/base/LocalController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "game/models/city/MarchQueueType.h"

namespace CCCommonUtils {

std::string getQueueNameByType(int type) {
    switch (type) {
        case QueueType::Building:
        case QueueType::VillageBuilding: return textFor("103650");
        case QueueType::March:
        case QueueType::CrossMarch: return textFor("103651");
        case QueueType::Training: return textFor("103652");
        case QueueType::Healing: return textFor("103653");
        case QueueType::Affairs: return textFor("103654");
        case QueueType::Fort: return textFor("103655");
        case QueueType::Research:
        case QueueType::Forging:
        case QueueType::Material: return textFor("103656");
        case QueueType::Affairs2: return textFor("103668");
        default: return {};
    }
}

std::string getQueueIconByType(int type) {
    switch (type) {
        case QueueType::Building:
        case QueueType::VillageBuilding: return "building_icon.png";
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return "force_icon.png";
        case QueueType::Fort: return "fort_icon.png";
        case QueueType::Healing: return "hospital_icon.png";
        case QueueType::Affairs:
        case QueueType::Affairs2: return "affairs_icon.png";
        case QueueType::Research:
        case QueueType::Forging:
        case QueueType::Material: return "science_icon.png";
        case QueueType::March:
        case QueueType::CrossMarch:
        case QueueType::Gathering:
        case QueueType::Exploring:
        case QueueType::Stationed:
        case QueueType::Supporting:
        case QueueType::AtVillage:
        case QueueType::Fishing: return "march_icon.png";
        case QueueType::Rallying: return "jijie.png";
        case QueueType::BuildingTerritory: return "tile_pop_icon23.png";
        case QueueType::RepairingTerritory: return "tile_pop_icon25.png";
        case QueueType::GuardingTerritory: return "tile_pop_icon24.png";
        case QueueType::RazingTerritory: return "territory_destroy.png";
        case QueueType::AtSuperMine: return "tile_pop_icon27.png";
        default: return {};
    }
}

int getQueueSortByType(int type) {
    switch (type) {
        case QueueType::Building: return 1;
        case QueueType::March:
        case QueueType::CrossMarch: return 2;
        case QueueType::Research: return 3;
        case QueueType::Training: return 4;
        case QueueType::Healing: return 5;
        case QueueType::Affairs: return 6;
        case QueueType::Fort: return 8;
        case QueueType::Affairs2: return 9;
        case QueueType::Training2: return 10;
        case QueueType::Training3: return 11;
        case QueueType::Training4: return 12;
        case QueueType::Forging: return 13;
        case QueueType::Material: return 14;
        case QueueType::VillageBuilding: return 15;
        default: return 0;
    }
}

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
        case BuildingType::TradingPost: return QueueType::Crafting1;
        case BuildingType::Alchemist: return QueueType::Crafting2;
        case BuildingType::Forge: return QueueType::Crafting3;
        case DragonBuilding::Nest: return QueueType::DragonBirth;
        case DragonBuilding::Hatchery: return QueueType::DragonEgg;
        default: return -1;
    }
}

}  // namespace CCCommonUtils
