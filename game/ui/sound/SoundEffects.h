#pragma once

#include "game/ui/sound/SoundController.h"

/// Plays a sound once, by its short name.
inline void playSoundEffect(std::string_view name) { sounds().playEffects(name); }
