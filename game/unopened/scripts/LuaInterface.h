#pragma once

#include "engine/base/Object.h"

/// What scripts may ask of the HUD.
class LuaInterface : public engine::Object {
public:
    static LuaInterface* getInstance();

    void luaGoldBuyPanel();
};
