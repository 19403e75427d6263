#pragma once

#include "game/legacy/city/OldCityPart.h"
#include "game/legacy/GainComets.h"
#include "game/legacy/MapEffects.h"

/// What flies from the old city to the HUD: yields, power and experience.
class OldCityFlights : public OldCityPart {
public:
    explicit OldCityFlights(ImperialScene& scene);

    /// Lets a building's yield fly to the HUD; `mode` is a `MapEffects::YieldMode`.
    void onFlyOutPut(int key, int amount, int mode);
    void flyBall(int key, GainComets::Occasion occasion);

    // Nothing in the game calls these.
    /// Throws something out of a building, from where it flies to the top of the window.
    void flyOutPut(int key, MapEffects::Piece piece, int direction);

private:
    void onEnter() override;
    engine::Vec2 centreInWindow(const engine::Node* building) const;
    void showHarvestEffect(float = 0);
};
