/*
 * Shows what building or upgrading costs, needs and brings, and sends the order for it. The same
 * view serves a new building and a standing one, and isNew() decides between them throughout. init
 * fills in the benefits once, updateInfo rebuilds the requirements whenever buildings change, and
 * showStep renews time, price and buttons every second from a fresh m_step. A click goes to
 * order(); start() passes the work on to the city and closes the popups if it is accepted.
 */
#include "game/legacy/buildings/popups/BuildUpgradeView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/upgrade/RequirementRow.h"
#include "game/buildings/upgrade/UpgradeCell.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/popups/UpgradeRules.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/News.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

bool BuildUpgradeView::init(int id, int pos) {
    // For a new building this is its type, for a standing one its key. type() and building() hide
    // the difference, so ask them instead of reading it directly.
    m_id = id;
    m_pos = pos;
    if (!setLayout("Upgrade")) return false;
    m_list = ListView::create(m_infoList);
    m_upBtnMsgLabel->setString(textFor(isNew() ? Text::constructBuilding : Text::upgradeBuilding));
    m_btnMsgLabel->setString(textFor(isNew() ? Text::constructBuildingNow : Text::upgradeBuildingNow));
    m_nextMsgLabel->setString(textFor(isNew() ? building().description : building().tip));
    // updateParasInfo shows again only the rows it fills, so they must be hidden before
    // showBenefits.
    for (auto& row : m_gains) row.node->setVisible(false);
    showBenefits();
    m_mainNode->setOpacity(0);
    m_mainNode->runAction(actions::fadeIn(0.5f));
    observe(News::buildingsChanged, &BuildUpgradeView::updateInfo);
    everySecond(&BuildUpgradeView::showStep);
    return true;
}

void BuildUpgradeView::bindLayout(LayoutBinder& layout) {
    for (int number = 1; auto& row : m_gains) {
        layout.member(fmt::format("m_para{}Node", number), row.node);
        layout.member(fmt::format("m_para{}Name", number), row.name);
        layout.member(fmt::format("m_para{}Num", number), row.now);
        // The count goes up only here, after the last of a row's four names, so m_para1Node
        // belongs with m_next1Num.
        layout.member(fmt::format("m_next{}Num", number++), row.increase);
    }
    layout.members(BY_NAME(m_mainNode, m_infoList, m_iconList, m_arrowNode, m_lArrow, m_rArrow, m_upBtn, m_instantBtn,
                           m_nameLabel, m_lvLabel, m_nextLvLabel, m_nextLabel, m_nextMsgLabel, m_unlockLable, m_timeLabel,
                           m_upBtnMsgLabel, m_btnMsgLabel, m_inBtnGoldNum));
    layout.handler("onCreateOrUpClick", this, &BuildUpgradeView::onCreateOrUpClick);
    layout.handler("onInstantClick", this, &BuildUpgradeView::onInstantClick);
}

void BuildUpgradeView::onEnter() {
    hud().showResourceBar(true);
    // A new building stands in the scene as a temporary one only while this view is entered;
    // onExit takes it away under the same condition.
    if (auto* scene = BuildingScene::shown(); scene && isNew()) scene->showTmpBuild(m_pos, m_id);
    updateInfo();
}

void BuildUpgradeView::onExit() {
    hud().showResourceBar(false);
    if (auto* scene = BuildingScene::shown(); scene && isNew()) scene->hideTmpBuild(m_pos);
}

int BuildUpgradeView::type() const { return isNew() ? m_id : FunBuildController::typeOfKey(m_id); }

FunBuildInfo BuildUpgradeView::building() const { return isNew() ? FunBuildInfo::planned(m_id, m_pos) : ground().building(m_id); }

// Works out the step anew, as time and price change while the view is open. The list of
// requirements is not touched here; updateInfo rebuilds it.
void BuildUpgradeView::showStep() {
    m_step = BuildingStep(building());
    m_timeLabel->setString(CC_SECTOA(m_step.seconds));
    showGoldPrice(m_inBtnGoldNum, m_step.instantGold);
    // Only missing buildings forbid it: for a busy queue the button has an answer.
    m_upBtn->setEnabled(m_step.canFinishAtOnce);
    m_instantBtn->setEnabled(m_step.canFinishAtOnce);
}

void BuildUpgradeView::updateInfo() {
    constexpr float left = 30, rowHeight = 46;
    auto shown = building();
    m_nameLabel->setString(textFor(shown.name));
    if (!isNew()) showLevel(shown.level);
    // Must come before the rows, which are made from the requirements in m_step.
    showStep();

    ListRows rows;
    for (auto& requirement : m_step.requirements | std::views::reverse) {
        auto* row = UpgradeCell::create(requirement, false);
        if (!row) continue;
        row->setTouchNode(m_infoList, m_id, RequirementRow::Building);
        row->setPosition(left, rowHeight / 2);
        rows.addNode(row, rowHeight);
    }
    m_list->show(std::move(rows));
}

void BuildUpgradeView::showLevel(int level) {
    m_lvLabel->setString(textOfBuildingLevel(level));
    m_nextLabel->setString(textFor(Text::buildingNextLevel));
    m_nextLvLabel->setString(std::to_string(level + 1));
}

void BuildUpgradeView::showBenefits() {
    // What a level opens takes precedence over its gains. A new building that opens nothing keeps
    // the description set in init.
    if (!onShowNextUnlockItem() && !isNew()) updateParasInfo();
}

void BuildUpgradeView::updateParasInfo() {
    constexpr float rowHeight = 45;
    auto gains = UpgradeRules::gainsOf(building());
    m_nextMsgLabel->setVisible(gains.empty());
    for (size_t index = 0; index < gains.size(); ++index) {
        // There may be no more gains than rows in m_gains.
        auto& row = m_gains[index];
        row.node->setVisible(true);
        // Centres the rows around 0: three gains stand at 45, 0 and -45, two at 22.5 and -22.5.
        row.node->setPositionY((float(gains.size() - 1) / 2 - float(index)) * rowHeight);
        row.name->setString(gains[index].name);
        row.now->setString(gains[index].now);
        row.increase->setString(gains[index].increase);
    }
}

// What a level opens

bool BuildUpgradeView::onShowNextUnlockItem() {
    int level = isNew() ? 1 : building().level + 1;
    auto unlocks = UpgradeRules::nextUnlocks(rowFor(type())->text("unlock_item"), level);
    if (unlocks.ids.empty()) return false;
    // Only what this very step opens is kept for start(). If a building of level 4 opens nothing
    // before level 7, the label names level 7 and m_nextUnlocks stays empty.
    if (unlocks.level == level) m_nextUnlocks = unlocks.ids;
    m_unlockLable->setString(unlocks.level == level ? textFor(Text::nextLevelOpens)
                                                    : textFor(Text::givenLevelOpens, std::to_string(unlocks.level)));
    m_nextMsgLabel->setVisible(false);

    m_iconList->setContentSize({UnLockItemCell::width * float(unlocks.ids.size()), m_iconList->getViewSize().height});
    for (auto& id : unlocks.ids) {
        auto* cell = UnLockItemCell::create(type(), id);
        // The number of cells so far gives the position, so a second call would add the same cells
        // behind the first ones.
        cell->setPosition(UnLockItemCell::width * float(m_unlockCells.size()), 10);
        m_iconList->addChild(cell);
        m_unlockCells.emplace_back(cell);
    }
    m_arrowNode->setVisible(m_unlockCells.size() > 1);
    turnPage(0);
    return true;
}

void BuildUpgradeView::onTouchEnded(Touch* touch) {
    constexpr int shortestSwipe = 10;
    if (m_unlockCells.empty()) return;
    int way = int(touch->getLocation().x - touch->getStartLocation().x);
    // A finger that moved 11 to the left turns to the next page, 11 to the right to the previous
    // one. Up to 10 either way counts as a tap, which shows the tip of the current cell if it ends
    // there.
    if (std::abs(way) > shortestSwipe) turnPage(way < 0 ? 1 : -1);
    else if (auto& cell = m_unlockCells[size_t(m_page)]; isTouchInside(cell, touch)) cell->showTip();
}

void BuildUpgradeView::turnPage(int pages) {
    int last = int(m_unlockCells.size()) - 1;
    // Stops at the first and last cell. There must be at least one cell, since std::clamp needs a
    // lower bound that is not above the upper one; both callers see to that.
    m_page = std::clamp(m_page + pages, 0, last);
    m_iconList->setContentOffset({-UnLockItemCell::width * float(m_page), 0}, true);
    m_lArrow->setVisible(m_page > 0);
    m_rArrow->setVisible(m_page < last);
}

// Beginning the work

void BuildUpgradeView::onCreateOrUpClick() {
    if (!order().place(Callback::create(this, &BuildUpgradeView::onLastUp))) post(News::requirementMissed);
}

void BuildUpgradeView::onInstantClick() { order().placeAtOnce(Callback::create(this, &BuildUpgradeView::onOkInstantUp)); }

bool BuildUpgradeView::send(int gold, bool atOnce) {
    // Mind the order of the last arguments: here the 0 stands before atOnce, in startUpFunBuild
    // after it.
    if (isNew()) return city().startOpenFunBuild(m_id, m_pos, gold, 0, atOnce);
    // A standing building must be idle; if it is busy, nothing is sent and start() leaves the
    // popups open.
    return building().state == BuildingState::Idle && city().startUpFunBuild(m_id, gold, atOnce, 0);
}

void BuildUpgradeView::start(int gold, bool atOnce) {
    for (auto& id : m_nextUnlocks) deviceStore().set(id, "1");
    if (!send(gold, atOnce)) return;
    popups().removeAllPopupView();
    // Work that takes time does not release the camera here.
    if (atOnce) post(News::cameraMayReturn);
}
