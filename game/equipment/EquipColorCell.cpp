/*
 * Draws a chance as a diamond that is filled from below, with the percentage beside it. init lays
 * a faint diamond under a full one in a clipping node, and setOdds changes the height of that
 * clip.
 */
#include "game/equipment/EquipColorCell.h"

#include "game/equipment/EquipmentLook.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

constexpr float diamondSize = 56;

// Indexed by quality, so init accepts only 0 (white) to 5 (yellow).
constexpr const char* diamonds[] = {"diamond_white.png",  "diamond_green.png", "diamond_blue.png",
                                    "diamond_purple.png", "diamond_red.png",   "diamond_yellow.png"};

}  // namespace

bool EquipColorCell::init(int quality) {
    if (!setLayout("EquipColorCell")) return false;
    setAnchorPoint({});
    auto* diamond = diamonds[quality];
    m_numLabel->setColor(tonesOfQuality(quality)->chance);
    showIcon(m_emptyNode, diamond, diamondSize)->setOpacity(80);
    m_filling = CCClipNode::create({diamondSize, diamondSize});
    showIcon(m_filling, diamond, diamondSize);
    m_barNode->addChild(m_filling);
    // Has to follow the creation of m_filling, which setOdds resizes.
    setOdds(0);
    return true;
}

void EquipColorCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_emptyNode, m_barNode, m_numLabel)); }

void EquipColorCell::setOdds(float percent) {
    m_numLabel->setString(percentText(percent));
    // At 25 percent the window is 14 of 56 high, so the lowest quarter shows.
    m_filling->setContentSize({diamondSize, diamondSize * percent / 100});
}
