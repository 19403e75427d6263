/*
 * Sends for a battle report if the player is a game master, notes a wanted battle together with
 * the scene to return to, and turns eastward directions into westward ones, through one instance
 * made at first use.
 */
#include "game/battle/BattleManager.h"

#include "game/app/SceneController.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/models/State.h"

BattleManager* BattleManager::shared() {
    static BattleManager manager;
    return &manager;
}

void BattleManager::mailFightReport(const std::string& uid) {
    if (player().isGameMaster()) (new MailFightReportCommand(uid))->sendAndRelease();
}

void BattleManager::requestBattleInfo(int kind, int value, int cost) {
    requestKind = kind;
    requestValue = value;
    state().lordInfo.energy -= cost;
    returnScene = currentScene();
}

std::string BattleManager::getWalkDirect(const std::string& direction) {
    if (direction == "NE") return "NW";
    if (direction == "SE") return "SW";
    return direction == "E" ? "W" : direction;
}
