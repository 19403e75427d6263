/*
 * Gives each new context the next number, which invalidates every ChipName of earlier ones.
 */
#include "engine/draw/GraphicsContext.h"

#include "engine/base/Events.h"

namespace engine {

void GraphicsContext::made() {
    // Separate from s_current, which lost() sets to 0, so counting goes on after a loss.
    static uint32_t count = 0;
    s_current = ++count;
    if (count > 1) Events::shared().dispatch("event_renderer_recreated");
}

}  // namespace engine
