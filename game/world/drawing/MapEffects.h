#pragma once

#include "engine/base/Values.h"
#include "game/world/drawing/ParticleShelf.h"
#include "game/world/map/MapPart.h"

/// What is seen on the map for a moment.
class MapEffects : public MapPart {
public:
    explicit MapEffects(WorldMapView& view);

    void showFirework(const engine::Dictionary* data) { startShowFirework(data->integer("pointId"), data->integer("itemId")); }
    /// Takes the place of earlier fireworks over the tile.
    void startShowFirework(int index, int itemId);
    /// The menu of a city closes: its signature comes back.
    void showAutograph();
    void playFreshResAni(int index);
    /// Lets the flag that is drawn at a place sparkle in its own way.
    void addFlagPar(std::string_view flag, engine::Vec2 place, int index);

    // The badge for wins in a row
    void createWinNum(int index);
    void updateWinNum(int index);

    // Monsters
    /// Shows EFFECTS1 to EFFECTS`total`, or without a total the groups of a text such as "Crown_;1,2|Fire_;3".
    void addAttackParticle(int index, const std::string& effects, int total, engine::Vec2 place);
    void monsterDeathCB(int index, const std::string& figure);
    /// A fight has been shown: the monster stands again, or is gone.
    void refreshMonster(int index);

    /// The trebuchet on "pointId" shoots for a few seconds.
    void trebuchetAttack(const engine::Dictionary* data);
    void resetTrebuchet(int index);

private:
    void celebrateStreak(int index, float wait);

    ParticleShelf m_fireworks;  // by tile
};
