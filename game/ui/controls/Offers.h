#pragma once

#include <string>

namespace engine {
class ControlButton;
}

/// Offers an order by its button, or shows why it can't be given now: the button is grey, and a tap on it tells the obstacle.
/// The rule that would refuse the order words the obstacle, so that it is asked when the button is shown; empty is none.
void offer(engine::ControlButton* button, const std::string& obstacle);
