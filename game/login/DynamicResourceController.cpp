#include "game/login/DynamicResourceController.h"

#include "game/base/NotBuilt.h"

DynamicResourceController* DynamicResourceController::getInstance() {
    static DynamicResourceController controller;
    return &controller;
}

void DynamicResourceController::readLoginReply(const engine::Dictionary*) { notBuilt("know which packs the server offers"); }
bool DynamicResourceController::checkServerFightResource() { return notBuilt("download the map between kingdoms"); }
bool DynamicResourceController::isServerFightResourceLoading() const { return notBuilt("wait for the map between kingdoms"); }
bool DynamicResourceController::getInitedCommon() const { return notBuilt("know the common packs"); }
void DynamicResourceController::sendGetCommonCMD() { notBuilt("ask for the list of common packs"); }
void DynamicResourceController::downLoadAllCommon() { notBuilt("download the common packs"); }
bool DynamicResourceController::checkCommonResource(std::string_view) { return notBuilt("look for a common pack"); }
bool DynamicResourceController::checkGoodsResource() { return notBuilt("look for the pack of goods"); }
bool DynamicResourceController::checkMonsterLayerRes() { return notBuilt("look for the pack of monsters"); }
void DynamicResourceController::loadNameTypeResource(std::string_view, bool) { notBuilt("load a pack's pictures"); }
void DynamicResourceController::downloadSoundResource(std::string_view) { notBuilt("download sounds"); }
void DynamicResourceController::initCommonInfo(const engine::Dictionary*) { notBuilt("take over the list of common packs"); }
