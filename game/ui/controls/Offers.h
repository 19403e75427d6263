#pragma once

#include <string>

namespace engine {
class ControlButton;
}

/// Offers an order by its button, or shows why it can't be given now: the button is grey, and a tap on it tells the obstacle.
/// `obstacle` comes from the rule that would refuse the order, which is asked when the button is shown; empty for none.
void offer(engine::ControlButton* button, const std::string& obstacle);
