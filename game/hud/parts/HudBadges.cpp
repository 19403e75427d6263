/*
 * Counts what waits behind the HUD's buttons and writes the numbers and marks onto the nodes.
 * Nothing here watches the data: a badge is as fresh as the last call of its method. Mail and help
 * badges also skip their update while the chat covers the HUD, and keep their old look until they
 * are called again. Only the alliance tip comes by itself, through the scheduler.
 */
#include "game/hud/parts/HudBadges.h"

#include "engine/scene/Scheduler.h"
#include "engine/widgets/Label.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/JoinRecAllianceTipView.h"
#include "game/app/SceneController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/world/villages/Village.h"

using namespace engine;

namespace {

constexpr int mostMailsShown = 99;

/// The player has never been in an alliance, or his own has something that he has not seen.
bool hasAllianceNews() {
    // For a member, opening the territory view silences the prompt, but not a new event.
    if (player().isInAlliance()) return alliances().hasNewEvent || (ownAlliance().prompt && !state().territoryViewOpened);
    return player().isfirstJoin == 1 && !player().isFromChatJoinAlliance && !alliances().getisOpenInMainUI() &&
           !GuideController::share()->isInTutorial();
}

/// An artifact could be set up in a village, or its barn is filling.
bool doVillagesWait() {
    auto villages = Village::all();
    // Without a village even an idle artifact gives no mark.
    return !villages.empty() && (Village::hasIdleArtifact() || std::ranges::any_of(villages, &Village::isWorthCollecting));
}

}  // namespace

void HudBadges::updateMailNum() {
    if (ChatServiceVantor::isChatShowing) return;
    auto& mails = state().mailCountObj;
    // Wider than the counts it adds up, so that the sum can't overflow an int.
    int64_t unread = 0;
    for (int count : {mails.saveR, mails.perR, mails.sysR, mails.studioR, mails.fightR, mails.modR}) unread += count;
    for (auto* part : {"m_mailBGFlag2", "m_mailBtnTimes"}) m_nodes.setVisible(part, unread > 0);
    // The cap touches only the text: 250 unread mails show as 99.
    m_nodes.get<Label>("m_mailBtnTimes")->setString(CC_ITOA(std::min<int64_t>(unread, mostMailsShown)));
}

void HudBadges::updateHelpData() {
    if (UIComponent::isBehindJavaChat()) return;
    int64_t calls = 0;
    if (player().isInAlliance())
        for (int count : {ownAlliance().helpcount, ownAlliance().militaryNum, player().remainNum}) calls += count;
    // With no calls the badge may still appear for alliance news alone, and then carries no
    // number. Calls of 2, 1 and 0 show a 3.
    m_nodes.get<Label>("m_helpNumTxt")->setString(calls > 0 ? CC_ITOA(calls) : "");
    m_nodes.setVisible("m_helpNumNode", calls > 0 || hasAllianceNews());
}

void HudBadges::refreshGoodsStatus() {
    auto count = tools().m_newGoods.size();
    m_nodes.get<Label>("m_bagTipNum")->setString(CC_CMDITOA(int(count)));
    m_nodes.setVisible("m_bagTipNode", count > 0);
}

void HudBadges::checkVillages() {
    bool isAway = !isInCity();
    // In the city the left side is false already, and the villages aren't searched.
    m_nodes.setVisible("shenqi_hongdian", isAway && doVillagesWait());
}

void HudBadges::showAllianceTip() { Scheduler::shared().scheduleOnce(this, &HudBadges::addAllianceTip, 3); }

void HudBadges::addAllianceTip(float) {
    auto* place = m_nodes["m_allianceTipNode"];
    // Keeps a second call from laying one tip over another. An old tip goes even when no new one
    // can be made.
    place->removeAllChildren();
    if (auto* tip = JoinRecAllianceTipView::create()) place->addChild(tip);
}
