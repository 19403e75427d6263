/*
 * Holds the game's picture of the world map against the practice server's records while random
 * actions change both. The Agreement objects note the same facts under the same labels in two
 * ledgers, one filled from the game's world() and one from the server, so a difference shows as
 * two unlike notes. The Whim objects use the dice to pick an action that a player could take on
 * the map and send it through the game's own commands.
 */
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/world/Places.h"

using namespace engine;

namespace {

const Agreement places([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("the city's tile", world().getOwnCityIndex());
    onServer.note("the city's tile", Realm(server).home().index());
    inGame.note("treasure maps", world().getTreasureInfoCount());
    onServer.note("treasure maps", int(server.player()->array("treasureMap")->size()));
});

// With no march out, oneOf gives null and the dice are not asked, so the whim falls through to
// unrolling a map. With a march, it is hastened in about 30 cases of 100.
const Whim unroll("unrolls a treasure map, or hastens the search", [](Dice& dice) {
    constexpr int treasureMap = 200043;
    auto* march = dice.oneOf(world().marches);
    if (march && dice.percent(30)) world().speedupTreasureMap(march->first);
    else WorldController::sendGetTreasureCMD(treasureMap);
});

const Agreement hunting([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    noteBoth(inGame, onServer, "hunter's", server.player()->dictionary("world"), {{"stamina", world().stamina}});
    noteBoth(inGame, onServer, "hunter's", server.player()->dictionary("lord"),
             {{"pveLevel", world().monsterLevel}, {"pvGblLevel", world().bossLevel}});
});

const Agreement bookmarks([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (world().favorites.empty()) return;  // they are fetched before they are shown
    // The game's notes use the key under which the mark is stored, while the server's side builds
    // its key from point and kingdom with getFavoriteKey. The two match only as long as both keys
    // are made in the same way.
    for (auto& [key, mark] : world().favorites) inGame.note("bookmark", key, fmt::format("{} of kind {}", mark.name, mark.type));
    for (auto* mark : entriesOf(server.kept("bookmarks").array("list")))
        onServer.note("bookmark", Bookmarks::getFavoriteKey(mark->integer("point"), mark->integer("server")),
                      fmt::format("{} of kind {}", mark->text("name"), mark->integer("type")));
});

const Whim mark("marks a tile, or forgets one", [](Dice& dice) {
    world().initFavoriteInfo();
    auto* known = dice.oneOf(world().favorites | std::views::values);
    // The mark holds a point, but the order to forget it wants a tile index, so the point is
    // turned back first.
    if (known && dice.percent(40))
        (new WorldDelFavoriteCommand(world().getIndexByPoint(known->point), known->kingdom))->sendAndRelease();
    else Bookmarks::addFavorite("Here", world().getOwnCityIndex() + dice.below(3), dice.below(3));
});

const Whim travel("looks at a tile near his city", [](Dice& dice) {
    // Taking 6 from a throw below 13 centres the offset on the city, from -6 to 6 on both axes.
    openWorldTile(world().getIndexByPoint(world().ownCityPoint + Vec2{float(dice.below(13) - 6), float(dice.below(13) - 6)}));
});

/// Their menus lead on: to marches, rallies, villages and all that stands on the alliance's ground.
const Whim visit("looks at a place that he knows", [](Dice& dice) {
    using namespace Tiles;
    openWorldTile(*dice.oneOf(std::array{ownCity,        wood,        gatheredField, welfareTown, relic,        pond,
                                         wolf,           giant,       strangersCamp, ownVillage,  allysVillage, strangersVillage,
                                         wildVillage,    fortress,    tower,         mine,        warehouse,    banner,
                                         wolvesFortress, wolvesTower, throne,        palace,      trebuchet}));
});

const Whim move("moves his city", [](Dice& dice) {
    Vec2 way{float(dice.below(21) - 10), float(dice.below(21) - 10)};
    int place = world().getIndexByPoint(world().ownCityPoint + way);
    auto& scroll = toolOf(dice.percent(50) ? ItemId::Move : ItemId::RandomMove);
    // The scroll goes out by its uuid, so one must be in the bag; at a count of 0 the same place
    // is asked for with gold instead. The place is not checked beforehand, so a refusal for taken
    // ground is a possible answer too.
    if (scroll.getCNT() > 0) (new WorldCityMoveCommand(place, scroll.uuid))->sendAndRelease();
    else (new WorldCityMoveGoldCommand(place))->sendAndRelease();
});

}  // namespace
