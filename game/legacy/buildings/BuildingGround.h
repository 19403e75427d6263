#pragma once

#include "game/models/city/BuildingInfo.h"
#include "game/models/world/TileInfo.h"
#include "game/ui/sheets/Sheets.h"

/// The pictures of building nodes, their bubbles, rings and popups.
inline constexpr Sheet buildingSheet{"Imperial/Imperial_%d.plist", 22};
/// The pictures of the land that buildings stand on.
inline constexpr Sheet scenerySheet{"Imperial/Imperial_%d.plist", 1};

class QueueInfo;

/// The controller behind the buildings of a `BuildingScene`.
class BuildingGround {
public:
    virtual ~BuildingGround() = default;
    /// The controller behind the buildings of the old city.
    static const BuildingGround& ofCity();

    /// A building's record, null when it has gone. Not to be kept.
    FunBuildInfo* find(int key) const;
    /// A building's record; an idle, empty one when it has gone.
    const FunBuildInfo& building(int key) const;

    /// Whether nothing keeps a place from being built on. One without a record is open.
    bool isOpenGround(int place) const;

    virtual std::map<int, FunBuildInfo>& buildings() const = 0;
    virtual std::map<int, TileInfo>& tiles() const = 0;
    virtual int workQueueType() const = 0;
    virtual int getMainCityLv() const = 0;
    /// Ends the work on a building. False when nothing was sent.
    virtual bool costCD(int key, int gold) const = 0;

    virtual int getOutPut(int key) const = 0;
    virtual float getOutPutPerSecond(int key) const = 0;
    virtual bool isFullOutPut(int key) const = 0;
    virtual void collect(int key) const = 0;

    virtual bool isMoving() const = 0;
    virtual const std::vector<int>& getMovePositions() const = 0;
    virtual void SetMoveBuildPos(int place) const = 0;
};

/// The places within the wall; the others are fields.
inline bool isWithinWall(int place) { return place <= 16 || (place >= 52 && place <= 54); }
// The places that take part in moves, within the wall and outside: no move leads across it
inline bool isInnerPlace(int place) { return (place >= 6 && place <= 16) || place == 52 || place == 53; }
inline bool isOuterPlace(int place) { return place >= 17 && place <= 51; }

/// The first type that is lower than an item's "guard" advises for the level of the main building: "level,id;id|level,…". 0 for
/// none. `levelOf` returns -1 for a type that does not count.
int typeBehind(int itemId, int mainLevel, const std::function<int(int type)>& levelOf);

/// What the types of building have in common in these scenes.
namespace BuildingKind {

// Types that matter only to the old city
inline constexpr int DrillGround = 418000, Temple = 421000, Arsenal = 427000;
inline constexpr int Unseen = 422000;  // has a place and a key, but nothing to see or tap

/// The resource that a type yields; -1 for all but the four producers.
int resourceOf(int type);
inline bool isProducer(int type) { return resourceOf(type) >= 0; }
/// Whether a type of building is so low that what stands above it comes down.
bool isLow(int type);
/// The queue with what a type has made and waits to hand out; null for none.
QueueInfo* finishedQueueOf(int type);

}  // namespace BuildingKind
