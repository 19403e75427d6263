/*
 * Turns a tile's monster row and a role into a spine node that stands idle or fights. The chosen
 * name and the side it faces decide where the node stands, what flies at each blow and where its
 * weapon burns. A fight runs two things side by side with the same count of blows: the attack
 * state of the node and the particles started by `strike`. When the attack state calls back,
 * `MapEffects` takes over, either with the death or with a redraw of the tile.
 */
#include "game/world/drawing/FieldMonsters.h"

#include "game/base/LocalController.h"
#include "game/world/drawing/MapEffects.h"
#include "game/world/drawing/QoFieldMonsterNode.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/model/MonsterType.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using enum BatchTagType;

namespace {

constexpr auto commonFigure = "dulong";
constexpr int blows = 9;

/// What flies when a monster strikes.
struct Blow {
    std::string effects;  // as `MapEffects::addAttackParticle` reads them
    int total;
    Vec2 offset;
    float firstDelay = 0.5f;
};

/// A march has turned by the time it fights: it starts at the monster, and its target is home.
bool isAttackedFromRight(const WorldCityInfo& tile) {
    // The first march in battle that starts here decides. An equal x counts as right, and without
    // such a march the monster is not mirrored.
    for (auto& [uuid, march] : world().marches)
        if (march.startIndex == tile.cityIndex && march.isInBattle())
            return world().getViewPointOfTile(march.targetIndex).x >= world().getViewPoint(tile.cityPos).x;
    return false;
}

// Names must match the table exactly, and only the x depends on the side: "Griffin" gets {-15,
// -30}, or {20, -30} when mirrored. A name outside the table gets x 0, with y -10 if it contains
// "renzhe" and -30 otherwise.
Vec2 footOffset(std::string_view kind, bool isMirrored) {
    struct Stance {
        std::string_view kind;
        float mirroredX, x, y;
    };
    constexpr Stance stances[] = {{"Kulou", 0, 0, -25},        {"Yeren", 0, 10, -30},     {"dulong", -10, 10, -30},
                                  {"Shixianggui", 5, -5, -10}, {"Griffin", 20, -15, -30}, {"scws", 10, -10, 0},
                                  {"meidusha", 40, -40, -33}};
    for (auto& stance : stances)
        if (stance.kind == kind) return {isMirrored ? stance.mirroredX : stance.x, stance.y};
    return {0, kind.find("renzhe") != kind.npos ? -10.f : -30.f};
}

// `side` has the opposite sign of `facing` in `makeFieldMonster`: an unmirrored "Lion" strikes at
// {-90, -60}, a mirrored one at {90, 0}. The dying "scws" must be tested before the plain one. Its
// total of 0 makes `addAttackParticle` read the text as groups of names and endings.
Blow blowOf(std::string_view kind, bool isMirrored, bool dies) {
    float side = isMirrored ? 1 : -1;
    if (kind == "rock") return {"rock_", 10, {50 * side, 0}};
    if (kind == "Lion") return {"RockGolem_", 10, {90 * side, isMirrored ? 0.f : -60.f}, 0.8f};
    if (kind == "scws" && dies) return {"Crown_;1,2,3,4|FireBossDeath_;1,2,3,4,5,6,7,8,9", 0, {-10 * side, 30}, 2.2f};
    if (kind == "scws")
        return {isMirrored ? "FireBossAttack_LD_" : "FireBossAttack_RD_", 4, {-50 * side, isMirrored ? 55.f : 50.f}};
    return {isMirrored ? "rm_RD_" : "rm_LD_", kind == "Griffin" ? 6 : kind == "Shixianggui" ? 4 : 5, {50 * side, 0}};
}

// The place is worked out once, here, so the monster must have its position already. With a first
// delay of 0.5 the nine hits fall at 0.5, 1.5 and so on up to 8.5 seconds.
void strike(WorldMapView& view, Node* monster, int index, const Blow& blow) {
    using namespace actions;
    auto* hit = call([&view, index, blow, place = monster->getPosition() + blow.offset] {
        view.effects().addAttackParticle(index, blow.effects, blow.total, place);
    });
    monster->runAction(sequence({delay(blow.firstDelay), repeat(sequence({hit, delay(1)}), blows)}));
}

void lightWeapon(TileItems& items, int index, std::string_view kind, Vec2 place, float facing) {
    if (kind == "scws") items.addParticles(AttackParticle, index, "WeaponsFire_Wood_", 2, 6, place + Vec2{10 * facing, 20});
    if (kind == "meidusha") items.addParticles(AttackParticle, index, "Medusa_", 1, 2, place + Vec2{30 * facing, 10});
}

float scaleOf(const WorldCityInfo& tile) {
    // The alliance kind is tested first, so it wins over the city type.
    auto* kind = MonsterType(tile.monster.id).kind() == MonsterType::OfAlliance ? "alliance_monster"
                 : tile.cityType == WorldCityType::ActivityBoss                 ? "allianceBoss_monster"
                                                                                : "normal_monster";
    return float(rowFor("world_node_scale")->number(kind));
}

}  // namespace

Node* makeFieldMonster(WorldMapView& view, const WorldCityInfo& tile, BatchTagType role) {
    auto kind = rowFor(tile.monster.id)->text("monster");
    auto figure = rowFor(tile.monster.id)->text("monster_update");
    // The order matters: `figure` falls back on a `kind` that is already filled. If the figure has
    // no skeleton, both names change together, so that offset and blows fit the figure that is
    // drawn.
    if (kind.empty()) kind = commonFigure;
    if (figure.empty()) figure = kind;
    if (!QoFieldMonsterNode::isSkeExit(figure)) kind = figure = commonFigure;

    int index = tile.cityIndex;
    bool isMirrored = role == MonsterIdle ? index % 2 != 0 : isAttackedFromRight(tile);
    float facing = isMirrored ? -1 : 1, scale = scaleOf(tile);
    auto* monster = QoFieldMonsterNode::create();
    monster->setPosition(viewPointOf(tile) + footOffset(kind, isMirrored));
    // A negative x scale flips the figure; its height keeps the plain scale.
    monster->setScale(facing * scale, scale);

    if (role == MonsterIdle) {
        monster->setSpineState(figure, QoFieldMonsterNode::Idle, true, nullptr, 1);
    } else {
        // The callback runs long after this call, so it keeps copies of the index and the figure
        // and not the tile. `view` is held by reference and must still exist then.
        auto* afterFight = Callback::create(nullptr, [&view, index, figure, role](Object*) {
            if (role == MonsterDeath) view.effects().monsterDeathCB(index, figure);
            else view.effects().refreshMonster(index);
        });
        monster->setSpineState(figure, QoFieldMonsterNode::Attack, true, afterFight, blows);
        strike(view, monster, index, blowOf(kind, isMirrored, role == MonsterDeath));
    }
    if (role != MonsterDeath) lightWeapon(view.tileItems(), index, kind, monster->getPosition(), facing);
    return monster;
}
