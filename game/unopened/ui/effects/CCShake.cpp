/*
 * Moves the target by a new random offset at each step, and by none once progress reaches 1.
 */
#include "game/unopened/ui/effects/CCShake.h"

#include "engine/scene/Node.h"
#include "game/models/State.h"

using namespace engine;

void CCShake::show(float progress) {
    auto jolt = [this] { return m_strength * float(state().getRand(0, 201) - 100) / 100; };
    Vec2 offset = progress < 1 ? Vec2{jolt(), jolt()} : Vec2{};
    // The last offset is taken off before the new one is added, so jolts don't pile up and
    // movement from elsewhere is kept.
    target()->setPosition(target()->getPosition() - std::exchange(m_offset, offset) + offset);
}
