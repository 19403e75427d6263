#pragma once

#include "game/common/prices/Prices.h"

namespace engine {
class Callback;
}

/// Asks whether to end work at once, for the gold that the rest of its time costs by then.
void askToFinishNow(int secondsLeft, WorkPrice price, engine::Callback* onYes);
