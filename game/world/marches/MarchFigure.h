#pragma once

#include "engine/draw/Particles.h"
#include "game/world/model/MarchInfo.h"

/// The mud that a slowed march throws up. It is there only while it can be seen.
class WalkMud {
public:
    /// Each has a key of its own among the particles of marches.
    explicit WalkMud(int key) : m_key(key) {}

    void moveTo(engine::Vec2 place);
    void remove();

private:
    int m_key;
    std::vector<engine::Ref<engine::ParticleSystem>> m_particles;
};

/// What stands for a march on the map: an army, a single walker or a black knight. A figure keeps no march's record, only what it
/// needs of it.
class MarchFigure : public engine::Node {
public:
    /// Null for a kind of march that is not seen, and for a knight whose files are missing.
    static MarchFigure* createMarchSprite(const MarchInfo& march);

    virtual void moveTo(engine::Vec2 place) { setPosition(place); }
    /// Shows the fight where the figure stands, or the losses that have become known since. Returns how many seconds that takes.
    virtual float fight(const MarchInfo& march) = 0;
    /// Whether a tap at a place of the screen is meant for the figure.
    virtual bool isTappedAt(engine::Vec2 place) const = 0;
};
