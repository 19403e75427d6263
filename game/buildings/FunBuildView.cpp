/*
 * Fills the popup that describes one building: its picture, name, level, description and a list of
 * rows about it. The view keeps the building's key and looks the record up again on each refresh,
 * so a building that has gone meanwhile leaves the old text standing. Facts turns a record into
 * rows, figures first and then the rows that have none, and the view hands these to its list. The
 * methods at the end cancel the work in the building by way of the queue id in m_qid, which is
 * cleared once that work is found to have ended.
 */
#include "game/buildings/FunBuildView.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/PlayersBuild.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/EmbassyRoom.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/upgrade/BuildMoreInfoView.h"
#include "game/buildings/upgrade/BuildResCell.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"
#include "game/buildings/upgrade/UpgradeCell.h"
#include "game/castle/CrazyParam.h"
#include "game/common/Bonuses.h"
#include "game/common/HighestLevels.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/army/Soldiers.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <ranges>

using namespace engine;

namespace {

/// The rows about a building, from the top.
class Facts {
public:
    // The rows are complete when the constructor returns, and the order of the two calls is their
    // order in the list. Only a reference to the building is kept, so the record must outlive this
    // object.
    explicit Facts(const FunBuildInfo& building) : m_building(building) {
        NextLevelBenefits next(building);
        addNumbers(next);
        addOpened(next);
    }

    ListRows rows;

private:
    using Row = NextLevelBenefits::Row;

    // A type with a case of its own chooses its figures here, and any figures among the rows of
    // `next` are then left out. Other types show their listed figures, or those of `next` when
    // none are listed.
    void addNumbers(const NextLevelBenefits& next) {
        switch (m_building.type) {
            case BuildingType::Main:
                add(Text::outputOfVillages, int64_t(m_building.para4), Row::Percentage);
                if (!m_building.paras.empty()) add(Text::taxesPerCollection, m_building.para1);
                return;
            case BuildingType::Hospital: return add(Text::hospitalBedsTotal, army().getMaxNumByType(Capacity::Wounded));
            case BuildingType::WarHall: return add(Text::alliedSoldiersPerRally, parameter(1), Row::Plain);
            case BuildingType::Embassy:
                add(Text::minutesPerHelp, m_building.para2);
                add(Text::helpsByAllies, m_building.para1);
                return add(Text::embassyReinforcements, embassyRoom(), Row::Plain);
            case BuildingType::Storehouse: return addProtected();
            case BuildingType::Stone: return addMarchSize();
            case BuildingType::Iron: return add(Text::militiaPerCall, int64_t(m_building.para4));
            default: {
                auto listed = NextLevelBenefits::listedFigures(m_building);
                return addFigures(listed.empty() ? next.rows : listed);
            }
        }
    }
    void addProtected() {
        addRow(UpgradeTitleCell::create(textFor(Text::safeFromPlunder)));
        // Each resource comes with the number of the building's parameter that holds its figure. A
        // parameter that the building lacks counts as 0.
        for (auto [resource, number] : ResourceIncome::guarded())
            addRow({.name = CCCommonUtils::getResourceNameByType(resource),
                    .value = ResourceIncome::safeFromPlunder(double(parameter(number))),
                    .resource = resource});
    }
    void addMarchSize() {
        add(Text::musterYardMarchSize, troops().getMaxSoilder(), Row::Plain);
        if (isPlayersBuild()) return;
        auto& settings = city().settings;
        // Spells out the sum as text; the total in the row above comes from the troops controller.
        // With 2 per lord level, level 10, a base of 100, para1 of 50, 20 percent and 30 more it
        // reads "(2 * 10 + 100 + 50) * (1 + 20%) + 30", which makes 234.
        auto* formula = Label::create(
            fmt::format("({} * {} + {} + {}) * (1 + {}%) + {}", settings.marchSizePerLordLevel, player().level,
                        settings.marchSize, m_building.para1, CCCommonUtils::getEffectValueByNum(Effect::MarchSizePercent),
                        CCCommonUtils::getEffectValueByNum(Effect::MarchSize)),
            22);
        // Puts the origin at the lower left corner, so that the position given by addRow is where
        // the text begins.
        formula->setAnchorPoint({0, 0});
        addRow(formula);
    }
    void addFigures(const std::vector<Row>& figures) {
        // Goes from the last row to the first. Of a, b and c from `next`, where only b has no
        // value, this adds c and then a, and addOpened adds b.
        for (auto& row : figures | std::views::reverse)
            if (row.value) addRow(row);
    }
    // Tests the opposite of addFigures, so a row of `next` is never added by both.
    void addOpened(const NextLevelBenefits& next) {
        for (auto& row : next.rows | std::views::reverse)
            if (!row.value) addRow(row);
    }

    void add(const char* name, int64_t value, Row::Kind kind = Row::Capacity) {
        addRow({.name = textFor(name), .value = value, .kind = kind});
    }
    void addRow(const Row& row) { addRow(BuildResCell::create(row)); }
    void addRow(Node* row) {
        constexpr float indent = 30, height = 46;
        // A null row adds nothing and takes up no height, so callers pass on what they have
        // created without a check.
        if (!row) return;
        row->setPosition(indent, 0);
        rows.addNode(row, height);
    }
    // The check comes first because at() throws for a number that is not in the map.
    int64_t parameter(int number) const { return m_building.paras.contains(number) ? integerOf(m_building.paras.at(number)) : 0; }

    const FunBuildInfo& m_building;
};

/// What stands in the list of a building that has no rows.
const char* noticeFor(const FunBuildInfo& building) {
    // A level above the highest counts as highest too, and this notice goes before the one for the
    // type.
    bool isHighest = building.level >= highestBuildingLevel();
    return isHighest ? Text::buildingHasHighestLevel : NextLevelBenefits::noticeOfNone(building.type);
}

// Each direct child fades up to the opacity it had before, so one at 128 ends at 128 and not at
// 255. Call it once: a second call during the fade would take the opacity reached so far as the
// goal.
void fadeInAll(Node* node) {
    for (auto& child : node->getChildren()) {
        int opacity = child->getOpacity();
        child->setOpacity(0);
        child->runAction(actions::fadeTo(0.5f, opacity));
    }
}

}  // namespace

bool FunBuildView::init(int buildingKey) {
    m_buildingKey = buildingKey;
    // The layout has to be set before the list is made, because bindLayout is what fills
    // m_infoList, m_noticeLabel and m_listBox.
    if (!city().find(buildingKey) || !setLayout("ResBuildView02")) return false;
    m_qid = QueueController::idOf(queues().findWorkOn(buildingKey));
    m_list = ListView::create(m_infoList);
    m_list->setBounceable(false);
    m_list->setEmptyNote(m_noticeLabel);
    m_list->setBoard(m_listBox);
    m_list->setScrollMarks(nullptr, findNode("moreRows"));
    showPicture();
    fadeInAll(m_mainNode);
    fillBy(&FunBuildView::updateInfo);
    // Runs updateInfo again when the research data have been read, which completes a refresh that
    // stopped for want of them.
    observe(News::researchReadForBuildings, &FunBuildView::updateInfo);
    return true;
}

void FunBuildView::updateInfo() {
    auto* found = city().find(m_buildingKey);
    if (!found) return;
    auto& building = *found;
    m_nameLabel->setString(textFor(building.name));
    m_lvLabel->setString(textOfBuildingLevel(building.level));
    m_nextMsgLabel->setString(textFor(building.description));
    if (building.type == BuildingType::Research) {
        // The name, level and description are already in place here. The notice and the rows wait
        // for the next call, which the news observed in init brings about.
        if (!state().scienceInfo.serverLoaded) return (new ScienceDataInitCommand_2)->sendAndRelease();
        // Research may be under way without having been found by the building's key, so any busy
        // research queue is taken then.
        if (!m_qid) m_qid = QueueController::idOf(queues().findBusy(QueueType::Research));
    }
    m_noticeLabel->setString(textFor(noticeFor(building)));
    // The temporary Facts lives until show returns, so its rows can be moved out instead of
    // copied.
    m_list->show(std::move(Facts(building).rows));
}

void FunBuildView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode, m_yulantu, m_nameLabel, m_lvLabel, m_nextMsgLabel, m_infoList, m_noticeLabel));
    layout.member("listBox", m_listBox);
    layout.handler("onMoreClick", this, &FunBuildView::onMoreClick);
}

void FunBuildView::onEnter() { hud().showResourceBar(true); }

void FunBuildView::showPicture() {
    int type = FunBuildController::typeOfKey(m_buildingKey);
    auto* picture = CCLoadSprite::createSprite(CrazyParam::getInstance()->roomPictureOf(type));
    CCCommonUtils::fitContainerSizeAndAddChild(m_yulantu, picture, CCCommonUtils::Fit::Stretched);
}

void FunBuildView::onMoreClick() { openPopup(BuildMoreInfoView::create(m_buildingKey)); }

// For buttons that the layout does not have

namespace {

// Types without a case of their own share the general text, and the four training queues share
// one.
const char* endOfWork(int queueType) {
    switch (queueType) {
        case QueueType::Building: return Text::constructionDone;
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return Text::trainingDone;
        case QueueType::Fort: return Text::trapsAreSet;
        case QueueType::Healing: return Text::healingDone;
        case QueueType::Research: return Text::researchWorkDone;
        default: return Text::workIsDone;
    }
}

}  // namespace

void FunBuildView::onYesDestroy() {
    // The popups close only if the demolition was started; otherwise the view stays open.
    if (city().startDestroyBuild(m_buildingKey)) popups().removeAllPopupView();
}

// Asks only while the work still runs. The answer may come much later, so onLastCancelQueue checks
// once more.
void FunBuildView::onFirstCancelQueue() {
    if (!tellIfWorkHasEnded())
        YesNoDialog::show(textFor(Text::askToCancelWork), Callback::create(this, &FunBuildView::onLastCancelQueue));
}

void FunBuildView::onLastCancelQueue() {
    // False means that a queue was found for m_qid, which is what allows the next line to
    // dereference it.
    if (tellIfWorkHasEnded()) return;
    queues().startCancelQueue(*m_qid);
    closeSelf();
}

// A missing queue gives true without a word. When the time is up the player is told and m_qid is
// cleared, so a later call finds no queue and stays silent.
bool FunBuildView::tellIfWorkHasEnded() {
    auto* queue = QueueController::findQueue(m_qid);
    if (!queue) return true;
    if (QueueProgress(queue).secondsLeft > 0) return false;
    CCCommonUtils::flyWarning(textFor(endOfWork(queue->type)));
    m_qid.reset();
    return true;
}
