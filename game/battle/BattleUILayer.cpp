/*
 * Builds the controls over the replay from layout files and hands the player's wishes on through
 * two callbacks, one to skip and one to quit. `init` makes the parts that the setters and
 * `showResultView` later use, so it has to run before them. The buttons go through `bindButton`,
 * which joins a click to a sound and a handler. The skip button starts under a countdown: a timer
 * lowers the counter each second, and `showJumpDelay` turns the counter into the button's text and
 * state.
 */
#include "game/battle/BattleUILayer.h"

#include "engine/draw/ColorLayer.h"
#include "game/base/LocalController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using CCCommonUtils::findPart;

namespace {

/// Calls a copy: the callback may take the layer away, and with it the original.
void callIfSet(std::function<void()> callback) {
    // Calling an empty `std::function` throws, so a click does nothing while no callback is set.
    if (callback) callback();
}

}  // namespace

bool BattleUILayer::init() {
    addLifeBars();
    addHiddenMenu();
    addTipButton();
    addSkipButton();
    return true;
}

void BattleUILayer::addLifeBars() {
    m_lifeBar = addLayout("res/lifeBar.csb");
    findPart(m_lifeBar, "lifeBar1", m_attackerBar);
    findPart(m_lifeBar, "lifeBar1_0", m_defenderBar);
    findPart(m_lifeBar, "Text_1", m_attackerName);
    findPart(m_lifeBar, "Text_1_0", m_defenderName);
}

// The buttons are bound although their group starts hidden. `showResultView` later shows the dim
// layer, and `onInfoClick` toggles the info layout.
void BattleUILayer::addHiddenMenu() {
    auto* buttonGroup = addLayout("res/buttonGroup.csb");
    bindButton(buttonGroup, "btn1", &BattleUILayer::onInfoClick);
    bindButton(buttonGroup, "btn2", &BattleUILayer::onSkipClick);
    bindButton(buttonGroup, "btn3", &BattleUILayer::onQuitClick);
    m_dimLayer = ColorLayer::create({black, 128});
    addChild(m_dimLayer);
    m_info = addLayout("res/info.csb");
    for (auto* unseen : {buttonGroup, m_dimLayer.get(), m_info.get()}) unseen->setVisible(false);
}

// Uses the same layout file as the skip button, so both have a "btn1" and a "Text_1" of their own
// and each must set its own text. The place is a share of the layer's size: in a layer 1000 wide
// it is x = 200.
void BattleUILayer::addTipButton() {
    auto [width, height] = getContentSize();
    m_tipNode = addLayout("res/quit.csb");
    m_tipNode->setPosition(width * 0.2f, height * 0.08f);
    m_tipButton = bindButton(m_tipNode, "btn1", &BattleUILayer::onTipClick);
    if (auto* text = m_tipNode->find<Label>("Text_1")) text->setString(textFor(Text::battleTips));
}

/// Adds the button with which the player may skip the fight when he has seen some of it.
void BattleUILayer::addSkipButton() {
    auto [width, height] = getContentSize();
    m_skipNode = addLayout("res/quit.csb");
    m_skipNode->setPosition(width * 0.8f, height * 0.08f);
    m_skipButton = bindButton(m_skipNode, "btn1", &BattleUILayer::onSkipClick);
    findPart(m_skipNode, "Text_1", m_skipText);
    m_jumpDelayLeft = rowFor("battle_setting")->integer("jumpDelayTime");
    // The timer must be scheduled before `showJumpDelay` is called. With a delay of 0 that call
    // unschedules it at once; in the other order it would start after the button is already free.
    schedule(&BattleUILayer::countJumpDelayTime, 1);
    showJumpDelay();
}

Node* BattleUILayer::addLayout(std::string_view file) {
    auto* layout = CCCommonUtils::createNode(file);
    // Callers place and hide the result without a test, so an empty node stands in for a layout
    // that could not be made.
    if (!layout) layout = Node::create();
    addChild(layout);
    return layout;
}

ControlButton* BattleUILayer::bindButton(Node* layout, std::string_view name, void (BattleUILayer::*handler)()) {
    ControlButton* button = nullptr;
    findPart(layout, name, button);
    button->addHandler(ControlEvent::TouchUpInside, this, [this, handler](Object*, ControlEvent) {
        // The sound comes first: the handler may take this layer away, and nothing after it
        // touches the layer.
        playSoundEffect("currency");
        (this->*handler)();
    });
    return button;
}

void BattleUILayer::setPlayerName(const std::string& attackerName, const std::string& defenderName) {
    m_attackerName->setString(attackerName);
    m_defenderName->setString(defenderName);
}

void BattleUILayer::updateLifeBar(float attackerPercent, float defenderPercent) {
    m_attackerBar->setPercent(attackerPercent);
    m_defenderBar->setPercent(defenderPercent);
}

void BattleUILayer::setBattleResult(const BATTLEDATA& attacker, const BATTLEDATA& defender) {
    m_attackerSummary = attacker;
    m_defenderSummary = defender;
}

void BattleUILayer::showResultView() {
    m_dimLayer->setVisible(true);
    // The popup is held weakly and the player may have closed it already, so it is closed here
    // only while it still has a parent.
    if (m_restrainPopup && m_restrainPopup->getParent()) m_restrainPopup->closeSelf();
    m_skipNode->setVisible(false);
    m_tipNode->setVisible(false);
}

// Derives all from the counter. A delay of 3 shows "3", "2" and "1" on a disabled button; at 0 the
// skip text appears, the button works and the timer stops.
void BattleUILayer::showJumpDelay() {
    bool maySkip = m_jumpDelayLeft <= 0;
    m_skipButton->setEnabled(maySkip);
    m_skipText->setString(maySkip ? textFor(Text::skipBattle) : std::to_string(m_jumpDelayLeft));
    if (maySkip) unschedule(&BattleUILayer::countJumpDelayTime);
}

void BattleUILayer::countJumpDelayTime(float) {
    // During the tutorial the countdown stands still. The timer goes on ticking, so the count
    // resumes from the same number.
    if (GuideController::share()->hasGuide()) return;
    --m_jumpDelayLeft;
    showJumpDelay();
}

void BattleUILayer::onTipClick() {
    m_restrainPopup = SoldierRestrain::create();
    openPopup(m_restrainPopup.get());
    tellGuide("Battle_tip");
}

void BattleUILayer::onInfoClick() { m_info->setVisible(!m_info->isVisible()); }
void BattleUILayer::onSkipClick() { callIfSet(m_jumpCallback); }
void BattleUILayer::onQuitClick() { callIfSet(m_quitCallback); }
