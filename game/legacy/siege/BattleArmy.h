#pragma once

#include "game/legacy/siege/BattleSoldier2.h"

/// A block of soldiers of one kind, see `SiegeUnit`. From its first order on it loses one after the other.
class BattleArmy : public engine::Node {
public:
    static BattleArmy* create(engine::Node* arrowNode, engine::Node* soldierBatch, engine::Vec2 place, int type, int level = 0,
                              bool scattered = false) {
        return engine::make<BattleArmy>(arrowNode, soldierBatch, place, type, level, scattered);
    }
    BattleArmy(engine::Node* arrowNode, engine::Node* soldierBatch, engine::Vec2 place, int type, int level, bool scattered);

    int getType() const { return m_type; }

    // Orders
    void attack();
    void attackOnce(const std::function<void()>& done);
    void stormTheGate();
    void stepForward();

    /// Lets the soldiers fade away that still stand.
    void hideSoldier(float seconds);
    /// Takes all soldiers off the field, the fallen too.
    void destory();

    // Nothing in the game calls these.
    void changeDirect(const std::string& direction, bool replay);

private:
    void startDying();
    void handeDieSoldierHandle(float);

    int m_type;
    std::vector<BattleSoldier2*> m_standing;  // among its children
};
