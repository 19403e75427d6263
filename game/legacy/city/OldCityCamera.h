#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/legacy/MapCamera.h"

class FunBuild;

/// Where the player looks in the old city: at the start, when something is shown to him, and when a popup has closed.
class OldCityCamera : public MapCamera {
public:
    explicit OldCityCamera(ImperialScene& scene);

    /// Glides over the city at the first visit, or looks at the port when a reward waits there.
    void makeFirstMove();
    /// Leaves the view with the building controller, for the next visit.
    void handOver() const;

    /// Looks at a building by its key, or at a place.
    void onMoveToBuildAndOpen(int key, Anchor anchor, float duration, bool bounded);
    /// Looks at the highest building of a type, or at a place, which then pulses.
    void onMoveToBuild(int typeOrPlace, bool close);

    /// Has `onMoveToPos` zoom out while the tutorial's zoom is on.
    void setGuideZoom(bool on);
    void setPxPy(engine::Vec2 position);

    // Nothing in the game calls these.
    /// Turns to what the player should see to next.
    void showAttention();

    int pendingFocusType = -1;  // what `showAttention` turns to first

private:
    void setZoomLimits();
    void takeStartPosition();
    bool keepsView() const override;
    void onGoBackOldPos() override;

    ImperialScene& m_scene;
    OldCityMap& m_map;
};
