/*
 * Plays the eagle's flight, hides it at the end, and starts it again after a random pause.
 */
#include "game/legacy/streets/EagleCCB.h"

#include "game/models/State.h"

bool EagleCCB::init() {
    if (!setLayout("Eagle")) return false;
    getAnimationManager()->setCompletion(this, &EagleCCB::onPlayNext);
    return true;
}

void EagleCCB::onPlay(float) {
    setVisible(true);
    getAnimationManager()->play("Loop");
}

void EagleCCB::onPlayNext() {
    setVisible(false);
    // A draw of 7 makes a pause of 35 seconds.
    scheduleOnce(&EagleCCB::onPlay, 5 * float(state().getRand(0, 20)));
}
