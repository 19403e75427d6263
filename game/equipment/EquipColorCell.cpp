#include "game/equipment/EquipColorCell.h"

#include "game/equipment/EquipmentLook.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

constexpr float diamondSize = 56;

struct QualityLook {
    const char* diamond;
    Color3 ink;
};
constexpr QualityLook looks[] = {{"diamond_white.png", {255, 255, 255}}, {"diamond_green.png", {0, 255, 0}},
                                 {"diamond_blue.png", {25, 175, 197}},   {"diamond_purple.png", {255, 0, 255}},
                                 {"diamond_red.png", {255, 127, 0}},     {"diamond_yellow.png", {255, 255, 0}}};

}  // namespace

bool EquipColorCell::init(int quality) {
    if (!setLayout("EquipColorCell")) return false;
    setAnchorPoint({});
    auto [diamond, ink] = looks[quality];
    m_numLabel->setColor(ink);
    showIcon(m_emptyNode, diamond, diamondSize)->setOpacity(80);
    m_filling = CCClipNode::create({diamondSize, diamondSize});
    showIcon(m_filling, diamond, diamondSize);
    m_barNode->addChild(m_filling);
    setOdds(0);
    return true;
}

void EquipColorCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_emptyNode, m_barNode, m_numLabel)); }

void EquipColorCell::setOdds(float percent) {
    m_numLabel->setString(percentText(percent));
    m_filling->setContentSize({diamondSize, diamondSize * percent / 100});
}
