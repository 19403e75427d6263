/*
 * Tells the player when militia can be called or what is lacking for it, takes in the server's
 * count of them and plans a notice for the next window. An iron mine is the condition for both the
 * hours and the notice.
 */
#include "game/troops/MilitiaCall.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/PushSettings.h"
#include "game/models/city/MilitiaWindow.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/world/WorldController.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

bool hasMine() { return city().getMaxLvByType(BuildingType::Iron) > 0; }

/// "8:00, 20:00"
std::string hours() {
    std::vector<std::string> hours;
    // Windows start at a minute of the day: 485 is written as "8:05".
    for (auto& window : militiaWindows(state().militiaTimes))
        hours.push_back(fmt::format("{}:{:02}", window.start / 60, window.start % 60));
    return joined(hours, ", ");
}

}  // namespace

std::string MilitiaCall::explanation() {
    if (hasMine()) return textFor(Text::militiaAreMissing, hours());
    // Without a mine the answer depends on the castle: if its level already allows one, the player
    // only has to build it, otherwise the text names the level needed.
    int castleLevel = rowFor(+BuildingType::Iron)->integer("open");
    if (city().getMainCityLv() >= castleLevel) return textFor(Text::militiaNeedNewMine);
    return textFor(Text::militiaNeedMine, std::to_string(castleLevel));
}

bool MilitiaCall::read(const engine::Dictionary* data) {
    readPresent(data, {{"kitchenMilitiaMan", world().kitchenMilitia}, {"lastMilitiaManTime", world().lastMilitiaTime}});
    // Has to be read before the next line overwrites it, as takeAgain is given the former count.
    int64_t known = world().militiaMan;
    bool isCounted = data->readIfPresent("militia_man", world().militiaMan);
    if (isCounted) AdvancePayment::takeAgain(Resource::Militia, known);
    return isCounted;
}

void MilitiaCall::announce() {
    constexpr int notice = 1000414, day = 24 * 60 * 60;
    auto windows = militiaWindows(state().militiaTimes);
    if (windows.empty() || !hasMine()) return;
    // At 21:00 a window that starts at 8:00 gives (28800 - 75600 + 86399) % 86400 + 1 = 39600
    // seconds, which is 11 hours. The nearest window wins.
    int wait = day, now = secondOfDay();
    // From 1 to a whole day: a window that opens at this moment is no news.
    for (auto& window : windows) wait = std::min(wait, (window.start * 60 - now + day - 1) % day + 1);
    CCCommonUtils::planNotice(NoticeKind::Work, notice, wait, textFor(Text::militiaCanBeCalled));
}
