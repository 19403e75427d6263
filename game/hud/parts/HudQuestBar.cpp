/*
 * Shows one quest in a bar, draws attention to it and handles taps on it. onQuestStateUpdate
 * chooses the quest, writes its name and, if it replaced another, folds the bar up and unrolls it
 * again. The animations form a chain in which each step starts the next, down to showQuestText,
 * which may start the blinking frame. hideQuestRect ends that blinking, whether time has run out,
 * the quest is gone or the player has tapped.
 */
#include "game/hud/parts/HudQuestBar.h"

#include "engine/base/Log.h"
#include "engine/scene/Actions.h"
#include "engine/widgets/Label.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/HudEffects.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/QuestController.h"
#include "game/quests/TaskCollectionView.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Hud.h"
#include "game/ui/hints/RollingText.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int textWidth = 400;
constexpr float unrollSeconds = 0.3f;
constexpr int blinks = 1, blinksAndPoints = 2;  // the "profile" of a quest

/// A side quest whose reward waits goes before the main line, and the others come after its end.
QuestInfo* questToShow() {
    auto* recommended = quests().getRecommendQuest();
    // The first match in the list wins. Without a recommended quest, an open side quest can
    // therefore come before a finished one further down.
    for (auto* quest : quests().getSideQuests())
        if (quest->isFinished() || (!recommended && quest->state == QuestState::Open)) return quest;
    return recommended;
}

bool bringsGold(const QuestInfo& quest) {
    return std::ranges::any_of(recordsOf(quest.rewards.get()),
                               [](auto* reward) { return reward->integer("type") == Resource::Gold; });
}

}  // namespace

HudQuestBar::HudQuestBar(const HudNodes& nodes) : m_nodes(nodes) {}
HudQuestBar::~HudQuestBar() = default;

void HudQuestBar::onQuestStateUpdate() {
    // Leaves m_quest as it was, so the next update is still compared with the quest the player saw
    // last.
    if (UIComponent::isBehindJavaChat()) {
        logInfo("GlobalData::shared()->android_native_chat ={},ChatServiceVantor::isChatShowing={}", state().android_native_chat,
                int(ChatServiceVantor::isChatShowing));
        return;
    }
    // The old quest is kept until the end, where it tells whether the bar has changed.
    CCSafeObject<QuestInfo> before = std::exchange(m_quest, questToShow());
    for (auto* part : {"m_questBG", "m_questContextBG"}) m_nodes.setVisible(part, !isEmpty());
    showName();
    if (m_quest) {
        checkShowQuestPrc();
        auto* recommended = quests().getRecommendQuest();
        // Covers a gold quest whose bar is already unrolled. An already visible frame is left
        // alone, so frequent updates don't start the blinking anew.
        if (recommended && bringsGold(*recommended) && !m_nodes.isVisible("m_questContextBG1")) playQuestRect();
    } else if (before) {
        hideQuestRect();
    }
    showBadge();
    // The very first quest appears without a celebration. When the last one goes away, there is
    // one.
    if (before && before.get() != m_quest.get()) celebrateChange();
}

void HudQuestBar::showName() {
    m_nodes["m_questNameNode"]->removeAllChildren();
    if (!m_quest) return;
    bool canBeClaimed = m_quest->isFinished() && !m_quest->isBeingClaimed;
    auto addLine = [this](const std::string& text, Color3 color, float y) {
        auto* line = RollingText::create({text}, textWidth, color);
        line->setPositionY(y);
        m_nodes["m_questNameNode"]->addChild(line);
    };
    // A name alone sits at 0. With a reward to claim it moves up to 10, and the second line stands
    // at -10.
    addLine(m_quest->nameText, {255, 255, 255}, canBeClaimed ? 10 : 0);
    if (canBeClaimed) addLine(textFor(Text::questRewardWaits), {0, 255, 0}, -10);
}

void HudQuestBar::showBadge() {
    // Rewards of the daily tasks count too, so the badge can show a number while the quest in the
    // bar is unfinished.
    int waiting = quests().getRewardNum() + dailyTasks().getRewardNum();
    m_nodes.setVisible("m_questTipBG", waiting > 0);
    m_nodes.get<Label>("m_questTipNum")->setString(waiting > 0 ? CC_ITOA(waiting) : "");
}

void HudQuestBar::celebrateChange() {
    auto* place = m_nodes["m_questAnimNode"];
    place->removeAllChildren();
    HudEffects::addParticles(place, "Capacity_", 6, {150, 0});
    questBGHideAction();
}

void HudQuestBar::questIconAction() {
    m_nodes.hide({"m_questContextBG1", "m_questTipNpcNode", "m_questNameNode"});
    auto *bar = m_nodes["m_questContextBG"], *icon = m_nodes["m_questIcon"];
    // Two chains running at once would both drive the scale, so the old one is stopped before the
    // bar is set to zero width.
    bar->stopAllActions();
    bar->setScaleX(0);
    icon->stopAllActions();
    icon->setRotation(-90);
    // The icon turns for 0.3 seconds, the bar unrolls for another 0.3, and then the text appears.
    icon->runAction(sequence({rotateTo(unrollSeconds, 0), call(this, &HudQuestBar::questBGAction)}));
}

void HudQuestBar::questBGAction() {
    m_nodes["m_questContextBG"]->runAction(sequence({scaleTo(unrollSeconds, 1), call(this, &HudQuestBar::showQuestText)}));
}

void HudQuestBar::questBGHideAction() {
    m_nodes.hide({"m_questNameNode"});
    auto* bar = m_nodes["m_questContextBG"];
    bar->stopAllActions();
    // Folds the height to zero and keeps the width; questBGAction then brings both back to 1.
    bar->runAction(sequence({scaleTo(unrollSeconds, 1, 0), call(this, &HudQuestBar::questBGAction)}));
}

void HudQuestBar::showQuestText() {
    m_nodes.show({"m_questNameNode"});
    playQuestRect();
}

void HudQuestBar::playQuestRect() {
    // The frame surrounds the whole bar, so it waits until the bar has its full width. During the
    // tutorial it stays away.
    if (!m_quest || GuideController::share()->isInTutorial() || m_nodes["m_questContextBG"]->getScaleX() != 1) return;
    if (m_quest->profile != blinks && m_quest->profile != blinksAndPoints) return;
    if (m_quest->profile == blinksAndPoints) point();

    auto* frame = m_nodes["m_questContextBG1"];
    frame->stopAllActions();
    frame->setVisible(true);
    // Five rounds of 0.7 + 0.7 seconds last 7 seconds, as long as the finger's seven rounds of one
    // second in point.
    frame->runAction(
        sequence({repeat(sequence({fadeTo(0.7f, 255), fadeTo(0.7f, 0)}), 5), call(this, &HudQuestBar::hideQuestRect)}));
}

void HudQuestBar::point() {
    m_nodes.show({"m_questTipNpcNode"});
    auto *finger = m_nodes["renwu_jiantou"], *sparks = m_nodes["m_questRecNode"];
    finger->stopAllActions();
    // The moves are relative: without a return to the start, a finger stopped halfway would drift
    // a little further every time.
    finger->setPosition(0, 0);
    finger->runAction(repeat(sequence({moveBy(0.5f, {16, 16}), moveBy(0.5f, {-16, -16})}), 7));
    sparks->removeAllChildren();
    for (auto* name : {"lingzhu_042", "FingerDown_2"}) HudEffects::addParticle(sparks, name);
}

void HudQuestBar::hideQuestRect() {
    checkShowQuestPrc();
    m_nodes["m_questRecNode"]->removeAllChildren();
    m_nodes["m_questContextBG1"]->stopAllActions();
    // The frame turns transparent but still counts as visible, so onQuestStateUpdate doesn't start
    // it again by itself. questIconAction is what really hides it.
    m_nodes["m_questContextBG1"]->setOpacity(0);
    m_nodes.hide({"m_questTipNpcNode"});
}

// Checks nothing: it sets the HUD's count of seconds back to zero, when a quest is updated and
// when the blinking ends.
void HudQuestBar::checkShowQuestPrc() { hud().questPromptSeconds = 0; }

void HudQuestBar::onClickTarget() {
    // A copy, because claiming or the tutorial may change m_quest while this method still works
    // with the quest that was tapped.
    CCSafeObject<QuestInfo> quest = m_quest;
    bool isClaim = quest && quest->isFinished() && !quest->isBeingClaimed;
    if (isClaim) {  // before the tutorial goes on, for the claim reports its step
        playSoundEffect("thechest");
        quests().getReward(quest->id);
        // Writes the name again, so that the line about the waiting reward goes away once the
        // quest counts as being claimed.
        showName();
    }
    // Told on every tap, even without a quest, since a step of the tutorial may wait for the tap
    // itself.
    tellGuide("UI_target");
    if (isClaim) return tellGuide("AC_reward");

    // The tutorial points here for a reward, which a slow line brings late.
    if (!quest || quest->isFinished() || GuideController::share()->isInTutorial()) return;
    // Reached just for an unfinished quest outside the tutorial: the tap leads to where it can be
    // done, and the hint has served its purpose.
    playSoundEffect("currency");
    quests().goToQuestTarget(quest);
    hideQuestRect();
}

void HudQuestBar::showQuest() {
    openFullView(TaskCollectionView::create());
    tellGuide("UI_achievement");
}
