/*
 * Carries the march from the click on the button to the server and on to the next screen. A march
 * in the world passes up to three gates before march() sends it: the target must still be there,
 * the player may be asked about the wall's guards, and the server is asked about tiles that can
 * change owner. A campaign stage skips these and goes straight to march(). The dialogs and the
 * server's answers call back into the view later, so the target is checked again before sending,
 * and answers that come after the view has closed open nothing new.
 */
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
#include "game/troops/campaign/Campaign.h"
#include "game/troops/march/BattleView.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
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
    // Asking also sets the mark, so a second call with the same key returns false. Call it only
    // where the one-time action follows at once.
    if (integerOf(deviceStore().text(key)) != 0) return false;
    remember(key, "1");
    return true;
}

void reportNinjaHunt(const WorldCityInfo* target) {
    constexpr int firstNinja = 900125, lastNinja = 900151;
    if (player().regCountry != "JP" || !target || target->cityType != WildMonster) return;
    // Both ends belong to the range: 900125 and 900151 are reported, 900152 is not.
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
    if (CampaignStage::isOne(m_order.point.index)) return march();
    if (closeIfGone()) return;
    // The question comes only if a guard is among those sent and the player has not turned it off.
    // Otherwise the march goes on without a dialog.
    if (troops().isHaveDefHeroInBattle() && troops().m_defenceNotice) {
        YesNoDialog::show(textFor(Text::askToSendGuards), Callback::create(this, &BattleView::marchIfAllowed), 0, nullptr,
                          Callback::create(this, &BattleView::notice));
    } else {
        marchIfAllowed();
    }
}

void BattleView::marchIfAllowed() {
    // Without a target there is no type to have checked, so the march is sent directly.
    if (m_order.target() && changesHands(m_order.targetType())) askServer(m_order.targetType());
    else march();
}

/// Leaves when the target is gone, for the world goes on while the player chooses. Says whether it did.
bool BattleView::closeIfGone() {
    bool isGone = m_order.point.tellIfGone();
    if (isGone) leaveView(this);
    return isGone;
}

void BattleView::notice() { troops().m_defenceNotice = !troops().m_defenceNotice; }

void BattleView::askServer(WorldCityType target) {
    auto* command = new WorldMarchCheck(m_order.point.index, target, m_order.mode);
    command->waitOver();
    sendAndHear(command, this, &BattleView::checkCanMarch);
}

void BattleView::checkCanMarch(NetResult* result) {
    // The player may have left while the server was answering; then no dialog may open and no
    // march may start.
    if (!isRunning() || result->getErrorCode() == NetResult::ConnectionLost) return;
    auto* params = result->getParams();
    if (WorldMarchCheck::isTargetGone(params)) leaveAllViews(this);
    else if (params->flag("needBreakShield"))
        YesNoDialog::show(textFor(Text::askToEndProtection), Callback::create(this, &BattleView::march));
    else march();
}

void BattleView::march() {
    // Checked again, since dialogs and the server's answer have taken time since the click.
    if (closeIfGone()) return;
    if (isFirstTime("sbTyMacrchCBK")) hud().onMoveAndPlay(HudGuide::Home);
    tellGuide("ED_attack");
    // m_order is const and stays as it was given, so soldiers and generals are filled into a copy.
    // After a refusal the player can simply try again.
    auto order = m_order;
    order.soldiers = troops().saveBattle();
    order.generals = Array::create();
    if (tellIfNoneOrTooMany()) return;
    if (CampaignStage::isOne(order.point.index))
        return sendAndWait(new CarbonCommand(order.point.index, order.soldiers), this, &BattleView::callCarbonSuccess);

    auto* command = MarchDeparture::afterMarchDeploy(order);
    // Without a command nothing is sent, and the view stays open.
    if (!command) return;
    if (isInWorld() && order.type != MethodRallyStart) reportNinjaHunt(order.target());
    sendAndWait(command, this, &BattleView::callSuccess);
}

/// Whether the army can't leave as it is; the player is told why. A bonus may have run out since he has chosen: then as many stay
/// as may go.
bool BattleView::tellIfNoneOrTooMany() {
    int chosen = troops().m_battleTotal, most = m_choice.limit();
    if (chosen > 0 && chosen <= most) return false;
    // The limit may come from the rally or from the player's own march size. With room for 2,000
    // in the rally, a limit of 2,000 blames the rally and one of 1,500 the march size.
    bool isRallyFull = m_order.type == MethodRallyJoin && most == m_order.maxSoldiers;
    CCCommonUtils::tellInDialog(chosen == 0 ? textFor(Text::chooseSoldiersFirst)
                                            : textFor(isRallyFull ? Text::rallyRoomLeft : Text::marchRoomLeft, CC_CMDITOA(most)));
    showState();
    return true;
}

/// Leads to the map or to the rally: the army is on its way.
void BattleView::callSuccess(NetResult* result) {
    // If the views could not be left, no other screen is opened on top of them.
    if (!leaveAllViews(this)) return;
    auto* rally = result->getParams()->as<Dictionary>("allianceBattleTeam");
    // A started rally without team data opens nothing, and doesn't lead to the map either.
    if (m_order.type == MethodRallyStart && rally) openRally(rally);
    else if (m_order.type != MethodRallyStart && !isInWorld()) openWorld();
}

void BattleView::callCarbonSuccess(NetResult* result) {
    // Has to be read before leaveView, after which the view no longer tells whether the player was
    // still looking at it.
    bool isSeen = isRunning();
    leaveView(this);
    if (!isSeen) return;
    playSoundEffect("cancel");
    auto& replay = roleConfig();
    // The role configuration is shared between battles, so the fields of an earlier one are
    // emptied. All of it must be set before the scene changes.
    replay.reportUid = replay.memberUid = replay.defenderName = "";
    replay.copyId = m_order.point.index;
    replay.pveResult = result;
    scenes().gotoScene(SceneController::Battle);
}
