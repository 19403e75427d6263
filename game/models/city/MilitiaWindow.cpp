#include "game/models/city/MilitiaWindow.h"

#include "game/base/LocalTime.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"

using namespace engine;

std::vector<MilitiaWindow> militiaWindows(const std::string& text) {
    std::vector<MilitiaWindow> windows;
    for (auto& window : CCCommonUtils::splitString(text, "|")) {
        auto times = CCCommonUtils::splitString(window, "-");
        if (times.size() == 2) windows.push_back({intOf(times[0]), intOf(times[1])});
    }
    return windows;
}

int secondOfDay() {
    auto time = localTime(std::time_t(mapTime() / 1000));
    return (time.tm_hour * 60 + time.tm_min) * 60 + time.tm_sec;
}
