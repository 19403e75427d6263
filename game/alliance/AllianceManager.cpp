#include "game/alliance/AllianceManager.h"

#include "game/alliance/AllianceCommands.h"
#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/LocalController.h"
#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"
#include "game/common/Hints.h"
#include "game/models/GlobalData.h"

AllianceManager* AllianceManager::getInstance() { return PlayerObjects::get<AllianceManager>(); }

void AllianceManager::clearEvents() { notBuilt("forget the alliance's history"); }

void AllianceManager::sendHelpAllToServer() {
    (new AllianceHelpAllCommand)->sendAndRelease();
    GlobalData::shared()->playerInfo.allianceInfo.helpcount = 0;
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg_alliance_help_num_change");
    CCCommonUtils::flyWarning(textFor("115215"));
}

void AllianceManager::showRecAlliance() { notBuilt("recommend an alliance to join"); }
