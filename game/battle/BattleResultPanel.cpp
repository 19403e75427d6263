/*
 * Fills the panel that closes a replay, and turns its buttons into ways out of the battle. `init`
 * chooses between three faces: a victory text, advice after a defeat, or the winner's line when
 * others fought. The clicks that leave put what they have to tell into shared state first and call
 * the scene last, because `quit` reads the stage number there and takes the panel down.
 */
#include "game/battle/BattleResultPanel.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/battle/BattleScene.h"
#include "game/battle/ReplayedBattle.h"
#include "game/castle/GameConfig.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/texts/army/Battle.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using CCCommonUtils::findPart;

namespace {

struct AdviceButton {
    DefeatAdvice advice;
    const char *picture, *text;
};

constexpr AdviceButton adviceButtons[] = {{DefeatAdvice::Train, "battle_yubeibing.png", Text::adviceTrainSoldiers},
                                          {DefeatAdvice::Equip, "fuben_kuijia.png", Text::wearEquipment},
                                          {DefeatAdvice::Research, "battle_keji.png", Text::academyResearch},
                                          {DefeatAdvice::Talents, "fuben_lingzhu.png", Text::battleAdviceTalents}};

// A reference, so that leaving can set it to 0, which stands for no campaign stage.
int& copyId() { return roleConfig().copyId; }

std::string victoryText() {
    if (copyId() == 0) return textFor(Text::battlefieldIsYours);
    auto* stage = quests().findQuest(std::to_string(copyId()));
    return textFor(Text::stageTakenBeforeName) + (stage ? textFor(stage->name1) : "") + textFor(Text::stageTakenAfterName);
}

std::string lossesOf(const ReplayedBattle& battle) {
    std::vector<std::string> losses;
    for (auto* side : {&battle.attacker, &battle.defender}) {
        // `numTotal` doesn't include the lost: 30 lost and a `numTotal` of 70 give 100. A side
        // without soldiers gets no line.
        int64_t soldiers = side->lost + side->numTotal;
        if (soldiers > 0)
            losses.push_back(textFor(Text::battleLosses, side->shownName(), CC_CMDITOA(side->lost), CC_CMDITOA(soldiers)));
    }
    return joined(losses, "\n");
}

std::string lootOf(const ReplayedBattle& battle) {
    std::vector<std::string> loot;
    for (auto& gain : battle.loot) loot.push_back(gain.name() + " " + changeText(gain.amount));
    return joined(loot, "   ");
}

}  // namespace

bool BattleResultPanel::init(BattleScene* scene, const ReplayedBattle& battle) {
    if (!setLayout("game_copybattle.csb")) return false;
    setAnchorPoint({});
    m_scene = scene;
    // Kept for the panel's life, so the buttons keep their meaning even after `onMainClick` has
    // set the number to 0.
    m_isCampaign = copyId() != 0;
    bool isOwn = battle.winnerLine.empty();
    // Exactly one of the two shows: the text in all cases but an own defeat, which gets the
    // advice.
    m_victoryText->setVisible(battle.isVictory || !isOwn);
    m_advice->setVisible(!battle.isVictory && isOwn);
    m_lossText->setString(lossesOf(battle));
    m_lootText->setString(lootOf(battle));
    if (!isOwn) m_victoryText->setString(battle.winnerLine);
    else if (battle.isVictory) m_victoryText->setString(victoryText());
    else showAdvice();
    if (!m_isCampaign) offerOnlyLeaving();
    if (isOwn) showEmblem(battle.isVictory);  // who watches a battle of others has neither won nor lost
    getAnimationManager()->playFrames(0, 30);
    return true;
}

void BattleResultPanel::bindLayout(LayoutBinder& layout) {
    layout.member("Text_shengli", m_victoryText);
    layout.member("Text_losses", m_lossText);
    layout.member("Text_loot", m_lootText);
    layout.member("Node_1", m_advice);
    layout.member("Node_2", m_buttons);
    layout.member("Node_3", m_emblemPlace);
    layout.member("Button_1", m_firstButton);
    layout.member("Button_2", m_secondButton);
    layout.handler("onFirstClick", this, &BattleResultPanel::onFirstClick);
    layout.handler("onMainClick", this, &BattleResultPanel::onMainClick);
    layout.handler("onReplayClick", this, &BattleResultPanel::onReplayClick);
}

void BattleResultPanel::showEmblem(bool isVictory) {
    auto* emblem = GameConfig::createSpine(isVictory ? "Spine/Battle/zhandoushengli" : "Spine/Battle/zhandoushibai");
    if (!emblem) return;
    // Blends the first animation into the looping one over 0.1 s, so that the change between them
    // isn't a jump.
    emblem->setMix("a", "b", 0.1f);
    emblem->play("a", Plays::Once);
    emblem->queue("b", Plays::Forever);
    m_emblemPlace->addChild(emblem);
}

void BattleResultPanel::showAdvice() {
    for (auto [advice, picture, text] : adviceButtons) {
        Node* place = nullptr;
        ControlButton* button = nullptr;
        Label* label = nullptr;
        // The enum's value picks the node, so a new kind of advice needs a node with its number in
        // the layout.
        findPart(m_advice, fmt::format("FileNode_{}", int(advice)), place);
        findPart(place, "Sprite_1", button);
        findPart(place, "Text_1", label);
        button->setBackground(CCLoadSprite::getSF(picture));
        button->addHandler(ControlEvent::TouchUpInside, this, [this, advice](Object*, ControlEvent) { onAdviceClick(advice); });
        label->setString(textFor(text));
    }
}

/// Puts the button that leaves in the place of the one that leads to the campaign.
void BattleResultPanel::offerOnlyLeaving() {
    Label *first = nullptr, *second = nullptr;
    findPart(m_buttons, "Text_1", first);
    findPart(m_buttons, "Text_2", second);
    // Only the look changes here. `onFirstClick` makes the click fit it by asking `m_isCampaign`.
    first->setString(second->getString());
    m_secondButton->setVisible(false);
}

void BattleResultPanel::onFirstClick() {
    if (m_isCampaign) onCarbonClick();
    else onMainClick();
}

void BattleResultPanel::onMainClick() {
    playSoundEffect("currency");
    // Must come before `quit`, which reads the number to decide whether the guide hears of a
    // return to the campaign.
    copyId() = 0;
    m_scene->quit();
}

void BattleResultPanel::onCarbonClick() {
    playSoundEffect("currency");
    // The stage number stays as it is on this way out, so `quit` can still tell that the campaign
    // is next.
    state().isCarbonBattle = true;
    m_scene->quit();
}

void BattleResultPanel::onReplayClick() {
    playSoundEffect("currency");
    // Clears the scene's children, and this panel with them, so nothing that uses its fields may
    // follow.
    m_scene->resetBattle();
}

void BattleResultPanel::onAdviceClick(DefeatAdvice advice) {
    state().gotoItemType = advice;
    // Set here as well, since `quit` leaves the flag alone during the tutorial.
    state().isCarbonBattle = true;
    onMainClick();
}
