/*
 * Lets the player shorten one running work with items or gold, or end it for free. init ties the
 * popup to a queue and remembers its key and end; findItems lists the fitting items, and choose
 * picks one and sets the slider. onSecond refreshes time and price, and onTimeUpdate rebuilds the
 * list when goods or queues change. Both ways to pay end in send, which goes through a building's
 * controller or straight to the queues. m_chosen is an index into m_itemIds, so each findItems
 * must be followed by choose before chosenItem is used again.
 */
#include "game/buildings/queues/PropSpeedupView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/texts/Names.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/items/Vip.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

int freeSeconds() { return int(state().freeSpdT); }

class PropSpeedupCell : public ListRow {
public:
    PropSpeedupCell() { setLayout("PropSpeedupCell"); }
    void setData(int itemId, std::optional<int> chosenIndex) {
        // Emptied first, so that a row given new data does not keep the old icon under the new
        // one.
        m_nodeIcon->removeAllChildren();
        CCCommonUtils::createGoodsIcon(itemId, m_nodeIcon, {95, 95}, m_lblCount, m_lblName);
        // Without a choice the optional is empty and equals no index, so no row is highlighted.
        m_highlight->setVisible(getIdx() == chosenIndex);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nodeIcon, m_lblName, m_lblCount, m_highlight)); }

    CCSafeObject<Node> m_nodeIcon, m_highlight;
    CCSafeObject<Label> m_lblName, m_lblCount;
};

}  // namespace

PropSpeedupView* PropSpeedupView::show(int propType, int buildingKey, int qid) {
    auto* view = makeInitialised<PropSpeedupView>(propType, buildingKey, qid);
    openPopup(view);
    return view;
}

bool PropSpeedupView::init(int propType, int buildingKey, int qid) {
    auto* queue = QueueController::findQueue(qid);
    if (!queue || !setLayout("PropSpeedupView")) return false;
    m_propType = propType;
    m_buildingKey = buildingKey;
    m_qid = qid;
    // The key tells this work from a later one in the same queue; secondsLeft compares it.
    m_job = queue->key;
    m_workPrice = workPriceOf(queue->type);
    m_end = queue->updateTime;
    if (auto* title = titleKey()) m_lblTitle->setString(textFor(title));

    m_list = ListView::create(m_nodeProp1, ScrollDirection::Horizontal);
    m_list->setEmptyNote(m_emptyNote);
    m_list->onRowTap([this](int index) {
        playSoundEffect("currency");
        // A second tap on the chosen item must not reset the count that the player has set.
        if (index == m_chosen) return;
        choose(index);
        if (auto* cell = m_list->rowAt<PropSpeedupCell>(index)) cell->getAnimationManager()->play("change");
    });
    m_count = CountSlider::create(m_sliderContainer);
    m_count->onChange([this](int64_t) {
        playSoundEffect("slide");
        showSavedTime();
    });
    // List and slider must exist by now, as choose fills both.
    findItems();
    choose(bestItem());

    closeOnTapOutside(m_sprBG);
    refillAfter(this, StateKind::Goods | StateKind::Queues, &PropSpeedupView::onTimeUpdate);
    for (auto news : {News::workEnded, News::speedUpsOutdated}) observe(news, &PropSpeedupView::onQueueRemoved);
    everySecond(&PropSpeedupView::onSecond);
    return true;
}

// Higher order numbers come first. The comparison is strict, so the stable sort leaves equal ones
// in the order of the tools.
bool PropSpeedupView::sortByOrder(int itemA, int itemB) { return toolOf(itemA).orderNum > toolOf(itemB).orderNum; }

void PropSpeedupView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_sprBG, m_lblTitle, m_progressTime, m_progressTxt, m_nodeProp1, m_emptyNote, m_countNode,
                           m_sliderContainer, m_lblTimeTip, m_needGoldText, m_goldBtn, m_freeBtn));
    layout.handler("onUseClick", this, &PropSpeedupView::onUseClick);
    layout.handler("onOkClick", this, &PropSpeedupView::onOkClick);
    layout.handler("Btndaojuno", this, &PropSpeedupView::closeWithSound);
}

const char* PropSpeedupView::titleKey() const {
    switch (m_propType) {
        case SpeedUp::Training: return Text::workTraining;
        case SpeedUp::Healing: return Text::workHealing;
        case SpeedUp::Forts: return Text::workBuildingTraps;
        case SpeedUp::Research: return Text::workResearching;
        case SpeedUp::Forging: return Text::workForging;
        case SpeedUp::Alchemy: return Text::workBrewing;
        case SpeedUp::Crafting: return Text::workCrafting;
        case SpeedUp::Building:
        case SpeedUp::Village:
            // The title depends on what is done to the building. If it is not found, the switch
            // ends and the result is null, as for types without a title; init then leaves the
            // label alone.
            if (auto* building = BuildingWork::findAnywhere(m_buildingKey))
                return building->state == BuildingState::Upgrading ? Text::workUpgrading : Text::workBuilding;
    }
    return nullptr;
}

int PropSpeedupView::secondsLeft() const {
    auto* queue = QueueController::findQueue(m_qid);
    // A queue that is gone or has taken up other work counts as finished, so the popup never
    // spends anything on the wrong work.
    return queue && queue->key == m_job ? QueueProgress(queue).secondsLeft : 0;
}

// Items need not cover the part that is free anyway. The result can be negative: 200 seconds left
// with 300 free give -100.
int PropSpeedupView::secondsToCover() const { return secondsLeft() - (hasFreeTime() ? freeSeconds() : 0); }

ToolInfo* PropSpeedupView::chosenItem() const { return m_chosen ? &toolOf(m_itemIds[size_t(*m_chosen)]) : nullptr; }

void PropSpeedupView::findItems() {
    m_itemIds.clear();
    for (auto& [id, item] : tools().m_toolInfos)
        if (SpeedUp::fits(item, m_propType) && item.getCNT() > 0) m_itemIds.push_back(id);
    std::ranges::stable_sort(m_itemIds, sortByOrder);
}

/// The place of the first item that saves no more time than there is, or else of the one that wastes least.
std::optional<int> PropSpeedupView::bestItem() const {
    if (m_itemIds.empty()) return std::nullopt;
    int wanted = secondsToCover();
    // Nothing needs covering, but the list still gets a choice: an index is returned whenever
    // there are items, and onTimeUpdate relies on that.
    if (wanted <= 0) return 0;
    auto secondsOf = [](int id) { return toolOf(id).getSpeedUpSeconds(); };
    // With items of 28,800, 3,600 and 300 seconds in this order, 4,000 wanted seconds pick the
    // 3,600. For 200 none fits, and the smallest, 300, is taken.
    auto best = std::ranges::find_if(m_itemIds, [&](int id) { return secondsOf(id) <= wanted; });
    if (best == m_itemIds.end()) best = std::ranges::min_element(m_itemIds, {}, secondsOf);
    return int(best - m_itemIds.begin());
}

void PropSpeedupView::choose(std::optional<int> index, int64_t count) {
    // Set first, because chosenItem and showWaysToPay below read it.
    m_chosen = index;
    m_list->show<PropSpeedupCell>(m_itemIds, index);
    auto* item = chosenItem();
    // Comes before the return, so that the slider is hidden when there is no item.
    showWaysToPay();
    if (!item) return;
    m_list->reveal(*index);
    int64_t seconds = item->getSpeedUpSeconds();
    // Rounded down, so that the top of the slider wastes nothing: 1,000 seconds to cover with five
    // items of 300 give 3. An item that saves no time gets 1, which avoids a division by zero.
    int64_t most = seconds > 0 ? std::min<int64_t>(item->getCNT(), secondsToCover() / seconds) : 1;
    m_count->setSubject(CC_ITOA(item->itemId));
    m_count->setRange(1, most);
    m_count->setCount(count);
    // The text depends on the item as well as on the count, so it is written anew even if the
    // count stays the same.
    showSavedTime();
}

// Needs a chosen item. The free time is shown in whole minutes: 330 seconds read as 5.
void PropSpeedupView::showSavedTime() {
    auto text = textFor(Text::speedUpSaves) + CC_SECTOA(m_count->getCount() * chosenItem()->getSpeedUpSeconds());
    if (hasFreeTime())
        text += " (" + textFor(Text::speedUpFreeTime) + CC_ITOA(freeSeconds() / 60) + textFor(Text::minutesAfterNumber) + ")";
    m_lblTimeTip->setString(text);
}

/// Traps and soldiers that are ready stay in their queue until they are fetched.
void PropSpeedupView::onSecond() {
    // Closes by itself only while it is on the stage.
    if (isRunning() && secondsLeft() <= 0) return closeSelf();
    showProgress();
}

void PropSpeedupView::showProgress() {
    m_progressTime->setPercent(QueueProgress(QueueController::findQueue(m_qid)).percent);
    m_progressTxt->setString(CC_SECTOA(secondsLeft()));
    showGoldPrice(m_needGoldText, price());
    // The last part of a work can become free as time passes, which swaps the gold button for the
    // free one.
    showWaysToPay();
}

/// Offers items and gold. There is nothing to choose once the rest of the work is free.
void PropSpeedupView::showWaysToPay() {
    m_countNode->setVisible(chosenItem() && !isFree());
    m_goldBtn->setVisible(!isFree());
    m_freeBtn->setVisible(isFree());
}

/// Shows the time and the items anew. The player's choice stays unless the news are of this very work: what he is about to spend
/// does not grow under his finger.
void PropSpeedupView::onTimeUpdate() {
    // The old item is read before findItems, as the index means nothing in the new list.
    bool hadItems = !m_itemIds.empty();
    int item = hadItems ? chosenItem()->itemId : 0;
    auto* queue = QueueController::findQueue(m_qid);
    double end = queue ? queue->updateTime : 0;
    // Stores the new end and compares it with the old one. A difference means that this very work
    // was changed, for example sped up.
    bool isOfThisWork = std::exchange(m_end, end) != end;

    findItems();
    auto kept = std::ranges::find(m_itemIds, item);
    // The best item is picked anew if the work has changed or the chosen item is used up.
    // Otherwise the item is found at its new place and the count is kept.
    if (isOfThisWork || kept == m_itemIds.end()) choose(bestItem());
    else choose(int(kept - m_itemIds.begin()), m_count->getCount());
    showProgress();
    // Closes when the last item is gone. A popup that had none from the start stays open, since
    // gold can still be paid.
    if (hadItems && m_itemIds.empty()) closeSelf();
}

void PropSpeedupView::onQueueRemoved(int qid) {
    if (qid == m_qid) closeSelf();
}

void PropSpeedupView::onUseClick() {
    if (isFree()) return finishNow();
    auto* item = chosenItem();
    // Items that save no time stop here, so spendItems can divide by their seconds.
    if (!item || item->getSpeedUpSeconds() <= 0) return;
    int64_t count = m_count->getCount();
    // With 1,000 seconds left, three items of 300 are spent at once; four would save 1,200, so the
    // player is asked first.
    if (count * item->getSpeedUpSeconds() <= secondsLeft()) return spendItems(item->itemId, count);
    playSoundEffect("currency");
    // An ally's help may choose another item while the player is asked.
    auto* onYes = Callback::create(this, [this, count, id = item->itemId](Object*) { spendItems(id, count); });
    if (auto* dialog = YesNoDialog::show(textFor(Text::askToWasteTime), onYes))
        dialog->holdsWhile([this] { return secondsLeft() > 0; });
}

/// Spends items, but no more than cover the time that is left by now.
void PropSpeedupView::spendItems(int itemId, int64_t wanted) {
    playSoundEffect("determine");
    auto* item = &toolOf(itemId);
    int64_t seconds = item->getSpeedUpSeconds(), left = secondsLeft();
    if (left <= 0) return closeSelf();
    // Rounded up, so that the last item may overshoot: 1,000 seconds left and items of 300 allow
    // (1,000 + 299) / 300 = 4, even if 5 were wanted. The stock is a limit, too, as it may have
    // shrunk meanwhile.
    int count = int(std::min<int64_t>({wanted, (left + seconds - 1) / seconds, item->getCNT()}));
    Waiting waiting;
    // The popup stays open when no item is left or the controller refuses.
    if (count < 1 || !send(item, count, 0)) return;
    if (count * seconds >= left) closeSelf();
}

/// Sends the speed-up, for work on a building through its controller. False when that refuses.
bool PropSpeedupView::send(ToolInfo* item, int count, int gold) {
    auto itemId = item ? CC_ITOA(item->itemId) : "";
    auto* building = BuildingWork::findAnywhere(m_buildingKey);
    // The controllers are used only for work on the building itself, where the queue's key is the
    // building's key as text. Other work goes to its queue below.
    if (building && building->state != BuildingState::Idle && m_job == CC_ITOA(m_buildingKey)) {
        if (city().find(m_buildingKey)) return city().costCD(m_buildingKey, itemId, gold, count);
        return dragonBuildings().costCD(m_buildingKey, itemId, gold, count);
    }
    // The stock is lowered at once, before the queue is told. With gold there is no item to count.
    if (item) item->setCNT(item->getCNT() - count);
    queues().startCCDQueue(m_qid, {.itemId = itemId, .itemCount = count, .gold = gold});
    return true;
}

void PropSpeedupView::onOkClick() {
    if (price() == 0) return finishNow();
    // While a guide step is active, only healing can be paid for with gold. Finishing for free has
    // already been dealt with above.
    if (m_workPrice != WorkPrice::Healing && !GuideController::share()->getCurGuideID().empty()) return;
    playSoundEffect("currency");
    // The time is passed as a function, so that it can be read anew while the question is open.
    askToFinishNow([this] { return secondsLeft(); }, m_workPrice, Callback::create(this, &PropSpeedupView::finishNow));
}

void PropSpeedupView::finishNow() {
    // Time and price are read again here, since both may have dropped while the player was being
    // asked.
    if (secondsLeft() <= 0) return closeSelf();
    int gold = price();
    playSoundEffect(gold < 1 ? "determine" : "diamonds");
    if (tellIfTooLittleGold(gold)) return;
    Waiting waiting;
    // The popup is not closed here: that follows from the news about the queue, or from onSecond
    // once no time is left.
    send(nullptr, 0, gold);
}
