#pragma once

#include "engine/widgets/EditBox.h"
#include "engine/widgets/ScrollView.h"
#include "tests/game/ui/Finding.h"

/// What the player leaves on the view in front, and finds there again whatever happens.
namespace Traces {

/// Scrolls each list half way, and begins to type in each box.
inline void leave() {
    for (auto* list : allShown<engine::ScrollView>()) {
        engine::Vec2 farthest = list->minContainerOffset();
        if (farthest.x < 0 || farthest.y < 0) list->setContentOffset(farthest / 2);
    }
    for (auto* box : allShown<engine::EditBox>()) {
        box->openKeyboard();
        box->deleteBackward();
    }
    PlayedGame::hurry(0.5f);
}

inline std::vector<std::string> read() {
    std::vector<std::string> found;
    for (auto* list : allShown<engine::ScrollView>())
        found.push_back(fmt::format("{:.0f} {:.0f}", list->getContentOffset().x, list->getContentOffset().y));
    for (auto* box : allShown<engine::EditBox>()) found.push_back(box->getText());
    return found;
}

}  // namespace Traces
