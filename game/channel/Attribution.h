#pragma once

#include <string_view>

/// The service that tells which advertisement a player came from.
namespace Attribution {

void start(std::string_view appToken);
void track(std::string_view event);
void trackRevenue(std::string_view event, double amount, std::string_view currency);
void onPause();
void onResume();

}  // namespace Attribution
