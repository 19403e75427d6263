#include "game/items/use/UseCDToolView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/City.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/troops/ArmyController.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr int freeSpeedUp = 0;  // in place of an item's id

bool isConstruction(const QueueInfo* queue) {
    return queue && (queue->type == QueueType::Building || queue->type == QueueType::VillageBuilding);
}

int64_t wholeSecondsOf(const QueueInfo& queue) {
    auto span = int64_t(queue.updateTime - queue.startTime);
    if (!isConstruction(&queue)) return span;
    auto& building = city().getFunbuildById(intOf(queue.key));
    if (building.state == BuildingState::Demolishing) return building.destroyTime;
    auto byTable = int64_t(double(building.time) / (1 + CCCommonUtils::getEffectValueByNum(Effect::BuildingSpeed) / 100));
    return queue.startTime > 0 ? std::max(byTable, span) : byTable;  // the work may have begun with a lesser bonus
}

/// The most seconds that one of some items saves without ending a wait; 0 when each would end it.
int64_t longestBelow(int64_t wait, const std::vector<int>& items) {
    int64_t longest = 0;
    for (int id : items)
        if (int64_t saved = toolOf(id).getSpeedUpSeconds(); saved < wait) longest = std::max(longest, saved);
    return longest;
}

/// The last minutes of a building's work cost nothing.
class FreeCell : public UseToolCell {
public:
    void setData(int queueId, ItemOffers* view) {
        m_queueId = queueId;
        m_view = view;
        m_nameLabel->setString(textFor(Text::freeSpeedUp));
        m_des2Label->setString(textFor(Text::lastMinutesAreFree));
        m_buyNode->setVisible(false);
        showIcon(m_picNode, "free_icon.png", 80);
        CCCommonUtils::setButtonTitle(m_useBtn, textFor(Text::freeNow));
        everySecond(&FreeCell::showLock);
    }

private:
    void showLock() {
        int64_t untilFree = QueueProgress(QueueController::findQueue(m_queueId)).secondsLeft - state().freeSpdT;
        m_useBtn->setEnabled(untilFree <= 0);
        m_lockNode->setVisible(untilFree > 0);
        m_desLabel->setString(untilFree > 0 ? textFor(Text::freeSpeedUpIn, CC_SECTOA(untilFree)) : "");
    }

    int m_queueId = 0;
};

}  // namespace

bool UseCDToolView::init(const std::string& key, int kind, std::optional<Times> givenTimes) {
    m_key = key;
    m_kind = kind;
    m_givenTimes = givenTimes;
    if (!setLayout("UseCDToolView")) return false;
    setTitleName(textFor(kind == PlainList ? Text::itemsTitle : Text::speedUp));
    m_adviceBtn->setVisible(kind != PlainList);

    if (kind == PlainList) {
        giveListRoomOf(m_progressBarNode);
    } else {
        m_totalTime = std::max<int64_t>(getTotalTime(), 1);
        everySecond(&UseCDToolView::onEnterFrame);
    }
    m_list = ListView::create(m_infoList);
    refreashData();

    observe("msg_refreash_tool_data", &UseCDToolView::refreashData);
    observeEvent("msg_refreash_tool_data", &UseCDToolView::refreashData);
    refillAfter(this, StateKind::Goods, &UseCDToolView::refreashData);
    observe("msg_change_alliance_team_arrive_time", &UseCDToolView::onArrivalChanged);
    return true;
}

void UseCDToolView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_progressBarNode, m_bar, m_timeLabel, m_adviceBtn));
    layout.handler("Btnjiasu_tiaozhuan", this, &UseCDToolView::showAdvice);
}

Node* UseCDToolView::getGuideNode(std::string_view) {
    auto* first = m_list->rowAt<UseToolCell>(0);
    return first ? first->getGuideNode() : m_list.get();
}

// The wait

QueueInfo* UseCDToolView::queue() const { return QueueController::findQueue(m_kind); }

int64_t UseCDToolView::getTotalTime() const {
    if (m_kind != March) return queue() ? wholeSecondsOf(*queue()) : 0;
    if (m_givenTimes) return int64_t(m_givenTimes->end - m_givenTimes->start);
    auto* march = world().findMarch(m_key);
    return march ? int64_t(march->endTime - march->startTime) / 1000 : 0;
}

int64_t UseCDToolView::getTimeLeft() const {
    if (m_kind == Training) {
        auto training = state().trainList.find(state().currentTrainId);
        return training == state().trainList.end() ? 0 : int64_t(secondsUntil(training->second->end));
    }
    if (m_kind != March) return QueueProgress(queue()).secondsLeft;
    if (m_givenTimes) return int64_t(m_givenTimes->end) - gameTime();
    auto* march = world().findMarch(m_key);
    return march ? int64_t(secondsUntil(march->endTime)) : 0;
}

void UseCDToolView::onEnterFrame() {
    int64_t left = std::max<int64_t>(getTimeLeft(), 0);
    m_bar->setPercent(100 - 100 * float(left) / float(m_totalTime));
    m_timeLabel->setString(CC_SECTOA(left));
    if (left > 0 && left <= m_longestShort) post("msg_refreash_tool_data");
    if (left > 0 || m_kind == Training) return;
    runAction(actions::call([this] { leaveView(this); }));  // not while the view opens
}

/// The news are about any march of a rally.
void UseCDToolView::onArrivalChanged(const Dictionary& news) {
    if (news.text("uuid") != m_key || !m_givenTimes) return;
    int64_t arrival = news.integer64("et") / 1000;
    m_givenTimes->end = arrival != 0 ? double(state().changeTime(arrival)) : 0;
}

void UseCDToolView::showAdvice() { openPopup(PromoteInfoView::create(PromoteInfoView::SpeedUps)); }

// The items

void UseCDToolView::refreashData() {
    constexpr int specialItems = 1;
    auto items = m_kind == PlainList ? itemsAtHand(specialItems, intOf(m_key)) : speedUps();
    m_longestShort = longestBelow(getTimeLeft(), items);
    ListRows rows;
    if (isConstruction(queue())) rows.add<FreeCell>(m_kind, this);
    rows.addAll<UseToolCell>(items, this);
    m_list->show(std::move(rows));
}

/// Of the items that would end a queue's wait only the first is for sale, and none once the player has one.
std::vector<int> UseCDToolView::speedUps() const {
    int64_t left = getTimeLeft();
    bool isCovered = false;
    std::vector<int> ids;
    for (int id : itemsAtHand(ToolType::SpeedUp, m_kind == March ? SpeedUp::Marches : SpeedUp::All)) {
        auto& item = toolOf(id);
        bool isNeeded = item.getSpeedUpSeconds() < left || !std::exchange(isCovered, true);
        if (isNeeded || item.getCNT() > 0 || m_kind == March) ids.push_back(id);
    }
    return ids;
}

void UseCDToolView::onClickUseBtn(int itemId) {
    CCSafeObject<UseCDToolView> alive = this;  // using the item may close the view
    playSoundEffect("determine");
    tellGuide("UCT_go");
    if (itemId != freeSpeedUp && toolOf(itemId).getCNT() < 1) {
        buyAndUse(itemId, purposeOf(itemId), Text::askToBuyMissing);
    } else if (onUseTool(itemId) && queue()) {
        playSoundEffect("currency");
        goBack();
    }
}

void UseCDToolView::onClickBuyBtn(int itemId) { buyAndUse(itemId, purposeOf(itemId), m_kind == March ? Text::askToBuyItem : ""); }

/// The player may have left the view when the item is there, and the wait may be over before he has agreed to the price.
ItemPurpose UseCDToolView::purposeOf(int itemId) {
    auto use = [this, kept = Ref(this), itemId] {
        bool isUsed = onUseTool(itemId);
        refreashData();
        return isUsed;
    };
    auto check = [this, kept = Ref(this)] { return m_kind == PlainList || SpeedUp::checkNeeded(double(getTimeLeft())); };
    return {.use = use, .check = check};
}

/// Says whether it came to that.
bool UseCDToolView::onUseTool(int itemId) {
    switch (m_kind) {
        case Training: return false;
        case March: MarchRequests::afterMarchSpeedUp(m_key, itemId); return true;
        case PlainList: {
            Waiting waiting;
            tools().useTool(itemId);
            playSoundEffect("currency");
            goBack();
            return true;
        }
        default: return speedUpQueue(itemId);
    }
}

bool UseCDToolView::speedUpQueue(int itemId) {
    int key = intOf(m_key);
    auto item = itemId == freeSpeedUp ? "" : std::to_string(itemId);
    switch (queue() ? queue()->type : QueueType::Sweep) {
        case QueueType::Building:
        case QueueType::VillageBuilding: return city().costCD(key, item, 0, 0);
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4:
        case QueueType::Fort:
        case QueueType::Healing: return army().costCD(key, item);
        case QueueType::Research: return academy().costCD(key, item);
        case QueueType::Forging:
        case QueueType::Material: return queues().speedUpWithItem(queue()->key, item, SpeedUpFor::Making);
        default: return false;
    }
}
