/*
 * Runs the fight of the trial: the chain drawn on the board is previewed as damage, played as a
 * strike and then sent to the server. The numbers shown come from the shared trial() state, and
 * news of its changes leads back to refreshInterface, which deals the board anew. From the attack
 * button until that refresh m_attacking bars touches and both buttons, because the chain and the
 * boost are read again when the strike has ended. followState then decides whether to offer
 * attacks or leave.
 */
#include "game/legacy/trial/Training2View.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/News.h"
#include "game/legacy/News.h"
#include "game/legacy/trial/Training1View.h"
#include "game/legacy/trial/TrainingConfirmView.h"
#include "game/legacy/trial/TrialCommands.h"
#include "game/legacy/trial/TrialStrike.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/legacy/Trial.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace TrialRules;

namespace {

bool isChestWaiting() { return !trial().trialRewardMonster.empty(); }

// 30 of 120 gives 25. A maximum of 0 gives an empty bar instead of a division by zero.
float percentOf(int blood) { return trial().trialMaxBlood > 0 ? 100.f * float(blood) / float(trial().trialMaxBlood) : 0; }

TimedAction* pulse() {
    return actions::sequence({actions::sineOut(actions::scaleTo(0.1f, 1.2f)), actions::sineIn(actions::scaleTo(0.1f, 1))});
}

}  // namespace

bool Training2View::init() {
    if (!setLayout("Training2View")) return false;
    // The layout must be set by now, as m_tNode comes from it, and the board must exist before
    // onEnter deals it. The board calls back so that the blood preview follows the chain.
    m_board = make<TrialBoard>([this] { refreshBlood(); });
    m_tNode->addChild(m_board);
    observe(News::trialBlowStruck, &Training2View::onGetMsgGetAtkData);
    observe(News::trialHelpBought, &Training2View::onGetMsgGetAtkData);
    observe(News::trialRewardClaimed, &Training2View::refreshInterface);
    observe(News::trialChanged, &Training2View::onGetMsgTrialRefresh);
    noteActivity();
    everySecond(&Training2View::onEnterFrame);
    return true;
}

void Training2View::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_monsterBg, m_mainNode, m_monsterNode, m_parNode, m_leftCntLabel, m_killedMonCntLabel, m_damageBar,
                           m_proBar, m_bloodLabel, m_tNode, m_atkBtn, m_bufBtn, m_priceNode, m_rightNumLabel, m_cancelBufLabel,
                           m_chestHint));
    layout.handler("onClickAtkBtn", this, &Training2View::onClickAtkBtn);
    layout.handler("onClickBufBtn", this, &Training2View::onClickBufBtn);
}

// Gives back the card pictures that refreshMonster loads under this type.
Training2View::~Training2View() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::MonsterCards); }

void Training2View::onEnter() {
    m_parNode->removeAllChildren();  // an attack that was cut short is not sent
    refreshInterface();
    m_mainNode->setScale(1.2f);
    m_mainNode->runAction(actions::sineIn(actions::scaleTo(0.1f, 1)));
    // followState acts only for the current popup and may open or leave views, so it runs after
    // entering is done.
    scheduleOnce(&Training2View::followState, 0);
}

bool Training2View::onTouchBegan(Touch*) {
    // sendAtkCmd reads the chain after the strike, so it must not change meanwhile.
    if (m_attacking) return false;
    m_touching = true;
    m_board->onFingerDown();
    noteActivity();
    return true;
}

void Training2View::letGo() {
    m_touching = false;
    m_board->onFingerUp();
    noteActivity();
}

void Training2View::onTouchEnded(Touch* touch) {
    letGo();
    if (!isChestWaiting()) return followState();  // a purchase that has failed is offered again
    // With a chest waiting, a tap beside it does nothing; one on it asks the server for the
    // reward.
    if (!isSeenAt(m_monsterNode, touch->getLocation())) return;
    sendAndWait(new TrialRwdCmd);
}

void Training2View::refreshInterface() {
    // The flags come first and the board before the monster: the buttons read m_attacking and
    // m_strongAttack, and the blood preview reads the chain and the boost.
    m_attacking = m_touching = m_strongAttack = false;
    noteActivity();
    m_board->deal();
    refreshBtnState();
    refreshMonster();
}

void Training2View::refreshBtnState() {
    m_atkBtn->setEnabled(canAttack() && !m_attacking);
    m_bufBtn->setEnabled(canAttack() && !m_attacking);
    m_leftCntLabel->setString(textFor(Text::trialAttacksLeft, CC_ITOA(trial().trialFreeAttacks)));
    showGoldPrice(m_rightNumLabel, trial().getBigStrengthGold());
    m_priceNode->setVisible(!m_strongAttack);
    m_cancelBufLabel->setVisible(m_strongAttack);
}

void Training2View::refreshMonster() {
    refreshBlood();
    int all = trial().getAllMonsterCnt();
    // Shows the number of the monster being fought: 4 beaten of 10 gives 5, while 10 of 10 stays
    // 10.
    m_killedMonCntLabel->setString(shareText(std::min(trial().getKilledMonsterCnt() + 1, all), all));
    m_monsterNode->removeAllChildren();
    m_monsterNode->setPositionY(0);
    m_chestHint->setVisible(isChestWaiting());
    float height = std::min(m_monsterBg->getContentSize().height, 420.f);
    if (isChestWaiting()) return showChest(height);

    auto name = rowFor(trial().trialMonster)->text("monster");
    if (name.empty()) return;
    auto* monster = CCLoadSprite::createSprite("icon_" + name + ".png", true, CCLoadSpriteType::MonsterCards);
    CCCommonUtils::setSpriteMaxSize(monster, height, true);
    m_monsterNode->addChild(monster);
}

void Training2View::showChest(float height) {
    constexpr float hintHeight = 40;
    m_monsterNode->setPositionY(hintHeight / 2);
    // Room for the hint is taken off first: a height of 420 leaves 380, cut to 240, and one of 200
    // leaves 160.
    auto* chest = showIcon(m_monsterNode, "BaozhangBox_1.png", std::min(height - hintHeight, 240.f));
    for (int number : {2, 3, 4}) {
        auto* glitter = ParticleController::createParticle(fmt::format("Feedback_{}", number));
        if (!glitter) continue;
        glitter->setScale(2 * chest->getScale());
        m_monsterNode->addChild(glitter);
    }
}

void Training2View::refreshBlood() {
    // With blood 500 and a chain worth 120, m_damageBar stays at 500 while m_proBar and the label
    // show 380. A drain still running is stopped first, or it would overwrite these values.
    int left = trial().trialBlood - harm();
    m_damageBar->stopAllActions();
    m_damageBar->setPercent(percentOf(trial().trialBlood));
    m_proBar->setPercent(percentOf(left));
    showBloodLabel(left);
}

void Training2View::showBloodLabel(int blood) {
    m_bloodLabel->setString(shareText(std::max(std::min(blood, trial().trialMaxBlood), 0), trial().trialMaxBlood));
}

// The cap keeps the blood left from falling below zero, and makes a deadly chain equal to the
// blood exactly, which onClickAtkBtn relies on to tell the last kill.
int Training2View::harm() const { return std::min(getTotalAtkHarm(m_board->chain(), m_strongAttack), trial().trialBlood); }

void Training2View::onClickBufBtn() {
    noteActivity();
    // Gold matters only when switching the boost on; switching it off is always possible. Nothing
    // is paid here, since the choice travels with the attack.
    if (!m_strongAttack && player().gold < trial().getBigStrengthGold()) {
        YesNoDialog::gotoPayTips();
        return;
    }
    m_strongAttack = !m_strongAttack;
    refreshBtnState();
    refreshBlood();
    post(m_strongAttack ? News::trialBoostBegan : News::trialBoostEnded);
}

void Training2View::onClickAtkBtn() {
    auto& chain = m_board->chain();
    if (!isIdsValid(chain) || trial().getMyTrialState() != TrialState::Fighting || trial().trialAttacking) return;
    m_attacking = true;
    // Comes after m_attacking is set, as that is what disables the buttons.
    refreshBtnState();
    // With 9 of 10 beaten and 80 blood left, a chain worth 80 or more makes this true.
    bool isLastKill = trial().getKilledMonsterCnt() == trial().getAllMonsterCnt() - 1 && harm() == trial().trialBlood;
    TrialStrike strike{elementOf(chain.front()), m_strongAttack, isLastKill};
    strike.showAtkParByType(m_parNode, [this] { sendAtkCmd(); });
    strike.showReduceBlood(m_parNode, getOneAtkHarm(chain, m_strongAttack), int(chain.size()),
                           m_monsterBg->getContentSize().height);
    showReduceBloodProcess(strike.duration());
    // The tiles need the chain's length to spread their bursts over time.
    post(News::trialAttackBegan, boxed(int(chain.size())));
    m_mainNode->runAction(actions::repeat(pulse(), 2));
}

void Training2View::showReduceBloodProcess(float duration) {
    // One step for about every 0.07 seconds: a duration of 1 gives 14. At least one step is kept,
    // because the count is divided by below.
    int count = std::max(int(duration / 0.07f), 1);
    std::vector<TimedAction*> steps;
    for (int step = 0; step <= count; ++step) {
        // Each value is fixed now, so a later change of the trial cannot disturb the drain.
        // Multiplying before dividing makes the last step exact: blood 500 and harm 140 in 14
        // steps go 500, 490 and so on to 360.
        steps.push_back(actions::call([this, blood = trial().trialBlood - harm() * step / count] {
            m_damageBar->setPercent(percentOf(blood));
            showBloodLabel(blood);
        }));
        steps.push_back(actions::delay(duration / float(count)));
    }
    m_damageBar->runAction(actions::sequence(steps));
}

void Training2View::sendAtkCmd() {
    auto* attack = Dictionary::create();
    // Tiles 3, 4 and 5 are sent as "3|4|5", in the order of the chain.
    attack->set("ids", joined(m_board->chain(), "|"));
    attack->set("gold", m_strongAttack);
    trial().trialAttacking = true;
    auto* command = new TrialAtkCmd(attack);
    // If the command fails, the refresh unlocks the view and deals the board again.
    command->setFailCallback(Callback::create(this, &Training2View::refreshInterface));
    command->sendAndRelease();
}

void Training2View::onGetMsgGetAtkData() {
    refreshInterface();
    followState();
}

void Training2View::onGetMsgTrialRefresh() {
    // A refresh now would deal the board and lose the chain before it is sent.
    if (m_attacking) return;
    refreshInterface();
    scheduleOnce(&Training2View::followState, 0);  // the chest says so while it is being closed
}

void Training2View::followState(float) {
    // While another popup lies on top, this one must neither open a further one nor leave.
    if (popups().getCurrentPopupView() != this) return;
    auto state = trial().getMyTrialState();
    if (state == TrialState::OutOfAttacks) openPopup(TrainingConfirmView::create(TrainingConfirmView::MoreAttacks));
    if (state == TrialState::AllBeaten) Training1View::reopen();
}

void Training2View::noteActivity() { m_idleSince = unixTime(); }

void Training2View::onEnterFrame() {
    constexpr int patience = 3, handSeconds = 4;
    auto now = unixTime();
    if (now - m_idleSince <= patience || m_touching || !m_board->chain().empty()) return;
    // The hand is asked last because asking also plays it. Setting the time ahead lets it finish:
    // a hint at second 100 sets 104, and as more than 3 seconds must pass, the next comes at 108
    // unless a touch resets the count.
    if (trial().getMyTrialState() == TrialState::Fighting && m_board->playHandAction()) m_idleSince = now + handSeconds;
}
