/*
 * Keeps track of which ground in the city is open to build on, and holds the paths that belong to
 * some places. Ground is opened in groups: a group lists its places, and opening it opens the tile
 * on each of them. readTiles must run before initOpenTile and endOpenTile, which look groups up in
 * bigTiles and pass over those they don't find.
 */
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberLists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/KeptBuildings.h"
#include "game/buildings/News.h"
#include "game/models/State.h"

using namespace engine;

namespace {

template <class Tile>
void open(Tile& tile) {
    // Tiles and groups carry both marks, so they are set together here to keep them in agreement.
    tile.state = TileState::Open;
    tile.unlock = 1;
}

}  // namespace

void FunBuildController::readTiles() {
    tiles = KeptBuildings::ofCity().places();
    for (auto* tile : recordsOf(groupFor("position_unlock"))) bigTiles[tile->integer("id")] = BigTileInfo(tile);
}

void FunBuildController::initOpenTile(std::string_view groups) {
    for (int id : numbersIn<int>(groups, ","))
        if (auto* group = findIn(bigTiles, id)) open(*group);
    // Runs over all groups and not just the listed ones, so tiles of a group that was open already
    // are opened as well.
    for (auto& [id, group] : bigTiles)
        if (group.state == TileState::Open) openTilesOf(group);
}

// Gold and resources are taken over first, even if the group is unknown. The news names each place
// and then the group.
void FunBuildController::endOpenTile(const Dictionary* params, int groupId) {
    player().readGold(params, "gold");
    state().resourceInfo.setResourceData(params);
    auto* group = findIn(bigTiles, groupId);
    if (!group) return;
    open(*group);
    // All tiles of the group are open before the first news goes out, so a listener never sees it
    // half open.
    for (int pos : openTilesOf(*group)) post(News::groundOpened, boxed(pos));
    post(News::groundOpened, boxed(groupId));
}

/// Opens the tiles of a group, and returns their places.
std::vector<int> FunBuildController::openTilesOf(const BigTileInfo& group) {
    auto places = numbersIn<int>(group.position, ";");
    for (int pos : places) {
        // Indexing creates a tile that is not there yet, so its place has to be filled in.
        tiles[pos].position = pos;
        open(tiles[pos]);
    }
    return places;
}

const CityPath* FunBuildController::findPath(int pos) {
    // The table is built once and lives as long as the program, so the returned pointer stays
    // valid. A place that is not listed has no path, and the result is null.
    static const std::map<int, CityPath> paths = {
        {7, {{{700, 1090}, {620, 1000}, {540, 920}, {320, 900}, {220, 790}}, {800, 900}}},
        {8, {{{440, 970}, {540, 920}, {320, 900}, {220, 790}}, {900}}},
        {10, {{{880, 980}, {720, 900}, {540, 920}, {320, 900}, {220, 790}}, {850, 900}}},
        {11, {{{1040, 880}, {880, 800}, {720, 900}, {320, 900}, {220, 790}}, {1010, 900}}},
        {12, {{{900, 1240}, {780, 1140}, {620, 1000}, {320, 900}, {220, 790}}, {600, 800, 900}}},
        {13, {{{1120, 1140}, {980, 1060}, {720, 900}, {320, 900}, {220, 790}}, {700, 850, 900}}},
        {14, {{{1300, 1040}, {1100, 940}, {720, 900}, {320, 900}, {220, 790}}, {750, 850, 900}}},
        {15, {{{1120, 1420}, {940, 1280}, {620, 1000}, {320, 900}, {220, 790}}, {400, 600, 900}}},
        {16, {{{1380, 1320}, {1160, 1180}, {720, 900}, {320, 900}, {220, 790}}, {500, 700, 900}}},
        {52, {{{1560, 1500}, {1240, 1260}, {720, 900}, {320, 900}, {220, 790}}, {300, 600, 900}}},
        {53, {{{1640, 1200}, {1300, 1000}, {720, 900}, {320, 900}, {220, 790}}, {550, 750, 900}}},
    };
    return findIn(paths, pos);
}
