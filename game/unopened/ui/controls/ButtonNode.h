#pragma once

#include "engine/input/Touch.h"
#include "engine/scene/Node.h"

#include <functional>

/// An unseen place to tap, centred on its position.
///
/// The short callbacks hear whether the finger is inside. Each of the full ones takes the place of its short one; the one for
/// the beginning also decides whether the touch is taken.
class ButtonNode : public engine::Node {
public:
    using TouchBegan = std::function<bool(engine::Node* node, engine::Touch* touch)>;
    using TouchStep = std::function<void(engine::Node* node, engine::Touch* touch)>;
    using Do = std::function<void(bool inside)>;

    static ButtonNode* create(engine::Size size);
    ButtonNode();

    void setTouchSize(engine::Size size) { setContentSize(size); }
    engine::Size getTouchSize() const { return getContentSize(); }
    bool isTouchInNode(const engine::Touch* touch) const;

    // Nothing in the game calls these.
    void setTouchBegan(TouchBegan callback) { m_touchBegan = std::move(callback); }
    void setTouchMoved(TouchStep callback) { m_moved.full = std::move(callback); }
    void setTouchEnded(TouchStep callback) { m_ended.full = std::move(callback); }
    void setTouchCancelled(TouchStep callback) { m_cancelled.full = std::move(callback); }
    void setTouchDoBegin(Do callback) { m_doBegin = std::move(callback); }
    void setTouchDoMove(Do callback) { m_moved.brief = std::move(callback); }
    void setTouchDoEnd(Do callback) { m_ended.brief = std::move(callback); }
    void setTouchDoCancel(Do callback) { m_cancelled.brief = std::move(callback); }

private:
    struct Step {
        TouchStep full;
        Do brief;
    };

    bool begin(engine::Touch* touch);
    void tell(Step step, engine::Touch* touch);

    TouchBegan m_touchBegan;
    Do m_doBegin;
    Step m_moved, m_ended, m_cancelled;
};
