/*
 * A node that is animated from its creation on; its sprite is bound by name from the layout, and
 * create takes no arguments.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The glow over the alliance's button.
class AllianceAni : public CCAniNode {
public:
    static AllianceAni* create() { return engine::makeInitialised<AllianceAni>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override { layout.members(BY_NAME(m_alliance)); }

    CCSafeObject<engine::Sprite> m_alliance;
};
