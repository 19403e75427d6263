#pragma once

#include "game/world/marches/Missiles.h"

/// A catapult's stone, which lets a part of what stands on a tile collapse. Its `kind`, 1 to 4, says which; the fourth is a
/// trebuchet's boulder. Only `Soldier::attack` hurls one, which nothing in the game calls.
class RockAni : public Missile {
public:
    static RockAni* create(engine::Node* parent, int kind) { return engine::make<RockAni>(parent, kind); }
    RockAni(engine::Node* parent, int kind);

    /// Lets a rock fly to a tile. With `landsAfter` it waits, so as to land when these seconds are over.
    void attack(engine::Vec2 from, engine::Vec2 to, int tile, float landsAfter = 0);

    // Nothing in the game calls these.
    /// Leaves once a trebuchet has swung: in a curve from the throne's sides 2 and 4, else straight.
    void attack2(engine::Vec2 from, engine::Vec2 to, int tile, int side);

private:
    void land(int tile);

    int m_kind;
};
