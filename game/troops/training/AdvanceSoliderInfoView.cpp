/*
 * Lets the player pick a target rank and a count for one type of soldier, shows the price and
 * sends the order. The ids of source and target, together with the slider's count, are the whole
 * choice; cost() works out the price from them each time, and the display, the shortage and the
 * order all start from it. A tap on an arrow goes through changeRank and chooseRank to showCosts,
 * which also runs when the slider moves and once a second. The promote button leads to promote(),
 * by way of a dialog if gold has to make up a shortage.
 */
#include "game/troops/training/AdvanceSoliderInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/models/city/ArmyInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TrainingCommands.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

void showType(const ArmyInfo& type, Node* icon, Label* name) {
    showIcon(icon, type.getIcon(), 150);
    name->setString(type.getName());
}

void showNeed(Label* label, const Need& need) {
    label->setString(CC_CMDITOA(need.needed));
    label->setColor(need.isShort() ? missingInkColor : inkColor);
}

}  // namespace

bool AdvanceSoliderInfoView::init(const std::string& soldierId) {
    auto* source = ArmyController::findSoldiers(soldierId);
    // The layout has to be set before anything below, which fills the nodes that bindLayout has
    // bound.
    if (!source || !setLayout("soldier_progress.csb")) return false;
    m_sourceId = soldierId;
    showType(*source, m_sourceIcon, m_sourceName);
    chooseRank(rankOf(*source) + 1);

    m_count = CountSlider::create(m_sliderNode);
    m_count->setRange(1, source->free);
    // The slider starts at what affordablePromotions allows, which needs a target; chooseRank
    // above has to come first.
    if (auto* target = ArmyController::findSoldiers(m_targetId)) m_count->setCount(affordablePromotions(*source, *target));
    m_count->onChange([this](int64_t) { showCosts(); });
    onTap(m_lower, [this] { changeRank(-1); });
    onTap(m_higher, [this] { changeRank(1); });
    // Free soldiers and stocks can change while the popup is open, so the price is refreshed
    // without waiting for a tap.
    everySecond(&AdvanceSoliderInfoView::showCosts);
    return true;
}

void AdvanceSoliderInfoView::bindLayout(LayoutBinder& layout) {
    layout.member("sourceIcon", m_sourceIcon);
    layout.member("sourceName", m_sourceName);
    layout.member("targetIcon", m_targetIcon);
    layout.member("targetName", m_targetName);
    layout.member("Button_zuo", m_lower);
    layout.member("Button_you", m_higher);
    layout.member("Slider_1", m_sliderNode);
    layout.member("Text_005", m_most);
    layout.member("Text_020", m_wood);
    layout.member("Node_6", m_gearNode);
    layout.member("Sprite_026", m_gearIcon);
    layout.member("Text_025", m_gearName);
    layout.member("Text_024", m_gear);
    layout.member("Button_003", m_promoteButton);
    layout.handler("onPromoteClick", this, &AdvanceSoliderInfoView::onPromoteClick);
    layout.handler("onCloseClick", this, &AdvanceSoliderInfoView::closeWithSound);
}

int64_t AdvanceSoliderInfoView::getMaxNum() const {
    auto* source = ArmyController::findSoldiers(m_sourceId);
    return source ? source->free : 0;
}

// Both types are looked up by id at each call instead of being kept as pointers, so a type that
// has gone yields no price.
std::optional<PromotionCost> AdvanceSoliderInfoView::cost() const {
    auto *source = ArmyController::findSoldiers(m_sourceId), *target = ArmyController::findSoldiers(m_targetId);
    if (!source || !target || source->free < 1) return std::nullopt;
    return PromotionCost(*source, *target, m_count->getCount());
}

Shortage AdvanceSoliderInfoView::missing() const {
    auto price = cost();
    if (!price) return {};
    return {{.wood = price->wood.missing(), .item = price->gear.itemId, .itemCount = price->gear.missing()}, price->gold()};
}

// Callers must make sure that the source exists, since it is dereferenced here. If the line has no
// type of this rank, only m_targetRank changes, and the target's id, picture and name stay as they
// were.
void AdvanceSoliderInfoView::chooseRank(int rank) {
    m_targetRank = rank;
    auto* target = findRankInLine(*ArmyController::findSoldiers(m_sourceId), rank);
    if (!target) return;
    m_targetId = target->armyId;
    showType(*target, m_targetIcon, m_targetName);
}

void AdvanceSoliderInfoView::changeRank(int step) {
    playSoundEffect("currency");
    auto* source = ArmyController::findSoldiers(m_sourceId);
    if (!source) return;
    // For a source of rank 3 in a line that ends at 6, the target stays within 4 to 6: a step up
    // from 6 gives min(7, 6) = 6, a step down from 4 gives max(4, 3) = 4. For a source at rank 6
    // the lower bound 7 wins over the upper bound 6; std::clamp may not be used with bounds that
    // cross like this.
    chooseRank(std::max(rankOf(*source) + 1, std::min(m_targetRank + step, highestRankInLine(*source))));
    showCosts();
}

/// Shows an arrow while there is a rank on its side.
void AdvanceSoliderInfoView::showArrows() {
    auto* source = ArmyController::findSoldiers(m_sourceId);
    m_lower->setVisible(source && m_targetRank > rankOf(*source) + 1);
    m_higher->setVisible(source && m_targetRank < highestRankInLine(*source));
}

void AdvanceSoliderInfoView::showCosts() {
    showArrows();
    // The range is renewed before cost() reads the count from the same slider.
    m_count->setRange(1, getMaxNum());
    m_most->setString("/" + CC_CMDITOA(getMaxNum()));
    auto price = cost();
    m_promoteButton->setEnabled(price.has_value());
    m_gearNode->setVisible(price && price->gear.itemId);
    // Without a price the old figures stay in their labels, but the button is already disabled and
    // the gear hidden.
    if (!price) return;
    showNeed(m_wood, price->wood);
    if (!price->gear.itemId) return;
    auto gearId = CC_ITOA(price->gear.itemId);
    showIcon(m_gearIcon, CCCommonUtils::getIcon(gearId), 44);
    m_gearName->setString(CCCommonUtils::getNameById(gearId));
    showNeed(m_gear, price->gear);
}

void AdvanceSoliderInfoView::onPromoteClick() {
    if (missing().gold <= 0) return promote();
    // The dialog receives a function instead of a fixed amount, so it can ask for the shortage
    // again while it is open.
    openPopup(ConfirmDialogView::create([this] { return missing(); }, Callback::create(this, &AdvanceSoliderInfoView::promote),
                                        textFor(Text::askGoldForPromotion), textFor(Text::promoteForGold)));
}

void AdvanceSoliderInfoView::promote() {
    // The price is worked out afresh, because stocks and free soldiers may have changed while the
    // dialog was open. If it has vanished, nothing is paid or sent and the popup stays.
    auto price = cost();
    if (!price) return;
    auto* order = new TrainSoldierAdvanceCommand(price->gold() > 0, m_sourceId, m_targetId, int(m_count->getCount()));
    order->setAdvance(price->pay());
    sendAndWait(order);
    // Only gold spent on gear brings the other sound; gold that merely replaces wood does not.
    playSoundEffect(price->goldForGear() < 1 ? "currency" : "diamonds");
    closeSelf();
}
