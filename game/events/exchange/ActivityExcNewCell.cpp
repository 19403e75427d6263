/*
 * Draws one exchange offer as a row with a reward icon and cost slots, and rolls these icons when
 * the offer changes. The cell keeps the activity id and row and looks the offer up whenever it
 * needs it, so its handlers have to cope with finding none. News drive it: renewed offers start a
 * roll, and the end of the renewal reveals the multiple. An exchange refreshes the cells of all
 * rows but rolls only the one concerned.
 */
#include "game/events/exchange/ActivityExcNewCell.h"

#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/exchange/ActExcConfirmView.h"
#include "game/events/model/ExchangeOffers.h"
#include "game/events/News.h"
#include "game/items/rewards/Reward.h"
#include "game/models/State.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int rewardSteps = 5, slotSteps = 6;
constexpr size_t slotPlaces = 6;
constexpr float slotWidth = 67, slotDelay = 0.3f;

Reward rewardOf(const ActExc2Info& offer) { return Reward::promised(offer.reward->dictionary(0)); }

/// How many of its item the player must have for a slot, as the slots before it take theirs.
int neededFor(const ActExc2Info& offer, size_t slot) {
    auto first = offer.costIds.begin();
    // For the costs A, B, A the slots need 1, 1 and 2: a player with a single A can fill the first
    // slot but not the third.
    return int(std::count(first, first + std::ptrdiff_t(slot) + 1, offer.costIds[slot]));
}

}  // namespace

void RollingIcon::showItem(const std::string& itemId, int needed) {
    // A roll may be cut off while the icon is squeezed flat, hence the scale is reset as well.
    stopAllActions();
    setScale(1);
    putIcon(itemId, needed);
}

void RollingIcon::rollTo(const std::string& itemId, int needed, const std::vector<std::string>& pool, int steps, float wait) {
    std::vector<TimedAction*> turns{delay(wait)};
    // Each turn squeezes the icon flat, swaps it while it cannot be seen and stretches it again.
    // The call copies the id, because the pool may be gone by the time it runs.
    auto turnTo = [&](const std::string& id) {
        turns.insert(turns.end(),
                     {scaleTo(stepTime / 2, 1, 0), call([=, this] { putIcon(id, needed); }), scaleTo(stepTime / 2, 1, 1)});
    };
    int start = state().getRand(0, int(pool.size()));
    // The modulo keeps the index within the pool: with 4 items, a start of 4 and 5 steps it shows
    // items 1, 0, 3, 2, 1. An empty pool skips straight to the final item.
    for (int left = steps; left > 0 && !pool.empty(); --left) turnTo(pool[size_t(start + left) % pool.size()]);
    turnTo(itemId);
    stopAllActions();
    runAction(sequence(turns));
}

void RollingIcon::putIcon(const std::string& itemId, int needed) {
    removeAllChildren();
    // A need of 0 marks an icon that is not a cost, such as the reward, and is drawn without
    // comparing it to what the player has.
    if (needed > 0) ActivityController::createGoodsIconWithGray(this, itemId, m_size, needed);
    else ActivityController::createGoodsIcon(this, itemId, m_size);
}

ActivityExcNewCell::ActivityExcNewCell() {
    // Comes first, since the nodes used below are bound from the layout.
    setLayout("ActivityExcNewCell");
    m_iconNode->addChild(m_reward);
    onTap(m_iconBg, [this] { post(News::offerHeadTapped, boxed(m_row)); });
    onTap(m_touchNode, [this] { post(News::offerBodyTapped, boxed(m_row)); });
    observe(News::offersRenewed, &ActivityExcNewCell::onRefreshed);
    observe(News::renewalShown, &ActivityExcNewCell::onRefreshEnd);
    observe(News::exchanged, &ActivityExcNewCell::onExchanged);
    observe(News::exchangeShown, &ActivityExcNewCell::refreshGlow);
}

void ActivityExcNewCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_desNode, m_desNameLabel, m_desInfoLabel, m_exchangeBtn, m_mainNode, m_touchNode, m_iconBg,
                           m_glowNode, m_iconNode, m_numLabel, m_itemNode, m_mulNode));
    layout.handler("onClickExchangeBtn", this, &ActivityExcNewCell::onClickExchangeBtn);
}

void ActivityExcNewCell::setData(const std::string& activityId, int row, bool isExpanded) {
    m_activityId = activityId;
    m_row = row;
    // The cell may still hold a flash or a delayed change of the amount from the row it showed
    // before.
    m_mulNode->stopAllActions();
    m_mulNode->removeAllChildren();
    // Lifts the main part by the height that the description adds to an open cell.
    m_mainNode->setPositionY(isExpanded ? openHeight - closedHeight : 0);
    m_desNode->setVisible(isExpanded);
    refreshGlow();
    if (!offer()) return;
    refreshRewardInfo(offer()->multiple);
    m_reward->showItem(CC_ITOA(rewardOf(*offer()).id));
    showSlots();
}

float ActivityExcNewCell::rollingTime(const ActExc2Info& offer) {
    // The last slot starts latest and makes its pool turns plus the final one: 4 costs take 0.9
    // seconds and 7 step times. The maximum keeps the unsigned subtraction from wrapping around
    // when there are no costs.
    return slotDelay * float(std::max<size_t>(offer.costIds.size(), 1) - 1) + (slotSteps + 1) * RollingIcon::stepTime;
}

const ActExc2Info* ActivityExcNewCell::offer() const { return events().findOffer(m_activityId, m_row); }

void ActivityExcNewCell::refreshRewardInfo(int multiple) {
    if (!offer()) return;
    auto reward = rewardOf(*offer());
    m_numLabel->setString(CC_CMDITOA(reward.amount * multiple));
    m_desNameLabel->setString(reward.name());
    m_desInfoLabel->setString(reward.description());
}

void ActivityExcNewCell::refreshGlow() {
    bool canExchange = events().checkCanExchange2(m_activityId, m_row);
    m_glowNode->setVisible(canExchange);
    m_exchangeBtn->setEnabled(canExchange);
}

/// Adds or removes slots until there are so many. Those that stay keep what they show.
void ActivityExcNewCell::arrangeSlots(size_t count) {
    for (; m_slots.size() > count; m_slots.pop_back()) m_slots.back()->removeFromParent();
    while (m_slots.size() < count) {
        auto* slot = make<RollingIcon>(66);
        slot->setPositionX(slotWidth * float(m_slots.size()));
        m_itemNode->addChild(m_slots.emplace_back(slot));
    }
    // Up to six slots keep their full size; eight are scaled to 0.75 so that they fill the same
    // width.
    m_itemNode->setScale(float(slotPlaces) / float(std::max(count, slotPlaces)));
}

void ActivityExcNewCell::showSlots() {
    auto& costIds = offer()->costIds;
    arrangeSlots(costIds.size());
    for (size_t i = 0; i < costIds.size(); ++i) m_slots[i]->showItem(costIds[i], neededFor(*offer(), i));
}

// Callers must have checked that there is an offer. Each slot starts a little after the one before
// it, so they also come to rest in turn.
void ActivityExcNewCell::roll(const std::vector<std::string>& slotPool, float wait) {
    auto& costIds = offer()->costIds;
    // Stays hidden during the roll, until `renewalShown` or `exchangeShown` leads to
    // `refreshGlow`.
    m_glowNode->setVisible(false);
    m_reward->rollTo(CC_ITOA(rewardOf(*offer()).id), 0, offer()->rewardIds, rewardSteps, wait);
    arrangeSlots(costIds.size());
    for (size_t i = 0; i < costIds.size(); ++i)
        m_slots[i]->rollTo(costIds[i], neededFor(*offer(), i), slotPool, slotSteps, wait + slotDelay * float(i));
}

void ActivityExcNewCell::onRefreshed() {
    if (!offer()) return;
    // Drops a delayed change left from the previous renewal, which would otherwise write an
    // outdated multiple over the new amount.
    m_mulNode->stopAllActions();
    // Shows the plain amount first; the multiple is revealed only in `onRefreshEnd`.
    refreshRewardInfo(1);
    roll(events().exchangeRefresh[m_activityId].exchangeIds, 0);
}

void ActivityExcNewCell::onRefreshEnd() {
    refreshGlow();
    m_mulNode->removeAllChildren();
    if (!offer() || offer()->multiple <= 1) return;
    auto* flash = Label::create(amountText(offer()->multiple), "pve_fnt_boss.fnt");
    flash->setAnchorPoint({0.5f, 0.2f});
    flash->setScale(5);
    m_mulNode->addChild(flash);
    flash->runAction(sequence({scaleTo(0.2f, 1), delay(0.35f), fadeOut(0.1f)}));
    // The flash is gone after 0.65 seconds, and the amount changes at 1.35. The action runs on
    // `m_mulNode`, where `setData` and `onRefreshed` can stop it.
    m_mulNode->runAction(sequence({delay(1.35f), call([this, multiple = offer()->multiple] { refreshRewardInfo(multiple); })}));
}

void ActivityExcNewCell::onExchanged(int row) {
    if (!offer()) return;
    refreshGlow();
    // Other rows may need the items just spent, so their slots are redrawn with new counts but do
    // not roll.
    if (row != m_row) return showSlots();
    refreshRewardInfo(offer()->multiple);
    // The offer's own costs serve as the pool here, while a renewal rolls through the activity's
    // list of exchange items.
    roll(offer()->costIds, exchangePause);
}

void ActivityExcNewCell::onClickExchangeBtn() { openPopup(ActExcConfirmView::create(m_activityId, m_row)); }
