#pragma once

#include "engine/widgets/EditBox.h"
#include "tests/game/ui/Finding.h"

/// Taps one of the boxes of the view in front, and types at the end of its text. The keyboard stays open until the next tap
/// elsewhere.
template <class Box = engine::EditBox>
void typeInto(size_t index, std::string_view text) {
    PlayedGame::tap(allShown<Box>().at(index));
    PlayedGame::pass(0.1f);
    PlayedGame::type(text);
}

/// Types in place of what stands in a box.
inline void typeAnew(std::string_view text, size_t index = 0) {
    allShown<engine::EditBox>().at(index)->setText("");
    typeInto(index, text);
}
