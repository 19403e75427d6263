#pragma once

#include "game/ui/sheets/Sheets.h"

#include <cstdint>
#include <string>
#include <vector>

class ArmyInfo;
namespace engine {
class Node;
}

// What the screens about soldiers and forts ask of a type.

/// Which of the four arms soldiers belong to, from 0. Other units have other numbers.
constexpr int armOf(int typeId) { return typeId / 100 - 1070; }

/// The soldiers of each arm have a sheet of pictures of their own, and all forts share one.
constexpr Sheet sheetOfSoldier(int typeId) { return Sheet::common(armOf(typeId) + 200); }
inline constexpr Sheet sheetOfForts = Sheet::common(504);

/// Keeps the pictures of all soldiers and forts loaded.
struct SoldierSheets : Sheets {
    SoldierSheets();
};

/// An item that soldiers are made with, and how many each of them takes.
struct Gear {
    int itemId = 0;
    int64_t count = 0;
};

/// Null when the player has no such type.
ArmyInfo* findUnits(const std::string& id, bool isFort);
int rankOf(const ArmyInfo& type);
/// 0 for the ordinary types; those that research opens have another number.
int specialOf(const ArmyInfo& type);
std::vector<Gear> gearOf(const ArmyInfo& type);
bool canBeStrengthened(const ArmyInfo& type);
/// The highest among the player's barracks, which opens forts as well as soldiers; -1 without any.
int barracksLevel();
/// Puts soldiers that earlier barracks open first.
void sortByUnlockLevel(std::vector<std::string>& ids);
/// Lets the fire of the fort workshop burn in a node.
void addFortFire(engine::Node* holder);
