#pragma once

#include "engine/base/Values.h"
#include "game/world/drawing/ParticleShelf.h"
#include "game/world/map/MapPart.h"

/// What is seen on the map for a moment.
class MapEffects : public MapPart {
public:
    explicit MapEffects(WorldMapView& view);

    void showFirework(const engine::Dictionary* data) { startShowFirework(data->integer("pointId"), data->integer("itemId")); }
    /// Shows fireworks over a tile, in the place of earlier ones.
    void startShowFirework(int index, int itemId);
    /// Shows a city's signature again, when its menu closes.
    void showAutograph();
    /// Lets sparks fly over a place, as over a city that has just settled.
    void playFreshResAni(int index);
    /// Lets the flag that is drawn at a place sparkle in its own way.
    void addFlagPar(std::string_view flag, engine::Vec2 place, int index);

    // The badge for wins in a row
    /// Shows how many fights were won in a row.
    void createWinNum(int index);
    void updateWinNum(int index);

    // Monsters
    /// Shows EFFECTS1 to EFFECTS`total`, or without a total the groups of a text such as "Crown_;1,2|Fire_;3".
    void addAttackParticle(int index, const std::string& effects, int total, engine::Vec2 place);
    /// Lets the monster die.
    void monsterDeathCB(int index, const std::string& figure);
    /// Draws the monster anew after a fight, or clears its tile when it is dead.
    void refreshMonster(int index);

    /// Lets the trebuchet on "pointId" shoot for a few seconds.
    void trebuchetAttack(const engine::Dictionary* data);
    void resetTrebuchet(int index);

private:
    void celebrateStreak(int index, float wait);

    ParticleShelf m_fireworks;  // by tile
};
