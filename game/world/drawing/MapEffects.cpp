/*
 * Plays brief effects over map tiles and keeps the badge for wins in a row. The tile index ties
 * everything together: nodes are found again by tags made from it, and delayed callbacks carry it
 * and look the tile up afresh, since the tile may have changed meanwhile. After a fight control
 * comes either to `monsterDeathCB`, which lets the figure fade and then calls `refreshMonster`, or
 * straight to `refreshMonster`. The badge's pictures and its count are created together, and later
 * updates rely on finding them together.
 */
#include "game/world/drawing/MapEffects.h"

#include "game/base/CCMathUtils.h"
#include "game/base/text/Rows.h"
#include "game/events/ActivityController.h"
#include "game/items/ItemId.h"
#include "game/ui/effects/ParticleController.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/QoFieldMonsterNode.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/tiles/NewBaseTileInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace engine::actions;
using namespace MapPieces;

namespace {

/// The effects NAME`first` to NAME`last` on a flag, or just NAME.
struct FlagEffect {
    // With `first` and `last` left at 0 the loop in `addFlagPar` runs once and takes the name
    // without a number. A flag may have several rows, and their effects play together: "Blood"
    // gives FlagBlood_1, FlagBlood_2 and twice FlagBlood_3.
    std::string_view flag, name;
    Vec2 offset = {};
    int first = 0, last = 0;
};

// clang-format off
constexpr FlagEffect flagEffects[] = {
    {"Blood", "FlagBlood_", {-7.2f, -2.8f}, 1, 2}, {"Blood", "FlagBlood_3", {-8, -3.6f}}, {"Blood", "FlagBlood_3", {8, -3.6f}},
    {"Snow", "FlagSnow_", {}, 1, 2}, {"Snow", "FlagSnow_3", {0, 12}}, {"Snow", "FlagSnow_4"}, {"Snow", "FlagSnow_5", {0, -20}},
    {"Warhammer", "FlagWarhammer_", {}, 1, 5}, {"Warhammer", "FlagWarhammer_6", {0, -20}},
    {"Tree", "FlagTree_", {}, 1, 4},
    {"Cure", "FlagCure_1", {10, 14.8f}}, {"Cure", "FlagCure_2", {-10, 14.8f}}, {"Cure", "FlagCure_", {}, 3, 4},
    {"Cure", "FlagCure_5", {0, 16}},
    {"Death", "FlagDeath_", {}, 1, 2}, {"Death", "FlagDeath_3", {-2, -7.2f}}, {"Death", "FlagDeath_4", {4.8f, 0.8f}},
    {"Death", "FlagDeath_4", {-6.8f, 0.8f}},
    {"Fire", "FlagFire_1"}, {"Fire", "FlagFire_2", {9.2f, -2}}, {"Fire", "FlagFire_3", {-9.2f, -2}},
    {"Ocean", "FlagOcean_1"}, {"Ocean", "FlagOcean_", {0, -14}, 2, 3},
    {"Sun", "FlagSun_1", {0, 12}}, {"Sun", "FlagSun_", {0, 6.4f}, 2, 4},
    {"Wolf", "FlagWolf_1", {0, 12}}, {"Wolf", "FlagWolf_2", {2.4f, 7.2f}},
    {"Angel", "FlagAngel_", {}, 1, 4},
    {"Cattle", "FlagCattle_", {}, 1, 5},
    {"FireWolf", "FireWolf_1", {-2.4f, 7.2f}}, {"FireWolf", "FireWolf_2", {-4.8f, 8.8f}}, {"FireWolf", "FireWolf_3", {2.4f, 8}},
    {"Grail", "FlagGrail_", {}, 1, 4},
    {"Knight", "FlagDeath_4", {1.2f, 6.8f}}, {"Knight", "FlagDeath_4", {-2.4f, 8.4f}}, {"Knight", "FlagKnight_R", {19.2f, -6.8f}},
    {"Knight", "FlagKnight_L", {-20, -6}}, {"Knight", "FlagKnight_1", {0, 7.2f}}, {"Knight", "FlagKnight_2", {0, -12.8f}},
    {"Knight", "FlagKnight_3", {0, 36.4f}}, {"Knight", "FlagKnight_4", {-1.2f, -16}}, {"Knight", "FlagKnight_4", {-16, -24}},
    {"Knight", "FlagKnight_4", {-8, -21.6f}}, {"Knight", "FlagKnight_4", {18, -16}},
};
// clang-format on

/// The pictures of a streak's badge, from the back.
enum StreakPart { Rays, Disc, Flash, StreakParts };

// Gives each picture of each badge its own tag within one layer: part 2 of tile 1234 has the tag
// 12342. This holds for up to ten parts.
int streakTag(int index, int part) { return index * 10 + part; }

bool isStreakShown(const WorldCityInfo& tile) { return tile.winNum >= events().kingdomFight.wbInfoK11; }

}  // namespace

MapEffects::MapEffects(WorldMapView& view) : MapPart(view), m_fireworks(m_layers.m_walkParticleNode) {}

// Grand fireworks take one of six variants at random, others the first. Variant 3 plays
// Fireworks_3_1 to Fireworks_3_5. Earlier ones must go before the loop, as `remove` clears
// whatever is kept under the index.
void MapEffects::startShowFirework(int index, int itemId) {
    int variant = itemId == ItemId::GrandFireworks ? CCMathUtils::getRandomInt(1, 6) : 1;
    Vec2 place = world().getViewPointOfTile(index) + Vec2{0, 200};
    m_fireworks.remove(index);
    for (int number = 1; number <= 5; ++number)
        m_fireworks.add(ParticleController::createParticle(fmt::format("Fireworks_{}_{}", variant, number), place), index);
}

void MapEffects::showAutograph() {
    // The open menu tells which tile is meant, so this must run while `getMenu` still returns it.
    // The bubble is tagged with the main index of that tile.
    auto* menu = m_view.panels().getMenu();
    if (auto* bubble = menu ? m_layers.m_autographNode->getChildByTag(menu->tile().getMainIndex()) : nullptr)
        bubble->setVisible(true);
}

void MapEffects::playFreshResAni(int index) {
    auto* sparks = Node::create();
    sparks->setPosition(world().getViewPointOfTile(index) + toMiddleOfFour);
    for (int number = 1; number <= 4; ++number)
        if (auto* particle = ParticleController::createParticle(fmt::format("CityMoveUI_{}", number))) sparks->addChild(particle);
    // The particles hang on one node, so removing it after 1.8 seconds takes them all away.
    sparks->runAction(sequence({delay(1.8f), removeSelf()}));
    m_layers.m_upperLayer->addChild(sparks, m_layers.m_layerZOrder);
}

void MapEffects::addFlagPar(std::string_view flag, Vec2 place, int index) {
    float scale = m_layers.m_flagParticleNode->getScale();
    for (auto& effect : flagEffects) {
        if (effect.flag != flag) continue;
        for (int number = effect.first; number <= effect.last; ++number) {
            auto name = number == 0 ? std::string(effect.name) : fmt::format("{}{}", effect.name, number);
            // The position is divided by the layer's scale to cancel that scaling: at a scale of
            // 0.5, a wanted x of 100 is set as 200.
            auto* particle = ParticleController::createParticle(name, (place + effect.offset) * (1 / scale));
            if (!particle) continue;
            particle->setScale(scale);
            m_view.tileItems().addFlagParticleToBatch(particle, index);
        }
    }
}

void MapEffects::createWinNum(int index) {
    auto* tile = world().findTile(index);
    // No badge is made for a tile below the threshold; `updateWinNum` comes back here when the
    // streak has grown.
    if (!tile || isOrdinaryKingdom(shownKingdom()) || !isStreakShown(*tile)) return;
    auto& items = m_view.tileItems();
    for (int part = 0; part < StreakParts; ++part) {
        auto* sprite = picture(fmt::format("liansheng_0{}.png", part), viewPointOf(*tile) + Vec2{0, 50});
        sprite->setTag(streakTag(index, part));
        // The flash starts invisible and lights up only in `celebrateStreak`.
        if (part == Flash) sprite->setOpacity(0);
        items.add(index, m_layers.m_winNumNode, sprite);
    }
    auto* count = text(std::to_string(tile->winNum), viewPointOf(*tile) + Vec2{0, 39}, 18, enemyColour, {0.5f, 0});
    count->setFont("number.fnt");
    count->setTag(index);
    items.add(index, m_layers.m_winNumLabelNode, count);
    // Must come after the pictures and the count are in their layers, because it finds them there
    // by tag.
    celebrateStreak(index, 0.2f);
}

void MapEffects::updateWinNum(int index) {
    auto* tile = world().findTile(index);
    auto* count = dynamic_cast<Label*>(m_layers.m_winNumLabelNode->getChildByTag(index));
    // The count stands for the whole badge: if it is missing, the badge is built from scratch; if
    // it is there, the pictures are taken to be there too and are used without a check. A streak
    // that drops below the threshold hides the badge but does not remove it.
    if (!tile || !count) return createWinNum(index);
    count->setString(std::to_string(tile->winNum));
    count->setVisible(isStreakShown(*tile));
    for (int part = 0; part < StreakParts; ++part)
        m_layers.m_winNumNode->getChildByTag(streakTag(index, part))->setVisible(count->isVisible());
    celebrateStreak(index, 3);
}

// Staggers three actions after `wait`. With 0.2 the rays turn from 0.2 to 1.2 seconds, the count
// swells to 2.2 times its size by 1.3 and is back at 1.42, and the flash shows from 1.45 to 1.7.
void MapEffects::celebrateStreak(int index, float wait) {
    auto part = [&](int which) { return m_layers.m_winNumNode->getChildByTag(streakTag(index, which)); };
    part(Rays)->runAction(sequence({delay(wait), rotateTo(1, 150)}));
    part(Flash)->runAction(sequence({delay(wait + 1.25f), fadeTo(0.1f, 180), fadeTo(0.1f, 120), fadeOut(0.05f)}));
    m_layers.m_winNumLabelNode->getChildByTag(index)->runAction(
        sequence({delay(wait + 1), scaleTo(0.1f, 2.2f), delay(0.02f), scaleTo(0.1f, 1)}));
}

void MapEffects::addAttackParticle(int index, const std::string& effects, int total, Vec2 place) {
    auto& items = m_view.tileItems();
    // A total of 1 or more means a numbered run. Otherwise "|" parts the groups, ";" the name from
    // its endings and "," the endings, so "Crown_;1,2|Fire_;3" adds Crown_1, Crown_2 and Fire_3.
    if (total >= 1) return items.addParticles(BatchTagType::AttackParticle, index, effects, 1, total, place);
    for (auto& [name, endings] : rowsIn<std::string, std::string>(effects, "|;"))
        for (auto& ending : CCCommonUtils::splitString(endings, ","))
            items.addParticle(BatchTagType::AttackParticle, index, name + ending, place);
}

// Works on the node tagged for `MonsterDeath` at this index, and does nothing if it is gone.
// Pictures and labels of the tile fade within 1.5 seconds, while the monster waits 3 seconds and
// fades for 2, so the tile is refreshed after 5.
void MapEffects::monsterDeathCB(int index, const std::string& figure) {
    int tag = getBatchTag(BatchTagType::MonsterDeath, index);
    auto* monster = dynamic_cast<QoFieldMonsterNode*>(m_layers.m_tileLabelNode->getChildByTag(tag));
    if (!monster) return;
    monster->setSpineState(figure, QoFieldMonsterNode::Die, false, nullptr, 1);
    for (auto& node : m_view.tileItems().nodesOf(index))
        if (dynamic_cast<Sprite*>(node.get()) || dynamic_cast<Label*>(node.get())) node->runAction(fadeOut(1.5f));
    monster->setCascading(true);
    monster->runAction(sequence({delay(3), fadeOut(2), call([this, index] { refreshMonster(index); })}));
}

void MapEffects::refreshMonster(int index) {
    auto* tile = world().findTile(index);
    if (!tile) return;
    bool canDie = tile->cityType == WorldCityType::Relic || isMonster(tile->cityType);
    // Only a relic or a monster with no health left is cleared; anything else is drawn again from
    // its current data.
    if (!canDie || tile->monster.currentHp != 0) return m_view.createCity(*tile);
    // The drawing is released and the further tiles are looked up while the tile still has its old
    // city type. Its own `setInfo` therefore comes last.
    m_view.tileItems().releaseCity(*tile);
    for (int further : world().furtherTilesOf(tile->cityType, index))
        if (auto* covered = world().findTile(further)) covered->setInfo(further, covered->serverId);
    tile->setInfo(index, tile->serverId);
}

void MapEffects::trebuchetAttack(const Dictionary* data) {
    constexpr float shootingSeconds = 4;
    int index = data->integer("pointId");
    auto* arm = m_view.tileItems().addBatchItem(BatchTagType::TrebuchetAttack, index);
    if (!arm) return;
    // The standing trebuchet is hidden only once the shooting one exists, so a failed
    // `addBatchItem` leaves the tile as it was. After 4 seconds `resetTrebuchet` draws the tile
    // anew.
    for (auto& node : m_view.tileItems().nodesOf(index))
        if (node->getName() == "trebuchet") node->setVisible(false);
    arm->runAction(sequence({delay(shootingSeconds), call([this, index] { resetTrebuchet(index); })}));
}

void MapEffects::resetTrebuchet(int index) {
    if (auto* tile = world().findTile(index)) m_view.createCity(*tile);
}
