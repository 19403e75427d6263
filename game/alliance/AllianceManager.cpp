#include "game/alliance/AllianceManager.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

AllianceManager* AllianceManager::getInstance() { return PlayerObjects::get<AllianceManager>(); }

void AllianceManager::clearEvents() { notBuilt("forget the alliance's history"); }
void AllianceManager::sendHelpAllToServer() { notBuilt("help all allies"); }
void AllianceManager::showRecAlliance() { notBuilt("recommend an alliance to join"); }
