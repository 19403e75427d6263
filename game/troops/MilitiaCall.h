#pragma once

#include <string>

/// At some hours of each day the player can call militia from his Iron Mine. Every soldier takes one man of them.
namespace MilitiaCall {

/// "8:00, 20:00"
std::string hours();
/// Has the device tell the player when the next of these hours begins.
void announce();

}  // namespace MilitiaCall
