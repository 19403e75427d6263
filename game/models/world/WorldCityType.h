#pragma once

/// What stands on a tile of the world map. The numbers come from the server.
enum class WorldCityType : int {
    Ground = 0,
    PlayerCity = 1,
    OccupiedTile = 2,
    ResourcePoint = 3,
    Relic = 6,
    WildMonster = 9,
    Throne = 10,
    ZodiacBuilding = 12,
    AllianceFortress = 14,
    ActivityBoss = 15,
    AllianceSuperMine = 18,
    AllianceTower = 20,
    AllianceWarehouse = 21,
    AllianceBanner = 23,
    Village = 24,
    Trebuchet = 25,
    WelfareTown = 27,
    FishingGround = 28,
};
