#pragma once

#include "game/hud/HudNodes.h"

/// What flashes, glows and shakes on the HUD for a moment.
class HudEffects : public engine::Object {
public:
    explicit HudEffects(const HudNodes& nodes) : m_nodes(nodes) {}

    /// Lets the edge of the screen pulse red if enemies march on the city.
    void onShowFrameEff();
    void onHideFrameEff();
    void onPlayExpParticle();
    void onPlayPowerParticle();
    void showClickEff(engine::Vec2 place);

    /// Lets a counter under the finger glow, until the finger leaves it.
    static void createLightSprite(engine::Node* node);
    static void removeLightSprite(engine::Node* node);
    static void addParticle(engine::Node* parent, std::string_view name, engine::Vec2 place = {});
    /// Adds the particles whose names are the prefix with 1, 2 and so on behind it.
    static void addParticles(engine::Node* parent, std::string_view prefix, int count, engine::Vec2 place = {});
    /// Calls for attention with a shake every few seconds.
    static void shakeNowAndThen(engine::Node* node);

private:
    void sparkle(std::string_view place, std::string_view particles);

    const HudNodes& m_nodes;
};
