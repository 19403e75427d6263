#pragma once

#include "tests/game/app/PlayedGame.h"

#include <algorithm>
#include <vector>

/// The first visible node of a class, at this one or below it; null for none.
template <class Kind>
Kind* firstOf(engine::Node* node) {
    if (!node || !node->isVisible()) return nullptr;
    if (auto* found = dynamic_cast<Kind*>(node)) return found;
    for (auto& child : node->getChildren())
        if (auto* found = firstOf<Kind>(child)) return found;
    return nullptr;
}

/// The same in the view in front.
template <class Kind>
Kind* shown() {
    return firstOf<Kind>(PlayedGame::front());
}

/// All visible nodes of a class in the view in front, from its top down.
template <class Kind>
std::vector<Kind*> allShown() {
    std::vector<Kind*> found;
    auto visit = [&](auto& self, engine::Node* node) -> void {
        if (!node->isVisible()) return;
        if (auto* one = dynamic_cast<Kind*>(node)) found.push_back(one);
        for (auto& child : node->getChildren()) self(self, child);
    };
    if (auto* view = PlayedGame::front()) visit(visit, view);
    std::ranges::stable_sort(found, std::greater(), [](Kind* node) { return PlayedGame::middleOf(node).y; });
    return found;
}
