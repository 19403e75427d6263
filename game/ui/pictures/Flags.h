#pragma once

#include <string>
#include <string_view>

namespace engine {
class Node;
}

/// The flag of a country, such as "DE", as this player may see it; that of no country for an empty or unknown code.
std::string pictureOfFlag(std::string_view country);
/// Shows a country's flag in the middle of the holder, in place of all that it held.
void showCountryFlag(engine::Node* holder, std::string_view country, float size);
