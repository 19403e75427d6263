/*
 * Draws a requirement as a cell with a picture, up to three texts, a mark for met or missing, and
 * a button for the offer. RequirementRow decides what to say and when; show() spreads it over the
 * labels and runs again at every refresh or countdown tick. All cells listen for the news of a
 * missed requirement, but only those of queues blink. The title cell merely loads its layout and
 * sets its text.
 */
#include "game/buildings/upgrade/UpgradeCell.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/buildings/News.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

#include <algorithm>

using namespace engine;

bool UpgradeCell::init(const Requirement& requirement, bool compact) {
    if (!CCBLoadFile("ResUpCell02", this, this)) return false;
    // Must follow the layout, because it ends in show(), which uses the labels and sprites bound
    // there.
    RequirementRow::init(requirement, compact);
    observe(this, News::requirementMissed, &UpgradeCell::blink);
    return true;
}

void UpgradeCell::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_picNode, m_nameLabel, m_valueLabel, m_value2Label, m_yesSprite, m_noSprite, m_btn, m_btnLabel, m_rectPic));
    layout.handler("takeOffer", this, &UpgradeCell::takeOffer);
}

void UpgradeCell::show() {
    showPicture();
    auto name = nameText(), owned = ownedText(), needed = neededText(), offered = offer();
    bool isItem = m_requirement.kind == Requirement::Item;
    // An item fills three labels: name, "3", "/5". A compact resource has no name, so the first
    // label holds "300" and the second "/500".
    m_nameLabel->setString(isItem ? name : name + owned);
    m_valueLabel->setString(isItem ? owned : needed);
    m_value2Label->setString(isItem ? needed : "");

    auto placeBehind = [](Label* label, const Label* text) {
        // Takes the scale into account: a text at 10 that is 60 wide at scale 0.5 puts the next
        // label at 40.
        label->setPositionX(text->getPositionX() + text->getContentSize().width * text->getScaleX());
    };
    if (m_requirement.isResource()) {
        // Drops the label's fixed box so that its width is that of the text, which the placing
        // relies on.
        m_nameLabel->setDimensions({});
        placeBehind(m_valueLabel, m_nameLabel);
    }
    // Comes after the value label has been placed, as it starts from that position.
    placeBehind(m_value2Label, m_valueLabel);

    // In a compact resource cell the stock stands in the name label, so only that takes the
    // missing colour and the need keeps the plain one.
    bool onlyStockIsShort = m_requirement.isResource() && m_compact;
    m_nameLabel->setColor(isMissing() ? missingInkColor : inkColor);
    m_valueLabel->setColor(isMissing() && !onlyStockIsShort ? missingInkColor : inkColor);
    m_yesSprite->setVisible(isFulfilled());
    m_noSprite->setVisible(isMissing());
    m_btn->setVisible(!offered.empty());
    m_btnLabel->setString(textFor(offered));
}

/// Shows the requirement's picture. A building shows its room, which is wide: the name gives way to it.
void UpgradeCell::showPicture() {
    // show() can run every second, and without this check each run would add another picture.
    if (!m_picNode->getChildren().empty()) return;
    constexpr float height = 44, iconWidth = 40, roomWidth = 120, placeOfRoom = 14, nameBesideRoom = 92;
    bool isRoom = m_requirement.kind == Requirement::Building && !m_compact;
    auto* picture = CCLoadSprite::createSprite(m_requirement.picture(m_compact));
    auto [pictureWidth, pictureHeight] = picture->getContentSize();
    // The tighter limit wins, keeping the proportions: a room of 240 by 110 gets min(0.5, 0.4) and
    // becomes 96 by 44.
    picture->setScale(std::min((isRoom ? roomWidth : iconWidth) / pictureWidth, height / pictureHeight));
    m_picNode->addChild(picture);
    if (!isRoom) return;
    picture->setPositionX(placeOfRoom);
    m_nameLabel->setPositionX(nameBesideRoom);
}

/// Points out why nothing can begin: all builders are busy.
void UpgradeCell::blink() {
    if (!m_requirement.isQueue()) return;
    using namespace actions;
    constexpr float fading = 0.4f;
    m_rectPic->setVisible(true);
    m_rectPic->setOpacity(0);
    // Ends a blink still running, so that two do not pull at the opacity together. Two rounds of
    // 0.8 seconds finish at 0, which leaves the frame invisible without hiding it.
    m_rectPic->stopAllActions();
    m_rectPic->runAction(repeat(sequence({fadeTo(fading, 255), fadeTo(fading, 0)}), 2));
}

bool UpgradeTitleCell::init(std::string_view title) {
    if (!CCBLoadFile("ResUpTitleCell02", this, this)) return false;
    m_titleLabel->setString(title);
    return true;
}

void UpgradeTitleCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_titleLabel)); }
