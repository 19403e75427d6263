#pragma once

#include "game/world/marches/MarchOrder.h"
#include "game/world/model/Bookmarks.h"
#include "game/world/model/KingdomList.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/model/TreasureMaps.h"
#include "game/world/model/VillageRound.h"
#include "game/world/model/WorldActivities.h"
#include "game/world/model/WorldErrands.h"
#include "game/world/model/WorldFindings.h"
#include "game/world/model/WorldForces.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/model/WorldMarches.h"
#include "game/world/model/WorldTiles.h"

/// Rules of the alliances' ground, by their keys in "alliance_territory".
struct TerritoryRules {
    int towerRange = 0;    // k11: tiles that an arrow tower reaches
    int bannerRange = 0;   // k13: tiles that a banner takes
    int bannerLayout = 0;  // k3 of "alliance_territory1": 0 leaves out the help button while a banner is placed
};

/// The model of the world map and its clock. It lives in every scene, and is made of one small class for each subject.
class WorldController : public engine::Object,
                        public WorldGeometry,
                        public WorldTiles,
                        public WorldMarches,
                        public MarchRoutes,
                        public WorldActivities,
                        public WorldForces,
                        public VillageRound,
                        public WorldFindings,
                        public Bookmarks,
                        public KingdomList,
                        public TreasureMaps,
                        public WorldErrands {
public:
    static WorldController* getInstance();
    WorldController();
    ~WorldController() override;

    /// Now, in milliseconds of the map's clock: marches, fires and shields end on it.
    double getTime() const;
    /// Sets the map's clock.
    void resetTime(double serverMilliseconds);
    bool isClockSynced() const { return m_isClockSynced; }

    /// Watches over the marches each frame, lets stamina and militia grow, and announces the war for the throne.
    void update(float seconds);
    /// Forgets what only the map's view has needed, once that has closed.
    void purge();
    /// Begins anew with the marches that are given. The map is fetched again, unless it is to be kept.
    void doWhenBackToGame(const engine::Array* list = nullptr, bool keepView = false);
    /// Tells everybody that the player is back.
    void doResumeForGLSource(float);

    // Sending soldiers (WorldControllerMarches.cpp)
    /// Opens the screen on which soldiers are chosen, if the player has a march to spare.
    static void openMarchDeploy(const MarchOrder& order);
    /// Says that all marches are out, and which research would allow one more.
    static void showMarchAlert(int most);

    /// False while tiles are being fetched.
    bool getisAsyEnd() const { return m_isAsyEnd; }
    /// Sets whether the last fetch has ended.
    void setisAsyEnd(bool hasEnded) { m_isAsyEnd = hasEnded; }

    /// An edge of a neighbouring kingdom that has come into view.
    struct BorderRequest {
        int kingdom = 0;
        engine::Vec2 point;
    };
    std::vector<BorderRequest> borderRequests;  // wait for the fetch that is under way, the oldest first

    bool hasFirstTiles = false;  // the open view has had its first reply
    float zoom = 1;              // of the view, kept while the player is elsewhere

    // What the log-in data say
    bool isCrossOpen = false;                  // "cross_open": other kingdoms can be seen. Nothing in the game reads it
    std::map<std::string, int> tileResources;  // "wl_res_tile"
    TerritoryRules territory;
    int monsterLevel = 0, bossLevel = 0;   // the highest that the player has beaten: of ordinary monsters, and of all others
    int sweepAccount = -1, sweepMax = -1;  // sweeps done today, and allowed

    // Nothing in the game calls these.
    /// Does nothing. The player has read that all marches are out, and the army that he was about to send stays as he has chosen
    /// it.
    static void startVIPGuide() {}

private:
    double m_clockOffset = 0;
    bool m_isClockSynced = false;
    bool m_isAsyEnd = true;
};

inline WorldController& world() { return *WorldController::getInstance(); }
