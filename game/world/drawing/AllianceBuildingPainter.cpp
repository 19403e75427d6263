/*
 * Draws an alliance's buildings on the map, each with its picture and a name plate that tells its
 * state. The tile's cityType picks the branch, and the state number picks the words and the
 * figures of people from that building's table. Fortresses and banners also claim the ground
 * around them, which gets a pulsing outline if it belongs to the player's alliance, while towers
 * register their range.
 */
#include "game/alliance/OwnAlliance.h"
#include "game/common/texts/NameTexts.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldTiles.h"
#include "game/world/drawing/TilePainter.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace MapPieces;
using enum WorldCityType;
using enum AllianceBuildingRef::State;

namespace {

/// How a state of a building is told and shown.
struct StateLook {
    // The defaults serve as the look of an unknown state: the plate shows the bare name and nobody
    // is drawn.
    int state = -1;
    const char* textKey = nullptr;
    const char* figure = nullptr;
};
using StateLooks = std::span<const StateLook>;

// Fortresses and banners share this table. It is searched by state, so the order of entries is
// free.
constexpr StateLook strongholdStates[] = {
    {Rising, Text::stateBuilding, builders},     {Unfinished, Text::stateUnfinished}, {Manned, Text::stateGarrisoned},
    {Empty, Text::stateNotGarrisoned},           {Damaged, Text::stateDamaged},       {Mending, Text::stateRepairing, builders},
    {Falling, Text::stateUnderAttack, attackers}};
// The same Empty that means a missing garrison for a stronghold reads as being on guard here.
constexpr StateLook towerStates[] = {
    {Rising, Text::stateBuilding, builders}, {Unfinished, Text::stateUnfinished}, {Empty, Text::stateOnGuard}};
// Those who build a mine strike at it like attackers.
constexpr StateLook mineStates[] = {{Rising, Text::stateBuilding, attackers},
                                    {Unfinished, Text::stateUnfinished},
                                    {Damaged, Text::stateReadyToGather},
                                    {Falling, Text::stateGathering}};
constexpr StateLook warehouseStates[] = {
    {Rising, Text::stateBuilding, builders}, {Unfinished, Text::stateUnfinished}, {Empty, Text::stateOpen}};

/// Where the glow of a territory's border lies on a tile, by the two letters of its side; see `AllianceAreas::hideSameBoard`.
struct BorderSide {
    // Either letter is enough to select the side.
    std::string_view letters;
    float skew, anchorX;
    Vec2 offset;
};
// Sides with opposite offsets share a skew, as facing edges of the tile's diamond are parallel.
constexpr BorderSide borderSides[] = {
    {"xb", -26.5f, 0.5f, {0, -96}}, {"zl", 26.5f, 0, {-192, 0}}, {"st", -26.5f, 0, {0, 96}}, {"yr", 26.5f, 0.5f, {192, 0}}};

class AllianceBuildingPainter : TilePainter {
public:
    using TilePainter::TilePainter;

    void paint() {
        bool hasTowers = state().territoryTowerSwitch == 1;
        if (m_tile.cityType == AllianceFortress && isMainTile()) paintFortress();
        if (m_tile.cityType == AllianceTower && hasTowers) paintTower();
        if (m_tile.cityType == AllianceBanner && hasTowers) paintBanner();
        if (m_tile.cityType == AllianceSuperMine || m_tile.cityType == AllianceWarehouse) paintStore();
    }

private:
    void paintFortress() {
        // States without a frame of their own, unknown ones included, get the finished fortress.
        int state = m_tile.fortress.tstat;
        auto* frame = state == Rising                           ? "world_baolei_jianzao.png"
                      : state == Unfinished || state == Falling ? "world_baolei_cuihui.png"
                                                                : "world_baolei.png";
        addBuilding(picture(frame, m_at + toMiddleOfFour));
        addState(strongholdStates, state, {0, -15}, toMiddleOfFour, 1.2f);
        addFlag();
        // The halving rounds down: a range of 8 gives a reach of 4, and the wave then looks at
        // offsets -4 to 3.
        claimGround(m_tile.fortress.trange / 2);
        if (state == Rising) addBuildingSparks();
    }

    void paintTower() {
        int state = m_tile.tower.ttstat;
        addBuilding(picture(towerPicture(AllianceTower, state), m_at + Vec2{-133, -67}, 1, {}));
        addState(towerStates, state, {11, -50}, {-15, 49});
        m_view.allianceAreas().initTowerRange(m_index, true);
        m_view.allianceAreas().addTowerRange(m_index);
    }

    void paintBanner() {
        int state = m_tile.banner.tfstat;
        addBuilding(picture(towerPicture(AllianceBanner, state), m_at + Vec2{0, 48}));
        addState(strongholdStates, state, {11, -60}, {0, -47});
        // The banner takes its own state from `banner`, but this mark and the range from
        // `fortress`. The negative tag keeps the mark apart from the crowd, which addState puts on
        // the same node under m_index.
        if (m_tile.fortress.tfrt)
            addTagged(m_layers.m_unbatchLabelNode, picture("allance_lunxian_qi.png", m_at + Vec2{45, 15}), -m_index);
        // The wave's loops leave out their upper end, so an odd range needs one more: 7 gives 4,
        // which reaches offset 3. Tiles outside the territory are skipped there.
        claimGround(m_tile.fortress.trange / 2 + 1);
    }

    void paintStore() {
        Vec2 corner = m_at - WorldGeometry::halfTile;
        int above = 0;
        // Each picture is ordered one above the last: m_index, m_index + 1 and so on.
        for (auto& [frame, offset] : getCityPicArr(m_tile, 1, getPicIdByCityInfo(m_tile)))
            addBuilding(picture(frame, corner + offset, 1, {}), above++);
        // Every tile of the building draws its pictures, but the name, people and flag must appear
        // once.
        if (!isMainTile()) return;
        if (m_tile.cityType == AllianceWarehouse) {
            addState(warehouseStates, m_tile.warehouse.twstat, {0, -25}, {-20, 66});
        } else {
            auto& mine = m_tile.superMine;
            float height = mine.tres == WorldResourceTypeLord::Food ? -45 : -25;
            addState(mineStates, mine.trstat, {11, height}, {3, 83});
        }
        addFlag();
    }

    // Decides the colour of the name, how the ground is marked and whether the outline is drawn.
    bool isOwn() const { return isOwnAlliance(m_tile.territoryAllianceId); }

    /// Adds the building among the cities, where it can't cover its own name.
    void addBuilding(Sprite* sprite, int above = 0) { addTagged(m_layers.m_underBaseNode, sprite, m_index, m_index + above); }

    void addFlag() {
        if (!m_tile.territoryIcon.empty()) addItem(BatchTagType::AllianceFlag);
    }

    /// Adds the name with the state, and those who work or fight there.
    void addState(StateLooks looks, int state, Vec2 nameOffset, Vec2 figureOffset, float figureScale = 1) {
        auto found = std::ranges::find(looks, state, &StateLook::state);
        auto look = found == looks.end() ? StateLook{} : *found;
        auto name = nameOfAllianceBuilding(m_tile);
        if (look.textKey) name += " (" + textFor(look.textKey) + ")";
        auto colour = isOwn() ? allyColour : neutralColour;
        addPlate(m_layers.m_underItemNode, text(nameWithAlliance(m_tile.territoryAbbr, name), m_at + nameOffset, 20, colour), 15);
        // Nobody is added when the state has no figure or crowd returns none; the plate stays.
        if (auto* people = look.figure ? crowd(look.figure, m_at + figureOffset, figureScale) : nullptr)
            addTagged(m_layers.m_unbatchLabelNode, people, m_index);
    }

    void addBuildingSparks() {
        using namespace actions;
        for (auto* name : {"CityMove_4", "CityMove_5", "CityMove_6"}) {
            auto* sparks = m_items.addParticle(BatchTagType::AreaParticle, m_index, name, m_at);
            if (!sparks) continue;
            // The emitter has to survive its pauses, so it neither runs out nor is removed once
            // its particles are gone.
            sparks->settings.duration = ParticleSettings::forever;
            sparks->setRemovedWhenDone(false);
            sparks->setOpacity(70);  // the name shows through
            // Runs every 2 seconds, so the sparks alternate between emitting and pausing. The
            // action belongs to the sparks themselves, so the captured pointer doesn't outlive
            // them.
            auto* toggle = call([sparks] { sparks->isEmitting() ? sparks->stop() : sparks->restart(); });
            sparks->runAction(repeatForever(sequence({delay(2), toggle})));
        }
    }

    void claimGround(int waveReach) {
        constexpr int widestRange = 99;
        int range = m_tile.fortress.trange;
        // Also bounds the wave's loops: at 99 a banner's reach is 50, which means 100 by 100
        // lookups.
        if (range < 1 || range > widestRange) return;
        // Ground is registered for other alliances too; only the outline is kept for the player's
        // own.
        m_view.allianceAreas().initAAreaBlankInfo(m_index, range, isOwn());
        if (isOwn()) addBorderWave(waveReach);
    }

    /// Adds the outline of the territory, which spreads from the building again and again.
    void addBorderWave(int reach) {
        using namespace actions;
        auto* wave = Node::create();
        for (int dy = -reach; dy < reach; ++dy) {
            for (int dx = -reach; dx < reach; ++dx) {
                auto* ground = world().findTile(world().getIndexByPoint(m_tile.cityPos + Vec2{float(dx), float(dy)}));
                // The territory must match as well as the alliance, or a neighbouring territory of
                // the same alliance would lend its borders to this outline.
                if (ground && ground->territoryAllianceId == m_tile.territoryAllianceId &&
                    ground->territoryId == m_tile.territoryId)
                    addBorderSides(wave, ground->territoryDirection,
                                   world().getViewPoint(ground->cityPos, m_tile.serverId) - m_at);
            }
        }
        // The origin is the middle of the building, so scaling spreads from there. To make up for
        // it, m_at is subtracted above and toMiddleOfFour in addBorderSides, which puts each side
        // on its own tile at scale 1.
        wave->setPosition(m_at + toMiddleOfFour);
        wave->setScale(0);
        // Grows for 3.5 seconds, then drops back to 0 at once for the next round.
        wave->runAction(repeatForever(sequence({scaleTo(3.5f, 1), scaleTo(0, 0)})));
        add(m_layers.m_tileItemNode, wave);
    }

    static void addBorderSides(Node* wave, const std::string& direction, Vec2 place) {
        auto parts = CCCommonUtils::splitString(direction, "_");
        // Only a direction with two parts around an underscore marks a border; other tiles add
        // nothing.
        if (parts.size() != 2) return;
        for (auto& side : borderSides) {
            // A tile may have several sides: a second part "xz" matches "xb" and "zl", so it gets
            // two glows.
            if (parts[1].find_first_of(side.letters) == std::string::npos) continue;
            auto* glow = picture("AllianceTerritory_action.png", place + side.offset - toMiddleOfFour, 1, {side.anchorX, 0});
            glow->setSkew(0, side.skew);
            glow->setOpacity(55);
            wave->addChild(glow);
        }
    }
};

}  // namespace

void paintAllianceBuilding(WorldMapView& view, const WorldCityInfo& tile) { AllianceBuildingPainter(view, tile).paint(); }
