#pragma once

#include "game/common/prices/Prices.h"
#include "game/texts/castle/City.h"

#include <functional>

namespace engine {
class Callback;
}

/// Asks whether to end work at once, for the gold that the rest of its time costs by then. `secondsLeft` tells how long the same
/// work still takes, 0 once it is done: allies may help meanwhile.
void askToFinishNow(std::function<int()> secondsLeft, WorkPrice price, engine::Callback* onYes,
                    const char* question = Text::askToFinishNow);
