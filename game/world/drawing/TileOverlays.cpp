/*
 * Decides what is drawn over a map tile and hides what lies far outside the window. addUnderNode
 * looks up the tile's record and hands it to the painter for its kind; resources, camps, fishing
 * grounds, relics, monsters and trebuchets are painted here. The painters put nodes into shared
 * map layers, and the two hiding methods later walk those layers and switch visibility without
 * removing anything. The rest loads resource packs for cities and the throne.
 */
#include "game/world/drawing/TileOverlays.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/WindowSize.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/login/DynamicResourceController.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/drawing/TilePainter.h"
#include "game/world/drawing/TilePictures.h"
#include "game/world/model/MonsterType.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace MapPieces;
using enum WorldCityType;

namespace {

/// Resources, welfare towns, camps, fishing grounds, relics, monsters and trebuchets.
class WildernessPainter : TilePainter {
public:
    using TilePainter::TilePainter;

    // Kinds without a case are left unpainted.
    void paint() {
        switch (m_tile.cityType) {
            case ResourcePoint: return paintResource(m_tile.resourceLevel);
            case WelfareTown: return paintResource(m_tile.welfareLevel);
            case OccupiedTile: return paintCamp();
            case FishingGround: return paintFishers();
            case Relic: return paintRelic();
            case WildMonster: return paintMonster();
            case ActivityBoss: return paintBoss();
            case Trebuchet: return paintTrebuchet();
            default: return;
        }
    }

private:
    // The level is passed in because resource points and welfare towns keep it in different
    // fields.
    void paintResource(int level) {
        addGround(getSpriteName(m_tile), {}, 1, {0.5f, 0.3f});
        addItem(BatchTagType::LevelBadge);
        // The offset must match the one makePiece gives the level badge for these kinds, or the
        // number slips off its badge.
        add(m_layers.m_underDecorNode, text(std::to_string(level), m_at + Vec2{40, -40}, 24));
    }

    void paintCamp() {
        addGround(getSpriteName(m_tile));
        // A camp without diggers shows just its ground.
        if (auto* diggers = world().findDiggers(m_index, m_tile.serverId)) addDig(diggers->treasureMapFinishTime - m_now);
    }

    void addDig(double timeLeft) {
        auto* dig = CCCommonUtils::createNode("wabao_node.csb");
        if (!dig) return;
        dig->setPosition(m_at + Vec2{64, 64});
        // Times are in milliseconds: 90500 left becomes 90 seconds, as the cast drops the
        // fraction.
        if (auto* time = dig->find<Label>("txt_time")) time->setString(CC_SECTOA(int64_t(timeLeft / 1000)));
        addTagged(m_layers.m_unbatchLabelNode, dig, m_index);
    }

    void paintFishers() {
        using namespace actions;
        // The fishing ground is drawn per march bound for it, so with no such march nothing
        // appears at all.
        for (auto& [uuid, march] : world().marches) {
            if (!isBoundHere(march)) continue;
            addGround(getSpriteName(m_tile), {}, 1.5f);
            auto* boat = add(m_layers.m_underBaseNode, picture("buyu_icon.png", m_at + Vec2{0, 20}), m_index);
            boat->runAction(repeatForever(sequence({rotateTo(1, 30), rotateTo(1, -30)})));

            bool isOwn = march.ownerType == Relation::Own;
            // The order matters: the player's own march comes first, then one without an alliance,
            // and after that allies are told from the rest.
            auto colour = isOwn                               ? ownColour
                          : march.allianceShortName.empty()   ? plainColour
                          : march.ownerType == Relation::Ally ? allyColour
                                                              : neutralColour;
            auto name = isOwn ? textFor(Text::myFishermen) : nameWithAlliance(march.allianceShortName, march.owner);
            addPlate(m_layers.m_underItemNode, text(name, m_at + Vec2{0, -55}, 22, colour));
        }
    }

    void paintRelic() {
        if (!isMainTile()) return;
        addGround("0043.png", {0, 48}, 1, {0.5f, 0.3f});
        // The boss piece consists of effects alone, so addItem returns no node to place.
        addItem(BatchTagType::CityBoss);
    }

    void paintTrebuchet() {
        if (!isMainTile()) return;
        addGround(getSpriteName(m_tile), toMiddleOfFour);
        // The name lets the resting arm be found among its siblings.
        add(m_layers.m_underBaseNode, picture("dj_1.png", m_at + Vec2{-151, 70}, 1, {}), m_index)->setName("trebuchet");
        if (!world().holderOf(m_tile.playerName).allianceIcon.empty()) addItem(BatchTagType::AllianceFlag);
    }

    void paintMonster() {
        auto kind = MonsterType(m_tile.monster.id).kind();
        bool isNamed = kind != MonsterType::Ordinary;
        // Ordinary monsters have no name, so their level stands at {30, -50}. For the others it
        // moves to -45, left of the name that starts at -20.
        addFigure(kind == MonsterType::OfAlliance ? BatchTagType::AllianceLevelBg : BatchTagType::LevelBg,
                  isNamed ? levelOffset : Vec2{30, -50});
        if (isNamed) addMonsterName();
    }

    void paintBoss() {
        // A boss covers four tiles and is drawn once, from its main one.
        if (!isMainTile()) return;
        addFigure(BatchTagType::LevelBg, levelOffset);
        int level = rowFor(m_tile.monster.id)->integer("level");
        // The health bar is placed from the name, with a shift that depends on the boss's level,
        // so the name must be added before it.
        Vec2 bar = addMonsterName()->getPosition() +
                   Vec2{valueAtLevel("allianceBoss_heigh", "width", level), valueAtLevel("allianceBoss_heigh", "height", level)};
        auto& boss = m_tile.monster;
        // A maximum of 0 gives an empty bar instead of a division by zero, and the clamp keeps the
        // bar inside its frame. With 750 of 1000 the result is 0.75, shown as "75.0%".
        float health = boss.maxHp > 0 ? std::clamp(float(boss.currentHp) / float(boss.maxHp), 0.f, 1.f) : 0;
        auto* layer = m_layers.m_batchExtraNode;
        add(layer, picture("map_bossdi.png", bar, 1, leftMiddle));
        // Anchored at its left end, so scaling shortens the bar from the right.
        add(layer, picture("map_bossxue.png", bar + Vec2{5, 0}, 1, leftMiddle))->setScaleX(health);
        add(layer, text(fmt::format("{:.1f}%", health * 100), bar + Vec2{120, 0}, 20, plainColour, leftMiddle), textZ);
    }

    void addFigure(BatchTagType badge, Vec2 badgeOffset) {
        using enum BatchTagType;
        constexpr Color3 levelColour{255, 235, 180};
        // Without needRedraw the monster idles whatever its health; with it, zero health means
        // death and anything else an attack.
        addItem(!m_tile.monster.needRedraw ? MonsterIdle : m_tile.monster.currentHp == 0 ? MonsterDeath : MonsterAttack);
        // The background is null if it is already there; the number is added all the same.
        if (auto* background = addItem(badge)) background->setPosition(m_at + badgeOffset);
        add(m_layers.m_underDecorNode, text(rowFor(m_tile.monster.id)->text("level"), m_at + badgeOffset, 23, levelColour));
    }

    Label* addMonsterName() {
        auto name = CCCommonUtils::getNameById(m_tile.monster.id);
        return addPlate(m_layers.m_underItemNode, text(name, m_at + Vec2{-20, -55}, 20, plainColour, leftMiddle), 15);
    }

    bool isBoundHere(const MarchInfo& march) const {
        // The index alone is not enough, since a march may be bound for the same index on another
        // server.
        return march.targetType == m_tile.cityType && march.targetIndex == m_index && march.serverId == m_tile.serverId;
    }

    static constexpr Vec2 levelOffset{-45, -55};
};

/// Shows only those children that lie within a tile of the window.
void hideFarChildren(Node* layer, bool onlyLabels = false) {
    auto [width, height] = windowSize();
    constexpr Vec2 margin{WorldGeometry::tileWidth, WorldGeometry::tileHeight};
    // The window, widened by one tile on each side, is converted into the layer's own coordinates,
    // so children can be compared without converting each one. The margin matters because a child
    // is judged by its position and not by its size.
    Vec2 low = layer->toNode(Vec2{} - margin), high = layer->toNode(Vec2{width, height} + margin);
    for (auto& child : layer->getChildren()) {
        // Children that are not labels keep the visibility they had.
        if (onlyLabels && !dynamic_cast<Label*>(child.get())) continue;
        auto [x, y] = child->getPosition();
        child->setVisible(x >= low.x && x <= high.x && y >= low.y && y <= high.y);
    }
}

}  // namespace

void TileOverlays::addUnderNode(int index) {
    auto* tile = world().findTile(index);
    // Plain ground has nothing to draw, and a child tagged with the index means the tile is
    // painted already. Without that test a second call would stack everything twice.
    if (!tile || tile->cityType == Ground || m_layers.m_underBaseNode->getChildByTag(index)) return;
    switch (tile->cityType) {
        case PlayerCity:
        case Village: return paintSettlement(m_view, *tile);
        case Throne:
        case ZodiacBuilding: return paintWarBuilding(m_view, *tile);
        case AllianceFortress:
        case AllianceSuperMine:
        case AllianceTower:
        case AllianceWarehouse:
        case AllianceBanner: return paintAllianceBuilding(m_view, *tile);
        default: return WildernessPainter(m_view, *tile).paint();
    }
}

void TileOverlays::showAndHideUnBatchLabel() {
    hideFarChildren(m_layers.m_unbatchLabelNode);
    hideFarChildren(m_layers.m_tileLabelNode);
}

void TileOverlays::onShowAndHideSpinLb() {
    hideFarChildren(m_layers.m_underItemNode);
    hideFarChildren(m_layers.m_underDecorNode);
    hideFarChildren(m_layers.m_spinLabelNode, true);
    hideFarChildren(m_layers.m_spinNode, true);
}

Node* TileOverlays::getCityBatchNode(const std::string& pack) {
    // The number in the pack's name is the key, so packs with the same number share one holder;
    // anything below 1 gets none.
    int number = numberAt<int>(pack, "_", 1);
    if (number < 1) return nullptr;
    // A reference into the container: assigning to it below fills the slot, and the next call
    // returns early.
    auto& holder = m_cityBatchNodes[number];
    if (holder) return holder;
    resourcePacks().loadNameTypeResource(pack, false);
    // The name is noted once, even if it is on the list already.
    if (std::ranges::count(m_view.m_loadedPacks, pack) == 0) m_view.m_loadedPacks.push_back(pack);
    m_layers.m_underLayer->addChild(holder = Node::create(), 1);
    return holder;
}

void TileOverlays::loadThroneResource(int id) {
    constexpr int usualThrone = 302;
    // The second argument of loadNameTypeResource is the reverse of isWanted: false loads, as in
    // getCityBatchNode, and true releases.
    auto load = [id](int sheet, bool isWanted) {
        if (id == usualThrone) CCLoadSprite::doResourceByCommonIndex(sheet, isWanted);
        else resourcePacks().loadNameTypeResource(fmt::format("Common_{}", sheet), !isWanted);
    };
    // The former throne's sheet is released before the new one is loaded. An id of 0 means that
    // none was loaded yet, so the first call skips this.
    if (m_throneResourceId != 0) load(m_throneResourceId, false);
    load(m_throneResourceId = id, true);
}
