/*
 * Gives each layer the window's size once, at its construction.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/Director.h"

namespace engine {

Layer::Layer() {
    setPlacedByCorner(true);
    setContentSize(Director::shared().getWinSize());
}

}  // namespace engine
