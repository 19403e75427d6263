/*
 * Names the kingdom only for places outside the given home.
 */
#include "game/world/PlaceTexts.h"

#include <fmt/format.h>

std::string withKingdom(const std::string& place, int kingdom, int home) {
    return kingdom == home ? place : fmt::format("K:{} {}", kingdom, place);
}
