#pragma once

#include <functional>
#include <string>

/// The player's wish to move his city or a village with an item, or to place an item.
struct CityMoveOrder {
    int point = 0;        // 0 for anywhere
    std::string goodsId;  // the item's uuid
    std::string mailUid;  // of the invitation that the player follows
    int alMoveType = 0;   // see `WorldJump`
    int village = 0;      // the number of the village that moves; 0 for the city
};

/// Moving a city. All of this works in every scene. `then` is called once the server has agreed to the order.
namespace CityMoves {

using Then = std::function<void()>;

/// Asks the server, or tells the player why the city can't be moved at random now.
void afterCityMove(
    const CityMoveOrder& order, Then then = [] {});
/// Asks the server to move the city into the kingdom that the player looks at.
void afterCrossCityMove(const CityMoveOrder& order, Then then);
/// Leads the player to a tile of his own kingdom, and lets him choose a place for his city there, for the reason that a
/// `WorldJump` names. Who follows an invitation answers its mail by the move.
void offerMoveTo(int index, int jump, const std::string& invitationUid = {});
/// Lets the player place an item on the world map, which opens at his city if he is elsewhere.
void gotoAddWorldItems(int itemId);
/// Lets the player place his alliance's boss on the world map, which opens at his city if he is elsewhere.
void gotoAddWorldBoss();
/// Asks the server to put the item on the tile that the player has chosen.
void afterAddWorldItems(const CityMoveOrder& order, Then then);

// Free places, among the tiles that have been fetched
bool isCanRelocationTile(int index);
bool isFourTileCanRelocate(int index);
/// The nearest tile that has room for a city; the given one when there is none around it.
int getBestLocIndex(int index);

}  // namespace CityMoves
