/*
 * Fills one popup layout for two questions: how to pay for the start of a trial, and whether to go
 * on once the attacks are gone. The mode given to init picks the texts and later decides what each
 * button does: the left one starts without a ticket or buys attacks, the right one starts with a
 * ticket or leaves. Free starts, prices and tickets are read from shared state when the popup is
 * filled and again on a click, as they may have changed in between. What the server must decide
 * goes out through sendAndWait.
 */
#include "game/legacy/trial/TrainingConfirmView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/items/ToolController.h"
#include "game/legacy/trial/Training1View.h"
#include "game/legacy/trial/TrialCommands.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/items/Bag.h"
#include "game/texts/legacy/Trial.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

// Lifts a button's title above the middle of the button, so that the price or the ticket count has
// room below it.
constexpr float abovePrice = 16;

bool hasTicket() {
    auto* ticket = tools().findTool(TrialState::trialTicket);
    return ticket && ticket->getCNT() > 0;
}

}  // namespace

bool TrainingConfirmView::init(Mode mode) {
    if (mode == MoreAttacks && trial().trialFreeAttacks > 0) return false;
    // The labels and buttons come from the layout, so nothing may be filled in before it has
    // loaded.
    if (!setLayout("TrainingConfirmView")) return false;
    m_mode = mode;
    // Only the start question is set up to close on a tap outside; the other mode waits for one of
    // its buttons.
    if (mode == Start) closeOnTapOutside(m_touchNode);
    fillBy(mode == Start ? &TrainingConfirmView::showStart : &TrainingConfirmView::showMoreAttacks);
    return true;
}

void TrainingConfirmView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_infoLabel, m_leftBtn, m_leftLabel, m_leftIcon, m_leftNumLabel, m_rightBtn, m_rightLabel,
                           m_iconNode, m_numLabel));
    layout.handler("onClickLeftBtn", this, &TrainingConfirmView::onClickLeftBtn);
    layout.handler("onClickRightBtn", this, &TrainingConfirmView::onClickRightBtn);
}

void TrainingConfirmView::showStart() {
    m_infoLabel->setString(textFor(Text::askTrialEntry));
    if (trial().trialFreeStarts > 0) showFree();
    else showGold(textFor(Text::trialEnter), trial().getNewTrialGold());

    m_iconNode->removeAllChildren();
    ActivityController::createGoodsIcon(m_iconNode, CC_ITOA(TrialState::trialTicket), 35);
    m_numLabel->setString("1");
    m_rightLabel->setString(textFor(Text::trialEnter));
    m_rightLabel->setPositionY(m_rightBtn->getPositionY() + abovePrice);
    m_rightBtn->setEnabled(hasTicket());
}

void TrainingConfirmView::showMoreAttacks() {
    m_infoLabel->setString(trial().getKilledMonsterCnt() > 0
                               ? textFor(Text::askMoreTrialAttacks, CC_ITOA(trial().trialConfig.moreAttackCount))
                               : textFor(Text::askFirstTrialAttacks));
    showGold(textFor(Text::ok), trial().getMoredAtkGold());
    m_rightLabel->setString(textFor(Text::trialGiveUp));
}

void TrainingConfirmView::showFree() {
    m_leftLabel->setString(textFor(Text::trialFree));
    m_leftLabel->setPositionY(m_leftBtn->getPositionY());
    m_leftNumLabel->setString("");
    m_leftIcon->setVisible(false);
    CCCommonUtils::setButtonSprite(m_leftBtn, "btn_green3.png");
}

void TrainingConfirmView::showGold(std::string_view title, int gold) {
    m_leftLabel->setString(title);
    m_leftLabel->setPositionY(m_leftBtn->getPositionY() + abovePrice);
    showGoldPrice(m_leftNumLabel, gold);
    CCCommonUtils::setButtonSprite(m_leftBtn, "bnt_02.png");
}

void TrainingConfirmView::onClickLeftBtn() {
    if (m_mode == Start) startWithoutTicket();
    else buyAttacks();
}

// Closes in every case, so a player who is short of gold sees the pay tips in place of this popup.
// A free start goes before gold.
void TrainingConfirmView::startWithoutTicket() {
    closeSelf();
    if (trial().trialFreeStarts > 0) sendAndWait(new TrialStartCmd(TrialStart::Free));
    else if (player().gold < trial().getNewTrialGold()) YesNoDialog::gotoPayTips();
    else sendAndWait(new TrialStartCmd(TrialStart::WithGold));
}

void TrainingConfirmView::buyAttacks() {
    // The gold is checked before closing, so the question stays open for a player who has too
    // little.
    if (tellIfTooLittleGold(trial().getMoredAtkGold())) return;
    closeSelf();
    sendAndWait(new TrialBuyCmd);
}

void TrainingConfirmView::onClickRightBtn() {
    if (m_mode == Start) {
        closeSelf();
        if (hasTicket()) sendAndWait(new TrialStartCmd(TrialStart::WithTicket));
        return;
    }
    // Only a trial without attacks is given up here. In any other state it goes on, and just its
    // view is opened again.
    if (trial().getMyTrialState() == TrialState::OutOfAttacks) trial().giveUp();
    Training1View::reopen();
}
