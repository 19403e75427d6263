/*
 * Builds rows that show one requirement with its picture, its text, marks for fulfilled and
 * missing, and a button for an offer. A row loads its layout and looks up its parts, passes the
 * requirement on to the base class, and then puts in the picture. Texts, marks and button are set
 * in show() from what the base class says about the requirement.
 */
#include "game/buildings/upgrade/UpgradeCellNew.h"

#include "engine/draw/Sprite.h"
#include "game/base/LocalController.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

#include <ranges>

using namespace engine;

bool UpgradeCellNew::init(const Requirement& requirement, bool compact) {
    auto* layout = CCCommonUtils::createNode("new_resupcell.csb");
    if (!layout) return false;
    addChild(layout);
    CCCommonUtils::findPart(layout, "Image_1", m_picturePlace);
    CCCommonUtils::findPart(layout, "Text_1", m_text);
    CCCommonUtils::findPart(layout, "icon_dui", m_yes);
    CCCommonUtils::findPart(layout, "icon_cha", m_no);
    CCCommonUtils::findPart(layout, "Button_tiaozhuan", m_button);
    CCCommonUtils::findPart(layout, "Text_tiaozhuanzi", m_offer);
    m_picturePlace->setVisible(false);
    m_button->addHandler(ControlEvent::TouchUpInside, this, [this](Object*, ControlEvent) { takeOffer(); });
    RequirementRow::init(requirement, compact);
    // Comes last because it reads m_requirement and m_compact, which belong to the base class.
    showPicture();
    return true;
}

ListRows UpgradeCellNew::rowsOf(const std::vector<Requirement>& requirements, int buildingKey, bool compact) {
    constexpr Vec2 middleOfRow{270, 25};
    constexpr float rowHeight = 56;
    ListRows rows;
    // Goes from the last requirement to the first, so the last one is the first node added.
    for (auto& requirement : requirements | std::views::reverse) {
        auto* row = create(requirement, compact && requirement.kind != Requirement::Queue);
        if (!row) continue;
        row->setTouchNode(nullptr, buildingKey, RequirementRow::Building);
        row->setPosition(middleOfRow);
        rows.addNode(row, rowHeight);
    }
    return rows;
}

void UpgradeCellNew::showPicture() {
    auto* picture = CCLoadSprite::createSprite(m_requirement.picture(m_compact));
    bool isLarge = m_requirement.kind == Requirement::Building || m_requirement.kind == Requirement::Research;
    // The `?` binds more loosely than `||`: either condition gives 60, otherwise the size is 40.
    CCCommonUtils::setSpriteMaxSize(picture, isLarge || (m_requirement.isBuilding() && m_compact) ? 60 : 40, true);
    picture->setPosition(m_picturePlace->getPosition());
    // The picture becomes a sibling of the placeholder, since a child of the hidden placeholder
    // would be hidden with it.
    m_picturePlace->getParent()->addChild(picture);
}

void UpgradeCellNew::show() {
    auto name = nameText(), count = ownedText() + neededText(), offered = offer();
    // The two spaces are put in only between two texts that both exist, so a lone name or count
    // has no gap beside it.
    m_text->setString(name.empty() || count.empty() ? name + count : name + "  " + count);
    m_text->setColor(isMissing() ? missingInkColor : inkColor);
    m_yes->setVisible(isFulfilled());
    m_no->setVisible(isMissing());
    m_button->setVisible(!offered.empty());
    m_offer->setString(textFor(offered));
}
