#pragma once

#include "engine/draw/Sprite.h"
#include "game/world/marches/MarchFigure.h"

/// One figure of an army on the world map. Places are those of its army; an angle is the direction that lies behind it.
class Soldier : public engine::Sprite {
public:
    enum Kind : int { Footman = 1, Rider, Archer, Catapult };

    static Soldier* create(const MarchInfo& march, int kind, float angle) { return engine::make<Soldier>(march, kind, angle); }
    Soldier(const MarchInfo& march, int kind, float angle);

    void walk() { resetAnimate(State::Walking); }
    void setDirection(float angle);
    void dead();
    bool isDead() const { return m_state == State::Dead; }

    /// Throws up mud behind a soldier of a slowed march, whenever its army has moved.
    void throwUpMud();

    // Nothing in the game calls these.
    /// Walks from each of these places to the next, and then attacks.
    void spreadTo(std::vector<engine::Vec2> waypoints, engine::Vec2 target, int tile);
    /// Archers and catapults shoot at a place, which lies on this tile.
    void attack(engine::Vec2 target, int tile);

private:
    enum class State { Walking, Attacking, Dead };

    void onExit() override { m_mud.remove(); }
    void resetAnimate(State state);
    void playAttackAnimation(engine::Vec2 target);

    int m_kind;
    bool m_isMonster;
    float m_angle = 0;
    State m_state = State::Walking;
    WalkMud m_mud;
};
