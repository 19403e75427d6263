#pragma once

#include "game/models/city/BuildingInfo.h"
#include "game/models/world/TileInfo.h"

#include <map>
#include <string>
#include <string_view>

class GlobalData;

/// The buildings of the city, or those of the dragons, by their keys, with what each is to become when the work on it is done.
/// What the controllers of both do alike with theirs stands here.
class KeptBuildings {
public:
    using Records = std::map<int, FunBuildInfo>;

    static const KeptBuildings& ofCity();
    static const KeptBuildings& ofDragons();

    // Keys of buildings; 0 for none. A building that the server is being asked about counts as absent.
    int highest(int type) const;
    bool hasUsable(int type, int level) const;
    /// The highest idle building of a type whose output is not boosted.
    int highestWithoutBoost(int type) const;
    int standingAt(int pos) const;
    /// The key of the building that the server calls by this uuid.
    int keyOf(const std::string& uuid) const;

    /// The places as the game begins.
    std::map<int, TileInfo> places() const;
    /// The types that may stand at a place, joined by ";".
    std::string typesAt(int pos) const;

    /// Speeds up the work on a building: with `count` items, or to its end for gold when `itemId` is empty. If the server
    /// refuses, the building is as before, and `onRefused` takes back what else has changed. False when nothing was sent.
    bool speedUp(int key, std::string_view itemId, int64_t gold, int count, engine::Callback* onRefused) const;

    // The server has agreed to some work. Both return the building's key.
    /// Puts builders to work.
    int beginWork(const engine::Dictionary* reply) const;
    /// Finishes work that is paid for in gold: `done` is the state that brings the new level.
    int finishAtOnce(const engine::Dictionary* reply, int done) const;

    /// Begins to tear down the building that the server calls by this uuid, once it has agreed.
    void beginDemolition(const engine::Dictionary* reply, const std::string& uuid) const;

private:
    KeptBuildings(Records GlobalData::*buildings, Records GlobalData::*nextLevels, const char* placesTable)
        : m_buildings(buildings), m_nextLevels(nextLevels), m_placesTable(placesTable) {}

    engine::Callback* undoing(int key, engine::Callback* andThen) const;
    Records& buildings() const;
    Records& nextLevels() const;

    Records GlobalData::*m_buildings;
    Records GlobalData::*m_nextLevels;
    const char* m_placesTable;
};
