#include "game/items/ToolController.h"

ToolController* ToolController::getInstance() {
    static ToolController controller;
    return &controller;
}
