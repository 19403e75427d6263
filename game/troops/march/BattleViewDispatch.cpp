#include "game/alliance/war/AllianceWarDetailView.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/battle/RoleConfig.h"
#include "game/hud/HudGuide.h"
#include "game/hud/UIComponent.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/march/BattleView.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/marches/MarchDeparture.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// Whether somebody else may have taken such a tile since the map has shown it.
bool changesHands(WorldCityType type) {
    return type == Ground || type == OccupiedTile || type == ResourcePoint || type == Village;
}

/// True once on this device.
bool isFirstTime(const char* key) {
    if (integerOf(deviceStore().text(key)) != 0) return false;
    remember(key, "1");
    return true;
}

void reportNinjaHunt(const WorldCityInfo* target) {
    constexpr int firstNinja = 900125, lastNinja = 900151;
    if (player().regCountry != "JP" || !target || target->cityType != WildMonster) return;
    if (auto id = integerOf(target->monster.id); id < firstNinja || id > lastNinja) return;
    theGame().callZtApi("action=riben_renzhe");
    if (isFirstTime("riben.renzhe.killer")) theGame().callZtApi("action=riben_renzhe_killer");
}

void openRally(const Dictionary* data) {
    auto* team = make<AllianceTeamInfo>();
    team->parseInfo(data);
    if (auto* view = AllianceWarDetailView::create(team)) openFullView(view);
}

}  // namespace

void BattleView::onClickMarchBtn() {
    playSoundEffect("attack");
    if (m_plan.isCopy()) return march();
    if (troops().isHaveDefHeroInBattle() && troops().m_defenceNotice) {
        YesNoDialog::show(textFor(Text::askToSendGuards), Callback::create(this, &BattleView::march), 0, nullptr,
                          Callback::create(this, &BattleView::notice));
    } else if (m_plan.target() && changesHands(m_plan.targetType())) {
        askServer(m_plan.targetType());
    } else {
        march();
    }
}

void BattleView::notice() { troops().m_defenceNotice = !troops().m_defenceNotice; }

void BattleView::askServer(WorldCityType target) {
    auto* command = new WorldMarchCheck(m_plan.targetIndex, target, int(m_plan.mode));
    command->waitOver();
    sendAndHear(command, this, &BattleView::checkCanMarch);
}

void BattleView::checkCanMarch(NetResult* result) {
    if (!isRunning() || result->getErrorCode() == NetResult::ConnectionLost) return;
    auto* params = result->getParams();
    if (WorldMarchCheck::isTargetGone(params)) popups().removeAllPopupView();
    else if (params->flag("needBreakShield"))
        YesNoDialog::show(textFor(Text::askToEndProtection), Callback::create(this, &BattleView::march));
    else march();
}

void BattleView::march() {
    if (isFirstTime("sbTyMacrchCBK")) hud().onMoveAndPlay(HudGuide::Home);
    tellGuide("ED_attack");
    auto* soldiers = troops().saveBattle();
    if (!mayLeave()) return;
    if (m_plan.isCopy()) send(new CarbonCommand(m_plan.ownIndex, soldiers), &BattleView::callCarbonSuccess);
    else if (isInWorld() && m_plan.marchType != MethodRallyStart) handToMap(soldiers);
    else if (m_plan.marchType != MarchPlan::asTargetHasIt) sendMarch(soldiers);
}

/// Else the player is told why not.
bool BattleView::mayLeave() {
    std::string objection;
    if (troops().m_battleTotal == 0) objection = textFor(Text::chooseSoldiersFirst);
    else if (m_plan.joinsOthers() && troops().m_battleTotal > m_plan.maxSoldiers)
        objection = textFor(m_plan.marchType == MethodRallyJoin ? Text::rallyRoomLeft : Text::marchRoomLeft,
                            CC_CMDITOA(m_plan.maxSoldiers));
    if (!objection.empty()) CCCommonUtils::tellInDialog(objection);
    return objection.empty();
}

void BattleView::handToMap(Dictionary* soldiers) {
    reportNinjaHunt(m_plan.target());
    MarchChoice choice{.targetIndex = m_plan.targetIndex,
                       .haveOwner = m_plan.haveOwner,
                       .exploreLevel = m_plan.exploreLevel,
                       .soldiers = soldiers,
                       .generals = Array::create(),
                       .team = m_plan.teamUuid,
                       .targetType = WorldCityType(m_plan.rallyTargetType)};
    if (m_plan.marchType != MarchPlan::asTargetHasIt) choice.kind = MarchMethodType(m_plan.marchType);
    MarchDeparture::afterMarchDeploy(choice);
    popups().removeAllPopupView();
}

void BattleView::sendMarch(Dictionary* soldiers) {
    auto* command = new WorldMarchCommand({.point = m_plan.targetIndex,
                                           .type = MarchMethodType(m_plan.marchType),
                                           .soldiers = soldiers,
                                           .generals = Array::create(),
                                           .wtIndex = m_plan.waitIndex,
                                           .team = m_plan.teamUuid,
                                           .staminaCost = 0});
    send(command, &BattleView::callSuccess);
}

void BattleView::send(CommandBase* command, void (BattleView::*onSuccess)(NetResult*)) { sendAndWait(command, this, onSuccess); }

void BattleView::callSuccess(NetResult* result) {
    if (m_plan.isAgainstBoss()) world().resetStaime(world().stamina - state().worldConfig.bossDecr, world().lastStaminaTime);
    if (!leaveAllViews(this)) return;
    if (m_plan.marchType != MethodRallyStart) openWorld();
    else if (auto* rally = result->getParams()->as<Dictionary>("allianceBattleTeam")) openRally(rally);
}

void BattleView::callCarbonSuccess(NetResult* result) {
    bool isSeen = isRunning();
    leaveView(this);
    if (!isSeen) return;
    playSoundEffect("cancel");
    auto& replay = *RoleConfig::shareConfig();
    replay.reportUid = replay.memberUid = replay.defenderName = "";
    replay.copyId = m_plan.ownIndex;
    replay.pveResult = result;
    scenes().gotoScene(SceneController::Battle);
}
