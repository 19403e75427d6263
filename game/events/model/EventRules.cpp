#include "game/events/model/EventRules.h"

#include "game/models/State.h"

bool isToday(int64_t time) {
    constexpr int64_t day = 86'400;
    return time >= state().getTomorrowTime() - day;
}
