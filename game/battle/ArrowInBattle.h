#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "game/base/CCSafeObject.h"

/// A shot that flies in an arc to where its target stood, and vanishes there. It only shows: the shooter deals the damage.
class ArrowInBattle : public engine::Sprite {
public:
    /// Null without its picture. `speed` is in units a second.
    static ArrowInBattle* create(const Node* shooter, const Node* target, const std::string& file, float height, float speed) {
        return engine::makeInitialised<ArrowInBattle>(shooter, target, file, height, speed);
    }
    bool init(const Node* shooter, const Node* target, const std::string& file, float height, float speed);

    int framesLeft = 0;  // its flight in tenths of a second
};

/// A curve from where a node stands.
struct _ccQuadBezierConfig {
    engine::Vec2 end, control;
};

/// Moves a node along a curve, nose first, on top of whatever else moves it.
class ArrowPathBezier : public engine::TimedAction {
public:
    static ArrowPathBezier* create(float seconds, _ccQuadBezierConfig curve) {
        return engine::make<ArrowPathBezier>(seconds, curve);
    }
    ArrowPathBezier(float seconds, _ccQuadBezierConfig curve) : TimedAction(seconds), m_curve(curve) {}

    void start(engine::Node* target) override;
    void show(float progress) override;
    TimedAction* clone() const override { return create(duration(), m_curve); }

private:
    _ccQuadBezierConfig m_curve;
    engine::Vec2 m_flown;
};

/// Holds shots for as many steps of the battle as they have `framesLeft`.
class ArrowController {
public:
    static ArrowController* getInstance();

    /// Counts a step of the battle, and lets go of the shots that have landed.
    void updata();

    std::vector<CCSafeObject<ArrowInBattle>> shots;  // nothing adds any: the field holds them
};
