/*
 * Passes the text of a message to notBuilt, and leaves icon, title, parent, place and colour
 * unused.
 */
#include "game/common/Hints.h"

#include "game/app/NotBuilt.h"

#include <fmt/format.h>

void CCCommonUtils::flyHint(std::string_view, std::string_view, std::string_view text) { notBuilt(fmt::format("show a hint: {}", text)); }
void CCCommonUtils::flyTextOnParent(std::string_view text, engine::Node*, engine::Vec2, engine::Color3) {
    notBuilt(fmt::format("let a text rise: {}", text));
}
