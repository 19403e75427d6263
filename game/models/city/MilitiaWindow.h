#pragma once

#include <string>
#include <vector>

/// A time of each day at which militia can be called, in minutes after midnight, where the player is.
struct MilitiaWindow {
    int start, end;
};

/// Reads times of the day such as "480-540|1200-1260".
std::vector<MilitiaWindow> militiaWindows(const std::string& text);

/// The time of day on the map's clock, where the player is.
int secondOfDay();
