#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"

/// What is shot over the world map. It points where it flies, and removes itself when it lands. Places are its parent's.
class Missile : public engine::Sprite {
public:
    void setPosition(engine::Vec2 position) override;

protected:
    struct Arc {
        float seconds, scale;
        engine::Vec2 bulge;  // sidewards and upwards
    };

    static constexpr float shortestFlight = 0.2f;  // in seconds
    static float longerSideOf(engine::Vec2 way);

    Missile(engine::Node* parent, std::string_view picture);
    /// Stands ready at `from`, unseen, and returns the flight.
    engine::TimedAction* flight(engine::Vec2 from, engine::Vec2 to, const Arc& arc);
};

class Arrow : public Missile {
public:
    static Arrow* create(engine::Node* parent) { return engine::make<Arrow>(parent); }
    explicit Arrow(engine::Node* parent) : Missile(parent, "world_jian.png") {}

    void attack(engine::Vec2 from, engine::Vec2 to);
};

/// A place that lies by chance within so much to the left of and below another.
engine::Vec2 scattered(engine::Vec2 upperRight, int width, int height);
/// Where an arrow that is aimed at an army comes down.
inline engine::Vec2 somewhereAround(engine::Vec2 army) { return scattered(army + engine::Vec2{100, 80}, 200, 160); }
