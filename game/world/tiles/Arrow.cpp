/*
 * Makes arrows without using the parent; attack merely calls notBuilt.
 */
#include "game/world/tiles/Arrow.h"

#include "game/base/NotBuilt.h"

Arrow* Arrow::create(engine::Node*) { return engine::make<Arrow>(); }
void Arrow::attack(engine::Vec2, engine::Vec2, float) { notBuilt("let an arrow fly"); }
