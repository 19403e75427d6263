#pragma once

#include "engine/widgets/EditBox.h"

class CommandBase;

/// Names and tags have at least so many bytes.
inline constexpr size_t shortestAllianceName = 3;

/// Shows a tick or a cross beside a box.
void showVerdict(engine::Node* mark, bool isGood);

/// Sends the question whether the name or tag in a box is free. The answer marks it and enables the button, if there is one,
/// unless the player has typed on by then. When none comes, nobody is kept from trying: the change is checked again.
void sendNameCheck(CommandBase* check, engine::EditBox* box, engine::Node* mark, engine::Widget* confirm = nullptr);
