#pragma once

#include "engine/scene/Node.h"
#include "game/common/Display.h"

class ImperialScene;
class OldCityMap;
namespace engine {
class Sprite;
}

/// One concern of the old city. It is an unseen child of the scene, so that its timers and observers end with it.
class OldCityPart : public engine::Node {
public:
    explicit OldCityPart(ImperialScene& scene);

protected:
    /// Calls a method once, after a while; a call of it that still waits is dropped.
    template <class Class>
    void after(float seconds, void (Class::*method)(float)) {
        unschedule(method);
        scheduleOnce(method, seconds);
    }

    ImperialScene& m_scene;
    OldCityMap& m_map;
};

/// Adds a picture at a point.
engine::Sprite* addPicture(engine::Node* parent, std::string_view name, engine::Vec2 point, int z = 0);
inline float phoneOrTablet(float phone, float tablet) { return CCCommonUtils::isIosAndroidPad() ? tablet : phone; }
