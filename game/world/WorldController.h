#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "game/world/MarchInfo.h"

#include <map>
#include <string>

/// The model of the world map and its clock.
class WorldController : public engine::Object {
public:
    static WorldController* getInstance();

    static int getMapTypeByDefault();
    // The size of a map in tiles
    int getMapXByType(int type) const;
    int getMapYByType(int type) const { return getMapXByType(type); }
    /// The place of a tile by its number, on the map that is shown or on one of another size; (1, 1) for none.
    engine::Vec2 getPointByIndex(int index, int width = -1, int height = -1) const;
    /// Fetches anew what may have changed while the player was away.
    void doWhenBackToGame();
    /// Tells everybody that the player is back.
    void doResumeForGLSource(float);
    /// Learns which kingdoms there are.
    void parseServerList(const engine::Dictionary* params);
    int mapType = 0;  // the map that is shown
    float zoom = 1;   // of its view, kept while the player is elsewhere

    /// Now, in milliseconds of the world clock: marches, fires and shields end on it.
    double getTime() const;
    void resetTime(double serverMilliseconds);

    /// Whether the middle of the map's view is ground of the player's alliance.
    bool isViewOnAllianceGround() const;

    /// Where a march's line meets the edge of the city it goes to, in the map's view. -1 for the edge of the city as it is drawn.
    engine::Vec2 getCrossPointAtCity(const MarchInfo& march, float halfSize) const;
    std::map<std::string, MarchInfo> marches;  // by uuid

    double lastMilitiaTime = -1;  // when militia were last collected, world clock

private:
    double m_clockOffset = 0;
};
