#pragma once

#include <string_view>

/// The service that tells which advertisement a player came from.
namespace Attribution {

void start(std::string_view appToken);
void onPause();
void onResume();

}  // namespace Attribution
