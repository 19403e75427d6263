#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"

/// Sends one picture on its way through a parent: a building's yield, a coin, a rising light. The picture keeps its cell alive,
/// so that the cell need not be in the scene.
class FlyCell : public engine::Node {
public:
    /// Flies in a bow, the wider the later it starts, and lets the HUD's icon of a resource (`kind`) pulse. Its frames are
    /// "NAME_1.png" and on; for coins the name is that of a still picture.
    static FlyCell* create(engine::Vec2 start, engine::Vec2 end, int kind, const std::string& name, int frames,
                           engine::Node* parent, float delay);
    /// Sends a building's yield to the HUD: the more it is, the more pictures fly, one after the other.
    static void flyYield(engine::Vec2 start, engine::Vec2 end, int kind, const std::string& name, int amount);
    /// Swings out and in again. Its frames are "NAME1.png" and on.
    static FlyCell* createCircle(engine::Vec2 start, engine::Vec2 end, const std::string& name, int frames, engine::Node* parent,
                                 float delay, float firstSwing, float secondSwing);
    /// One of some lights that rise and fade for ever, evenly spaced. Null without a name.
    static FlyCell* createCycleLight(const std::string& name, float riseHeight, int lightIndex, int lightCount,
                                     engine::Node* parent, engine::Color3 color, engine::Vec2 basePos);
    FlyCell(engine::Sprite* sprite, engine::Node* parent, engine::Vec2 start, int kind = 0);

private:
    void fly(float wait, float fadeSeconds, engine::TimedAction* way);
    void onFlyCellDelete();
    /// Rises from a share of the height on.
    void onFlyCellCycle(float riseHeight, float share);

    engine::Weak<engine::Sprite> m_sprite;
    engine::Vec2 m_start;
    int m_kind;
};
