/*
 * Shows a row of skills that cost win points and, while the speed-up skill is chosen, the marches
 * it can hurry. A tapped cell opens a view, asks a question or does neither, and then posts its
 * skill id. The view hears that news, stores the choice and redraws both lists. The points are
 * compared with the price at drawing, at the question and again after the answer, so each step
 * goes by the balance of its own moment. News about queues or points redraws without a tap.
 */
#include "game/items/use/UseCKFSkillView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/BuildQueueView.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/texts/Names.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/TextColors.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/WinPointSkill.h"
#include "game/world/News.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace WinPointSkill;

namespace {

bool canAfford(int skill) { return player().winPoint >= rowFor(skill)->integer("skill_point"); }
ToolInfo& itemOfSkill(int skill) { return toolOf(rowFor(skill)->integer("item_id")); }

/// Shows the city where the skill has moved it at random.
void successCallBack(const Dictionary* params) {
    int point = params->integer("point");
    // A reply that names no point, or one that is no tile index, moves nothing on the screen.
    if (!params->has("point") || !world().isTileIndex(point)) return;
    moveOwnCity(point);
    // The map view may not be open. The city has been moved by then either way, and only the
    // picture of it is passed over.
    if (auto* map = WorldMapView::instance()) map->onCityMoveCallback(point);
}

// Only the random move needs the reply, since the new place is learnt from it. The other skills
// are sent without a callback from here.
void spendPoints(int skill) {
    auto* command = new WinPointsUseCommand(skill);
    if (skill == RandomMove) sendAndThen(command, successCallBack);
    else command->sendAndRelease();
}

/// Uses a skill. A player who is short of points pays with the item that it stands for, as the question has told him.
void sureToUsePoint(int skill) {
    auto& item = itemOfSkill(skill);
    Waiting waiting;
    // Judged anew, since the balance may have changed while the question stood. With a price of 50
    // and 40 points the question named the item, but if there are 60 points by now, points are
    // spent and the item is kept.
    if (canAfford(skill)) spendPoints(skill);
    else if (!useInItsOwnWay(item)) tools().useTool(item.itemId);
}

void askToUse(int skill) {
    auto& item = itemOfSkill(skill);
    // The warning needs both to be missing: enough points and at least one item. Either of them
    // alone leads to a question.
    if (!canAfford(skill) && item.getCNT() < 1)
        return CCCommonUtils::flyWarning(textFor(Text::neitherPointsNorItem, item.getName()));
    auto* question = canAfford(skill) ? Text::askToUseItem : Text::askForItemInstead;
    // Only the id is captured, so sureToUsePoint looks up the item and the price afresh.
    YesNoDialog::show(textFor(question, item.getName()), [skill] { sureToUsePoint(skill); });
}

// A march that the world doesn't know still counts as long as its queue has time left, because
// only a march that is found can be ruled out by its state.
bool isMarchToSpeedUp(const QueueInfo& queue) {
    auto* march = world().findMarch(queue.uuid);
    return QueueType::isMarch(queue.type) && QueueProgress(&queue).secondsLeft > 0 &&
           !(march && march->stateType == MarchState::BeyondHelp);
}

class UseCKFSkillCell : public ListRow {
public:
    UseCKFSkillCell() { setLayout("UseCKFSkillCell"); }

    void setData(const std::string& skillId, int chosen) {
        m_skill = intOf(skillId);
        showIcon(m_icon, CCCommonUtils::getIcon(rowFor(skillId)->text("item_id")), 76);
        m_chosenMark->setVisible(m_skill == chosen);
        m_name->setString(itemOfSkill(m_skill).getName());
        m_numTxt->setString(rowFor(skillId)->text("skill_point"));
        m_numTxt->setColor(canAfford(m_skill) ? white : missingColor);
    }

    void onTapped() override {
        // Copied because replaceAllViews may take down the view that holds this cell, and the news
        // at the end still needs the id.
        int skill = m_skill;
        // A move needs a place, so the player goes on in another view and no question is asked
        // here.
        if (skill == Move) {
            replaceAllViews([] { openFullView(MoveCityPopUpView::create(MoveCityType::City, Move)); });
        } else if (skill == RandomMove || skill == Protection) {
            askToUse(skill);
        }
        // Posted for each skill, even one for which nothing was done above: the speed-up skill
        // depends on it to have its marches shown.
        post(News::fightSkillTapped, boxed(std::to_string(skill)));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_icon, m_chosenMark, m_name, m_numTxt)); }

    int m_skill = 0;
    CCSafeObject<Node> m_icon, m_chosenMark;
    CCSafeObject<Label> m_name, m_numTxt;
};

}  // namespace

bool UseCKFSkillView::init() {
    if (!setLayout("UseCKFSkillView")) return false;
    closeOnTapOutside(m_clickArea);
    onTap(m_speedArea, [] {});  // a tap there is not one beside the view
    m_skills = ListView::create(m_listContainer, ScrollDirection::Horizontal);
    m_skills->setScrollMarks(m_sprL, m_sprR);
    m_queues = ListView::create(m_list);

    fillBy(&UseCKFSkillView::refreshData);
    observe(News::fightSkillTapped, &UseCKFSkillView::cellClick);
    // Queue changes redraw only the marches. A change of points goes to refreshData, since it also
    // alters the total and the colours of the prices.
    refillAfter(this, StateKind::Queues, &UseCKFSkillView::refreshQueue);
    observe(News::workTimeUp, &UseCKFSkillView::refreshQueue);
    observe(News::winPointsChanged, &UseCKFSkillView::refreshData);
    return true;
}

void UseCKFSkillView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_clickArea, m_speedNode, m_speedArea, m_list, m_sprL, m_sprR, m_numTxt));
    layout.handler("onCloseBtnClick", this, &UseCKFSkillView::closeSelf);
}

void UseCKFSkillView::refreshData() {
    m_numTxt->setString(CC_CMDITOA(player().winPoint));
    m_skills->show<UseCKFSkillCell>(groupFor("wb_skill")->keys(), m_chosen);
    refreshQueue();
}

void UseCKFSkillView::cellClick(const std::string& skillId) {
    m_chosen = intOf(skillId);
    // Must come before refreshData, which ends in refreshQueue, and that reads the visibility to
    // decide whether to list the marches.
    m_speedNode->setVisible(m_chosen == SpeedUp);
    refreshData();
}

void UseCKFSkillView::refreshQueue() {
    // A hidden list is left as it is. cellClick fills it when it shows the node.
    if (m_speedNode->isVisible()) initQueueData();
}

void UseCKFSkillView::initQueueData() {
    constexpr float rowHeight = 67;
    ListRows rows;
    for (auto& [qid, queue] : state().allQueuesInfo) {
        // Null stands for a queue that isn't to be sped up as well as for a row that couldn't be
        // made, so one test skips both.
        auto* row = isMarchToSpeedUp(queue) ? BuildQueueView::create(qid, queue.type, BuildQueueView::Pays::WinPoints) : nullptr;
        if (!row) continue;
        row->setTag(qid);
        // Tied to the height of the row: 67 - 4 = 63, so a new height moves the row along.
        row->setPosition(10, rowHeight - 4);
        rows.addNode(row, rowHeight);
    }
    // Shown even when there are no rows, so that marches which have ended leave the list.
    m_queues->show(std::move(rows));
}
