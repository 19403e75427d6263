#pragma once

#include "engine/base/Events.h"

/// Tells that a count has changed, or that a request for which screens wait has come to nothing.
inline void tellOfItemChange(engine::Object* itemId = nullptr) { engine::Events::shared().dispatch("msg.tool.change", itemId); }

/// Tells that items have been used up.
inline void tellOfItemUse(engine::Object* itemId = nullptr) {
    engine::Events::shared().dispatch("msg_refreash_tool_data", itemId);
}
