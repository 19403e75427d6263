#include "game/net/Waiting.h"

#include "engine/scene/Actions.h"
#include "game/ui/popups/WaitInterface.h"

using namespace engine;

namespace {

class WaitingWheel : public Object {
public:
    explicit WaitingWheel(Node* node) : m_overlay(node ? WaitInterface::showOver(node) : WaitInterface::showOverScreen()) {
        // Without a connection a command waits for long, and the player must be able to answer the dialog about that.
        if (m_overlay && !node)
            m_overlay->runAction(actions::sequence({actions::delay(WaitInterface::longestOverScreen), actions::removeSelf()}));
    }
    ~WaitingWheel() override {
        if (m_overlay) m_overlay->remove();
    }

private:
    Weak<WaitInterface> m_overlay;
};

}  // namespace

Waiting::Waiting(Node* node) : m_outer(std::exchange(s_current, this)), m_wheel(showWheel(node)) {}

Waiting::~Waiting() { s_current = m_outer; }

CCSafeObject<Object> Waiting::showWheel(Node* node) {
    CCSafeObject<Object> wheel = new WaitingWheel(node);
    wheel->release();  // it must end with its last holder, not with the frame
    return wheel;
}
