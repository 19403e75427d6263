#pragma once

#include "game/world/drawing/WarCountdown.h"
#include "game/world/map/MapPart.h"

#include <map>

/// Keeps what is drawn in step with the clock: shields and fires end, monsters leave, count-downs run.
class TileTimers : public MapPart {
public:
    using MapPart::MapPart;

    /// Brings the times on the tiles up to date. Called each frame.
    void update(float seconds);

private:
    void updatePlayers();
    void updateTile(WorldCityInfo& tile);
    void updateDig(const WorldCityInfo& tile);
    void updateMonster(WorldCityInfo& tile);
    void updateWarBuilding(const WorldCityInfo& tile);
    void updateVillage(const WorldCityInfo& tile);
    /// Whether a time has just passed; it is 0 from then on. A time up to 1 means none.
    bool expires(double& endTime) const;

    double m_now = 0;
    float m_secondsToNext = 0;
    std::map<int, WarCountdown> m_drawnWars;  // how each war building was drawn, by its tile
};
