/*
 * Fills a popup with a material's picture, name and description once, and with its count whenever
 * the goods change. All that depends on the count sits in showCount, which init hands to fillBy so
 * that refillAfter can have it run again. The button leads on to the view that combines the same
 * material.
 */
#include "game/unopened/equipment/bag/MaterialInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/equipment/bag/MateCreateView.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/forge/ForgingOdds.h"
#include "game/items/ToolController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

bool MaterialInfoView::init(int itemId) {
    if (!setLayout("MaterialInfoView")) return false;
    m_itemId = itemId;
    auto& material = toolOf(itemId);
    showInFrame(m_picNode, itemId, 110);
    m_name1Label->setString(material.getName());
    m_info1Label->setString(material.getDescription());
    closeOnTapOutside(m_touchNode);
    fillBy(&MaterialInfoView::showCount);
    refillAfter(this, StateKind::Goods);
    return true;
}

void MaterialInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_picNode, m_name1Label, m_numLabel, m_info1Label, m_msg1Label, m_mateBtn));
    layout.handler("onClickMateBtn", this, &MaterialInfoView::onClickMateBtn);
}

void MaterialInfoView::showCount() {
    auto& material = toolOf(m_itemId);
    // Colours count from 0, so the best one is colours - 1. A material of that colour can't be
    // combined, however many the player holds.
    bool isBest = material.color == ForgingOdds::colours - 1, canCombine = !isBest && material.getCNT() >= MateCreateView::needed;
    m_numLabel->setString(textFor(Text::youHaveAmount, CC_CMDITOA(material.getCNT())));
    m_mateBtn->setVisible(canCombine);
    // The message explains why the button is hidden, so it is empty while the button shows.
    m_msg1Label->setString(canCombine ? "" : textFor(isBest ? Text::highestLevelReached : Text::materialCombiningRule));
}

void MaterialInfoView::onClickMateBtn() {
    // m_itemId is read after closeSelf, so the view has to outlive that call.
    closeSelf();
    openFullView(MateCreateView::create(m_itemId));
}
