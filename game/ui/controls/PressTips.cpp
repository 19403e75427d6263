/*
 * Shows a tip while a finger is on a node, by way of an invisible child that listens for touches.
 * A press makes the tip at once or after a rest; lifting, cancelling, straying too far or leaving
 * the scene all end in `hideTip`.
 */
#include "game/ui/controls/PressTips.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Taps.h"

using namespace engine;

namespace {

/// A child of what it explains, so that it notices when that leaves.
class Explainer : public Node {
public:
    Explainer(std::function<Node*()> showTip, TipPress press) : m_makeTip(std::move(showTip)), m_press(press) {
        auto* touches = TouchListener::create();
        touches->swallows = press.swallows;
        touches->onBegan = [this](Touch* touch) { return begin(touch); };
        touches->onMoved = [this](Touch* touch) {
            if (!touch->isTap(m_press.reach)) hideTip();
        };
        touches->onEnded = touches->onCancelled = [this](Touch*) { hideTip(); };
        EventDispatcher::shared().addListener(touches, this);
    }

private:
    void onExit() override { hideTip(); }

    bool begin(const Touch* touch) {
        // While a tip is up, a further finger is refused.
        if (m_tip || !isSeenAt(getParent(), touch->getLocation())) return false;
        if (m_press.rest > 0) {
            scheduleOnce(&Explainer::showTip, m_press.rest);
            // With a rest, the touch is accepted before it is known whether there will be a tip;
            // without one, it is accepted only if a tip was made.
            return true;
        }
        showTip(0);
        return m_tip;
    }

    void showTip(float) { m_tip = m_makeTip(); }

    void hideTip() {
        // Stops a tip that is still waiting, which would otherwise appear after the finger has
        // gone.
        unschedule(&Explainer::showTip);
        if (m_tip) m_tip->removeFromParent();
        m_tip = nullptr;
    }

    std::function<Node*()> m_makeTip;
    TipPress m_press;
    CCSafeObject<Node> m_tip;
};

}  // namespace

void showTipOnPress(Node* node, std::function<Node*()> showTip, TipPress press) {
    if (expect(node, "a node to explain")) node->addChild(make<Explainer>(std::move(showTip), press));
}
