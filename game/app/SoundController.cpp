/*
 * Shares one controller whose two play methods ignore the name they get and only call notBuilt.
 */
#include "game/app/SoundController.h"

#include "game/app/NotBuilt.h"

SoundController* SoundController::sharedSound() {
    static SoundController controller;
    return &controller;
}

void SoundController::playBGMusic(std::string_view) { notBuilt("play music"); }
void SoundController::playEffects(std::string_view) { notBuilt("play a sound"); }
