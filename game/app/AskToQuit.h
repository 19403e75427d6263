#pragma once

#include "game/app/GameController.h"
#include "game/models/State.h"
#include "game/ui/dialogs/YesNoDialog.h"

/// Asks whether the player wants to leave the game, or has the platform ask where it has a log-out of its own.
inline void askToQuit() {
    if (state().needLogout()) theGame().platformQuit();
    else YesNoDialog::showQuitDialog(engine::Callback::create(&theGame(), &GameController::quitGame));
}
