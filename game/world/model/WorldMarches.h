#pragma once

#include "game/world/Kingdoms.h"
#include "game/world/model/MarchInfo.h"

#include <map>
#include <string>

class WorldMapView;

/// The player's marches, and those of others that the map shows.
class WorldMarches {
public:
    /// Null for a march that is not known.
    MarchInfo* findMarch(const std::string& uuid);
    /// The army that digs for a treasure, of all that camp on a tile. Null for none.
    MarchInfo* findDiggers(int index, int kingdom = ownKingdom());
    /// Adds or refreshes marches; null for none.
    void initMarchInfo(const engine::Array* list, int kingdom = ownKingdom());
    /// Notes that a march of the player is bound to its tile: from setting out to a relic or a pond, elsewhere from its arrival.
    void bindToTile(const MarchInfo& march);
    /// Notes that the player's march has left its tile, also when the server has not told so yet.
    void releaseTile(int index) { marchAtTile.erase(index); }
    /// Puts the server's list in the place of the player's marches. Those that go on keep their tags.
    void replaceOwnMarches(const engine::Array* list);
    /// Keeps the player's, and those that lead his rallies.
    void forgetOthersMarches();
    void clearMarchInfo();
    /// Ends the queues of all marches.
    static void removeAllQueue();
    /// Gives a new march its tag.
    int getMarchTag() { return m_nextTag++; }

    /// How many marches the player may have out at a time, and how many of his count towards that.
    static int getMaxMarchCount();
    int getCurrentMarchCount() const;
    /// Whether a march of the player holds a tile of this kind.
    bool isHasAttackMarch(WorldCityType target) const;
    /// How many soldiers stand on a tile.
    int64_t getSoldierNumByPoint(int index) const;

    // Coming home (WorldMarchesSupervision.cpp)
    /// Whether a march has ended. One of the player's that has long been due to turn back does so now.
    static bool checkOverTimeMarch(MarchInfo& march, float seconds);
    /// Asks what a march has brought home.
    static void updateTroop(const std::string& uuid);
    /// Takes in what has come home: soldiers, generals and gold.
    static void onTroopBack(const engine::Dictionary* params);
    static void countSoldiersAtHome(const engine::Array* soldiers);

    // Armies that the server knows nothing of (WorldMarchesStaged.cpp)
    /// Shows a newcomer twenty that close in on the throne.
    void addGuideData();

    // Nothing in the game calls these.
    /// Adds ten around the player's city, to try the map with.
    void addTestData();

    std::map<std::string, MarchInfo> marches;  // by uuid
    std::map<int, std::string> marchAtTile;    // the player's march that is bound to a tile

protected:
    /// Moves each march on the view, if there is one, and removes those that have ended.
    void superviseMarches(WorldMapView* view, float seconds);

private:
    bool isShownByLeader(const MarchInfo& march);
    void endMarch(const std::string& uuid, WorldMapView* view, float seconds);

    int m_nextTag = 1;
};
