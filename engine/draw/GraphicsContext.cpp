#include "engine/draw/GraphicsContext.h"

#include "engine/input/EventDispatcher.h"

namespace engine {

void GraphicsContext::made() {
    static uint32_t count = 0;
    s_current = ++count;
    if (count > 1) EventDispatcher::shared().dispatchEvent("event_renderer_recreated");
}

}  // namespace engine
