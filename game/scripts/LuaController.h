#pragma once

#include "engine/scene/Node.h"

/// Runs the game's scripts and what they show.
class LuaController : public engine::Object {
public:
    static LuaController* getInstance();

    /// Where notices of the chat pass by; they have the tag 99999.
    engine::Node* getChatNoticeContainer();
};
