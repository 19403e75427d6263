/*
 * Sends the stored round and allows shaking again however the request ends; on success the
 * controller gets the reply's data first.
 */
#include "game/world/commands/QoShakeCmd.h"

#include "game/base/DeviceStore.h"
#include "game/world/ShakeController.h"

using namespace engine;

QoShakeCmd::QoShakeCmd() : BannerCommand("monster.find") { putParam("round", deviceStore().integer("round")); }

void QoShakeCmd::handleSuccess(Dictionary* params) {
    shaking().resetShakeMonsterData(params);
    shaking().setcanshake(true);
}

void QoShakeCmd::handleFailure() { shaking().setcanshake(true); }
