#pragma once

namespace engine {
class TimedAction;
}

/// A short wobble that asks the player for attention, and the pause of a few seconds before the next one.
engine::TimedAction* attentionShake();
/// The same with a pause of one's own.
engine::TimedAction* attentionShake(float pauseSeconds);
