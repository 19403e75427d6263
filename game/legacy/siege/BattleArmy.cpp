/*
 * Lays out a block of soldiers in a grid and passes orders on to those who still stand. m_standing
 * points to children of this node; a fallen soldier leaves that list but stays a child, so that
 * his fall can play and destory still finds him. Each order ends in startDying, which for three of
 * the kinds starts a timer that fells one soldier at a time.
 */
#include "game/legacy/siege/BattleArmy.h"

#include "game/base/CCMathUtils.h"

using namespace engine;

namespace {

struct SiegeFormation {
    const char* figure;
    const char* direction;
    float scale;
    // Kinds that give no grid are a single figure on the army's place.
    int rows = 1, columns = 1;
    Vec2 columnStep, rowStep;
};

// Rows and columns run along two slanting lines. For infantry, row 5 adds (-80, -40) and column 5
// adds (80, -40), so the last soldier stands at place + (0, -80).
SiegeFormation formationOf(int type) {
    switch (type) {
        case SiegeUnit::Infantry: return {"a010", "NW", 0.5f, 6, 6, {16, -8}, {-16, -8}};
        case SiegeUnit::DefendingArchers: return {"a030", "SE", 0.5f, 10, 1, {20, -10}, {-20, -10}};
        case SiegeUnit::Cavalry: return {"a020", "NW", 0.5f, 3, 3, {30, -15}, {-20, -10}};
        case SiegeUnit::Chariot: return {"zhanche", "NW", 1};
        case SiegeUnit::Archers: return {"a060", "NW", 0.5f, 6, 6, {16, -8}, {-16, -8}};
        case SiegeUnit::General: return {"a020", "NW", 1.2f};
        case SiegeUnit::DefendingGeneral: return {"a020", "SE", 0.7f};
        case SiegeUnit::DefendingChariot: return {"zhanche", "SE", 1};
        default: return {"a020", "NW", 0.5f};
    }
}

Vec2 scatter(int x, int y) { return {float(CCMathUtils::getRandomInt(-x, x)), float(CCMathUtils::getRandomInt(-y, y))}; }

}  // namespace

BattleArmy::BattleArmy(Node* arrowNode, Node* soldierBatch, Vec2 place, int type, int level, bool scattered) : m_type(type) {
    auto formation = formationOf(type);
    for (int row = 0; row < formation.rows; ++row) {
        for (int column = 0; column < formation.columns; ++column) {
            auto* soldier = BattleSoldier2::create(soldierBatch, arrowNode, type, level, formation.figure, formation.direction,
                                                   type == SiegeUnit::General);
            Vec2 inGrid = place + formation.rowStep * float(row) + formation.columnStep * float(column);
            soldier->setSoldierPosition(scattered ? inGrid + scatter(20, 10) : inGrid);
            // Comes after the scale of 2 or 0.5 given in the soldier's constructor, so this is the
            // value set last.
            soldier->setSprScale(formation.scale);
            addChild(soldier);
            m_standing.push_back(soldier);
        }
    }
}

void BattleArmy::changeDirect(const std::string& direction, bool replay) {
    for (auto* soldier : m_standing) soldier->changeDirect(direction, replay);
}

void BattleArmy::attack() {
    // The random wait keeps the soldiers from striking in step.
    for (auto* soldier : m_standing) soldier->playAnimation(ActionStatus::Attack, CCMathUtils::getRandom(0.1f, 1.2f));
    startDying();
}

// Each standing soldier gets the callback, so it runs once per soldier and not once per army. One
// who falls before his strike ends does not report, since playDie replaces his callback.
void BattleArmy::attackOnce(const std::function<void()>& done) {
    for (auto* soldier : m_standing) soldier->playAnimation(ActionStatus::Attack, 0, done, 1);
    startDying();
}

void BattleArmy::stormTheGate() {
    for (auto* soldier : m_standing) {
        Vec2 beforeTheGate = Vec2{2120, 732} + scatter(50, 40);
        // Gives speeds from 35 to 50, so the block spreads out on its way.
        float speed = 45 + float(CCMathUtils::getRandomInt(-10, 5));
        soldier->moveToPosition({beforeTheGate, beforeTheGate + Vec2{-300, 150}}, 0, speed);
    }
    startDying();
}

void BattleArmy::stepForward() {
    for (auto* soldier : m_standing) soldier->moveToPosition({soldier->getSoldierPosition() + Vec2{200, -100}});
    startDying();
}

void BattleArmy::hideSoldier(float seconds) {
    // A fall would stop the actions of the sprite and with them the fading, so no more soldiers
    // may fall from here on.
    unschedule(&BattleArmy::handeDieSoldierHandle);
    for (auto* soldier : m_standing) soldier->removeFromBatchNode(seconds);
}

void BattleArmy::destory() {
    unschedule(&BattleArmy::handeDieSoldierHandle);
    m_standing.clear();
    // The sprites hang in the batch and not under the soldiers, so removing the children alone
    // would leave them on the field.
    for (auto& soldier : getChildren()) static_cast<BattleSoldier2&>(*soldier).getIconSpr()->removeFromParent();
    removeAllChildren();
}

void BattleArmy::startDying() {
    // Stops the earlier timer first, so a second order does not double the losses. At one per half
    // second, 36 infantry last about 18 seconds.
    unschedule(&BattleArmy::handeDieSoldierHandle);
    if (m_type == SiegeUnit::DefendingArchers) schedule(&BattleArmy::handeDieSoldierHandle, 1);
    if (m_type == SiegeUnit::Infantry || m_type == SiegeUnit::Archers) schedule(&BattleArmy::handeDieSoldierHandle, 0.5f);
}

void BattleArmy::handeDieSoldierHandle(float) {
    if (m_standing.empty()) return;
    auto fallen = m_standing.begin() + int(CCMathUtils::getRandom(0, float(m_standing.size() - 1)));
    (*fallen)->playDie();
    m_standing.erase(fallen);
}
