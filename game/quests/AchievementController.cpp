#include "game/quests/AchievementController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

AchievementController* AchievementController::getInstance() { return PlayerObjects::get<AchievementController>(); }

void AchievementController::doOpenGooglePlayAchievement() { notBuilt("open the store's achievements"); }
void AchievementController::getDataFromServer() { notBuilt("ask for the achievements"); }
void AchievementController::getMedalDataFormServer() { notBuilt("ask for the medals"); }
void AchievementController::purgeData() { notBuilt("forget the achievements and medals"); }
