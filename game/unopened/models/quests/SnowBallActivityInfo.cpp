/*
 * Takes the event's time, counters and two tables of rewards from the server's data.
 */
#include "game/unopened/models/quests/SnowBallActivityInfo.h"

#include "game/models/Fields.h"

using namespace engine;

void SnowBallActivityInfo::parse(const Dictionary* data) {
    readAll(data, {{"refreshTime", seconds(refreshTime)}});
    readPresent(data, {{"ballCount", ballCount}, {"maxThrowCount", maxThrowCount}, {"todayThrowCount", todayThrowCount}});
    auto take = [&](const char* key, std::array<int, 10>& steps) {
        auto* values = data->array(key);
        // Stops at the shorter side: of 12 values the last two are dropped, and 3 values leave
        // steps 3 to 9 unchanged.
        for (size_t i = 0; i < std::min(values->size(), steps.size()); ++i) steps[i] = values->integer(i);
    };
    take("goldArr", stepGold);
    take("expArr", stepExp);
}
