#pragma once

/// The buildings of Rowena's city, by their keys. The castle has the same key in every lord's city.
namespace BuildingKey {

constexpr int castle = 400000000;
constexpr int allianceHall = 419000001, academy = 411000010, embassy = 409000012, watchtower = 413000013, tradingPost = 404000014;
constexpr int barracks = 401000002, wall = 402000003, trapWorkshop = 416000007, hospital = 405000009;
constexpr int sawmill = 417000005, storehouse = 410000011, alchemist = 403000016, forge = 408000017;

// Her village, and what stands in it
constexpr int village = 406000020, villageHouses = 432000202, villageBarn = 433000203;

}  // namespace BuildingKey
