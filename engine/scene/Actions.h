#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Action.h"

#include <functional>
#include <initializer_list>
#include <vector>

namespace engine {

class FrameAnimation;

/// An action with an end. Times are in seconds.
class TimedAction : public Action {
public:
    explicit TimedAction(float duration) : m_duration(duration) {}
    float duration() const { return m_duration; }
    void start(Node* target) override;
    float step(float seconds) override;
    /// Shows the action at a share of its time, 0 to 1; easings may ask for less or more.
    virtual void show(float progress) = 0;
    TimedAction* clone() const override = 0;
    /// The action's change backwards, where that has a meaning; null where it has none.
    virtual TimedAction* reversed() const { return nullptr; }

private:
    float m_duration;
    float m_elapsed = 0;
};

/// What can happen to a node, one function each:
///
///     node->runAction(sequence({easeOut(moveTo(0.15f, place), 2), call(this, &PopupBaseView::finishOpening)}));
namespace actions {

// Change towards a value, or by an amount. Relative moves add up with whatever else moves the node.
TimedAction* moveTo(float seconds, Vec2 position);
TimedAction* moveBy(float seconds, Vec2 offset);
TimedAction* scaleTo(float seconds, float scaleX, float scaleY);
inline TimedAction* scaleTo(float seconds, float scale) { return scaleTo(seconds, scale, scale); }
TimedAction* scaleBy(float seconds, float factorX, float factorY);
inline TimedAction* scaleBy(float seconds, float factor) { return scaleBy(seconds, factor, factor); }
/// Begins at the node's rotation modulo 360, and saves one turn when the way is longer than half of one. To 720, it still turns
/// once around, and does so again each time it is repeated.
TimedAction* rotateTo(float seconds, float degrees);
TimedAction* rotateBy(float seconds, float degrees);
TimedAction* skewTo(float seconds, float degreesX, float degreesY);
TimedAction* skewBy(float seconds, float degreesX, float degreesY);
TimedAction* fadeTo(float seconds, int opacity);
inline TimedAction* fadeIn(float seconds) { return fadeTo(seconds, 255); }
inline TimedAction* fadeOut(float seconds) { return fadeTo(seconds, 0); }
TimedAction* tintTo(float seconds, Color3 color);
TimedAction* tintBy(float seconds, int red, int green, int blue);
TimedAction* jumpTo(float seconds, Vec2 position, float height, int jumps);
TimedAction* jumpBy(float seconds, Vec2 offset, float height, int jumps);
TimedAction* bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
TimedAction* bezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
/// A smooth curve through all points; the tension is 0 for round and 1 for straight.
TimedAction* curveTo(float seconds, std::vector<Vec2> points, float tension);
TimedAction* curveBy(float seconds, std::vector<Vec2> offsets, float tension);
TimedAction* blink(float seconds, int times);
TimedAction* delay(float seconds);
TimedAction* animate(FrameAnimation* animation);

// At once
TimedAction* call(Callback* callback);
/// Calls a function on behalf of the node that runs the action.
TimedAction* call(std::function<void()> function);
template <class Target, class Class, class... Argument>
TimedAction* call(Target* target, void (Class::*method)(Argument*...), Argument*... argument) {
    return call(Callback::create(target, method, argument...));
}
TimedAction* show();
TimedAction* hide();
TimedAction* flipX(bool flipped);
TimedAction* place(Vec2 position);
/// Takes the node out of its parent, which ends what else it runs.
TimedAction* removeSelf();

// Put together
TimedAction* sequence(std::vector<TimedAction*> steps);
/// All at once; as long as the longest.
TimedAction* parallel(std::vector<TimedAction*> parts);
TimedAction* repeat(TimedAction* action, unsigned times);
Action* repeatForever(TimedAction* action);
/// Runs an action on another node than the one that runs this.
TimedAction* onTarget(Node* target, TimedAction* action);

// Easings. Rates below 1 and even 0 are valid.
TimedAction* easeIn(TimedAction* action, float rate);
TimedAction* easeOut(TimedAction* action, float rate);
TimedAction* easeInOut(TimedAction* action, float rate);
TimedAction* sineIn(TimedAction* action);
TimedAction* sineOut(TimedAction* action);
TimedAction* sineInOut(TimedAction* action);
TimedAction* exponentialIn(TimedAction* action);
TimedAction* exponentialOut(TimedAction* action);
TimedAction* exponentialInOut(TimedAction* action);
TimedAction* elasticIn(TimedAction* action, float period = 0.3f);
TimedAction* elasticOut(TimedAction* action, float period = 0.3f);
TimedAction* elasticInOut(TimedAction* action, float period = 0.3f);
TimedAction* bounceOut(TimedAction* action);
TimedAction* backIn(TimedAction* action);
TimedAction* backOut(TimedAction* action);
TimedAction* backInOut(TimedAction* action);

}  // namespace actions
}  // namespace engine
