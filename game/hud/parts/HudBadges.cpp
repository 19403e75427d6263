#include "game/hud/parts/HudBadges.h"

#include "engine/draw/text/Label.h"
#include "engine/scene/Scheduler.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/JoinRecAllianceTipView.h"
#include "game/app/SceneController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/Bonuses.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"

using namespace engine;

namespace {

constexpr int mostMailsShown = 99;

/// The player has never been in an alliance, or his own has something that he has not seen.
bool hasAllianceNews() {
    auto& player = state().playerInfo;
    auto* alliances = AllianceManager::getInstance();
    if (alliances->hasNewEvent) return true;
    if (player.isInAlliance()) return player.allianceInfo.prompt && !state().territoryViewOpened;
    return player.isfirstJoin == 1 && !player.isFromChatJoinAlliance && !alliances->getisOpenInMainUI() &&
           !GuideController::share()->isInTutorial();
}

bool canSetUpArtifact() {
    auto* bag = ToolController::getInstance();
    auto isOwned = [bag](int id) { return bag->getToolInfoById(id).getCNT() > 0; };
    auto holdsOne = [](auto& entry) {
        auto& [key, building] = entry;
        return building.isVillage() && FunBuildController::getInstance()->getArtifactType(key).itemId != 0 &&
               building.effectTime > gameTime();
    };
    return std::ranges::any_of(bag->m_type20Tools, isOwned) && std::ranges::none_of(state().imperialInfo, holdsOne);
}

/// How full the barn of the last village is, from 0 to 1. Without one it counts as half full.
double villageFullness() {
    auto& buildings = state().imperialInfo;
    auto castle = buildings.find(FunBuildController::getBuildKey(BuildingType::Main, 0));
    double fullness = 0.5;
    for (auto& [key, village] : buildings) {
        if (!village.isVillage()) continue;
        auto barn = buildings.find(FunBuildController::keyOfVillagePart(BuildingType::VillageBarn, village.pos));
        if (barn == buildings.end() || castle == buildings.end()) continue;
        int capacity = int(barn->second.para1 * castle->second.para4 / 100 *
                           (100 + CCCommonUtils::getEffectValueByNum(Effect::VillageCapacity)) / 100);
        if (capacity > 0) fullness = double(std::min(FunBuildController::getInstance()->getOutPut(key), capacity)) / capacity;
    }
    return fullness;
}

}  // namespace

void HudBadges::updateMailNum(Object*) {
    if (ChatServiceVantor::isChatShowing) return;
    auto& mails = state().mailCountObj;
    int unread = mails.saveR + mails.perR + mails.sysR + mails.studioR + mails.fightR + mails.modR;
    for (auto* part : {"m_mailBGFlag2", "m_mailBtnTimes"}) m_nodes.setVisible(part, unread > 0);
    m_nodes.get<Label>("m_mailBtnTimes")->setString(CC_ITOA(std::min(unread, mostMailsShown)));
}

void HudBadges::updateHelpData(Object*) {
    if (UIComponent::isBehindJavaChat()) return;
    auto& player = state().playerInfo;
    int calls = player.isInAlliance() ? player.allianceInfo.helpcount + player.allianceInfo.militaryNum + player.remainNum : 0;
    m_nodes.get<Label>("m_helpNumTxt")->setString(calls > 0 ? CC_ITOA(calls) : "");
    m_nodes.setVisible("m_helpNumNode", calls > 0 || hasAllianceNews());
}

void HudBadges::refreshGoodsStatus(Object*) {
    auto count = ToolController::getInstance()->m_newGoods.size();
    m_nodes.get<Label>("m_bagTipNum")->setString(CC_ITOA(int(count)));
    m_nodes.setVisible("m_bagTipNode", count > 0);
}

void HudBadges::checkVillages() {
    bool isAway = SceneController::getInstance()->currentSceneId != SceneController::City;
    m_nodes.setVisible("shenqi_hongdian", isAway && (canSetUpArtifact() || villageFullness() >= state().villagePercent));
}

void HudBadges::showAllianceTip() { Scheduler::shared().schedule(this, &HudBadges::addAllianceTip, 0, 0, 3); }

void HudBadges::addAllianceTip(float) {
    auto* place = m_nodes["m_allianceTipNode"];
    place->removeAllChildren();
    if (auto* tip = JoinRecAllianceTipView::create()) place->addChild(tip);
}
