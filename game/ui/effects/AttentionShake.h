#pragma once

namespace engine {
class Node;
class TimedAction;
}  // namespace engine

/// A short wobble that asks the player for attention, and the pause of a few seconds before the next one.
engine::TimedAction* attentionShake();
/// A short wobble that asks the player for attention, and a pause of so many seconds.
engine::TimedAction* attentionShake(float pauseSeconds);
/// Has a white figure swell and blush for a moment: it has reached its limit.
void flashLimit(engine::Node* figure);
