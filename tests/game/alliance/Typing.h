#pragma once

#include "engine/widgets/EditBox.h"
#include "tests/game/chat/Writing.h"

inline void collectBoxes(engine::Node* node, std::vector<engine::EditBox*>& boxes) {
    if (!node->isVisible()) return;
    if (auto* box = dynamic_cast<engine::EditBox*>(node)) boxes.push_back(box);
    for (auto& child : node->getChildren()) collectBoxes(child, boxes);
}

/// Taps one of the boxes of the view in front, types at the end of its text, and closes the keyboard.
inline void typeInto(size_t index, std::string_view text) {
    std::vector<engine::EditBox*> boxes;
    collectBoxes(popups().getCurrentPopupView(), boxes);
    auto* box = boxes.at(index);
    PlayedGame::tap(box);
    PlayedGame::pass(0.1f);
    if (box->isEditing()) box->insertText(text);
    box->closeKeyboard();
    PlayedGame::pass(0.5f);
}
