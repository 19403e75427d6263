/*
 * Lets the player type coordinates and sends the world map there. The boxes start with the
 * coordinates that the HUD shows; editBoxEnded corrects each number when its box is left, and the
 * button checks both again before the jump. The kingdom is always the one shown, as its box is
 * only written to, not read.
 */
#include "game/world/navigation/MoveToView.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

bool MoveToView::init() {
    if (!setLayout("MoveToView")) return false;
    m_xBox->setText(hud().m_xCoordText->getString());
    m_yBox->setText(hud().m_yCoordText->getString());
    for (auto& box : {m_xBox, m_yBox}) {
        box->setDelegate(this);
        box->setStartsAnew(true);
        box->setReturnButton(m_GotoBtn);
    }
    showKingdom();
    closeOnTapOutside(m_touchNode);
    return true;
}

void MoveToView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_kingdom1, m_hintText, m_GotoBtn));
    layout.member("m_xNode", m_xBox);
    layout.member("m_yNode", m_yBox);
    layout.member("m_zNode", m_zBox);
    layout.handler("keyPressedBtnGoto", this, &MoveToView::keyPressedBtnGoto);
}

void MoveToView::showKingdom() {
    m_zBox->setText(std::to_string(shownKingdom()));
    // On a battlefield of the kingdom war the number gives way to a name, moved to where the
    // hidden box no longer needs room.
    if (!state().isCrossFight || !isFightKingdom(shownKingdom())) return;
    m_zBox->setVisible(false);
    m_kingdom1->setPositionX(0);
    m_kingdom1->setString(textFor(Text::kingdomWarBattlefield));
}

// Holds a number to the range 0 to kingdomSide - 1, so -5 becomes 0. The text is rewritten only if
// the value changed.
void MoveToView::editBoxEnded(EditBox* box) {
    int64_t typed = integerOf(box->getText()), allowed = std::clamp<int64_t>(typed, 0, WorldGeometry::kingdomSide - 1);
    if (allowed != typed) box->setText(std::to_string(allowed));
}

void MoveToView::keyPressedBtnGoto() {
    playSoundEffect("currency");
    int x = intOf(m_xBox->getText()), y = intOf(m_yBox->getText()), kingdom = shownKingdom();
    // Needed besides editBoxEnded, since that goes by the fixed kingdomSide and this by the
    // present map. On failure the view stays open with a hint naming the highest coordinate.
    if (!world().isInMap(x, y))
        return m_hintText->setString(textFor(Text::coordinatesOutsideMap, std::to_string(world().mapWidth - 1)));
    // The list of kingdoms may not have been asked for yet.
    bool isKnown = WorldGeometry::isInSelfServer(kingdom) || world().kingdoms.empty() || world().findKingdom(kingdom);
    if (!isKnown) return m_hintText->setString(textFor(Text::noSuchKingdom));

    // Without a world map the view just closes.
    if (auto* map = WorldMapView::instance()) map->gotoTilePoint({float(x), float(y)}, kingdom);
    closeSelf();
}
