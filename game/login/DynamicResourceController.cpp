#include "game/login/DynamicResourceController.h"

#include "game/app/NotBuilt.h"

DynamicResourceController* DynamicResourceController::getInstance() {
    static DynamicResourceController controller;
    return &controller;
}

bool DynamicResourceController::checkServerFightResource() { return notBuilt("download the map between kingdoms"); }
bool DynamicResourceController::isServerFightResourceLoading() const { return notBuilt("wait for the map between kingdoms"); }
