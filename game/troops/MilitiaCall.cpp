#include "game/troops/MilitiaCall.h"

#include "game/base/LocalController.h"
#include "game/base/LocalTime.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/PushSettings.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/world/WorldController.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

constexpr int minute = 60, day = 24 * 60 * minute;

/// In seconds after midnight.
std::vector<int> beginnings() {
    std::vector<int> beginnings;
    for (auto& window : CCCommonUtils::splitString(state().militiaTimes, "|"))
        beginnings.push_back(engine::intOf(window) * minute);  // "480-540"
    return beginnings;
}

int secondOfDay() {
    auto time = localTime(std::time_t(world().getTime() / 1000));
    return (time.tm_hour * 60 + time.tm_min) * minute + time.tm_sec;
}

}  // namespace

std::string MilitiaCall::hours() {
    std::vector<std::string> hours;
    for (int beginning : beginnings()) hours.push_back(fmt::format("{}:{:02}", beginning / 3600, beginning / minute % 60));
    return joined(hours, ", ");
}

void MilitiaCall::announce() {
    constexpr int notice = 1000414;
    auto all = beginnings();
    if (all.empty() || city().getMaxLvByType(BuildingType::Iron) < 1) return;
    int wait = day, now = secondOfDay();
    for (int beginning : all) wait = std::min(wait, (beginning - now + day - 1) % day + 1);
    CCCommonUtils::planNotice(NoticeKind::Work, notice, wait, textFor(Text::militiaCanBeCalled));
}
