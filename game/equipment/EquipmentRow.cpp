/*
 * Fills a row's labels with the name, level and properties of a piece, once bindLayout has tied
 * them to the layout.
 */
#include "game/equipment/EquipmentRow.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/equipment/EquipmentLook.h"
#include "game/models/State.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

void EquipmentRow::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_forgeBtn, m_nameLabel, m_levelLabel));
    bindNumbered(layout, "m_infoLabel{}", m_infoLabels);
}

void EquipmentRow::describe(const EquipmentInfo& piece, const EquipmentInfo* worst) {
    m_nameLabel->setString(textFor(piece.name));
    m_levelLabel->setString(levelText(piece.level));
    m_levelLabel->setColor(piece.level <= player().level ? white : missingColor);
    auto properties = propertiesOf(piece), least = propertiesOf(worst ? *worst : EquipmentInfo());
    for (int number = 1; auto& label : m_infoLabels) {
        // A number without a property gets an empty entry here, which blanks its label.
        auto& [key, value] = properties[number];
        // Without a worse value both ends are equal, so rangeText gives "+12.00%" and no range.
        auto from = least.contains(number) ? least[number].value : value;
        label->setString(key.empty() ? "" : textFor(key) + " " + rangeText(from, value));
        ++number;
    }
}
