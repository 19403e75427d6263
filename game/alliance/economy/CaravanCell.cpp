/*
 * Joins a resource's slider to its row: a move goes to the subclass through `choose`, and
 * `showAmounts` then redraws what came of it. The same redraw runs each second, so a subclass must
 * cope with a row that has no resource yet.
 */
#include "game/alliance/economy/CaravanCell.h"

#include "game/common/texts/ResourceTexts.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

CaravanCell::CaravanCell() {
    setLayout("AllianceTradeCell");
    m_slider = CountSlider::create(m_sliderNode);
    m_slider->onChange([this](int64_t wanted) {
        choose(wanted);
        showAmounts();
    });
    everySecond(&CaravanCell::showAmounts);
}

void CaravanCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_resNode, m_nameTxt, m_heldTxt, m_valueTxt, m_sliderNode, m_coverTxt));
}

void CaravanCell::showResource(int resource, const std::string& objection) {
    m_resource = resource;
    m_slider->setSubject(std::to_string(resource));
    showIcon(m_resNode, CCCommonUtils::getResourceIconByType(resource), 48);
    m_nameTxt->setString(CCCommonUtils::getResourceNameByType(resource));
    m_sliderNode->setVisible(objection.empty());
    m_coverTxt->setString(objection);
    showAmounts();
}

void CaravanCell::showChoice(int64_t amount, int64_t most) {
    // Keeps a choice within the slider when the most has fallen below it: 500 chosen with a most
    // of 300 gives a range up to 500.
    m_slider->setRange(0, std::max(most, amount));
    m_slider->setCount(amount);
}
