/*
 * Tells which scene the game is in, by reading the scene controller's `currentSceneId` afresh at
 * each call.
 */
#pragma once

#include "game/app/SceneController.h"

inline int currentScene() { return SceneController::getInstance()->currentSceneId; }
inline bool isInScene(int scene) { return currentScene() == scene; }
inline bool isInCity() { return isInScene(SceneController::City); }
inline bool isInWorld() { return isInScene(SceneController::World); }
