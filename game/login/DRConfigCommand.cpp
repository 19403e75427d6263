/*
 * Asks with the app's version name, and hands the list of packs to the controller if the reply has
 * one.
 */
#include "game/login/DRConfigCommand.h"

#include "game/base/java/CCDevice.h"
#include "game/login/DynamicResourceController.h"

using namespace engine;

DRConfigCommand::DRConfigCommand() : CommandBase("drconfig.get") { putParam("version", CCDevice::getVersionName()); }

void DRConfigCommand::handleSuccess(Dictionary* params) {
    if (params->has("drconfig")) resourcePacks().initCommonInfo(params->array("drconfig"));
}
