#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

#include <functional>

/// Carries the field of a scrolling scene and moves it under the player's fingers: a drag runs on when the finger is lifted, a
/// pinch zooms about the point between the fingers and springs back to the limits, and the field always fills the screen. While a
/// popup is open it takes no notice.
///
/// Its position is that of the field's middle, on a layer as large as the window.
class BattleFiledLayer : public engine::Node {
public:
    using PointCallback = std::function<void(engine::Vec2)>;

    static BattleFiledLayer* create() { return engine::make<BattleFiledLayer>(); }
    BattleFiledLayer();

    /// Sets the size of the field; the standard one for 0.
    void setRect(float width, float height);
    void setMinMaxStartScale(float minScale, float maxScale, float startScale);
    /// Begins to listen to the player.
    void startUpdate();

    /// Sets who hears of a tap on the field, with its place on the screen.
    void addClicked(PointCallback onTap) { m_onTap = std::move(onTap); }
    /// Sets who hears that the field has moved or changed its scale, with its new position.
    void addMoveCall(PointCallback onMove) { m_onMove = std::move(onMove); }

    /// Brings a point of the field to the middle of the screen, as far as the field's edges allow. Returns how many seconds the
    /// way takes.
    float movePosToMid(engine::Vec2 point, bool animated);
    /// Holds place and scale within their limits and tells of changes: to be called after each change from outside.
    void checkBattleLayerStatus();

    /// Locks the field, which can then be tapped but not moved.
    void setLocked(bool locked) { m_isLocked = locked; }

    void update(float seconds) override;

    // Nothing in the game calls these.
    /// Stops the field, and its touches.
    void endUpdate();
    /// Sets who hears that a finger has come down, alone, at a place on the screen.
    void addTouchBegin(PointCallback onTouch) { m_onTouch = std::move(onTouch); }

private:
    using Touches = engine::MultiTouchListener::Touches;

    void initTouchLister();
    void onTouchesBegan(const Touches& touches);
    void onTouchesMoved();
    void onTouchesEnded(const Touches& touches);
    void forget(const Touches& touches);
    void pinch();
    void zoomTo(float scale);
    void startInertia(engine::Vec2 end);

    // What happens in each frame
    void updateTouchPoint();
    void updateSpeed();
    /// Springs back into the zoom's range.
    void updateFieldScale();

    float heldWithinLimits(float scale) const;
    engine::Vec2 positionFor(engine::Vec2 point, engine::Vec2 onScreen) const;
    engine::Vec2 heldWithinField(engine::Vec2 position) const;

    float m_minScale = 0.1f, m_maxScale = 2;
    bool m_isLocked = false;
    bool m_isCentring = false;

    Touches m_fingers;  // those that are down
    float m_pinchDistance = 0;
    engine::Vec2 m_zoomCentre;  // on the screen

    bool m_isDragging = false;
    bool m_hasStopped = false;          // the finger has landed on a field that ran on, and taps nothing there
    engine::Vec2 m_dragFrom, m_dragTo;  // since the finger last rested
    int m_dragFrames = 0;
    engine::Vec2 m_speed;  // of the field in a frame, once the finger is lifted

    float m_lastScale = 0;  // as last told
    engine::Vec2 m_lastPosition;
    PointCallback m_onTap, m_onTouch, m_onMove;
};
