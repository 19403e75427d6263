// A march has won.

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/world/MapUpdates.h"
#include "game/world/marches/JoinedRally.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/model/MonsterType.h"
#include "game/world/News.h"
#include "game/world/pushes/MarchNews.h"
#include "game/world/pushes/MarchPushes.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum WorldCityType;

namespace {

// Targets that the map does not show by a type of their own
constexpr auto heldGround = WorldCityType(4), passingGround = WorldCityType(5);
constexpr int passingGroundThatVanishes = 3;  // its "t1"

void redrawFire(int index) {
    if (auto* view = openMapOfHome()) view->redrawCityFire(index);
}

/// Sets a conquered village on fire. `target` is null while its tile is not known.
void setVillageOnFire(const WorldCityInfo* target, const Dictionary* params) {
    // All three fields are needed; without them there is no fire to set.
    if (!params->has("worldPointId") || !params->has("startFireTime") || !params->has("stopFireTime")) return;
    int point = params->integer("worldPointId");
    // The village's own record is changed only if its tile is known to be the player's. The fire
    // on the map, below, is set in either case.
    if (auto* village = target && target->isOwn() ? city().getVillageByWorldPoint(point) : nullptr) {
        readPresent(params, {{"startFireTime", village->startFireTime},
                             {"stopFireTime", village->stopFireTime},
                             {"properDegree", village->properDegree}});
    }
    burnVillage(point, params->number("stopFireTime"));
}

/// Uses up the treasure map that has led a march to its target. Whether its count has been told already, only the server knows.
void takeTreasureMap(int itemId) {
    if (tools().takeUsed(itemId)) transport().doubtState();
}

/// A march bears the name under which its lord has sent it; he may have taken another since.
std::string presentName(const MarchInfo& march, const std::string& owner) {
    // If the player sent the march as "A" and is now called "B", a push that names "A" gives "B".
    // atVillage relies on this when it compares the owner with the player's present name.
    return march.isOwn() && owner == march.owner ? player().name : owner;
}

/// What a march and its target become when it has won.
class Victory {
public:
    // A returning march has start and target exchanged, so its target is found at the start.
    // `m_tile` is looked up with `m_index`, which must therefore stay declared before it.
    Victory(MarchInfo& march, const Dictionary* params)
        : m_march(march),
          m_params(params),
          m_owner(presentName(march, params->text("o"))),
          m_index(march.stateType == MarchState::Returning ? march.startIndex : march.targetIndex),
          m_tile(findTileOf(march.serverId, m_index)) {}

    void apply() {
        setVillageOnFire(m_tile, m_params);
        arrive();
        // Has to follow arrive(), which decides whether the march stays or goes home; the accounts
        // and the queue depend on that.
        if (m_march.isOwn()) bringNewsHome();
    }

private:
    void arrive() {
        auto target = m_march.targetType;
        if (target == heldGround || target == passingGround) return atBareGround();
        switch (target) {
            case PlayerCity: return atCity();
            case OccupiedTile: return atCamp();
            case ResourcePoint: setHolder(""); return occupy();  // its flag says whose it is
            // occupy() notes the tile and shows the banner; stayInPeace() then replaces the
            // display, so that no fight is shown here even if the push has one.
            case Relic: occupy(); return stayInPeace();
            case WildMonster:
            case ActivityBoss: return atMonster();
            case Throne:
            case ZodiacBuilding:
            case Trebuchet: return atWarBuilding();
            case AllianceFortress:
            case AllianceSuperMine:
            case AllianceTower:
            case AllianceWarehouse:
            case AllianceBanner:
            case FishingGround: return occupy();
            case Village: return atVillage();
            case WelfareTown: return showNewHolder();
            default: return;
        }
    }

    void atCity() {
        auto kind = m_march.marchType;
        // Reinforcements and those who join a rally stay, so they leave before the steps for fire
        // and the way home.
        if (kind == MethodReinforce) return reinforce();
        if (kind == MethodRallyJoin) return joinRally();
        if (kind == MethodVillageCollect && m_march.isOwn() && m_params->has("resource"))
            state().resourceInfo.setResourceData(m_params->dictionary("resource"));
        // The end of the fire is stored before the redrawing below, so that the new time is there
        // when the fire is drawn.
        if (m_tile) world().playerTiles[m_tile->playerName].fireEndTime = m_params->number("ft");
        if (kind != MethodType8 && kind != MethodVillageCollect) redrawFire(m_index);
        goHome();
        MarchCourse::letKnightsVanish(m_march, mapTime());
        // Collecting from villages goes on without a banner.
        if (kind != MethodVillageCollect) hint(MarchHint::Arrived);
    }

    void reinforce() {
        holdTile();
        stayInPeace();
        hint(MarchHint::HelpArrived);
    }

    void joinRally() {
        readAll(m_params, {{"team", m_march.team}, {"st", m_march.startTime}, {"et", m_march.endTime}});
        // A value of -1 marks that the push has no "tct".
        m_march.tct = m_params->has("tct") ? m_params->number("tct") : -1;
        m_march.marchTime = m_params->has("mt") ? m_params->number("mt") : m_march.endTime - m_march.startTime;
        m_march.updateSoldiers(m_params);
        stayInPeace();
        hint(MarchHint::HelpArrived);
    }

    void atCamp() {
        setHolder(m_owner);
        occupy();
        showNewHolder();
        auto* map = m_params->dictionary("treasureMap");
        readPresent(map, {{"finishtime", m_march.treasureMapFinishTime}, {"time", m_march.treasureMapTime}});
        if (m_march.isOwn() && map->has("useitem")) takeTreasureMap(map->integer("useitem"));
        // Without this id there is no entry to take off the list, and nobody has to be told of a
        // change.
        if (!map->has("treasureuuid")) return;
        world().removeTreasureInfo(map->text("treasureuuid"));
        post(News::treasureMapsChanged);
    }

    void atBareGround() {
        // Returns before a holder is set, since nobody stays on this ground. The march goes home
        // without the pause for a fight.
        if (m_march.targetType == passingGround && m_params->integer("t1") == passingGroundThatVanishes) {
            m_march.displayState = MarchDisplay::Removed;
            return sendHome(m_march, m_params);
        }
        setHolder(m_owner);
        // Without a fight the display stays as it was, whereas showArrival() would set it to
        // occupying.
        if (hasFought()) m_march.displayState = MarchDisplay::Fighting;
        m_march.stateType = MarchState::Staying;
    }

    void atMonster() {
        if (m_march.isOwn() && m_params->has("mId")) {
            // The boss of an activity counts towards the ordinary level, whatever kind its id has.
            // Other monsters are sorted by their id.
            bool isOrdinary = m_march.targetType == ActivityBoss ||
                              MonsterType(m_params->text("mId")).kind() == MonsterType::Ordinary;
            int& best = isOrdinary ? world().monsterLevel : world().bossLevel;
            // A weaker monster must not lower the record: with a best of 12, beating a level 9
            // leaves 12.
            best = std::max(best, rowFor(m_params->text("mId"))->integer("level"));
        }
        goHome();
        // `m_tile` was looked up at the beginning, so it is still the monster's tile although
        // goHome() has changed the march's indices.
        woundMonster(m_tile, m_params);
        hint(MarchHint::Arrived);
    }

    void atWarBuilding() {
        // The map has turned it back ahead of this news.
        if (m_march.stateType == MarchState::Returning) std::swap(m_march.startIndex, m_march.targetIndex);
        holdTile();
        stay();
        showNewHolder();
    }

    void atVillage() {
        if (m_march.marchType == MethodReinforce) return reinforce();
        if (m_march.isOwn()) {
            occupy();
            city().retDataFromServer(m_params);
            queues().initQueueData(m_params);
        }
        // occupy() has just marked an own march as staying, so the push has to say if it returns
        // after all. Marches of others go home in any case.
        bool isSentHome = m_march.isOwn() && m_params->integer("sType") == MarchState::Returning;
        if (isSentHome || m_owner != player().name) goHome();
        // Comes after goHome(), which always sets the display to fighting; here it becomes
        // occupying if the push has no fight.
        showArrival();
    }

    void bringNewsHome() {
        settleAccounts(m_march, m_params);
        if (m_march.stateType == MarchState::Staying) m_march.readStay(m_params);
        // The old entry of the queue goes first, so that the next line builds it from the march as
        // it is now.
        state().allQueuesInfo.erase(queues().getMarchQueueQid(m_march.uuid));
        queues().addMarchQueueInfo(m_march.uuid);
    }

    void occupy() {
        holdTile();
        stay();
        hint(MarchHint::Arrived);
    }

    void stay() {
        showArrival();
        m_march.stateType = MarchState::Staying;
    }

    void stayInPeace() {
        // Set without asking for a fight, unlike in showArrival().
        m_march.displayState = MarchDisplay::Occupies;
        m_march.stateType = MarchState::Staying;
    }

    void goHome() {
        sendHome(m_march, m_params);
        waitForFight(m_march);
    }

    void holdTile() const {
        // A tile has one entry, so an own march that arrives later replaces the earlier one.
        // Marches of others are not noted.
        if (m_march.isOwn()) world().marchAtTile[m_march.targetIndex] = m_march.uuid;
    }

    void setHolder(const std::string& name) const {
        if (m_tile) m_tile->playerName = name;
    }

    static void showNewHolder() {
        if (world().hasFirstTiles) refetchMap();
    }

    void hint(MarchHint hint) const {
        if (m_march.isOwn()) showMarchHint(hint);
    }

    void showArrival() { m_march.displayState = hasFought() ? MarchDisplay::Fighting : MarchDisplay::Occupies; }
    bool hasFought() const { return m_params->has("fight"); }

    // A reference to the record in the world state, not a copy: changes take effect at once, and a
    // Victory must not outlive the push that it is made for.
    MarchInfo& m_march;
    const Dictionary* m_params;
    std::string m_owner;
    int m_index;            // of the target
    WorldCityInfo* m_tile;  // null while that is not known
};

}  // namespace

void WorldMarchWinPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto uuid = params->text("uuid");
    // The player's own march in a rally goes before the march that bears the uuid itself, so that
    // the victory is applied to his.
    auto* ownInRally = findOwnInRally(uuid);
    if (auto* march = ownInRally ? ownInRally : world().findMarch(uuid)) Victory(*march, params).apply();
    else if (params->has("uuid")) {
        // With no march on record, the village still burns and the player still gets what is his.
        // The tile is then found by the push's own point, and may be unknown.
        setVillageOnFire(findTileAtHome(params->integer("worldPointId")), params);
        settleLateAccounts(params);
    }
}
