#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"

#include <vector>

/// A row of stars that light up one by one, such as those of a research.
class CCStarBar : public engine::Node {
public:
    static CCStarBar* createStarBar(int count);

    /// Lights the stars. `stars` counts the one that is being filled, `value` says how far it is. A star that has just become
    /// full is celebrated.
    void setProgress(int stars, float value, bool full);

protected:
    void onExit() override { stopAllActions(); }

private:
    struct Star {
        CCSafeObject<engine::Node> holder;  // hidden while the star is dim
        CCSafeObject<engine::Sprite> bright;
        CCSafeObject<engine::Node> effects;
    };

    void addStar();
    void showStars();
    void celebrate();
    static void glow(const Star& star, std::initializer_list<const char*> effects);

    std::vector<Star> m_stars;
    float m_value = 0;
    int m_lit = 0;
    bool m_full = false;
};
