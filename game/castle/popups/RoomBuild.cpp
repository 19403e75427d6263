/*
 * Fills a popup with one page for each building type that may be built at a position, or with a
 * single page for the building that stands there. `init` settles the types first, because the
 * pages are made from them, and gives up when nothing can be done. After that `m_type` follows the
 * page view: `update` notices a turned page, and `showPage` refreshes the rest through
 * `updateType`, which news about buildings and research also triggers. `showStep` renews `m_step`,
 * from which the time, the price, the buttons and the list of needs are drawn.
 */
#include "game/castle/popups/RoomBuild.h"

#include "engine/draw/ClippingNode.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/BuildResCell.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"
#include "game/buildings/upgrade/UpgradeCellNew.h"
#include "game/castle/CrazyParam.h"
#include "game/castle/rooms/RoomFigures.h"
#include "game/common/HighestLevels.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Network.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"
#include "game/world/tiles/menus/TileActions.h"

using namespace engine;

namespace {

/// A look into a building's room, where somebody is at work; nobody lives in a village yet.
Node* createPage(int buildingType, Size size) {
    auto* picture = CCLoadSprite::createSprite(
        buildingType == BuildingType::Village ? "room_cunzhuang.png" : CrazyParam::getInstance()->roomPictureOf(buildingType));
    Size room = picture->getContentSize();
    auto* inside = ClippingNode::create(room);
    inside->setContentSize(room);
    // Picture and worker are placed in the picture's own measures, and this scale fits them to the
    // page. Width and height are scaled apart: a picture of 400 by 200 on a page of 600 by 400 is
    // stretched by 1.5 and by 2.
    inside->setPosition(size.width / 2, size.height / 2);
    inside->setScale(size.width / room.width, size.height / room.height);
    picture->setPosition(room.width / 2, room.height / 2);
    inside->addChild(picture);

    auto* worker = buildingType == BuildingType::Village ? nullptr : CrazyParam::getInstance()->creatNewSpine(buildingType);
    if (worker) {
        constexpr float secondsToWork = 3;
        worker->setPosition(25, 20);
        inside->addChild(worker);
        RoomFigures::goToWork(worker, room.width, secondsToWork);
    }
    auto* page = Node::create();
    page->setContentSize(size);
    page->addChild(inside);
    return page;
}

/// What stands in place of the next level's benefits.
Label* createNotice(std::string_view text) {
    auto* notice = Label::create(text, 22);
    notice->setDimensions({520, 0});
    notice->setLineHeight(30);
    notice->setColor(inkColor);
    notice->setAnchorPoint({});
    return notice;
}

/// Whether the player has ordered a building at a place, and the server has yet to agree.
bool isConstructionOrdered(int position) {
    return std::ranges::any_of(state().imperialInfo, [=](auto& entry) {
        auto& building = entry.second;
        return building.pos == position && building.state != BuildingState::Idle && building.uuid.empty();
    });
}

}  // namespace

bool RoomBuild::init(int position, int villagePoint) {
    m_position = position;
    m_villagePoint = villagePoint;
    // The buildings are looked up before the layout is loaded, so a refusal costs nothing but the
    // message that the player gets.
    if (!findBuildings() || !setLayout("roomBuild.csb")) return false;

    // The lists take their places from members that `bindLayout` names, so they can only be made
    // once the layout is set.
    m_needs = ListView::create(m_needsPlace);
    m_benefits = ListView::create(m_benefitsPlace);
    m_needs->setBoard(findNode("board"));
    m_needs->setScrollMarks(nullptr, find<Node>("moreNeeds"));
    m_benefits->setScrollMarks(nullptr, find<Node>("moreBenefits"));
    for (auto& list : {m_needs, m_benefits}) list->setBounceable(false);
    showPurpose();
    addPages();

    onTap(m_buildButton, &RoomBuild::handleDialogBuildButton);
    onTap(m_instantButton, &RoomBuild::onInstantClick);
    onTap(m_previous, [this] { turnPage(-1); });
    onTap(m_next, [this] { turnPage(1); });
    observe(News::buildingsChanged, &RoomBuild::updateType);
    observe(News::researchReadForBuildings, &RoomBuild::updateType);
    everySecond(&RoomBuild::showStep);
    // The frame update is what notices a turned page, whether the player swiped it or used the
    // arrows.
    scheduleUpdate();
    return true;
}

// What may be built

bool RoomBuild::findBuildings() {
    // A key of 0 or less means that nothing stands at this position.
    int key = city().getBuildIdByPos(m_position);
    m_isNew = key <= 0;
    return m_isNew ? findConstructions() : findUpgrade(key);
}

bool RoomBuild::findUpgrade(int key) {
    auto& building = city().getFunbuildById(key);
    m_types = {building.type};
    if (building.level < highestBuildingLevel()) return true;
    CCCommonUtils::flyWarning(textFor(Text::buildingHasHighestLevel));
    return false;
}

bool RoomBuild::findConstructions() {
    if (m_villagePoint != 0) {
        m_types = {BuildingType::Village};
        // The helper returns true when it has told the player that no further village is possible,
        // hence the negation.
        return !TileActions::tellIfNoFurtherVillage();
    }
    // An unanswered order already has an entry in the state, so this is checked before the place
    // is offered for building again.
    if (isConstructionOrdered(m_position)) {
        CCCommonUtils::flyWarning(textFor(Text::orderUnderWay));
        return false;
    }
    // Villages may be built repeatedly, while another type is offered only as long as the player
    // has none. If a place allows three types and one of them stands already, two pages remain.
    for (int type : numbersIn<int>(city().orderBuild(city().getBuildByPos(m_position)), ";"))
        if (type == BuildingType::Village || city().getBuildNumByType(type) == 0) m_types.push_back(type);
    if (m_types.empty()) CCCommonUtils::flyWarning(textFor(Text::everythingHereIsBuilt));
    return !m_types.empty();
}

// What is shown

void RoomBuild::bindLayout(LayoutBinder& layout) {
    layout.member("roomName", m_name);
    layout.member("roomLv", m_level);
    layout.member("PageView_1", m_pages);
    layout.member("Button_1", m_previous);
    layout.member("Button_2", m_next);
    layout.member("jinduDes", m_pageNumber);
    layout.member("SubTitle_1", m_benefitsTitle);
    layout.member("SubTitle_2", m_needsTitle);
    layout.member("roomDes", m_description);
    layout.member("buildBtn", m_buildButton);
    layout.member("buildSpendTime", m_time);
    layout.member("buildNoTimeBtn", m_instantButton);
    layout.member("buildNoTimeSpendCoin", m_gold);
    layout.member("levelBadge", m_levelBadge);
    layout.member("Sprite_5", m_pageBadge);
    layout.member("needPanel", m_needsPlace);
    layout.member("Image_1", m_benefitsPlace);
    layout.member("Text_5", m_buildTitle);
    layout.member("Text_6", m_instantTitle);
}

/// Tells whether the screen builds or upgrades.
void RoomBuild::showPurpose() {
    // `m_isNew` is settled once in `init`, so these titles and badges need no refresh later.
    m_levelBadge->setVisible(!m_isNew);
    m_pageBadge->setVisible(m_isNew);
    m_buildTitle->setString(textFor(m_isNew ? Text::constructBuilding : Text::upgradeBuilding));
    m_instantTitle->setString(textFor(m_isNew ? Text::constructBuildingNow : Text::upgradeBuildingNow));
}

void RoomBuild::addPages() {
    for (int type : m_types) m_pages->addPage(createPage(type, m_pages->getContentSize()));
    m_pages->setScrollEnabled(m_types.size() > 1);

    int taught = GuideController::share()->getWillBuildItemId();
    // The tutorial's building goes before the target of the current task. If the chosen one is not
    // among the types, the page view stays where it is.
    auto wanted = std::ranges::find(m_types, taught > 0 ? taught : TaskGuideController::share()->targetValue);
    if (wanted != m_types.end()) m_pages->setCurrentPage(int(wanted - m_types.begin()));
    // Set here so that `onEnter` has a valid type to show and the first `update` does not take the
    // opening page for a turned one.
    m_type = m_types[size_t(m_pages->getCurrentPage())];
}

// There is no range check here: `updateType` hides the arrow that would lead past the first or the
// last page.
void RoomBuild::turnPage(int pages) { m_pages->setCurrentPage(m_pages->getCurrentPage() + pages, true); }

void RoomBuild::update(float) {
    int type = m_types[size_t(m_pages->getCurrentPage())];
    // The new type is stored before the comparison, so a turned page is refreshed once and not on
    // each frame after it.
    if (std::exchange(m_type, type) != type) showPage();
}

void RoomBuild::showPage() {
    updateType();
    // Only entering and turning a page ask for this; a refresh caused by news runs `updateType`
    // alone.
    for (auto& list : {m_needs, m_benefits}) list->scrollToStart();
}

int RoomBuild::buildingKey() const { return FunBuildController::getBuildKey(m_type, m_position); }

FunBuildInfo RoomBuild::building() const {
    // A planned building has no entry in the city yet, so its information is made up from type and
    // position. Returning a copy lets both cases share one result.
    return m_isNew ? FunBuildInfo::planned(m_type, m_position) : city().getFunbuildById(buildingKey());
}

void RoomBuild::updateType() {
    auto shown = building();
    m_name->setString(textFor(shown.name));
    m_level->setString(levelText(shown.level));
    // Pages are counted from 1 for the player: on the first of three, only the arrow to the next
    // is visible.
    int page = m_pages->getCurrentPage() + 1, pages = int(m_types.size());
    m_pageNumber->setString(shareText(page, pages));
    m_previous->setVisible(page > 1);
    m_next->setVisible(page < pages);
    m_benefitsTitle->setString(m_isNew ? textFor(Text::aboutThisBuilding)
                                       : textFor(Text::nextLevelBrings, CC_ITOA(shown.level + 1)));
    m_description->setString(m_isNew ? textFor(shown.description) : "");
    updateInfo();
    // The description got its text above, so its height can be measured here. An upgrade leaves it
    // empty and measures the benefits instead.
    if (m_isNew) letNeedsFollow(m_description->getContentSize().height);
    else updateNextInfo();
}

/// Runs each second: raids and harvests change what is missing while the player looks at it.
void RoomBuild::showStep() {
    m_step = BuildingStep(building());
    m_time->setString(CC_SECTOA(m_step.seconds));
    showGoldPrice(m_gold, m_step.instantGold);
    bool isAtWork = queues().findWorkOn(buildingKey());
    // While an order awaits its answer the buttons stay enabled, so that a tap brings up the
    // message from `tellIfOrdered`. Once a queue is at work on the building, they are disabled.
    m_buildButton->setEnabled((m_step.canStart && !isAtWork) || isOrdered());
    m_instantButton->setEnabled((m_step.canFinishAtOnce && !isAtWork) || isOrdered());
}

void RoomBuild::updateInfo() {
    // This comes first because the rows below are made from `m_step`. The second's tick renews the
    // step, but does not rebuild the list.
    showStep();
    m_needs->show(UpgradeCellNew::rowsOf(m_step.requirements, buildingKey(), false));
}

/// Shows what the next level brings, and in the HUD the resources that it takes. What it brings in the academy depends on what
/// has been researched: it is shown once the server has told of that.
void RoomBuild::updateNextInfo() {
    hud().onChangeShowRes(m_type == BuildingType::Village ? UIComponent::WoodAndFoodBars : UIComponent::CityBars);
    // The list stays empty for now. `init` observes `News::researchReadForBuildings`, which runs
    // `updateType` and so leads back here.
    if (m_type == BuildingType::Research && !state().scienceInfo.serverLoaded) {
        m_benefits->show({});
        return (new ScienceDataInitCommand_2)->sendAndRelease();
    }
    showBenefits(NextLevelBenefits(building()));
}

void RoomBuild::showBenefits(const NextLevelBenefits& benefits) {
    constexpr float left = 30, rowHeight = 40;
    if (benefits.looksAhead) m_benefitsTitle->setString(textFor(Text::nextLevelsBring));
    ListRows rows;
    // Sums up what the rows will take: a space of 10 and three cells of 40 make 130. A row without
    // a cell adds nothing.
    float height = float(benefits.space);
    for (auto& row : benefits.rows | std::views::reverse) {
        auto* cell = BuildResCell::create(row);
        if (!cell) continue;
        cell->setPosition(left, 0);
        rows.addNode(cell, rowHeight);
        height += rowHeight;
    }
    if (benefits.notice.empty()) {
        rows.addSpace(float(benefits.space));
    } else {
        auto* notice = createNotice(benefits.notice);
        // With a notice, its own height replaces the sum, since the text may wrap onto several
        // lines.
        height = notice->getContentSize().height;
        rows.addNode(notice, height);
    }
    m_benefits->show(std::move(rows));
    letNeedsFollow(height);
}

/// Moves what the building takes right below what it brings, and gives it all the room that is left.
void RoomBuild::letNeedsFollow(float benefitsHeight) {
    constexpr float gap = 14;
    // With a place 300 high and benefits of 130, the rise is 300 - 130 - 14 = 156. Benefits too
    // long for the place give 0, which is the layout's own position.
    float rise = std::max(m_benefitsPlace->getContentSize().height - benefitsHeight - gap, 0.f);
    // Only the difference from the last rise is applied. Going from 156 to 86 lowers the title by
    // 70 and shortens the list by as much; the same height again moves nothing.
    float change = rise - std::exchange(m_needsRise, rise);
    m_needsTitle->setPositionY(m_needsTitle->getPositionY() + change);
    auto [width, height] = m_needs->getContentSize();
    m_needs->setContentSize({width, height + change});
}

// Asking for a node is not a mere lookup: on a new building's page it also reports to the guide,
// whatever name is asked for.
Node* RoomBuild::getGuideNode(std::string_view name) {
    // A step that leads to this page is over: it is open.
    if (m_isNew) tellGuide(fmt::format("LI_{}", m_type));
    if (name == "build") return m_buildButton;
    return name == "imdBuild" ? m_instantButton.get() : nullptr;
}

void RoomBuild::onEnter() {
    hud().showResourceBar(true);
    // The first filling of the page happens here and not in `init`, which only prepares the pages
    // and picks the type.
    showPage();
}

// Puts back the city's bars, which `updateNextInfo` exchanges for wood and food when a village is
// upgraded.
void RoomBuild::onExit() { hud().onChangeShowRes(UIComponent::CityBars); }
