#pragma once

#include "engine/draw/ColorLayer.h"
#include "engine/input/Touch.h"
#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"

#include <functional>

/// Whether the node and all above it are visible.
bool isNodeVisible(const engine::Node* node);

/// Whether a touch lies on the node; never on none, nor on one without parent.
bool isTouchInside(const engine::Node* node, const engine::Touch* touch);

/// The coloured layer behind popups and overlays. It keeps touches from what lies below, once it has a touch priority, and
/// tells of taps that nothing in front of it took.
class CCModelLayerColor : public engine::ColorLayer {
public:
    static CCModelLayerColor* create();
    CCModelLayerColor();
    ~CCModelLayerColor() override;

    /// Sets from whom the layer keeps touches. Negative: from all that is drawn below. Positive: only from what comes after the
    /// whole scene, in the order of these numbers. 0 changes nothing.
    void setTouchPriority(int priority);
    /// Sets what a tap on the layer does, which closes the view in front of it. A finger that wanders is no tap, and one that
    /// lands as soon as the view has come up was meant for what lay there before.
    void setTouchFunction(std::function<void(engine::Touch*)> onTap) { m_onTap = std::move(onTap); }

    // Nothing in the game calls these.
    /// Sets whether only touches on the layer count (the default), or all.
    void setRestraintTouchInside(bool restrained) { m_restrained = restrained; }
    bool getRestraintTouchInside() const { return m_restrained; }

protected:
    void onEnter() override;
    void onExit() override;

private:
    CCSafeObject<engine::TouchListener> m_listener;
    std::function<void(engine::Touch*)> m_onTap;
    double m_shownSince = 0;
    bool m_isTapMeant = false;
    bool m_restrained = true;
};

/// While one of these lives, a tap beside a view does not close it.
class ViewsStay {
public:
    ViewsStay() { ++s_count; }
    ~ViewsStay() { --s_count; }
    ViewsStay(const ViewsStay&) = delete;
    static bool isOn() { return s_count > 0; }

private:
    inline static int s_count = 0;
};

/// A dark layer over an area, which keeps touches from all below it.
CCModelLayerColor* createTouchMask(engine::Vec2 centre, engine::Size size, int opacity);

/// A layer without colour and taps, for layouts. It can keep touches from what lies below.
class CCModelLayer : public engine::Layer {
public:
    static CCModelLayer* create() { return engine::make<CCModelLayer>(); }
    CCModelLayer();

    /// Has the layer keep touches from all that is drawn below, with any priority but 0.
    void setTouchPriority(int priority) { m_listener->swallows = priority != 0; }

    // Nothing in the game calls these.
    void setRestraintTouchInside(bool restrained) { m_restrained = restrained; }
    bool getRestraintTouchInside() const { return m_restrained; }

private:
    CCSafeObject<engine::TouchListener> m_listener;
    bool m_restrained = true;
};
