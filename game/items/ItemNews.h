#pragma once

#include "engine/input/EventDispatcher.h"

/// A count has changed, or a request that screens wait for has come to nothing.
inline void tellOfItemChange(engine::Object* itemId = nullptr) {
    engine::EventDispatcher::shared().dispatchEvent("msg.tool.change", itemId);
}

/// Items have been used up.
inline void tellOfItemUse(engine::Object* itemId = nullptr) {
    engine::EventDispatcher::shared().dispatchEvent("msg_refreash_tool_data", itemId);
}
