#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/models/world/TileInfo.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class AdvancePayment;
class CommandBase;
class FunBuildInfo;
class ToolInfo;
enum class GoldMode : int;

/// What the log-in settings say of the city. A key such as "k3" is one of "building_base", if no other group is named.
struct CitySettings {
    int64_t freeSpeedUpSeconds = 0;  // "freeSpdT": what is finished for free without VIP
    int collectIconPercent = 0;      // k1: how full a store calls for its collection
    int ironLevel = 0;               // k3: castle level that shows iron
    int stoneLevel = 0;              // k4
    int marchSize = 0;               // k5: soldiers of a march
    int marchSizePerLordLevel = 0;   // "march" k2
    int rentSeconds = 0;             // k8: the unit in which a second building queue is rented
    int rentGold = 0;                // k9: the price of that unit
};

/// Where the player left the city, so that it opens there again.
struct CityCamera {
    static constexpr int nowhere = 99999;

    float scale = 1;
    int x = nowhere;
    int y = nowhere;
};

/// What the city's producers yield, by what they produce.
struct CityOutput {
    double wood = 0, stone = 0, iron = 0, food = 0;
    double embassy = 0;  // the embassy's figure, summed up like the resources
};

/// The way that soldiers walk from a building of the open city to the gate.
struct CityPath {
    std::vector<engine::Vec2> points;
    std::vector<int> zOrders;  // in which the soldiers are drawn along the way
};

/// Keeper of the city's buildings and of the rules around them: what stands where, what may be built, what it costs, what is
/// being built, and what it yields. The buildings themselves are `GlobalData::imperialInfo`.
///
/// It lives from its first use to log-out. All times are seconds of the game clock.
class FunBuildController : public engine::Object {
public:
    static FunBuildController* getInstance();
    FunBuildController();

    // Which buildings there are. One that the server is being asked about counts as absent.

    /// The key that names a building everywhere, of its type and its place.
    static int getBuildKey(int64_t type, int64_t pos);
    static int typeOfKey(int key) { return key / 1000; }
    static int posOfKey(int key) { return key % 1000; }
    /// The number of a village's part. There is one part of each type, and the type tells it.
    static int numberOfVillagePart(int64_t type) { return int(type / 1000 % 10); }
    /// The key of a village's part: its place is that of the village with the part's number behind it.
    static int keyOfVillagePart(int64_t type, int64_t villagePos) {
        return getBuildKey(type, villagePos * 10 + numberOfVillagePart(type));
    }
    /// The place of the village that a place is or lies in.
    static int villagePosOf(int pos) {
        constexpr int firstOfParts = 200;
        return pos < firstOfParts ? pos : pos / 10;
    }

    /// The building of a key, even while the server is being asked about it; null for none.
    FunBuildInfo* find(int key) const;
    /// The highest building of a type; null for none.
    FunBuildInfo* findHighest(int type) const;
    bool has(int type) const { return findHighest(type); }
    /// The building of a key, which has to exist.
    FunBuildInfo& getFunbuildById(int key);
    /// The castle's level; 0 when there is none.
    int getMainCityLv() const;
    /// The key of the only building of a type; -1 when there is none, and for villages and their parts.
    int getItemIdByType(int type) const;
    int getBuildNumByType(int type) const;
    /// The key of the highest building of a type; 0 when there is none.
    int getMaxLvBuildByType(int type) const;
    /// The highest level among the buildings of a type; -1 when there is none.
    int getMaxLvByType(int type) const;
    /// Whether a building of a type has at least a level and can be used.
    bool isExistBuildByTypeLv(int type, int level) const;
    /// The key of the building that stands at a place; 0 for none.
    int getBuildIdByPos(int pos) const;
    /// The highest idle building of a type whose output is not boosted; 0 when there is none.
    int getCanBoostBuild(int type) const;
    int getVillageNum() const;
    /// The village on a tile of the world map; null, with a line in the log, when there is none.
    FunBuildInfo* getVillageByWorldPoint(int point);
    /// The artifact that a building holds; an item without id when it holds none.
    ToolInfo& getArtifactType(int key);

    // What may be built

    /// The types that may stand at a place, joined by ";".
    std::string getBuildByPos(int pos) const;
    /// Puts the types that can be built now before the others.
    std::string orderBuild(std::string_view types) const;
    /// The types that the castle opens next.
    std::vector<int> getAllNextLVCanLockBuild() const;

    // What the player asks for. Each checks, tells him why not, and returns whether the request was sent. When the server
    // refuses, everything is as before. A `gold` price above 0 pays what is missing; `payNow` pays for everything, so that the
    // work is done at once.

    /// Orders a new building.
    bool startOpenFunBuild(int type, int pos, int64_t gold, int pointId, bool payNow);
    /// Orders an upgrade. `upStar` is passed on to the server; the game always says 0.
    bool startUpFunBuild(int key, int64_t gold, bool payNow, int upStar);
    bool startDestroyBuild(int key);
    /// Speeds up the work on a building: with `count` speed-up items, or to its end for gold when `itemId` is empty.
    bool costCD(int key, std::string_view itemId, int64_t gold, int count);
    bool finishForGold(int key, int64_t gold) { return costCD(key, {}, gold, 0); }
    /// Fetches what a building has yielded.
    bool startGetFunBuildProduct(int key);
    /// Asks the server for all buildings anew.
    void getDataFromServer();
    /// Asks the server for all buildings anew after something went wrong. Until the answer is there, every request asks again.
    void onCreateOrUpError();

    // What becomes of work that ends. Each frame the controller leads buildings through the last steps of theirs, whatever the
    // player looks at; views only show it.

    /// Takes over the level that a building was working for; where no work is under way, nothing happens. `keepCollectTime`
    /// leaves what the building has yielded until now. False when there is no such building.
    bool completeUpOrCreate(int key, bool keepCollectTime);
    /// Whether a building may be taken off the map after its demolition; else the server is asked for it.
    bool completeDestroy(int key);
    /// Ends the queue of a building whose work is done.
    void startFinish(int key);
    /// Ends work that has been called off: a building that was being upgraded is as before, one that was being constructed goes.
    void cancelBuildState(int key);
    /// Forgets what a building was to become.
    void clearUpBuildingInfo(int key);
    /// Tells everybody who depends on a building that it has changed.
    void updateDataAboutBuild(int key);

    // What is yielded

    void updateAllOutPut();
    /// What the city yields in an hour, without bonuses.
    const CityOutput& getHourlyOutput() const { return m_hourlyOutput; }
    /// Credits what the city yields in some seconds.
    void addOutPut(float seconds);
    /// What a village yields in a second; 0 for every other building.
    float getOutPutPerSecond(int key) const;
    /// What lies in a building's store, and how much it holds.
    int getOutPut(int key) const;
    int getMaxOutPut(int key) const;
    bool canShowOutPut(int key) const;
    bool isFullOutPut(int key) const;
    int getArtifactOutPut(int key);
    /// Keeps the time that building queues are finished for free: VIP players have more of it. `force` reckons it anew after a
    /// change of the VIP level.
    void checkFreeTime(bool force);

    // What the server says

    /// Puts the buildings of the log-in data in the place of all that are known.
    void replaceBuildings(const engine::Dictionary* data);
    /// Takes over the buildings that a reply adds.
    void retDataFromServer(const engine::Dictionary* data);
    /// Reads gold and resources anew, and the buildings in doubt. Those of which the server knows nothing go.
    void retSetData(const engine::Dictionary* params);
    /// Begins to build now that the server has agreed, or finishes at once if gold has paid for that.
    void endOpenFunBuild(const engine::Dictionary* params, GoldMode mode);
    /// Begins the upgrade now that the server has agreed, or finishes it at once if gold has paid for that.
    void endUpFunBuild(const engine::Dictionary* params, GoldMode mode);
    /// Begins to tear a building down, once the server has agreed.
    void endDestroyBuild(const engine::Dictionary* params, const std::string& uuid);
    /// Reads what a speed-up has done.
    void retCostCD(const engine::Dictionary* params);
    /// Takes over what the player has collected, and shows it at the building that `uuid` names.
    void endGetFunBuildProduct(const engine::Dictionary* params, const std::string& uuid = {});
    /// Takes what a village yields from now on, and tells the player.
    void retSetBuildingTypeData(const engine::Dictionary* params);
    /// Reads when producers were last emptied.
    void refreshResTime(const engine::Dictionary* params);
    /// Keeps what a building will be when its work is done.
    void pushBuildQueue(const engine::Dictionary* building);
    /// Keeps what a building will be when its work is done, at log-in, where the building itself knows when that is.
    FunBuildInfo& initSetUpBuildingInfo(const engine::Dictionary* building);

    // Moving buildings: the player chooses two places, and what stands there changes over

    /// Begins a move; one that other views have interrupted goes on with the places that were chosen.
    void OpenMoveBuild(const std::vector<int>& chosen = {});
    /// Takes a place that the player has chosen. With the second one he is asked to confirm.
    void SetMoveBuildPos(int pos);
    /// Takes the second place back.
    void CancelLastSetPos();
    void CancelMoveBuild();
    /// Orders that what stands at the two chosen places change over. `gold` is the price of the item, for a player who has none.
    void StartMoveBuild(int gold);
    void EndMoveBuild(const engine::Dictionary* params, int pos1, int pos2);
    bool isMoving() const { return m_isMoving; }
    const std::vector<int>& getMovePositions() const { return m_movePositions; }

    // The ground of the open city

    /// Opens the big tiles that the player has bought, joined by ",".
    void initOpenTile(std::string_view groups);
    /// Buys a big tile. If the player may not, he is told why. Returns whether the request was sent.
    bool startOpenTile(int groupId, int64_t gold);
    /// Opens ground that has been paid for.
    void endOpenTile(const engine::Dictionary* params, int groupId);
    /// The way from a place to the gate; null where nobody walks.
    static const CityPath* findPath(int pos);
    /// Chooses something for a figure to say, if possible about what the player could do now.
    std::string getTalkTips() const;

    // Nothing in the game calls these.
    /// One part of the village on a tile of the world map, by its type.
    FunBuildInfo* getVillageBuild(int point, int type);
    /// What the city yields in a second, with bonuses.
    const CityOutput& getOutputPerSecond() const { return m_outputPerSecond; }
    /// The seconds until a store is full; -1 when nothing comes in.
    float getFullCostTime(int key) const;

    std::map<int, TileInfo> tiles;        // by place
    std::map<int, BigTileInfo> bigTiles;  // by id
    CitySettings settings;
    CityCamera camera;
    int64_t allianceHallBuiltAt = 0;  // 0 when it stood before the log-in

private:
    struct SpeedUp;

    void leadBuildings();
    bool lead(int key);
    /// Adds up the output, each second.
    void updateResPreSed(float);
    /// Tells where the alliance rallies.
    void onShowMarkLineNotice(engine::Object*);

    void readTiles();
    std::vector<int> openTilesOf(const BigTileInfo& group);
    void greetCastle(int level);
    void take(const engine::Dictionary* data);
    void askAnew(FunBuildInfo& building);

    static void reportCastle(const FunBuildInfo& castle);
    bool isKnownToServer(const FunBuildInfo& building);
    void send(CommandBase* command, int key, AdvancePayment* payment);
    void takeBack(int key);
    void takeBack(const SpeedUp& speedUp);
    void settle(const engine::Dictionary* params, GoldMode mode, int done, const char* guideStep);
    void beginWork(const engine::Dictionary* params, const char* guideStep);
    void finishAtOnce(const engine::Dictionary* params, int done);
    int keyOf(const std::string& uuid) const;

    CityOutput m_hourlyOutput;
    CityOutput m_outputPerSecond;
    bool m_isMoving = false;
    std::vector<int> m_movePositions;
    bool m_hadError = false;  // something went wrong, and what the server knows has not come yet
};

inline FunBuildController& city() { return *FunBuildController::getInstance(); }
