#pragma once

#include "engine/base/Weak.h"
#include "engine/input/Touch.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Scene.h"

#include <map>
#include <optional>

/// Hears what a player does to a map. Places are in the map's space, but those of a zoom are on the screen.
class ITouchDelegate {
public:
    virtual ~ITouchDelegate() = default;

    virtual bool onBeginScroll(engine::Vec2 place) { return true; }
    virtual void onStepScroll(engine::Vec2 place, engine::Vec2 offset) {}
    virtual void onEndScroll(engine::Vec2 place) {}
    virtual void onSingleTouchBegin(engine::Vec2 place) {}
    virtual void onSingleTouchEnd(engine::Vec2 place) {}  // a tap
    virtual void onBeginZoom(engine::Vec2 finger1, engine::Vec2 finger2) {}
    virtual void onStepZoom(engine::Vec2 finger1, engine::Vec2 finger2) {}
    virtual void onEndZoom(float scale) {}
    virtual void autoMoveEnd() {}  // the map has come to rest
    virtual void onSingleTouchBegin(engine::Touch* touch) {}
    virtual void onSingleTouchEnd(engine::Touch* touch) {}
};

/// The camera of a large map: moves and scales one node under the player's fingers, or by itself, and keeps it within bounds.
///
/// One finger drags, and the map rolls on when it lets go. Two fingers zoom about the point between them; a zoom beyond the soft
/// limits, 1.2 times the smallest and 0.8 times the largest, springs back. A finger that stays in place is a tap, unless it has
/// stopped a map that rolled.
class VqViewport : public engine::Layer {
public:
    /// What the fingers do, or what goes on after them. A touch becomes a tap or a drag; a fixed zoom doesn't spring back.
    enum class VqTouchMode { Idle = 0, Drag = 1, Touch = 2, Rolling = 3, Zoom = 4, ZoomingByItself = 5, FixedZoom = 6 };

    static VqViewport* create() { return engine::make<VqViewport>(); }
    VqViewport();

    // What it moves, and how far
    void setViewPortTarget(engine::Node* target) { m_target = target; }
    void setTouchDelegate(ITouchDelegate* delegate) { m_delegate = delegate; }
    /// Sets the scene's size in the target's units, as the bound is: `scrollTo` and its kin keep to the scene, fingers to the
    /// bound.
    void setSceneSize(int width, int height) { m_sceneSize = {float(width), float(height)}; }
    void setWorldBound(engine::Rect bound) { m_worldBound = bound; }
    /// Bounds the window's middle to the diamond that an isometric map fills.
    void setDiamondBounds(bool diamond) { m_diamondBounds = diamond; }
    void setZoomLimitationMin(float scale) { m_zoomMin = scale; }
    void setZoomLimitationMax(float scale) { m_zoomMax = scale; }
    /// Limits how far the map may roll in one frame, each way; 0 for any distance.
    void setMaxFlingSpeed(int x, int y) { m_maxFling = {float(x), float(y)}; }

    // What the player may do
    void setForceStopScroll(bool stopped) { m_forceStopScroll = stopped; }
    void setZoomable(bool zoomable) { m_zoomable = zoomable; }
    /// Ignores fingers that move.
    void setTouchesOff(bool off) { m_touchesOff = off; }

    // Moves the map without the player
    /// Puts a place of the map in the window's middle.
    void centOnPoint(engine::Vec2 place, bool animate);
    void updatePosition(engine::Vec2 position, bool animate, float duration, bool bound);
    /// Scales the map about the present zoom's centre.
    void applyZoom(float scale);
    /// Ends all that moves by itself. Fingers that hold the map take hold of it anew, and a map beyond the zoom's limits still
    /// springs back, about the window's middle.
    void unscheduleAll();
    /// Brings the map to rest, and takes it from the fingers that are down.
    void rest();

    /// When switched off, has a finger that drags the map take hold of it anew, where both are then.
    void setIsScrollBegan(bool began) {
        if (!began) m_hold.reset();
    }

    // How things stand
    /// The place of the map in the window's middle.
    engine::Vec2 getCurrentCenterGridPoint() const;
    float getResolutionRate() const { return 1; }
    /// The scale at which the map just fills the window.
    float getMinZoom() const;
    /// Where the map is zoomed: the place of the map that stays at a place on the screen.
    engine::Vec2 getNSZoomCenter() const { return m_zoomPlace; }
    void setNSZoomCenter(engine::Vec2 place) { m_zoomPlace = place; }
    void setWSZoomCenter(engine::Vec2 place) { m_zoomCentre = place; }

    // Nothing in the game calls these.
    engine::Node* getViewPortTarget() const { return m_target; }
    ITouchDelegate* getTouchDelegate() const { return m_delegate; }
    const engine::Rect& getWorldBound() const { return m_worldBound; }
    void setMapSize(engine::Size size) { m_mapSize = size; }
    /// The size of the map as it appears at the present zoom.
    engine::Size getMapSize() const { return {m_mapSize.width * m_zoom, m_mapSize.height * m_zoom}; }
    float getZoomLimitationMin() const { return m_zoomMin; }
    float getZoomLimitationMax() const { return m_zoomMax; }
    void setMovable(bool movable) { m_movable = movable; }
    bool getMovable() const { return m_movable; }
    bool getForceStopScroll() const { return m_forceStopScroll; }
    void setInertia(bool rolls) { m_inertia = rolls; }
    void setBounce(bool bounces) { m_bounce = bounces; }
    /// Scrolls until the target stands at a position. The callback runs at the end of an animation only.
    void scrollTo(engine::Vec2 position, engine::Callback* callback = nullptr, bool animate = true);
    void scrollToSmooth(engine::Vec2 position, engine::Callback* callback, float duration);
    /// Scrolls by so much, without animation when the duration is negative.
    void scrollBy(engine::Vec2 offset, engine::Callback* callback, float duration);
    void alignWithTargetCenter();
    /// Returns to the natural size, about a place on the screen.
    void doAutoZoom(engine::Vec2 place);
    /// Zooms out by a fifth of the natural size.
    void changeSceneZoom();
    float getCurZoomScale() const { return m_zoom; }
    void setCurZoomScale(float scale) { m_zoom = scale; }
    VqTouchMode getVqTouchMode() const { return m_mode; }
    void setVqTouchMode(VqTouchMode mode) { m_mode = mode; }
    bool getIsScrollBegan() const { return m_hold.has_value(); }
    bool getIsProcessingScroll() const { return m_hold.has_value(); }
    bool getIsProcessingZoom() const { return m_mode == VqTouchMode::Zoom; }
    engine::Vec2 getWSZoomCenter() const { return m_zoomCentre; }

private:
    using Touches = engine::MultiTouchListener::Touches;

    /// Forgets the fingers: while another view has taken the map's place, the viewport would not hear of those that lift.
    void onExit() override { m_fingers.clear(); }

    void onTouchesBegan(const Touches& touches);
    void onTouchesMoved(const Touches& touches);
    void onTouchesEnded(const Touches& touches);
    void onTouchesCancelled(const Touches& touches);
    /// Takes the map from the fingers at a place: it neither rolls on nor takes that for a tap.
    void loseFingers(engine::Vec2 place);
    /// Forgets the fingers that have left the screen. Returns whether a gesture of one or two fingers has ended so.
    bool forgetLifted(const Touches& touches);

    void ignoreFingers(const Touches& touches);
    void land(engine::Touch* touch);
    /// Tells the delegate, which may know of it, that no tap comes of it.
    void forgetLanding(engine::Vec2 place);
    void endScroll(engine::Touch* touch);
    void tap(engine::Touch* touch);
    void drag(engine::Vec2 place);
    void takeHold(engine::Vec2 place);
    void noteSpeed(engine::Vec2 place);
    void endDrag(engine::Vec2 place);
    void roll(float seconds);

    void beginZoom(engine::Vec2 finger1, engine::Vec2 finger2);
    void measureZoom(engine::Vec2 finger1, engine::Vec2 finger2);
    void zoom(engine::Vec2 finger1, engine::Vec2 finger2);
    void endZoom();
    void springBack(float seconds);

    /// Tells the delegate of an event. It lives until it has heard all.
    template <class Event>
    void tell(Event event) {
        auto alive = m_delegate.keep();
        if (m_delegate) event(*m_delegate.get());
    }

    static constexpr float friction = 0.97f;
    static bool isSlow(engine::Vec2 velocity) { return std::abs(velocity.x) <= 0.5f && std::abs(velocity.y) <= 0.5f; }
    // Steps of a zoom that shrink by this factor add up to the whole way in 59 frames.
    static constexpr float zoomSlowing = 0.95f, zoomSteps = 19;
    static constexpr int scrollTag = 10000;

    bool canScroll() const { return m_movable && !m_forceStopScroll; }
    /// The nearest position of the target at which the player still sees the map.
    engine::Vec2 boundPos(engine::Vec2 position) const;
    void moveBounded(engine::Vec2 position);

    // Only what nothing calls uses these.
    void autoZoom(float seconds);
    engine::Vec2 withinScene(engine::Vec2 position) const;
    void runScroll(engine::TimedAction* move, engine::Callback* callback);

    engine::Weak<engine::Node> m_target;
    engine::Weak<ITouchDelegate> m_delegate;
    engine::Rect m_worldBound;
    engine::Size m_sceneSize, m_mapSize;
    float m_zoomMin = 0.5f, m_zoomMax = 2;
    engine::Vec2 m_maxFling;
    bool m_diamondBounds = false;
    bool m_movable = true, m_forceStopScroll = false, m_zoomable = true;
    bool m_inertia = true, m_bounce = true, m_touchesOff = false;

    VqTouchMode m_mode = VqTouchMode::Idle;
    std::map<int, engine::Vec2> m_fingers;  // those that are down, by id

    // One finger
    /// Where a finger and the map were when it began to drag.
    struct Hold {
        engine::Vec2 finger, target;
    };
    engine::Vec2 m_landing;
    bool m_hasStopped = false;  // it landed on a map that rolled
    std::optional<Hold> m_hold;
    engine::Vec2 m_lastMove;
    double m_lastMoveTime = 0;
    engine::Vec2 m_velocity;  // units a frame

    // Two fingers
    float m_zoom = 1;
    float m_fingersDistance = 0, m_zoomAtStart = 1;
    engine::Vec2 m_zoomPlace;   // on the map; a zoom keeps it at `m_zoomCentre`
    engine::Vec2 m_zoomCentre;  // on the screen
    float m_zoomStep = 0;       // of a zoom by itself, a frame
    engine::Vec2 m_autoZoomMove;
};
