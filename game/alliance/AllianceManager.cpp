#include "game/alliance/AllianceManager.h"

#include "game/alliance/AllianceCommands.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/models/GlobalData.h"
#include "game/ui/hints/Hints.h"

AllianceManager* AllianceManager::getInstance() { return PlayerObjects::get<AllianceManager>(); }

void AllianceManager::clearEvents() { notBuilt("forget the alliance's history"); }

void AllianceManager::sendHelpAllToServer() {
    (new AllianceHelpAllCommand)->sendAndRelease();
    GlobalData::shared()->playerInfo.allianceInfo.helpcount = 0;
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg_alliance_help_num_change");
    CCCommonUtils::flyWarning(textFor("115215"));
}

void AllianceManager::showRecAlliance() { notBuilt("recommend an alliance to join"); }
void AllianceManager::endTeleport(const std::string&) { notBuilt("mark an invitation to move as answered"); }
