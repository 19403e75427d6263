/*
 * Passes a script's request on to the HUD through one shared object.
 */
#include "game/unopened/scripts/LuaInterface.h"

#include "game/hud/UIComponent.h"

LuaInterface* LuaInterface::getInstance() {
    static LuaInterface interface;
    return &interface;
}

void LuaInterface::luaGoldBuyPanel() { hud().showGoldBuyPanel(); }
