#include "game/world/PlaceTexts.h"

#include "game/world/Kingdoms.h"

#include <fmt/format.h>

std::string withKingdom(const std::string& place, int kingdom) {
    return kingdom == ownKingdom() ? place : fmt::format("K:{} {}", kingdom, place);
}
