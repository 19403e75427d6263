#pragma once

#include "engine/base/Events.h"

/// A count has changed, or a request that screens wait for has come to nothing.
inline void postItemChange(engine::Object* itemId = nullptr) { engine::Events::shared().dispatch("msg.tool.change", itemId); }

/// Items have been used up. This is no `News::speedUpCoversRest`, which only has the same text.
inline void postItemUse(engine::Object* itemId = nullptr) { engine::Events::shared().dispatch("msg_refreash_tool_data", itemId); }
