/*
 * Reads daily windows, "|" between them and "-" within, and tells the time of day. Windows count
 * minutes but secondOfDay seconds: 08:00 is 480 there and 28800 here.
 */
#include "game/models/city/MilitiaWindow.h"

#include "game/base/LocalTime.h"
#include "game/base/text/Rows.h"
#include "game/models/State.h"

using namespace engine;

std::vector<MilitiaWindow> militiaWindows(const std::string& text) {
    std::vector<MilitiaWindow> windows;
    for (auto& [begin, end] : rowsIn<int, int>(text, "|-")) windows.push_back({begin, end});
    return windows;
}

int secondOfDay() {
    auto time = localTime(std::time_t(mapTime() / 1000));
    return (time.tm_hour * 60 + time.tm_min) * 60 + time.tm_sec;
}
