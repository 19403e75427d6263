#pragma once

#include "game/unopened/world/generators/MapDraft.h"

// Tools for a developer. They fill the map files of a folder with random land; each operation that touches a file says whether
// it could.

/// Makes the map for fights between kingdoms, from the empty layers of "orginal.tmx".
class ServerFightMapGenerater : public MapDraft {
public:
    explicit ServerFightMapGenerater(std::string folder) : MapDraft(std::move(folder)) {}

    bool generateMap();
    void initMap();
    /// Grows patches of another kind of land; for mode 3 the list is the patch.
    void addTileFourLand(int mode, const std::set<int>& list = {});
    bool outputFile() const;
};

/// Makes a kingdom's map, step by step.
class WorldMapGenerater : public MapDraft {
public:
    explicit WorldMapGenerater(std::string folder) : MapDraft(std::move(folder)) {}

    bool generateMap() { return removeAll1201(); }
    /// Writes "WorldMap2.tmx", in which only the strips between kingdoms are decorated.
    bool removeAll1201();

    // Two ways to begin
    void initMap();
    /// Takes "WorldMap.tmx" into the wider grid that has room for the strips.
    bool intMapByFile();

    void addLinkArea();
    /// Grows patches of one of three kinds of land; for mode 3 the list is the patch.
    void addTileFourLand(int mode, const std::set<int>& list = {});
    void addRelic();
    void addMoutains();
    void addLandDecoration();

    /// Writes "WorldMap1.tmx" over the tiles of "1201xml.tmx".
    bool outputFile() const;
    /// Writes "WorldMap2.tmx" behind the tiles of "WorldMap1.tmx".
    bool outPut() const;

private:
    void addMountain(engine::Vec2 point);
    bool isOpenGround(int index) const;
};
