#pragma once

#include <string>

namespace engine {
class Dictionary;
}

/// At some hours of each day the player can call militia from his Iron Mine. Each soldier that he trains takes one of them.
namespace MilitiaCall {

/// What a player reads who lacks militia: where they come from, and when.
std::string explanation();
/// Reads what the server tells of the player's militia. Returns whether it says how many they are.
bool read(const engine::Dictionary* data);
/// Has the device tell the player when the next of these hours begins.
void announce();

}  // namespace MilitiaCall
