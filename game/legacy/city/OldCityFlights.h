// Nothing in the game leads here.
#pragma once

#include "game/legacy/city/OldCityPart.h"

/// What flies from the old city to the HUD: yields, power and experience.
class OldCityFlights : public OldCityPart {
public:
    explicit OldCityFlights(ImperialScene& scene);

    /// `mode` is the resource; or -1 and -2, with which the building also shows what it holds, or the amount.
    void onFlyOutPut(int key, int amount, int mode);
    /// What a building's new level has brought (mode 0), or just power (mode 1).
    void flyBall(int key, int mode);
    void onFlyTroopParticle(engine::Vec2 inWindow, int gain);

    // Nothing in the game calls these.
    /// Throws a spinning coin, log or ingot (1, 2, 3) out of a building, from where it flies to the top of the window.
    void flyOutPut(int key, int what, int direction);

private:
    void onEnter() override;
    engine::Vec2 centreInWindow(const engine::Node* building) const;
    void showHarvestEffect(float = 0);
};
