/*
 * Turns a layout's name into a path, loads it for its owner, hands over the animation and hangs
 * the root into the parent.
 */
#include "game/ui/layout/CCBLoadFile.h"

#include "game/common/Display.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/layout/ControlClasses.h"

using namespace engine;

namespace {

std::string layoutPath(std::string_view name) {
    constexpr std::string_view fineEnding = "_HD";
    auto path = name.find('.') == name.npos ? fmt::format("ccbi/{}.ccbi", name) : std::string(name);
    // The ending goes before the last dot: "Cloud" becomes "ccbi/Cloud_HD.ccbi", and
    // "roomBuild.csb" becomes "roomBuild_HD.csb".
    auto fine = std::string(path).insert(path.rfind('.'), fineEnding);
    return CCCommonUtils::getIsUseHD() && layoutExists(fine) ? fine : path;
}

}  // namespace

Node* CCBLoadFile(std::string_view name, Node* parent, LayoutOwner* owner, Size room) {
    // A static is initialised once, so the classes are registered before the first layout is read
    // and not again.
    [[maybe_unused]] static const bool areClassesKnown = (registerControlClasses(), true);
    auto layout = loadLayout(layoutPath(name), owner, room);
    if (!layout) return nullptr;
    if (auto* taker = dynamic_cast<AnimationManagerTaker*>(owner)) taker->setAnimationManager(layout.animation);
    if (parent) parent->addChild(layout.root);
    return layout.root;
}
