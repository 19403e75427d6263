#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>
#include <vector>

/// What a building is. A building's key is its type × 1000 + its position.
namespace BuildingType {
enum : int {
    Main = 400000,  // the castle: its level is the city's
    Barracks = 401000,
    Wall = 402000,
    Alchemist = 403000,
    TradingPost = 404000,
    Hospital = 405000,
    Village = 406000,
    WarHall = 407000,
    Forge = 408000,
    Embassy = 409000,
    Storehouse = 410000,
    Research = 411000,
    Stone = 412000,
    Watchtower = 413000,
    Iron = 414000,  // also gathers the militia
    Food = 415000,
    Forts = 416000,
    Wood = 417000,
    AllianceHall = 419000,
    InfantryCamp = 423000,
    CavalryCamp = 424000,
    ArcheryCamp = 425000,
    SiegeCamp = 426000,
    WishingPool = 428000,
    Armoury = 429000,
    MaterialWorkshop = 430000,
    VillageFields = 431000,
    VillageHouses = 432000,
    VillageBarn = 433000,
    VillagePalisade = 434000,
    VillageWatch = 435000,
    Tavern = 488000,
};

/// Where soldiers of one kind are trained.
constexpr bool isCamp(int type) { return type >= InfantryCamp && type <= SiegeCamp; }
/// What a village has besides its houses in the middle.
constexpr bool isVillagePart(int type) { return type >= VillageFields && type <= VillageWatch; }
}  // namespace BuildingType

/// What is going on with a building.
namespace BuildingState {
enum : int {
    Idle = 0,
    Unset = 1,
    Constructing = 3,
    Upgrading = 4,
    ConstructionDone = 5,  // early; completed with the city's next frame
    UpgradeDone = 6,
    ConstructionRequested = 8,
    ConstructionError = 9,
    UpgradeError = 10,
    Demolishing = 12,
    DemolitionDone = 13,
    ConstructionCancelled = 14,
    Cancelled = 15,
};
}

/// What only villages have: their place on the world map, their stock and their fires.
struct VillageState {
    int worldPointId = 0;
    int properDegree = 0;     // its prosperity
    double stopFireTime = 0;  // map's clock, like the next three
    double lastDetectTime = 0;
    double startFireTime = 0;
    double lastOutfireTime = 0;
    int64_t alreadyOwnRes = 0;
    double startOccupyTime = 0;  // game clock
    double stopProductTime = 0;  // game clock
};

/// An item and how many of it something takes, or a type of building and the level that it has to have.
struct BuildingNeed {
    int id;
    int amount;
};

/// A building of the city: what the data table says of its type and what the server says of its level and work.
class FunBuildInfo : public engine::Object, public VillageState {
public:
    static constexpr int firstVillagePos = 20, lastVillagePos = 29;

    FunBuildInfo() = default;
    /// A building as the data table describes its type.
    explicit FunBuildInfo(const engine::Dictionary* item);
    /// What one building passes on to another: all but its icon, its village and its artifact's start.
    explicit FunBuildInfo(const FunBuildInfo* other);
    static constexpr int keyOf(int64_t type, int64_t pos) { return int(type * 1000 + pos); }

    /// A building that is to stand at a place.
    static FunBuildInfo planned(int type, int pos);

    void SetInfoFromXml(const engine::Dictionary* item);
    void SetInfoFromServer(const engine::Dictionary* data);

    /// Whether it stands where villages stand.
    bool isVillage() const { return pos >= firstVillagePos && pos <= lastVillagePos; }
    /// Whether it stands and works, also while it is being upgraded.
    bool isUsable() const { return state == BuildingState::Idle || state == BuildingState::Upgrading; }
    /// Whether builders are constructing or upgrading it.
    bool isBeingBuilt() const {
        return state == BuildingState::ConstructionRequested || state == BuildingState::Constructing ||
               state == BuildingState::Upgrading;
    }
    /// Whether it fills a store with a resource.
    bool isProducer() const;
    /// Whether the buildings that this one needs stand.
    bool isUnLock() const;
    /// What the next level needs besides resources.
    std::vector<BuildingNeed> neededItems() const;
    std::vector<BuildingNeed> neededBuildings() const;
    /// How long the work on the next level takes the player.
    int secondsOfWork() const;

    // Nothing in the game calls these.
    /// What players read about the building at a level.
    std::string getInfomationByLv(int level) const;

    int itemId = 0;           // "id"; for a building of the city its key
    std::string uuid;         // empty while the server does not know the building
    std::string name;         // text key
    int64_t time = 0;         // seconds to the next level
    int64_t destroyTime = 0;  // "destroy_time"
    std::string description;  // text key
    std::string destip;       // text key
    std::string tip;          // text key
    std::string information;  // texts by level
    std::string icon;
    std::string pic;
    int pos = 0;
    int open = 0;  // castle level that opens the building
    int state = BuildingState::Unset;
    int opType = 0;         // 2 when the work that goes on at log-in is a demolition
    int pendingUpdate = 0;  // 1 while the server is asked for this building: it counts as absent
    int level = 0;

    double workEndTime = 0;    // game clock; 0 for none
    double artifactStart = 0;  // of a village, game clock; 0 for none
    int type = 0;              // "id"
    int64_t exp = 0;
    int64_t lastExp = 0;                                          // the `exp` of the level before
    int64_t silver = 0, wood = 0, stone = 0, food = 0, iron = 0;  // price of the next level
    std::string item;                                             // items for the next level
    int num = 1;                                                  // how many may stand
    std::string building;                                         // what must stand first: "type;level|type;level"
    int starNum = 0;                                              // a village's choice of what it yields
    float starRate = 0;
    int para1 = 0, para2 = 0, para3 = 0;
    float para4 = 0, para5 = 0;
    double refreshTime = 0;  // last collection, game clock
    std::string nextLevelParas;
    std::map<int, std::string> paras;     // "para1", "para2" … as texts
    std::map<int, int64_t> powerByLevel;  // "power": what each level adds
    std::vector<std::string> picOrder;    // "pic_order"
    std::string openArms;                 // "open_arms": soldiers that it opens
    bool isTimeBarPending = false;
    double effectTime = 0;  // end of the output boost, game clock
    std::string putId;
    int resource = 0;
    int goodsId = 0;  // the item that boosts the output

private:
    void readCosts(const engine::Dictionary* data);
};
