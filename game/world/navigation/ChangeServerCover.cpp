/*
 * Shows a kingdom's picture and name from the world's list.
 */
#include "game/world/navigation/ChangeServerCover.h"

#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"
#include "game/world/WorldController.h"

using namespace engine;

bool ChangeServerCover::init(int kingdom) {
    // Looked up before the layout is loaded, so an unknown kingdom fails early.
    auto* listed = world().findKingdom(kingdom);
    if (!listed || !setLayout("ChangeServerCover")) return false;
    setAnchorPoint({});
    showIcon(m_picture, listed->picture(), 170);
    showFitted(m_name, listed->name);
    // It removes itself, so whoever adds it need not.
    runAction(actions::sequence({actions::delay(2), actions::removeSelf()}));
    return true;
}

void ChangeServerCover::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picture, m_name)); }
