#pragma once

#include <string_view>

namespace engine {
class Label;
}

/// Shows a name, of whatever length and bytes, on one line in the room that the label's box has: a little smaller if need be,
/// and with "..." only where even that does not do.
void showFitted(engine::Label* label, std::string_view written);
