#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/viewport/VqViewport.h"

/// Moves a map of building places: to what is shown to the player, and back when a popup has closed.
class MapCamera : public engine::Node {
public:
    /// Where in the window a point of the map is put.
    enum Anchor : int { BesideList = 1, Centre = 2, BesideRing = 3, CentreAtSameZoom = 4 };

    explicit MapCamera(engine::Node& map);
    VqViewport& viewport() const { return *m_viewport; }

    /// Moves the map. A move with a duration is dropped while the camera is locked, and locks it meanwhile.
    void onMoveToPos(engine::Vec2 point, Anchor anchor, float duration, float zoom, bool bounded);
    void onMoveToPosDir(engine::Vec2 point, engine::Vec2 inWindow, float duration, bool bounded);
    /// Glides to a point within a second, also while the camera is locked. Closing a popup does not lead back from there.
    void centre(engine::Vec2 point, float zoom);
    /// Creeps nearer once such a move by `centre` has ended.
    void zoomInLater();
    void takeSavedZoom() { glide(m_target.getPosition(), m_savedScale, 0, true); }

    void setLocked(bool locked);
    bool isLocked() const { return m_locked; }
    /// Has `onMoveToPos` take this zoom instead of the one it is given; 0 ends that.
    void forceZoom(float zoom) { m_forcedZoom = zoom; }

protected:
    /// Whether the camera is to stay where it is when a popup closes.
    virtual bool keepsView() const { return false; }
    /// Returns to where the map was before the popup that has just closed.
    virtual void onGoBackOldPos();

    engine::Vec2 m_savedPosition;
    float m_savedScale = 1;

private:
    /// The map's position that shows one of its points at a point of the window.
    engine::Vec2 positionFor(engine::Vec2 point, engine::Vec2 inWindow, float zoom) const;
    /// Moves the map to a position and a zoom. With `bounded`, it stays within the bounds that it will have at that zoom.
    void glide(engine::Vec2 position, float zoom, float duration, bool bounded);
    void glideLocked(engine::Vec2 position, float zoom, float duration, bool bounded);
    void onEnableMoveScence(float) { setLocked(false); }
    void onSaveCurPos();
    void showAttention1(float);

    engine::Node& m_target;
    CCSafeObject<VqViewport> m_viewport = VqViewport::create();
    float m_forcedZoom = 0;
    bool m_posSaved = false;
    bool m_locked = false;
};
