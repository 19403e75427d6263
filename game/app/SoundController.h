#pragma once

#include "engine/base/Object.h"

#include <string_view>

/// Plays music and effects by their names, as the player's settings allow.
class SoundController : public engine::Object {
public:
    static SoundController* sharedSound();

    void playBGMusic(std::string_view name);
    void playEffects(std::string_view name);
};
