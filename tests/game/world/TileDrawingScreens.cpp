/*
 * These entries set up views of the world map: some just move the map to a place, others look
 * there and have showTile draw tiles from short lists of keys, as if the server had sent them. The
 * map is placed and scaled first, then the tiles are drawn on bare land. The world, its marches
 * and the player are shared state, so showBadges, which moves the player to another kingdom for a
 * moment, has to move him back. The list at the end ties names to these functions and to one
 * common setting.
 */
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/WorldController.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/ShownTiles.h"

using namespace engine;

namespace {

const ScreenSetting onMap{.scene = SceneController::World, .close = closeTilePanels};

// The scale is set before the map is centred, so the centring is done at the zoom that will be
// shown.
void lookAt(Vec2 tile, float zoom) {
    WorldMapView::instance()->getMap()->setScale(zoom);
    lookAtTile(tile);
}

/// Draws tiles in two columns, from the top of the window downwards.
void exhibit(float tilesApart, const std::vector<std::string>& tiles) {
    lookAt(bareLand, 0.6f);
    for (size_t number = 0; number < tiles.size(); ++number) {
        // Two tiles share a row, and a row moves along the diagonal of the map. With tiles 2
        // apart, number 3 gets row 1 * 2 - 3 = -1 and the offset {2, 0}, so it stands at bareLand
        // + {1, -1}; number 2 stands at bareLand + {-1, 1}.
        float row = float(number / 2) * tilesApart - 3;
        showTile(bareLand + Vec2{row, row} + (number % 2 ? Vec2{1, 0} : Vec2{0, 1}) * tilesApart, tiles[number]);
    }
}

void showWealth() {
    std::vector<std::string> tiles{R"("t": 2, "o": "Kay")", R"("t": 27, "l": 2, "v": 1)", R"("t": 24, "l": 3, "o": "Kay")",
                                   fmt::format(R"("t": 24, "l": 2, "o": "Bors", "pt_resource": {})", secondIn(60)),
                                   R"("t": 24, "l": 4)"};
    for (int resource : {0, 2, 3, 4, 5, 6}) tiles.push_back(fmt::format(R"("t": 3, "t1": "{}", "l": 8, "v": 1)", resource));
    exhibit(1, tiles);
}

void showMonsters() {
    std::vector<std::string> tiles;
    for (int id : {9651, 9657, 9663, 9669, 9675, 9701, 91001})
        tiles.push_back(fmt::format(R"("t": 9, "t1": "{}", "mmhp": 9, "mchp": 9)", id));
    exhibit(1, tiles);
    // The seven tiles above end at bareLand + {0, 1}, so this one lies clear of both columns.
    showTile(bareLand + Vec2{2, 2}, R"("t": 15, "t1": "9801", "mmhp": 8, "mchp": 5)");
}

void showCities() {
    // Two apart instead of one, since a city covers more than a single tile and its neighbours
    // would overlap.
    exhibit(2, {R"("t": 1, "o": "Kay", "l": 3, "autograph": "We come in peace.", "userType": 11)",
                fmt::format(R"("t": 1, "o": "Bors", "l": 12, "asn": "WLF", "aic": "Wolf", "pt": {})", secondIn(60)),
                fmt::format(R"("t": 1, "o": "Enid", "l": 25, "ft": {}, "officer": "216010", "guardian": "90004")", secondIn(60)),
                R"("t": 1, "o": "Lot", "l": 30, "officer": "216000", "guardian": "216003;1", "cross": 1)", R"("t": 6)",
                R"("t": 25, "l": 1)"});
}

void showAllianceBuildings() {
    std::string ravens = R"(, "taid": "al_ravens", "tabbr": "RVN", "ticon": "Snow")";
    exhibit(2, {R"("t": 14, "tstat": 0, "tcount": 1)" + ravens, R"("t": 14, "tstat": 6, "tcount": 2)",
                R"("t": 21, "twstat": 3)" + ravens, R"("t": 18, "trstat": 4, "tres": 2)" + ravens,
                R"("t": 20, "ttstat": 0, "ttcount": 1)", R"("t": 23, "tfstat": 3, "tfrt": 1)" + ravens});
}

void showPalace() {
    lookAt({600, 480}, 0.8f);
    // The war opened two hours ago, began an hour ago and ends in an hour, so the palace is drawn
    // in the midst of it.
    showTile({600, 480}, R"("t": 12, "l": 1, "o": "Kay", "afn": "Iron Wolves", "aic": "Wolf", )" + warIn(-2, -1, 1));
    WorldMapView::instance()->effects().startShowFirework(world().getIndexByPoint({602, 482}), 200681);
}

void showBadges() {
    lookAt(bareLand + Vec2{1, 1}, 0.8f);
    // The march is entered before its tile is drawn, because the badge comes from the march and
    // not from the keys of the tile.
    auto stayAt = [&](const char* uuid, Vec2 tile, WorldCityType type) {
        auto& march = world().marches[uuid];
        march.targetIndex = world().getIndexByPoint(tile);
        march.targetType = type;
        march.owner = "Kay";
        march.treasureMapFinishTime = mapTime() + 90'000;
        showTile(tile, fmt::format(R"("t": {})", int(type)));
    };
    stayAt("digging", bareLand + Vec2{1, 2}, WorldCityType::OccupiedTile);
    stayAt("fishing", bareLand + Vec2{2, 1}, WorldCityType::FishingGround);

    auto& city = showTile(bareLand, R"("t": 1, "o": "Kay", "l": 5)");
    city.winNum = 12;
    // Only the kingdoms of fights show streaks: for a moment, one lies where the player's does.
    auto* places = groupFor("serverpos");
    places->set("5001", places->as<Dictionary>(1));
    player().currentServerId = 5001;
    WorldMapView::instance()->updateWinNum(city.cityIndex);
    // The kingdom goes back to 1 before the borrowed place is removed, so the player is never in a
    // kingdom without a place.
    player().currentServerId = 1;
    places->remove("5001");
}

const Screens tiles{
    {"Tiles_nearest",
     [] {
         lookAt({557, 636}, 1.5f);
     },
     onMap},
    {"Tiles_farthest",
     [] {
         lookAt({560, 638}, 0.6f);
     },
     onMap},
    {"Tiles_territory",
     [] {
         lookAt({557, 635}, 0.6f);
     },
     onMap},
    {"Tiles_throne",
     [] {
         lookAt({600, 600}, 0.6f);
     },
     onMap},
    {"Tiles_throneAbroad",
     [] {
         WorldMapView::instance()->getMap()->setScale(0.6f);
         // The second argument is the kingdom. The helper above has no such parameter, hence the
         // scale is set separately.
         lookAtTile(WorldGeometry::thronePoint, 2);
     },
     onMap},
    {"Tiles_palace", showPalace, onMap},
    {"Tiles_wealth", showWealth, onMap},
    {"Tiles_monsters", showMonsters, onMap},
    {"Tiles_cities", showCities, onMap},
    {"Tiles_badges", showBadges, onMap},
    {"Tiles_alliance", showAllianceBuildings, onMap},
};

}  // namespace
