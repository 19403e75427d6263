/*
 * Prices an order for the chosen soldiers or forts, sends it, and follows the queue it may end up
 * in. The cost is never stored: the screen, the click and the shortage dialog each build a
 * TrainingCost from the current type and count(). train() and instantCallBack() both end in
 * order(), which raises m_isBusy until onOrderAnswered() lowers it. For the queue just the id is
 * kept in m_shownQueue; showQueue() sets it, and countDown() looks the queue up again at each call
 * and returns to the choice when the batch is in.
 */
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/prices/Prices.h"
#include "game/common/Queues.h"
#include "game/common/texts/Names.h"
#include "game/login/LogoutCommand.h"
#include "game/models/GlobalData.h"
#include "game/net/NetResult.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/troops/ArmyController.h"
#include "game/troops/MilitiaCall.h"
#include "game/troops/training/ProductionSoldiersView.h"
#include "game/troops/training/TrainingCosts.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

/// What the player has of one thing, and how much of it an order takes.
class NeedCell : public ListRow {
public:
    NeedCell() { setLayout("TrainingNeed"); }
    void setData(const std::string& picture, const Need& need) {
        constexpr Color3 enough{254, 251, 0};
        showIcon(m_icon, picture, 40);
        // Both amounts are shortened in one call, while the colour is chosen from the full
        // numbers, so a shortage still shows when the two shortened texts look alike.
        auto [held, needed] = shortAmounts(need.held, need.needed);
        m_held->setString(held);
        m_held->setColor(need.isShort() ? missingColor : enough);
        m_needed->setString("/" + needed);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_icon, m_held, m_needed)); }

    CCSafeObject<Node> m_icon;
    CCSafeObject<Label> m_held, m_needed;
};

}  // namespace

// What it costs

void ProductionSoldiersView::refreshTrainNumText() {
    auto* type = getCurArmy();
    // A type opens at its own building level: with type->building 7, level 6 is too low and level
    // 7 is enough. It counts as locked only while no queue is shown, so the tip and the lock text
    // stay empty beside a countdown.
    bool isOpen = type && m_level >= type->building, isLocked = type && !isOpen && !m_shownQueue;
    // Soldiers have no such limit here. For forts the button goes off once the total has reached
    // the maximum, as with 100 of 100.
    bool hasRoom = !m_isFort || army().getTotalFortNum() < getMaxFort();
    m_typeName->setString(type ? type->getName() : "");
    m_numValueTxt->setString(CC_CMDITOA(type ? type->free + type->march : 0));
    m_infoBtn->setVisible(type);
    m_newIcon->setVisible(isOpen && deviceStore().text(m_typeId) == "1");  // the old city notes what it has opened
    m_makeResNode->setVisible(isOpen && !m_shownQueue);
    m_trainBtn->setEnabled(isOpen && hasRoom);
    m_tipsLab->setString(isLocked ? textFor(Text::soldierOpensAtLevel, CC_ITOA(type->building)) : "");
    m_lockTxt->setString(isLocked
                             ? textFor(Text::upgradeBuildingToLevel,
                                       CCCommonUtils::getNameById(CC_ITOA(int(BuildingType::Barracks))), CC_ITOA(type->building))
                             : "");
    // For a type that is not open the old cells stay in the list, but m_makeResNode above is
    // hidden then.
    if (isOpen) showNeeds(*type);
}

// Fills the cells and the training time for the present count(). The cost is built here from the
// current stock, so this has to run again whenever the count, the type or the stock changes.
void ProductionSoldiersView::showNeeds(const ArmyInfo& type) {
    TrainingCost cost(type, count());
    ListRows cells;
    auto add = [&](const std::string& picture, const Need& need) {
        // Something the type doesn't take gets no cell, so forts, which need no militia, show none
        // for it.
        if (need.needed > 0) cells.add<NeedCell>(picture, need);
    };
    add("ui_wood.png", cost.wood);
    add("ui_food.png", cost.food);
    add("ui_iron.png", cost.iron);
    add("ui_yubeibing.png", cost.militia);
    for (auto& gear : cost.gear) add(CCCommonUtils::getIcon(gear.itemId), gear);
    m_needs->show(std::move(cells));
    m_orderTime->setString(CC_SECTOA(getTrainTime(count())));
}

// Orders

void ProductionSoldiersView::onTrainBtnClick() {
    playSoundEffect("determine");
    auto* type = getCurArmy();
    if (!type) return;
    // Priced again at the click and not taken from the cells, as the stock may have changed since
    // they were drawn. One thing that is short is enough to lead to the gold offer.
    if (TrainingCost(*type, count()).isShort()) offerMissing();
    else train(Payment::Resources);
}

// Lists what the present order lacks and its price in gold. Without a chosen type the result is
// empty.
Shortage ProductionSoldiersView::missing() const {
    auto* type = getCurArmy();
    if (!type) return {};
    TrainingCost cost(*type, count());
    MissingGoods missing{.wood = cost.wood.missing(),
                         .iron = cost.iron.missing(),
                         .food = cost.food.missing(),
                         .reserves = cost.militia.missing()};
    // There is room for one item, so the first gear that is short is named. The gold still covers
    // both: if 3 of the first and 5 of the second are missing, the list shows the 3, and the price
    // counts all 8.
    if (auto gear = std::ranges::find_if(cost.gear, &Need::isShort); gear != cost.gear.end()) {
        missing.item = gear->itemId;
        missing.itemCount = gear->missing();
    }
    return {missing, cost.gold()};
}

void ProductionSoldiersView::offerMissing() {
    auto* buy = Callback::create(this, &ProductionSoldiersView::onImmediateBtnClick);
    // Handed over as a function and not as a result, so each call works out the shortage from the
    // stock and count of that moment. It holds `this` and may be called only while the view
    // exists.
    auto lack = [this] { return missing(); };
    auto hint = missing().goods.reserves > 0 ? MilitiaCall::explanation() : "";
    openPopup(m_isFort ? ConfirmDialogView::create(lack, buy, textFor(Text::askGoldForTraps), textFor(Text::constructBuilding))
                       : ConfirmDialogView::create(lack, buy, hint));
}

void ProductionSoldiersView::onImmediateBtnClick() {
    playSoundEffect("currency");
    continueTrain();
}

/// Orders the training. Soldiers are there at once, whoever else is still being trained. Forts take time, and wait for their
/// turn.
void ProductionSoldiersView::train(Payment payment) {
    // Only forts paid from resources have to find the queue empty. Orders with gold skip this
    // question.
    if (m_isFort && payment == Payment::Resources && !checkEmptyQuene()) {
        YesNoDialog::showVariableTitle(textFor(Text::othersStillInTraining),
                                       Callback::create(this, &ProductionSoldiersView::goToQueue),
                                       textFor(Text::speedUpTraining));
        return;
    }
    // GoldAlone orders the most that can be trained, whatever count() says; the other payments
    // keep the count. Each payment but Resources also allows the missing goods to be bought.
    order(payment == Payment::GoldAlone ? getTrainMax() : count(), payment != Payment::Resources);
    // order() leaves m_isBusy false when nothing went out, and then the view stays open for
    // another try.
    if (payment == Payment::GoldAlone && m_isBusy) leaveView(this);
}

void ProductionSoldiersView::instantCallBack() {
    // The order must read count() before the next line moves the count to the maximum; the other
    // way round, the maximum would be ordered.
    order(count(), m_isFort);
    m_count->setCount(getTrainMax());
    refreshTrainNumText();
}

void ProductionSoldiersView::order(int count, bool buysMissing) {
    auto* type = getCurArmy();
    if (!type) return;
    Waiting waiting;
    // Raised before startTraining(), because onOrderAnswered() may run inside that call when the
    // order never goes out. Raised afterwards, it would undo that answer and keep the view busy.
    m_isBusy = true;
    auto* onEnd = Callback::create(this, &ProductionSoldiersView::onOrderAnswered);
    if (!army().startTraining(*type, count, buysMissing, onEnd)) m_isBusy = false;
}

/// Lets the player order again. When the answer was lost, this is called once fresh data tell whether he has the soldiers; when
/// the order never went out, it is called at once.
void ProductionSoldiersView::onOrderAnswered(NetResult* result) {
    // Lowered before the result is looked at, so a failed order doesn't block the next one. A
    // failure leaves guide and screen as they are.
    m_isBusy = false;
    if (!result->isSuccess()) return;
    tellGuide("SO_train");
    showChoice();
}

void ProductionSoldiersView::startRefreshGame() {
    // Acts only while an order is unanswered. m_offersRefresh keeps a second dialog from opening
    // over the first, and also stops goToQueue().
    if (!m_isBusy || m_offersRefresh) return;
    auto* logOut = Callback::create(this, [](Object*) { LogoutCommand::logOut(); });
    auto* dialog = YesNoDialog::showVariableTitle(textFor(Text::connectionWasLost), logOut, textFor(Text::tryAgain));
    m_offersRefresh = dialog;
    if (dialog) dialog->setCloseCallback(Callback::create(this, &ProductionSoldiersView::refreshTest));
}

// The queue

/// The barracks have no queue of their own, and wait for that of the infantry.
int ProductionSoldiersView::queueType() const {
    int type = CCCommonUtils::getQueueTypeByBuildType(FunBuildController::typeOfKey(m_buildingKey));
    return type == -1 ? QueueType::Training : type;
}

// A queue whose time has run out counts as none, even if its batch is still to be collected, so
// neither a countdown nor a speed-up is offered for it.
const QueueInfo* ProductionSoldiersView::runningQueue() const {
    auto* queue = queues().findBusy(queueType());
    return QueueProgress(queue).secondsLeft > 0 ? queue : nullptr;
}

void ProductionSoldiersView::showQueue() {
    // Asked separately, because queueType() hides the -1 behind the infantry's queue. Without this
    // the barracks would show a countdown for a queue that isn't theirs.
    bool hasOwnQueue = CCCommonUtils::getQueueTypeByBuildType(FunBuildController::typeOfKey(m_buildingKey)) != -1;
    auto* queue = hasOwnQueue ? runningQueue() : nullptr;
    // Id and bar are set before the early return, so that a queue shown earlier doesn't stay on
    // the screen once it has ended.
    m_shownQueue = QueueController::idOf(queue);
    m_cdBarNode->setVisible(queue);
    if (!queue) return;
    int itemId = QueueController::getItemId(queue->key);
    m_nameText->setString(CCCommonUtils::getNameById(CC_ITOA(itemId)));
    // Fills time, price and bar at once instead of leaving old values until the next count.
    countDown();
}

/// Shows the time left, and collects a batch that is done while the player looks on.
void ProductionSoldiersView::countDown() {
    // Goes by queueType() and stands before the check of m_shownQueue, so barracks that show no
    // queue still collect what the infantry's queue has finished.
    if (auto* done = queues().findDone(queueType())) queues().collectSolider(done->qid);
    if (!m_shownQueue) return;
    auto* queue = QueueController::findQueue(m_shownQueue);
    QueueProgress progress(queue);
    showGoldPrice(m_cdGoldTxt, CCCommonUtils::getGoldByTime(progress.secondsLeft));
    m_timeText->setString(CC_SECTOA(progress.secondsLeft));
    m_progrossBar->setPercent(progress.percent);
    if (queue && !queue->key.empty()) return;  // until the batch has been collected
    // The queue is gone or its key is empty, so there is nothing left to count and the player can
    // choose again.
    showChoice();
}

void ProductionSoldiersView::goToQueue() {
    if (m_offersRefresh) return;
    tellGuide("SO_train");
    playSoundEffect("currency");
    closeSelf();
    post(News::workFinishedAtOnce, boxed(fmt::format("{};0", m_buildingKey)));  // the old city shows what is ready
    // The last batch may have ended while the question was open. Then the view just closes, with
    // no speed-up to offer.
    if (auto* queue = runningQueue()) PropSpeedupView::show(SpeedUp::Forts, m_buildingKey, queue->qid);
}

void ProductionSoldiersView::onClearCDClick() {
    // Worked out anew from the seconds left, since the price on the button dates from the last
    // countDown().
    int gold = CCCommonUtils::getGoldByTime(QueueProgress(QueueController::findQueue(m_shownQueue)).secondsLeft);
    // Below 1 there is no time left to pay for. With too little gold, tellIfTooLittleGold() ends
    // the click before anything is sent.
    if (gold < 1 || tellIfTooLittleGold(gold)) return;
    Waiting waiting;
    queues().finishForGold(*m_shownQueue, gold, SpeedUpFor::Army);
}
