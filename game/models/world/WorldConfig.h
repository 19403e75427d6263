#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <vector>

/// The rules of the world map: march speeds, stamina, militia and the defence of cities.
struct WorldConfig {
    std::array<double, 6> marchTime{};  // "world_marchtime" k1 to k6: what a march's time depends on, see `MarchRoutes`
    std::array<int, 4> fire2{};         // "world_fire2" k1 to k4; k1 and k3 burn per hour, k4 is the most a wall can hold
    std::array<int, 4> fire1{};         // "world_fire1" k1 to k4; k4 is the gold that puts a fire out
    std::array<int, 2> pve{};           // "worldmap_pve" k1, k2, which no rule asks for

    int monsterCount = 0;   // "monster_count": the most stamina
    int monsterDecr = 0;    // "monster_decr": stamina for an attack on a monster
    int bossDecr = 0;       // "boss_decr": stamina for an attack on a boss
    int bossMaxMember = 0;  // "boss_max_member": the largest rally on a boss

    int militiaMax = 0;   // these three come from the building that gathers militia
    int militiaTime = 0;  // seconds in which `militiaAmount` men join
    int militiaAmount = 0;

    int monsterInterval = 0;        // "monster_interval", second part: seconds between two gains of stamina
    int monsterIntervalAmount = 0;  // "monster_interval", first part: stamina gained each time
    int resKey = 0;                 // side of one step of the newcomers' area

    // No rule asks for these
    std::map<int, int> pveNum;      // "worldmap_pvenum": "k3" stands under 3
    std::vector<int> worldmapTime;  // "worldmap_time" k1 to k4
    std::vector<int> worldmapMap;   // "worldmap_map" k1 to k4
};
