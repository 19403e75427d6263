#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"

#include <array>
#include <vector>

namespace TerritoryKind {
enum : int { None = -1, Fortresses, Mines, Towers, Warehouse, Banners, Boss, Count };
}

using TerritoryBuildings = std::vector<CCSafeObject<AllianceTerritoryInfo>>;

/// The buildings of the player's alliance by their `TerritoryKind`, with placeholders for those that it may have one day.
///
/// A building whose `openFlag` is 0 is locked, and shows a lock if it has the `markFlag`. An open one without a tile waits to be
/// placed.
class TerritoryOverview {
public:
    static constexpr int nowhere = -1;  // the tile of what is only a placeholder

    TerritoryOverview() = default;
    /// Reads a reply to "territory.check".
    explicit TerritoryOverview(const engine::Dictionary& reply);

    const TerritoryBuildings& of(int kind) const { return m_buildings[size_t(kind)]; }
    /// Whether the server's switches offer a kind.
    static bool isSwitchedOn(int kind);
    /// Whether the alliance has unlocked a fortress and placed none yet.
    bool awaitsFirstFortress() const;

    bool isFortressPlaced = false;
    bool isFortressFinished = false;

private:
    void add(AllianceTerritoryInfo* building);
    void addLockedPlaces(int kind, int type, int64_t total);
    /// A building that the player can place once the first fortress is finished.
    AllianceTerritoryInfo* makeUnplaced(int type, int resource = 0) const;
    void completeMines();
    void addBanners(const engine::Array* entries);

    std::array<TerritoryBuildings, TerritoryKind::Count> m_buildings;
};

/// What a building of a `TerritoryType` is called in a state; empty for a state that it does not know.
std::string territoryStateText(int type, int state);
/// Whether a building in that state needs its alliance: it is unfinished, damaged, attacked or without a garrison.
bool doesTerritoryNeedHelp(int type, int state);
/// What the data table asks for a fortress, and gives with it. They are numbered from 1.
const engine::Dictionary& fortressRules(int number);
/// The picture of a `TerritoryType`; `resource` counts for a mine only.
const char* territoryPicture(int type, int resource);
