/*
 * Lets the player choose a site to forge for and opens the list of that site. Below the buttons
 * either the running work or a ticker of forging news is shown, and a check every second switches
 * between them. The news is asked for when the view is filled and arrives through an observed
 * event, which rebuilds the ticker; from then on a timer moves it one line every two seconds, as
 * long as there are lines.
 */
#include "game/equipment/forge/EquipSiteView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/forge/EquipmentCreateView.h"
#include "game/equipment/forge/EquipmentListView.h"
#include "game/equipment/forge/Forging.h"
#include "game/equipment/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using namespace actions;

bool EquipSiteView::init() {
    if (!setLayout("EquipSiteView")) return false;
    setTitleName(textFor(Text::chooseWhatToForge));
    // Sites count from 0, as do the names of the buttons in the layout, so the index serves as the
    // site.
    for (int site = 0; auto& button : m_siteButtons) onTap(button, [this, site = site++] { onPlayClick(site); });
    // Clips to the size of the frame, which hides the lines that wait outside it or have slid out.
    m_ticker = CCClipNode::create(m_scrollLIstNode->getContentSize());
    m_scrollLIstNode->addChild(m_ticker);

    everySecond(&EquipSiteView::showWork);
    observe(News::forgedByOthersCame, &EquipSiteView::setScroll);
    fillBy(&EquipSiteView::askForNews);
    return true;
}

void EquipSiteView::bindLayout(LayoutBinder& layout) {
    bindNumbered(layout, "m_site{}Btn", m_siteButtons, 0);
    layout.members(BY_NAME(m_aniNode, m_scrollLIstNode, m_barNode, m_nameLabel, m_progrossBar, m_timeText));
    layout.handler("onClearCDClick", this, &EquipSiteView::onClearCDClick);
}

void EquipSiteView::showWork() {
    auto work = Forging::work();
    // Work with no seconds left counts as none, so the ticker comes back as soon as the time has
    // run out.
    bool isForging = work && work->secondsLeft > 0;
    m_barNode->setVisible(isForging);
    m_scrollLIstNode->setVisible(!isForging);
    if (!isForging) return;
    m_nameLabel->setString(nameAndLevel(equipment().getKind(work->itemId)));
    m_timeText->setString(CC_SECTOA(work->secondsLeft));
    m_progrossBar->setPercent(work->percentDone);
}

// Returns nothing to show; `setScroll` runs when the news has come.
void EquipSiteView::askForNews() { equipment().getScrollInfo(); }

/// Fills the ticker with the news, whose kinds take turns.
void EquipSiteView::setScroll() {
    constexpr size_t mostOfAKind = 3;
    const std::pair<const std::vector<std::string>&, Color3> kinds[] = {{equipment().equipScrollLines, {130, 180, 255}},
                                                                        {equipment().materialScrollLines, {120, 230, 90}},
                                                                        {equipment().partyScrollLines, {193, 129, 72}}};
    m_lines.clear();
    // Takes the first of each kind, then the second, then the third, and passes over kinds that
    // have run out. With three lines of equipment, one of material and none of the last kind, the
    // order is equipment, material, equipment, equipment.
    for (size_t i = 0; i < mostOfAKind; ++i)
        for (auto& [texts, color] : kinds)
            if (i < texts.size()) m_lines.push_back({texts[i], color});

    m_scrollCount = 0;
    m_ticker->removeAllChildren();
    m_shownLine = showLine(m_lines.empty() ? NewsLine{textFor(Text::noNewsOfForging), {214, 149, 35}} : m_lines.front());
    unschedule(&EquipSiteView::moveScroll);
    // An empty list must not start the timer, because `moveScroll` takes a remainder by its size.
    // The single line that says there is no news therefore stands still.
    if (!m_lines.empty()) schedule(&EquipSiteView::moveScroll, 2);
}

Node* EquipSiteView::showLine(const NewsLine& line) {
    auto* label = Label::create(line.text, "arial", 20);
    label->setColor(line.color);
    label->setMaxLineWidth(440);
    label->setPosition(m_ticker->getContentSize().width / 2, m_ticker->getContentSize().height / 2);
    m_ticker->addChild(label);
    return label;
}

void EquipSiteView::moveScroll(float) {
    constexpr float seconds = 0.5f;
    // Both lines travel by one height of the ticker. At a height of 30 the old one goes from 15 to
    // -15 and is removed, while the new one starts at 45 and stops at 15.
    Vec2 way{0, -m_ticker->getContentSize().height};
    m_shownLine->runAction(sequence({moveBy(seconds, way), removeSelf()}));
    m_shownLine = showLine(m_lines[++m_scrollCount % m_lines.size()]);
    m_shownLine->setPosition(m_shownLine->getPosition() - way);
    m_shownLine->runAction(moveBy(seconds, way));
}

void EquipSiteView::onPlayClick(int site) {
    playSoundEffect("currency");
    m_aniNode->setPosition(m_siteButtons[site]->getPosition());
    // The last fade left the marker invisible, so its opacity is set again before each new one.
    m_aniNode->setOpacity(160);
    m_aniNode->runAction(fadeOut(0.6f));
    openFullView(EquipmentListView::create(site));
    tellGuide("FR1_1");
}

void EquipSiteView::onClearCDClick() {
    // Asks for the work anew, since it may have ended after the last tick; then the tap does
    // nothing.
    if (auto work = Forging::work()) openFullView(EquipmentCreateView::create(work->itemId));
}
