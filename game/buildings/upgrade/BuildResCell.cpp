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
    return kind > 0 && size_t(kind) < std::size(texts) ? texts[kind] : "";
}

/// Makes a text narrower where it is too wide.
void squeeze(Label* label, float width) {
    if (label->getContentSize().width > width) label->setScaleX(width / label->getContentSize().width);
}

}  // namespace

BuildResCell* BuildResCell::of(const NextLevelBenefits::Row& benefit) {
    bool isResource = benefit.resource >= 0;
    auto* cell = create(benefit.resource, benefit.name, benefit.value.value_or(0), isResource ? "" : "science_icon.png",
                        benefit.value ? "" : " ", benefit.kind);
    if (cell && !benefit.increase.empty()) cell->setOtherInfo(benefit.increase);
    return cell;
}

bool BuildResCell::init(int resource, std::string_view name, int64_t value, std::string_view icon, std::string_view otherText,
                        int kind) {
    constexpr float iconSize = 40, besideNumber = 200, wholeRow = 430;
    constexpr Color3 textColor{59, 31, 8};
    if (!CCBLoadFile("ResCell02", this, this)) return false;
    m_kind = kind;

    auto* picture = CCLoadSprite::createSprite(icon.empty() ? CCCommonUtils::getResourceIconByType(resource) : std::string(icon));
    CCCommonUtils::setSpriteMaxSize(picture, iconSize, true);
    m_picNode->addChild(picture);

    m_nameLabel->setString(name);
    squeeze(m_nameLabel, otherText.empty() ? besideNumber : wholeRow);
    auto number = CC_CMDITOA(value) + (kind == Percentage ? "%" : "");
    m_valueLabel->setString(otherText.empty() ? number : std::string(otherText));
    for (auto& label : {m_nameLabel, m_valueLabel}) label->setColor(textColor);
    m_addLabel->setString("");
    m_helpBtn->setVisible(!helpFor(kind).empty());
    return true;
}

void BuildResCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picNode, m_nameLabel, m_valueLabel, m_addLabel, m_helpBtn));
    layout.handler("onHelpBtnClick", this, &BuildResCell::onHelpBtnClick);
}

void BuildResCell::setOtherInfo(std::string_view text) {
    constexpr float beforeHelp = 160, toEdge = 204;
    m_addLabel->setString(std::string(text) + (m_kind == Percentage ? "%" : ""));
    float number = m_valueLabel->getContentSize().width, gain = m_addLabel->getContentSize().width;
    float scale = std::min(1.f, (m_helpBtn->isVisible() ? beforeHelp : toEdge) / (number + gain));
    for (auto& label : {m_valueLabel, m_addLabel}) label->setScale(scale);
    m_addLabel->setPositionX(m_valueLabel->getPositionX() + number * scale);
}

void BuildResCell::onHelpBtnClick() {
    if (auto help = helpFor(m_kind); !help.empty()) openPopup(TipsView::create(textFor(help)));
}
