// Nothing in the game calls these: items for the work of a queue or a general's training, and items without a wait.

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/research/ScienceController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/troops/ArmyController.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int freeSpeedUp = 0;  // in place of an item's id

/// The last minutes of a building's work cost nothing.
class FreeCell : public UseToolCell {
public:
    // Dresses an ordinary item row as the free offer: it has no buy button, and a lock that is
    // checked every second.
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
        // If the last 300 seconds are free and 420 are left, the row stays locked and counts down
        // from 120. At 300 the difference is 0 and the button opens. The queue is looked up each
        // time, since it may have changed since the last tick.
        int64_t untilFree = QueueProgress(QueueController::findQueue(m_queueId)).secondsLeft - state().freeSpdT;
        m_useBtn->setEnabled(untilFree <= 0);
        m_lockNode->setVisible(untilFree > 0);
        m_desLabel->setString(untilFree > 0 ? textFor(Text::freeSpeedUpIn, CC_SECTOA(untilFree)) : "");
    }

    int m_queueId = 0;
};

/// Work in the city. The price stands on the button, and nothing more is asked.
class WorkSpeedUpView : public UseCDToolView {
protected:
    /// Lists the speed-ups. Of the items that would end the work, those behind the first are listed only if the player has them.
    std::vector<int> speedUps() const override {
        bool isCovered = false;
        auto ids = speedUpsAtHand(SpeedUp::All);
        std::erase_if(ids, [&, left = getTimeLeft()](int id) {
            auto& item = toolOf(id);
            // With 500 seconds left and items of 300, 600 and 900 in this order, 300 is needed and
            // 600 is the first to cover the rest. The exchange marks that, so 900 stays only if
            // the player owns one. Items that are too short never reach the exchange, so they
            // can't use up the mark.
            bool isNeeded = item.getSpeedUpSeconds() < left || !std::exchange(isCovered, true);
            return !isNeeded && item.getCNT() <= 0;
        });
        return ids;
    }

    // Unlike the base class, this passes no question to ask before buying.
    void onClickBuyBtn(int itemId) override { buyAndUse(itemId, purposeOf(itemId)); }
};

class QueueSpeedUpView : public WorkSpeedUpView {
public:
    bool init(const std::string& workKey, int queueId) {
        // Both values are set before the base init, which already asks for the times and the
        // items.
        m_workKey = intOf(workKey);
        m_queueId = queueId;
        return UseCDToolView::init();
    }

private:
    // The queue is searched for on every call instead of being kept, and may be null; the methods
    // that read its fields check for that first.
    QueueInfo* queue() const { return QueueController::findQueue(m_queueId); }
    bool isConstruction() const {
        return queue() && (queue()->type == QueueType::Building || queue()->type == QueueType::VillageBuilding);
    }

    int64_t getTotalTime() const override {
        if (!queue()) return 0;
        auto span = int64_t(queue()->updateTime - queue()->startTime);
        if (!isConstruction()) return span;
        auto& building = city().getFunbuildById(m_workKey);
        if (building.state == BuildingState::Demolishing) return building.destroyTime;
        double bonus = CCCommonUtils::getEffectValueByNum(Effect::BuildingSpeed) / 100;
        // A bonus of 25 becomes 0.25, so work of 3600 seconds in the table takes 2880. If the
        // queue itself spans 3000, the longer time counts, and the bar doesn't start with a time
        // left above its total. A start time of 0 gives no usable span, so the table decides
        // alone.
        auto byTable = int64_t(double(building.time) / (1 + bonus));
        return queue()->startTime > 0 ? std::max(byTable, span) : byTable;  // the work may have begun with a lesser bonus
    }
    int64_t getTimeLeft() const override { return QueueProgress(queue()).secondsLeft; }

    void showRows(const std::vector<int>& items) override {
        ListRows rows;
        // The free row comes first, ahead of the items, and only for construction. It is thus also
        // the row that getGuideNode() finds.
        if (isConstruction()) rows.add<FreeCell>(m_queueId, this);
        rows.addAll<UseToolCell>(items, this);
        m_list->show(std::move(rows));
    }

    void onClickUseBtn(int itemId) override {
        CCSafeObject<QueueSpeedUpView> alive = this;  // using the item may close the view
        // The free offer is no item and has no stock, so it must skip this check. An item that the
        // player lacks goes to the base class, which offers to buy it.
        if (itemId != freeSpeedUp && toolOf(itemId).getCNT() < 1) return WorkSpeedUpView::onClickUseBtn(itemId);
        playSoundEffect("determine");
        tellGuide("UCT_go");
        // A refused use leaves the view open, without the second sound.
        if (!onUseTool(itemId)) return;
        playSoundEffect("currency");
        goBack();
    }

    bool onUseTool(int itemId) override {
        auto item = itemId == freeSpeedUp ? "" : std::to_string(itemId);
        // If the queue is gone, Sweep stands in for its type and leads to the default branch, so
        // nothing is sent and the caller gets false. In the other branches the queue therefore
        // exists, which the use of its key relies on.
        switch (queue() ? queue()->type : QueueType::Sweep) {
            case QueueType::Building:
            case QueueType::VillageBuilding: return city().costCD(m_workKey, item, 0, 0);
            case QueueType::Training:
            case QueueType::Training2:
            case QueueType::Training3:
            case QueueType::Training4:
            case QueueType::Fort:
            case QueueType::Healing: return army().costCD(m_workKey, item);
            case QueueType::Research: return academy().costCD(m_workKey, item);
            case QueueType::Forging:
            case QueueType::Material: return queues().speedUpWithItem(queue()->key, item, SpeedUpFor::Making);
            default: return false;
        }
    }

    int m_workKey = 0, m_queueId = 0;
};

/// A general's training, which no item hastens yet. The view stays when it is over.
class TrainingSpeedUpView : public WorkSpeedUpView {
public:
    using UseCDToolView::init;

private:
    int64_t getTotalTime() const override { return 1; }  // the bar is empty until the end
    int64_t getTimeLeft() const override {
        auto training = state().trainList.find(state().currentTrainId);
        // With no current training the time left is 0.
        return training == state().trainList.end() ? 0 : int64_t(secondsUntil(training->second->end));
    }
    // The base class would close the view here, and the tick calls this every second once the time
    // is up.
    void onWaitOver() override {}
    bool onUseTool(int) override { return false; }
};

/// Special items, which shorten nothing.
class PlainListView : public UseCDToolView {
public:
    // This doesn't call the base init, which would start the tick: with a time left of 0 the view
    // would close at once. The layout must be loaded before the advice button and the bar's node
    // are touched, as that is what binds them.
    bool init(int itemKind) {
        m_itemKind = itemKind;
        if (!setLayout("UseCDToolView")) return false;
        setTitleName(textFor(Text::itemsTitle));
        m_adviceBtn->setVisible(false);
        giveListRoomOf(m_progressBarNode);
        listItems();
        return true;
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        // Binding in the base class still has to happen, or the list and the advice handler would
        // be missing.
        UseCDToolView::bindLayout(layout);
        layout.members(BY_NAME(m_progressBarNode, m_adviceBtn));
    }

    int64_t getTotalTime() const override { return 0; }
    int64_t getTimeLeft() const override { return 0; }

    std::vector<int> speedUps() const override {
        constexpr int specialItems = 1;
        return itemsAtHand(specialItems, m_itemKind);
    }
    void onClickBuyBtn(int itemId) override { buyAndUse(itemId, purposeOf(itemId)); }
    ItemPurpose purposeOf(int itemId) override {
        // Without a wait there is nothing that could make the item needless, so only the use
        // itself is given.
        return {.use = [this, kept = Ref(this), itemId] { return onUseTool(itemId); }};
    }
    bool onUseTool(int itemId) override {
        CCSafeObject<PlainListView> alive = this;  // using the item may close the view
        Waiting waiting;
        tools().useTool(itemId);
        playSoundEffect("currency");
        goBack();
        return true;
    }

    int m_itemKind = 0;
    CCSafeObject<Node> m_progressBarNode, m_adviceBtn;
};

}  // namespace

UseCDToolView* UseCDToolView::createOtherKind(const std::string& key, int kind) {
    // The key means something else for each kind: here it is a number that selects the items,
    // training ignores it, and for a queue it names the work. Any kind not caught before the last
    // line is taken as a queue's id, so 7 opens the view for queue 7.
    if (kind == PlainList) return makeInitialised<PlainListView>(intOf(key));
    if (kind == Training) return makeInitialised<TrainingSpeedUpView>();
    return makeInitialised<QueueSpeedUpView>(key, kind);
}
