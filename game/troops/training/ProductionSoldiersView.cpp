/*
 * Runs the screen where soldiers are trained or forts are built, and keeps what is chosen there.
 * The building key decides in init between the two: soldiers appear in a grid with a tab for each
 * line, forts in an arc. readBuilding fills the level and the types on offer, which addArc and
 * addGrid build upon, so it has to run first. Each choice ends in m_typeId, from which getCurArmy
 * finds the type, and showChoice then redraws the line or fort, the queue and the costs. News and
 * changed state enter through the same methods, so the choice survives a refresh.
 */
#include "game/troops/training/ProductionSoldiersView.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/battle/RoleConfig.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/CrazyParam.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/troops/ArmyController.h"
#include "game/troops/soldiers/RoomArmyMainItem.h"
#include "game/troops/soldiers/SoldierInfoView.h"
#include "game/troops/training/SoldierStrengthenView.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr auto lineKey = "ProductionSoldiersView_line";
constexpr int usualCount = 10;

/// The line of the soldiers that a quest wants trained.
std::optional<int> lineOfQuest() {
    auto* type = ArmyController::findSoldiers(CC_ITOA(TaskGuideController::share()->targetItemId));
    return type ? std::optional(type->position - 1) : std::nullopt;
}

}  // namespace

ProductionSoldiersView::~ProductionSoldiersView() { roleConfig().releaseSheets(); }

bool ProductionSoldiersView::init(int buildingKey, Mode mode) {
    m_buildingKey = buildingKey;
    m_mode = mode;
    // Must be known before readBuilding, which asks for forts or soldiers accordingly.
    m_isFort = FunBuildController::typeOfKey(buildingKey) == BuildingType::Forts;
    if (!setLayout("productionSoldierView")) return false;
    readBuilding();

    m_campNode->setVisible(!m_isFort);
    m_fortNode->setVisible(m_isFort);
    m_bottomNode->setVisible(mode == Mode::Training);
    m_orderTimeRow->setVisible(m_isFort);  // soldiers are there at once
    m_numTxt->setString(textFor(Text::youHaveAmount, ""));
    CCCommonUtils::setButtonTitle(m_trainBtn, textFor(m_isFort ? Text::constructBuilding : Text::trainSoldiers));
    m_needs = ListView::create(m_resNode);
    m_needs->setTouchEnabled(false);
    m_count = CountSlider::create(m_sliderNode);
    m_count->setRange(1, getTrainMax());
    m_count->setCount(usualCount);
    // Attached after the first count is set, so that setting it cannot play the sound of the
    // slider.
    m_count->onChange([this](int64_t) {
        playSoundEffect("slide");
        refreshTrainNumText();
    });
    if (m_isFort) addArc();
    else addGrid();

    // Each kind of change redoes only what depends on it: buildings may alter the types on offer,
    // the army and the queues alter the choice as shown, and goods and resources alter just the
    // costs.
    follow(News::freshState, &ProductionSoldiersView::onBuildingsChanged);
    refillAfter(this, StateKind::Buildings, &ProductionSoldiersView::onBuildingsChanged);
    refillAfter(this, StateKind::Army | StateKind::Queues, &ProductionSoldiersView::showChoice);
    refillAfter(this, StateKind::Goods | StateKind::Resources, &ProductionSoldiersView::refreshTrainNumText);
    everySecond(&ProductionSoldiersView::countDown);
    return true;
}

void ProductionSoldiersView::bindLayout(LayoutBinder& layout) {
    // The layout numbers its tabs from 1, so m_tabs[0] is Button_1.
    for (size_t line = 0; line < lines; ++line) {
        layout.member(fmt::format("Button_{}", line + 1), m_tabs[line]);
        layout.member(fmt::format("CheckBox_zhanwei{}", line + 1), m_tabMarks[line]);
    }
    layout.members(BY_NAME(m_campNode));
    layout.member("trainLevelDesc", m_trainLevelDesc);
    layout.member("Sprite_1", m_stoneIcon);
    layout.members(BY_NAME(m_gridNode, m_emptyNote, m_fortNode, m_arcNode, m_soldierIconNode, m_particleNode, m_fortLimitTxt,
                           m_bottomNode, m_typeName, m_numTxt, m_numValueTxt, m_infoBtn, m_newIcon));
    layout.member("tipsLab", m_tipsLab);
    layout.members(BY_NAME(m_lockTxt, m_makeResNode, m_resNode, m_sliderNode, m_trainBtn, m_orderTimeRow, m_orderTime,
                           m_cdBarNode, m_nameText, m_timeText, m_progrossBar, m_cdGoldTxt));
    layout.handler("onTrainBtnClick", this, &ProductionSoldiersView::onTrainBtnClick);
    layout.handler("onInfoBtnClick", this, &ProductionSoldiersView::onInfoBtnClick);
    layout.handler("onFortHelpClick", this, &ProductionSoldiersView::onFortHelpClick);
    layout.handler("onClearCDClick", this, &ProductionSoldiersView::onClearCDClick);
}

// The types on offer come from the highest building of the key's type, not from the very building
// that was opened, or from the data table if the city has none. The level is that of the barracks
// even for forts, as their types are locked by it. Key -1 takes the table row of the barracks and
// a fixed level of 5.
void ProductionSoldiersView::readBuilding() {
    constexpr int levelWithoutBuilding = 5;
    FunBuildInfo building(rowFor(int(BuildingType::Barracks)));
    if (m_buildingKey == -1) {
        logInfo("error m_buildingId={}", m_buildingKey);
        m_level = levelWithoutBuilding;
    } else {
        int type = FunBuildController::typeOfKey(m_buildingKey);
        auto* best = city().findHighest(type);
        building = best ? *best : FunBuildInfo(rowFor(type));
        m_level = CrazyParam::getInstance()->getRoomLevelByType(BuildingType::Barracks);
    }
    m_typeIds = army().getCreateSoldierIds(building.openArms, m_isFort);
}

/// Follows the building: a new level may open a type, and make room for more.
void ProductionSoldiersView::onBuildingsChanged() {
    // Copies the old values, since readBuilding overwrites them. Making the arc anew is worthwhile
    // only if one of them differs.
    auto before = std::pair(m_level, m_typeIds);
    readBuilding();
    if (m_isFort && before != std::pair(m_level, m_typeIds)) addArc();
    showChoice();
}

/// Adds the arc of forts. It begins at the best that is open, and stays at the one that is chosen.
void ProductionSoldiersView::addArc() {
    constexpr int iconSize = 96;
    ArcScrollView::Entries entries;
    int chosen = -1;
    for (auto& id : m_typeIds) {
        auto& type = *ArmyController::findForts(id);
        int index = int(entries.size());
        bool isLocked = m_level < type.building;
        // The ids come highest first, so the first unlocked one is the best. At level 12, with
        // types needing 20, 10 and 4, index 1 is taken. If the player had chosen the third, the
        // loop reaches it later and moves on to index 2. A chosen type that comes earlier is kept,
        // because chosen is then no longer negative.
        if (id == m_typeId || (chosen < 0 && !isLocked)) chosen = index;
        entries.emplace_back(make<ArcInfo>(index, type.getName(), type.getBodyIcon(), isLocked, iconSize));
    }
    if (entries.empty()) return;
    // With every type locked, the arc begins at the first.
    chosen = std::max(chosen, 0);
    // Set before the arc can report its selection; onArcClick then finds the same id and leaves
    // the count alone.
    m_typeId = m_typeIds[size_t(chosen)];
    m_arc = ArcScrollView::create(std::move(entries), ArcScrollType::Picker, chosen);
    m_arc->setCallback(this, &ProductionSoldiersView::onArcClick);
    m_arcNode->removeAllChildren();
    m_arcNode->addChild(m_arc);
}

void ProductionSoldiersView::addGrid() {
    // The bottom part is hidden in this mode, and the grid takes over its room: a height of 500 at
    // y 140 becomes 640 at y 0.
    if (m_mode == Mode::Strengthening) {
        auto [width, height] = m_gridNode->getContentSize();
        m_gridNode->setContentSize({width, height + m_gridNode->getPosition().y});
        m_gridNode->setPositionY(0);
    }
    m_grid = ListView::create(m_gridNode);
    m_grid->setEmptyNote(m_emptyNote);
    m_grid->onRowTap([this](int index) { onTypeClick(index); });
    for (int line = 0; line < lines; ++line) onTap(m_tabs[size_t(line)], [this, line] { onTabClick(line); });
    // The stored line is forced into 0 to 4, because it serves as an index into the tabs. onExit
    // stores it.
    m_line = std::clamp(deviceStore().integer(lineKey), 0, lines - 1);
    enterLine();
}

void ProductionSoldiersView::onEnter() {
    hud().showResourceBar(true);
    if (!m_isFort) hud().setCopyBtnVisible(true, ViewHelp::Soldiers);
    // For forts this is the first time the choice is shown, as init only builds the arc; for
    // soldiers enterLine has already shown it.
    showChoice();
}

void ProductionSoldiersView::onExit() {
    hud().showResourceBar(false);
    if (!m_isFort) deviceStore().set(lineKey, m_line);
}

int ProductionSoldiersView::getMaxFort() { return army().getMaxNumByType(Capacity::Forts); }

int ProductionSoldiersView::getTrainTime(int count) const { return getCurArmy() ? army().getTrainTime(count, *getCurArmy()) : 0; }

// A key such as "SO_title_3" is split into three parts and gives the tab at index 2. Shorter keys
// are padded so that parts[2] exists, and the number is held within 1 to 5. Keys that name neither
// a title nor a type mean the train button, or null while it is disabled.
Node* ProductionSoldiersView::getGuideNode(std::string_view key) const {
    auto parts = CCCommonUtils::splitString(key, "_");
    parts.resize(3);
    if (parts[1] == "title") return m_tabs[size_t(std::clamp<int64_t>(integerOf(parts[2]), 1, lines) - 1)];
    if (parts[1] == "type") return m_grid;
    return m_trainBtn->isEnabled() ? m_trainBtn.get() : nullptr;
}

// Puts the count back to 10 as well, so anything that merely refreshes the screen should call
// showChoice instead.
void ProductionSoldiersView::setChoseIdx(const std::string& typeId) {
    m_typeId = typeId;
    m_count->setCount(usualCount);
    showChoice();
}

void ProductionSoldiersView::setChoseUpIdx(const std::string& typeId) {
    // Comes first because getCurArmy below reads the id that it sets.
    setChoseIdx(typeId);
    auto* type = getCurArmy();
    if (!type || m_mode != Mode::Strengthening) return;
    if (barracksLevel() < type->building)
        YesNoDialog::showYesDialog(textFor(Text::soldiersNeedBarracksLevel, CC_ITOA(type->building)));
    else openPopup(SoldierStrengthenView::create(type));
}

/// Lists the soldiers of the line, and brings the best of them into view.
void ProductionSoldiersView::enterLine() {
    m_lineIds.clear();
    for (auto& [id, type] : state().armyList) {
        // Ordinary types are listed even before the building offers them, whereas special ones
        // appear only once it does.
        bool isOffered = specialOf(type) == 0 || std::ranges::count(m_typeIds, id) > 0;
        if (isOffered && type.position == m_line + 1) m_lineIds.push_back(id);
    }
    // Sorting has to precede the reveal below, which uses the position in m_lineIds as the row
    // number.
    sortByUnlockLevel(m_lineIds);
    setChoseIdx(bestTypeOfLine());
    if (auto chosen = std::ranges::find(m_lineIds, m_typeId); chosen != m_lineIds.end())
        m_grid->reveal(int(chosen - m_lineIds.begin()));
}

// Takes the highest rank that is open: of ranks 1 to 4 with 3 open, it picks 3. Types with a
// building level of 0 are exempt from that limit. Between equal ranks the earlier one in the list
// stays, and "0" is returned if none qualifies.
std::string ProductionSoldiersView::bestTypeOfLine() const {
    std::string best = "0";
    int bestRank = -1, openRank = GlobalData::getMaxRankLevel();
    for (auto& id : m_lineIds) {
        auto& type = *ArmyController::findSoldiers(id);
        if (int rank = rankOf(type); rank > bestRank && (rank <= openRank || type.building == 0)) {
            best = id;
            bestRank = rank;
        }
    }
    return best;
}

void ProductionSoldiersView::showChoice() {
    if (m_isFort) showFort();
    else showLine();
    showQueue();
    refreshTrainNumText();
}

void ProductionSoldiersView::showLine() {
    bool strengthens = m_mode == Mode::Strengthening;
    m_stoneIcon->setVisible(strengthens);
    m_trainLevelDesc->setString(strengthens ? textFor(Text::yourStone, CC_CMDITOA(state().resourceInfo.stone))
                                            : textFor("soldier_type_info_" + CC_ITOA(m_line)));
    for (int line = 0; line < lines; ++line) {
        m_tabMarks[size_t(line)]->setVisible(line == m_line);
        // The tab that the quest wants is pointed out only while another line is open.
        if (line != m_line && line == lineOfQuest()) TaskGuideController::share()->addForTaskGuide(m_tabs[size_t(line)]);
    }
    m_grid->setScrollEnabled(!GuideController::share()->isInTutorial());
    m_grid->show<RoomArmyMainItem>(m_lineIds, RoomArmyMainItem::Purpose::Training, strengthens ? std::string() : m_typeId);
}

void ProductionSoldiersView::showFort() {
    int64_t built = army().getTotalFortNum(), most = getMaxFort();
    m_fortLimitTxt->setString(textFor(Text::trapCountOnWall, CC_CMDITOA(built), CC_CMDITOA(most)));
    // An order is limited both by the room left and by the largest order: 970 of 1000 built leaves
    // 30, while 500 built still gives 100.
    m_count->setRange(1, std::min<int64_t>(most - built, getTrainMax()));
    // Emptied at each refresh, or the flames would pile up; it also puts out the fire when a
    // locked type is chosen.
    m_particleNode->removeAllChildren();
    auto* type = getCurArmy();
    if (!type) return;
    showIcon(m_soldierIconNode, type->getBodyIcon(), 200);
    if (m_level >= type->building) addFortFire(m_particleNode);
}

void ProductionSoldiersView::onTabClick(int line) {
    playSoundEffect("currency");
    // The new line is stored before enterLine reads it. Tapping the open tab again keeps the
    // chosen type and count, yet the guide still hears of the tap.
    if (std::exchange(m_line, line) != line) enterLine();
    tellGuide("SO_title_" + CC_ITOA(line + 1));
}

void ProductionSoldiersView::onTypeClick(int index) {
    auto id = m_lineIds[size_t(index)];
    if (m_mode == Mode::Strengthening) return setChoseUpIdx(id);
    setChoseIdx(id);
    // The guide moves on only for a type that the barracks can already train.
    if (auto* type = getCurArmy(); type && type->building <= barracksLevel()) tellGuide("SO_type");
}

/// Takes the fort that is chosen in the arc. The arc also tells of it when it is made anew: the number that the player has chosen
/// stays then.
void ProductionSoldiersView::onArcClick() {
    auto& id = m_typeIds[size_t(m_arc->getSelectedId())];
    if (id != m_typeId) setChoseIdx(id);
}

void ProductionSoldiersView::onInfoBtnClick() {
    if (GuideController::share()->isInTutorial()) return;
    openPopup(SoldierInfoView::create(getCurArmy(), m_buildingKey));
    // Looking at the details settles the mark of a new type: its id is remembered and the icon
    // goes.
    if (!m_newIcon->isVisible()) return;
    remember(m_typeId, std::string());
    m_newIcon->setVisible(false);
}

void ProductionSoldiersView::onFortHelpClick() { openPopup(TipsView::create(textFor(Text::trapsExplained))); }

void ProductionSoldiersView::onHelpClick() { YesNoDialog::showYesDialog(textFor(Text::trainingExplained)); }
