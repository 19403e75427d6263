#include "game/world/commands/QoShakeCmd.h"

#include "engine/system/KeyValueStore.h"
#include "game/world/ShakeController.h"

using namespace engine;

QoShakeCmd::QoShakeCmd() : CommandBase("monster.find") {
    putParam("round", KeyValueStore::shared().integer("round"));
    setRefusalNotice(RefusalNotice::Banner);
}

void QoShakeCmd::handleSuccess(Dictionary* params) {
    ShakeController::getInstance()->resetShakeMonsterData(params);
    ShakeController::getInstance()->setcanshake(true);
}

void QoShakeCmd::handleFailure() { ShakeController::getInstance()->setcanshake(true); }
