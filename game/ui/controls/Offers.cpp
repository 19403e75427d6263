#include "game/ui/controls/Offers.h"

#include "engine/widgets/ControlButton.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

constexpr auto coverName = "obstacle";

/// A grey button hears no finger: what lies over it does.
Node* coverOf(ControlButton* button) {
    if (auto* cover = button->getChildByName(coverName)) return cover;
    auto* cover = Node::create();
    cover->setName(coverName);
    cover->setAnchorPoint({});  // it lies on the button, corner on corner
    button->addChild(cover);
    return cover;
}

}  // namespace

void offer(ControlButton* button, const std::string& obstacle) {
    if (!button) return;
    button->setEnabled(obstacle.empty());
    auto* cover = coverOf(button);
    cover->setVisible(!obstacle.empty());
    cover->setContentSize(button->getContentSize());
    onTap(cover, cover, [obstacle] { CCCommonUtils::flyWarning(obstacle); });
}
