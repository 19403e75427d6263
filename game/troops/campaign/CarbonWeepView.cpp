/*
 * Runs the sweep popup, in which one button starts a sweep, collects it or just closes. fill
 * branches on the state of the sweep: when idle it asks the server for an offer, which arrives in
 * showOffer; otherwise it shows the rewards kept in the state and lets showQueue poll twice a
 * second. showOffer and showQueue leave in m_deed what the button does next, and showPrice reads
 * it to know whether there is an offer to price. When showQueue finds the sweep idle, it goes back
 * to fill.
 */
#include "game/troops/campaign/CarbonWeepView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/News.h"
#include "game/texts/army/Battle.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/Dialogs.h"
#include "game/troops/campaign/BattleCellInfo.h"
#include "game/troops/campaign/Campaign.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using Campaign::Sweep;

bool CarbonWeepView::init(int currentStageId) {
    if (!setLayout("game_sweep.csb")) return false;
    m_currentStageId = currentStageId;
    // The function reads m_fullPrice when a quote is taken, so it can be set up here, before the
    // server has named the price. One sweep item is enough to make the quote 0.
    m_price = QuotedPrice([this] { return toolOf(ItemId::Sweep).getCNT() > 0 ? 0 : m_fullPrice; });
    fillBy(&CarbonWeepView::fill);
    refillAfter(this, StateKind::Goods, &CarbonWeepView::showPrice);
    return true;
}

void CarbonWeepView::bindLayout(LayoutBinder& layout) {
    constexpr std::array slots = {"FileNode_2",   "FileNode_2_0",   "FileNode_2_1",   "FileNode_2_2",
                                  "FileNode_2_3", "FileNode_2_0_0", "FileNode_2_1_0", "FileNode_2_2_0"};
    for (size_t slot = 0; slot < slots.size(); ++slot) layout.member(slots[slot], m_rewardSlots[slot]);
    layout.member("Text_1", m_state);
    layout.member("Text_3", m_timeLabel);
    layout.member("Text_4", m_time);
    layout.member("Text_5", m_caption);
    layout.members(BY_NAME(m_offer));
    layout.member("Text_6", m_priceText);
    layout.member("Image_10", m_priceIcon);
    layout.member("Button_2", m_button);
    layout.handler("onButtonClick", this, &CarbonWeepView::onButtonClick);
    layout.handler("onCloseClick", this, &CarbonWeepView::onCloseClick);
}

void CarbonWeepView::fill() {
    // Stops the poll of an earlier fill, since showQueue comes back here when the sweep has become
    // idle.
    unschedule(&CarbonWeepView::showQueue);
    if (Campaign::sweepState() == Sweep::Idle) return askForOffer();
    showRewards(*state().sweepRewards);
    // Scheduled before the first call: showQueue unschedules itself when the sweep is already
    // done, and in the other order the poll would go on.
    schedule(&CarbonWeepView::showQueue, 0.5f);
    showQueue();
}

void CarbonWeepView::askForOffer() {
    m_state->setString(textFor(Text::stagesToSweep, std::to_string(CampaignStage::of(m_currentStageId).stagesBefore())));
    sendAndWait(new SweepDetailCommand, m_button, this, &CarbonWeepView::showOffer);
}

void CarbonWeepView::showOffer(NetResult* result) {
    auto& offer = *result->getParams();
    m_timeLabel->setString(textFor(Text::sweepDuration));
    m_time->setString(CC_SECTOA(offer.integer64("sweepSecond")));
    showRewards(*offer.array("sweepReward"));
    // The deed and the full price have to be set before showPrice, which returns at once without
    // the one and compares with the other.
    m_deed = Deed::Start;
    m_fullPrice = offer.integer64("needGold");
    showPrice();
}

/// Shows the price of the sweep: an item for it if the player has one, else gold.
void CarbonWeepView::showPrice() {
    // Goods may also change while a sweep is under way or before the offer has come; then there is
    // no price to show.
    if (m_deed != Deed::Start) return;
    int64_t gold = m_price.quote();
    // With a full price of 200 and one item the quote is 0, so the item's icon appears with a 1;
    // without an item the quote is 200 and gold is shown.
    bool paysWithItem = gold < m_fullPrice;
    m_caption->setVisible(false);
    m_offer->setVisible(true);
    showIcon(m_priceIcon, paysWithItem ? CCCommonUtils::getIcon(ItemId::Sweep) : "ui_gold.png", 32);
    showGoldPrice(m_priceText, paysWithItem ? 1 : gold);
}

/// Shows how the sweep goes, which may have been collected on another device.
void CarbonWeepView::showQueue(float) {
    if (Campaign::sweepState() == Sweep::Idle) return fill();
    bool isRunning = Campaign::sweepState() == Sweep::Running;
    m_deed = isRunning ? Deed::Close : Deed::Collect;
    m_offer->setVisible(false);
    m_caption->setVisible(true);
    m_state->setString(isRunning ? textFor(Text::soldiersAreSweeping)
                                 : textFor(Text::campaignSweep) + ": " + textFor(Text::alreadyDone));
    m_timeLabel->setString(isRunning ? textFor(Text::countdownTimeLeft) : "");
    m_time->setString(isRunning ? CC_SECTOA(Campaign::sweepSecondsLeft()) : "");
    if (isRunning) return;
    m_caption->setString(textFor(Text::collectTrophies));
    unschedule(&CarbonWeepView::showQueue);
}

void CarbonWeepView::showRewards(const Array& rewards) {
    // Goes through all the slots, not the rewards: slots beyond the last reward are emptied, and
    // rewards beyond the eighth are not shown.
    for (size_t slot = 0; slot < m_rewardSlots.size(); ++slot) {
        m_rewardSlots[slot]->removeAllChildren();
        auto* cell = slot < rewards.size() ? BattleCellInfo::create(rewards.dictionary(slot), "game_sweepnode.csb") : nullptr;
        if (cell) m_rewardSlots[slot]->addChild(cell);
    }
}

void CarbonWeepView::onButtonClick() {
    if (m_deed == Deed::Start) {
        // After a rise the popup stays open with the new price, and nothing is sent until the next
        // click.
        if (tellIfPriceHasRisen(m_price)) return showPrice();
        sendAndWait(new SweepStartCommand);
    } else if (m_deed == Deed::Collect && Campaign::sweepState() == Sweep::Finished) {
        equipment().startFinishCrtEquip(Campaign::sweepQueue()->uuid);  // sweeps, too
    }
    onCloseClick();
}

void CarbonWeepView::onCloseClick() {
    playSoundEffect("cancel");
    closeSelf();
    post(News::stageChanged);
}
