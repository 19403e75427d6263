/*
 * Reads a training programme and works out the seconds it has left. Free ones are usable at once,
 * paid ones after an update that does not return Over.
 */
#include "game/models/city/TrainInfo.h"

#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

TrainInfo::TrainInfo(const Dictionary* item) {
    readAll(item, {{"id", id},
                   {"name", name},
                   {"cost", cost},
                   {"icon", icon},
                   {"rate_exp", rateExp},
                   {"total_time", totalTime},
                   {"spending", spending},
                   {"suddenly", suddenly},
                   {"entry_time", entryTime}});
    usable = cost == 0;
}

int64_t TrainInfo::updateTrainInfo(const Dictionary* data) {
    readFilled(data, {{"genUid", genUid}, {"finish", finish}});
    readAll(data, {{"end", end}});
    constexpr double longest = 1e15;  // keeps a nonsensical end within a whole number's range
    double milliseconds = end - mapTime();
    auto left = int64_t(std::clamp(milliseconds, -longest, longest) / 1000);
    // Division drops the fraction, so 999 milliseconds left already count as over. A free
    // programme is never over here and may return negative seconds.
    bool isOver = left < 1 && cost != 0;
    if (isOver && finish != 0) return Over;
    usable = true;
    return isOver ? int64_t(Finishing) : left;
}
