#pragma once

#include "engine/widgets/EditBox.h"
#include "tests/game/ui/Finding.h"

/// Taps one of the boxes of the view in front, types at the end of its text, and closes the keyboard.
inline void typeInto(size_t index, std::string_view text) {
    auto* box = allShown<engine::EditBox>().at(index);
    PlayedGame::tap(box);
    PlayedGame::pass(0.1f);
    if (box->isEditing()) box->insertText(text);
    box->closeKeyboard();
    PlayedGame::pass(0.5f);
}
