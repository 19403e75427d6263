#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/ui/viewport/VqViewport.h"

class FunBuild;

/// Where the player looks in the old city: at the start, when something is shown to him, and when a popup has closed.
class OldCityCamera : public OldCityPart {
public:
    /// Where in the window a point of the map is put.
    enum Anchor : int { BesideList = 1, Centre = 2, BesideRing = 3, CentreAtSameZoom = 4 };

    explicit OldCityCamera(ImperialScene& scene);
    VqViewport& viewport() const { return *m_viewport; }

    /// Glides over the city at the first visit, or looks at the port when a reward waits there.
    void makeFirstMove();
    /// Leaves the view with the building controller, for the next visit.
    void handOver() const;

    /// A move with a duration is dropped while the camera is locked, and locks it meanwhile.
    void onMoveToPos(engine::Vec2 point, int anchor, float duration, float zoom, bool bounded);
    void onMoveToPosDir(engine::Vec2 point, engine::Vec2 inWindow, float duration, bool bounded);
    /// To a building by its key, or to a place.
    void onMoveToBuildAndOpen(int key, int anchor, float duration, bool bounded);
    /// To the highest building of a type, or to a place, which then pulses.
    void onMoveToBuild(int typeOrPlace, bool close);
    /// Turns to what the player should see to next.
    void showAttention();

    void setLocked(bool locked);
    bool isLocked() const { return m_locked; }
    /// While it is on, every move zooms out.
    void setGuideZoom(bool on) { m_guideZoom = on; }
    void setPxPy(engine::Vec2 position);
    void takeSavedZoom();

    int pendingFocusType = -1;  // what `showAttention` turns to first

private:
    void setZoomLimits();
    void takeStartPosition();
    /// The map's position that shows one of its points at a point of the window.
    engine::Vec2 positionFor(engine::Vec2 point, engine::Vec2 inWindow, float zoom) const;
    /// The position is bounded as the map will be at that zoom.
    void glide(engine::Vec2 position, float zoom, float duration, bool bounded);
    void glideLocked(engine::Vec2 position, float zoom, float duration, bool bounded);
    void onEnableMoveScence(float) { setLocked(false); }
    void onSaveCurPos();
    void onGoBackOldPos();
    void showAttention1(float);

    CCSafeObject<VqViewport> m_viewport = VqViewport::create();
    engine::Vec2 m_savedPosition;
    float m_savedScale = 1;
    bool m_posSaved = false;
    bool m_locked = false;
    bool m_guideZoom = false;
};
