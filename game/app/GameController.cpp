#include "game/app/GameController.h"

#include "game/app/NotBuilt.h"

GameController* GameController::getInstance() {
    static GameController controller;
    return &controller;
}

void GameController::quitGame() { notBuilt("quit the game"); }
