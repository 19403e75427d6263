/*
 * Draws one row of what a building brings. init sets the icon, the name and the number, chooses
 * the help text by the row's kind, and last lets setOtherInfo put the gain behind the number. That
 * order matters, because setOtherInfo measures the number's label and asks whether the help button
 * is visible.
 */
#include "game/buildings/upgrade/BuildResCell.h"

#include "engine/draw/Sprite.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// What the help button says to each kind of row; empty where there is nothing to say.
std::string_view helpFor(int kind) {
    constexpr std::string_view texts[] = {"",
                                          Text::buildingYieldExplained,
                                          Text::buildingStoreExplained,
                                          Text::buildingSpeedExplained,
                                          Text::buildingEffectExplained,
                                          Text::buildingSafetyExplained,
                                          Text::buildingAlliesExplained};
    // The kind is used as an index, so the texts above must stand in the order of the kinds'
    // values. Zero and values beyond the table give an empty text, which hides the button.
    return kind > 0 && size_t(kind) < std::size(texts) ? texts[kind] : "";
}

/// Makes a text narrower where it is too wide.
void squeeze(Label* label, float width) {
    // The height is kept: a name 400 wide with room for 200 is drawn at half its width.
    if (label->getContentSize().width > width) label->setScaleX(width / label->getContentSize().width);
}

}  // namespace

bool BuildResCell::init(const Row& row) {
    constexpr float iconSize = 40, besideNumber = 200, wholeRow = 430;
    constexpr Color3 textColor{59, 31, 8};
    if (!CCBLoadFile("ResCell02", this, this)) return false;

    // A negative resource means that the row is not about one, and it gets the general icon.
    bool isOfResource = row.resource >= 0;
    auto* picture = CCLoadSprite::createSprite(isOfResource ? CCCommonUtils::getResourceIconByType(row.resource)
                                                            : "science_icon.png");
    CCCommonUtils::setSpriteMaxSize(picture, iconSize, true);
    m_picNode->addChild(picture);

    m_nameLabel->setString(row.name);
    squeeze(m_nameLabel, row.value ? besideNumber : wholeRow);
    std::string unit = row.kind == Row::Percentage ? "%" : "";
    // This asks whether there is a value, not whether it is zero: a 0 is still written, while a
    // row without a value has its name alone and the whole width for it.
    m_valueLabel->setString(row.value ? CC_CMDITOA(*row.value) + unit : "");
    for (auto& label : {m_nameLabel, m_valueLabel}) label->setColor(textColor);
    m_help = helpFor(row.kind);
    m_helpBtn->setVisible(!m_help.empty());
    // Without a gain the unit is dropped too, or a lone "%" would stand there.
    setOtherInfo(row.increase.empty() ? "" : row.increase + unit);
    return true;
}

void BuildResCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_nameLabel, m_valueLabel, m_addLabel, m_helpBtn));
    layout.handler("onHelpBtnClick", this, &BuildResCell::onHelpBtnClick);
}

void BuildResCell::setOtherInfo(std::string_view text) {
    constexpr float beforeHelp = 160, toEdge = 204;
    m_addLabel->setString(text);
    float number = m_valueLabel->getContentSize().width, gain = m_addLabel->getContentSize().width;
    float room = m_helpBtn->isVisible() ? beforeHelp : toEdge;
    // Both labels shrink alike. A number 120 wide and a gain of 80 do not fit into the 160 before
    // the help button, so the scale is 0.8 and the gain starts 96 behind the start of the number.
    float scale = number + gain > room ? room / (number + gain) : 1;
    for (auto& label : {m_valueLabel, m_addLabel}) label->setScale(scale);
    m_addLabel->setPositionX(m_valueLabel->getPositionX() + number * scale);
}

void BuildResCell::onHelpBtnClick() {
    if (!m_help.empty()) openPopup(TipsView::create(textFor(m_help)));
}
