#include "game/equipment/EquipmentRow.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/equipment/EquipmentLook.h"

using namespace engine;

void EquipmentRow::bindLayout(LayoutBinder& layout) {
    layout.member("m_picNode", m_picNode);
    layout.member("m_forgeBtn", m_forgeBtn);
    layout.member("m_nameLabel", m_nameLabel);
    layout.member("m_levelLabel", m_levelLabel);
    bindNumbered(layout, "m_infoLabel{}", m_infoLabels);
}

void EquipmentRow::describe(const EquipmentInfo& piece) {
    m_nameLabel->setString(textFor(piece.name));
    m_levelLabel->setString(levelText(piece.level));
    auto properties = propertiesOf(piece);
    for (int number = 1; auto& label : m_infoLabels) {
        auto& [key, value] = properties[number++];
        label->setString(key.empty() ? "" : textFor(key) + " +" + percentText(value));
    }
}
