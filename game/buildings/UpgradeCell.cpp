/*
 * Draws one requirement as a row with a picture, a text, a mark for met or unmet and a button for
 * an offer. init binds the parts of the layout before it hands the requirement to RequirementRow,
 * then adds the picture; show fills the other parts from what the base class says of the
 * requirement.
 */
#include "game/buildings/UpgradeCell.h"

#include "engine/draw/Sprite.h"
#include "game/app/CCLoadSprite.h"
#include "game/app/LocalController.h"
#include "game/app/SoundController.h"
#include "game/common/Layouts.h"
#include "game/common/Sprites.h"

using namespace engine;

namespace {

constexpr Color3 textColor{102, 54, 15}, missingColor{116, 9, 5};

}  // namespace

bool UpgradeCellNew::init(const Requirement& requirement, bool compact) {
    constexpr int sheet = 8;
    CCLoadSprite::doResourceByNewUIIndex(sheet, true);
    auto* layout = CCCommonUtils::createNode("new_resupcell.csb");
    if (!layout) return false;
    addChild(layout);
    CCCommonUtils::findPart(layout, "Image_1", m_picturePlace);
    CCCommonUtils::findPart(layout, "Text_1", m_text);
    CCCommonUtils::findPart(layout, "icon_dui", m_yes);
    CCCommonUtils::findPart(layout, "icon_cha", m_no);
    CCCommonUtils::findPart(layout, "Button_tiaozhuan", m_button);
    CCCommonUtils::findPart(layout, "Text_tiaozhuanzi", m_offer);
    // The layout's own image just marks the place: showPicture reads its position and adds the
    // real picture to the same parent.
    m_picturePlace->setVisible(false);
    m_button->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) {
        SoundController::sharedSound()->playEffects("currency");
        takeOffer();
    });
    RequirementRow::init(requirement, compact);
    showPicture();
    return true;
}

void UpgradeCellNew::showPicture() {
    auto* picture = CCLoadSprite::createSprite(m_requirement.picture(m_compact));
    bool isLarge = m_requirement.kind == Requirement::Building || m_requirement.kind == Requirement::Research;
    // Buildings and research get up to 60 and other kinds 40, except that a compact row for which
    // isBuilding holds also gets 60.
    CCCommonUtils::setSpriteMaxSize(picture, isLarge || (m_requirement.isBuilding() && m_compact) ? 60 : 40, true);
    picture->setPosition(m_picturePlace->getPosition());
    m_picturePlace->getParent()->addChild(picture);
}

void UpgradeCellNew::show() {
    auto name = nameText(), count = countText(), offered = offer();
    m_text->setString(name.empty() || count.empty() ? name + count : name + "  " + count);
    bool isGain = m_requirement.kind == Requirement::Gain;
    m_text->setColor(isFulfilled() || isGain ? textColor : missingColor);
    m_yes->setVisible(isFulfilled());
    // A gain that is not fulfilled shows neither mark and keeps the normal colour.
    m_no->setVisible(!isFulfilled() && !isGain);
    m_button->setVisible(!offered.empty());
    m_offer->setString(textFor(offered));
}
