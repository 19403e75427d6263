#include "game/push/PushBase.h"

#include "game/alliance/AlliancePushes.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatPushes.h"
#include "game/equipment/EquipScrollPush.h"
#include "game/events/ActivityPushes.h"
#include "game/events/commands/KingdomFightPushes.h"
#include "game/events/commands/NoticePushes.h"
#include "game/lord/PlayerPushes.h"
#include "game/mail/MailPushes.h"
#include "game/models/State.h"
#include "game/push/LoginPushes.h"
#include "game/push/PossessionPushes.h"
#include "game/quests/QuestPushes.h"
#include "game/store/StorePushes.h"
#include "game/troops/TroopPushes.h"
#include "game/world/pushes/CityPushes.h"
#include "game/world/pushes/KingdomPushes.h"
#include "game/world/pushes/MapPushes.h"
#include "game/world/pushes/MarchPushes.h"
#include "game/world/pushes/TerritoryPushes.h"

#include <unordered_map>

using namespace engine;

namespace {

using Handler = void (*)(Dictionary* message);

void changeTerritoryEffect(Dictionary* message) {
    message->dictionary("params")->readIfPresent("territory_positive_effect", state().territoryPositiveEffect);
}

const std::unordered_map<std::string_view, Handler> handlers{
    // Logging in and out
    {"init.error", PushInitError::handleResponse},
    {"init", PushInit::handleResponse},
    {"user.same", PushUserOff::handleResponse},
    {"push.user.off", PushUserKick::handleResponse},
    {"push.user.gm.off", PushUserGmOff::handleResponse},

    // The alliance and its members
    {"push.al.join", AllianceJoinPush::handleResponse},
    {"push.al.update", PushAllianceUpdate::handleResponse},
    {"push.al.leave", AllianceLeavelPush::handleResponse},
    {"push.al.dismiss", AllianceDismissPush::handleResponse},
    {"push.al.leader.trans", PushAllianceLeaderTrans::handleResponse},
    {"player.rank", PushPlayerAllianceRank::handleResponse},
    {"push.alliance.num", PushAllianceNum::handleResponse},
    {"push.alliance.apply", AllianceApplyNumPush::handleResponse},
    {"push.alliance.apply.handle", AllianceApplyHandleNumPush::handleResponse},

    // What an alliance does together
    {"push.maf.round", GeMAFRoundInfoCommand::handleResponse},
    {"push.al.help.update", AlliacnePushHelpUpdate::handleResponse},
    {"push.al.help.new", AlliacnePushHelpNew::handleResponse},
    {"push.al.science", PushAllianceScience::handleResponse},
    {"push.al.fight.bulletin", PushAllianceFightBulletin::handleResponse},
    {"push.alliance.march.spd", PushAllianceMarchSpd::handleResponse},
    {"al.shop.update", AllianceShopPush::handleResponse},
    {"al.point.push", AlliancePointPush::handleResponse},
    {"push.al.event", AllianceEventPush::handleResponse},
    {"push.rally.point", AlliacneMarkLinePush::handleResponse},

    // Soldiers, forts, generals and the hospital
    {"army.food", ArmyFoodPush::handleResponse},
    {"defence.push", DefencePush::handleResponse},
    {"hospital.receive", HospitalReceivePush::handleResponse},
    {"genInfo.push", GeneralPush::handleResponse},
    {"army.open", ArmyOpenPush::handleResponse},
    {"fort.open", FortOpenPush::handleResponse},
    {"army.up", GeneralUpdateDataPush::handleResponse},
    {"army.info", ArmyInfoPush::handleResponse},

    // Attacks on the city and its villages
    {"push.enemy.report", EnemyReportPush::handleResponse},
    {"push.world.injured", BeenAttackedPush::handleResponse},
    {"push.world.village.fire", VillageAttackedPush::handleResponse},
    {"push.village.outfire", OutFirePush::handleResponse},
    {"push.village.res.change", villageResPush::handleResponse},
    {"push.monster.attack", MonsterAttackPush::handleResponse},

    // Chat
    {"push.chat", ChatPush::handleResponse},
    {"push.chat.ban", ChatBanPush::handleResponse},
    {"push.chat.room.msg", ChatRoomMsgPush::handleResponse},

    // Mail
    {"push.mail", MailPush::handleResponse},
    {"push.bs", EmailConfirmPush::handleResponse},

    // Kingdom and throne
    {"push.kingdom.name", PushKingdomName::handleResponse},
    {"push.kingdom.king", PushKingdomKing::handleResponse},
    {"push.zodiac.king", PushKingdomKing::handleResponse},
    {"push.kingdom.throne.owner", PushKingdomThroneOwne::handleResponse},
    {"push.zodiac.owner", PushKingdomThroneOwne::handleResponse},
    {"push.kingdom.throne.owner.countdown", PushKingdomThroneOwnerCountdown::handleResponse},
    {"push.zodiac.owner.countdown", PushKingdomThroneOwnerCountdown::handleResponse},
    {"push.kingdom.winner", PushKingdomWinner::handleResponse},
    {"push.zodiac.winner", PushKingdomWinner::handleResponse},
    {"push.kingdom.throne.pic", PushKingdomThronePic::handleResponse},
    {"push.kingdom.banner", PushKingdomBanner::handleResponse},
    {"push.kingdom.res", PushKingdomRes::handleResponse},

    // Items, gold and payments
    {"push.item.add", ItemAddPush::handleResponse},
    {"push.item.del", ItemDelPush::handleResponse},
    {"push.sync.gold", DiamondChangePush::handleResponse},
    {"push.world.firework", ItemUsePush::handleResponse},
    {"push.pay", PayPush::handleResponse},
    {"exchange.new", GoldExchangePush::handleResponse},
    {"push.gold", GoldExchangeOldPush::handleResponse},

    // Player and resources
    {"push.city.refresh", ResourcesPush::handleResponse},
    {"push.adreward", AdRewardPush::handleResponse},
    {"lord.recover.energy", EnergyPush::handleResponse},
    {"tavern.push", TavernPush::handleResponse},
    {"player.info", PlayerInfoPush::handleResponse},
    {"push.stamina.rollback", StaminaRollbackPush::handleResponse},
    {"push.world.res.spd", ResourceSpeedPush::handleResponse},
    {"push.businessman.refresh", MerchantePush::handleResponse},
    {"push.picVer.update", CustomPicPush::handleResponse},
    {"push.assets.update", PushAssetsUpdate::handleResponse},
    {"push.ep.bc", EquipScrollPush::handleResponse},

    // Quests, achievements and events
    {"task.push", QuestDataPush::handleResponse},
    {"achieve.push", AchievementPush::handleResponse},
    {"push.task.complete", QuestDataPush::handleResponse},
    {"push.task.new", QuestDataPush::handleResponse},
    {"act.score.gcm", ActivityPush::handleResponse},
    {"push.score.update", ActivityScorePush::handleResponse},
    {"push.world.explore", ExplorePush::handleResponse},
    {"push.world.fish", FishPush::handleResponse},
    {"push.activity.event", ActivityEventPush::handleResponse},
    {"push.sock.new", ChristmasPush::handleResponse},
    {"push.achieve.complete", AchieveCompletePush::handleResponse},
    {"push.daily.quest", DailyActivePush::handleResponse},

    // Fights between kingdoms
    {"push.leave.ckf", PushLeaveCrossServiceActivity::handleResponse},
    {"push.ckf.task.complete", PushCKFTaskComplete::handleResponse},
    {"push.win.streak", CKFWorldWarInfoPush::handleResponse},
    {"push.streak.all", CKFWarInfoPush::handleResponse},
    {"shut.down.streak", CKFWarWinEndPush::handleResponse},

    // Notices and shared mines
    {"push.server.tostop", SystemUpdatePush::handleResponse},
    {"mine.help.push", MineHelpPush::handleResponse},
    {"mine.call.push", MineCallHelpPush::handleResponse},
    {"push.common.notice", PushCommonNotice::handleResponse},

    // Territory: what changed
    {"push.territory.effect", changeTerritoryEffect},
    {"push.territory.update", TerritoryInformationPush::handleResponse},
    {"push.territory.resource.update", TerritoryResourcePush::handleResponse},
    {"push.territory.turret.update", TerritoryTowerPush::handleResponse},
    {"push.territory.flag.update", TerritoryBannerPush::handleResponse},
    {"push.territory.warehouse.update", TerritoryWarehousePush::handleResponse},

    // Territory: built and removed
    {"push.territory.create", WorldAllianceAreaPush::handleResponse},
    {"push.territory.cancel", WorldAllianceAreaCancelPush::handleResponse},
    {"push.territory.resource.create", WolrdSuperMinePush::handleResponse},
    {"push.territory.resource.cancel", WolrdSuperMineCancelPush::handleResponse},
    {"push.territory.turret.create", WolrdTowerBuildPush::handleResponse},
    {"push.territory.turret.cancel", WolrdTowerBuildCancelPush::handleResponse},
    {"push.territory.flag.create", WolrdBannerBuildPush::handleResponse},
    {"push.territory.flag.cancel", WolrdBannerBuildCancelPush::handleResponse},
    {"push.territory.flag.crash", WolrdBannerBuildCrachPush::handleResponse},
    {"push.territory.warehouse.create", WolrdWareHousePush::handleResponse},
    {"push.territory.warehouse.cancel", WolrdWareHouseCancelPush::handleResponse},
    {"push.warehouse.takeback", WorldWareHouseTakeBackPush::handleResponse},
    {"push.warehouse.store", WorldWareHouseStorePush::handleResponse},
    {"push.warehouse.retrieve", WorldWareHouseRetrievePush::handleResponse},

    // The world map
    {"push.militiaman.info", WorldMilitiamanPush::handleResponse},
    {"push.world.user.crash", WorldCrashPush::handleResponse},
    {"world.refresh", WorldRefreshPush::handleResponse},
    {"push.world.relic.finish", WorldRelicFinishPush::handleResponse},
    {"push.world.get", WorldProtectUpdatePush::handleResponse},
    {"push.world.resource.prt", WorldResourceProtectUpdatePush::handleResponse},
    {"push.act.time", WorldActivityPush::handleResponse},
    {"push.kingdom.trebuchet.att", WorldTrebuchetAttPush::handleResponse},
    {"push.world.use", WorldAddItemPush::handleResponse},

    // Officers and guardians
    {"push.kingdom.officer.cls", OfficerClearPush::handleResponse},
    {"push.zodiac.officer.cls", GuardianClearPush::handleResponse},
    {"push.kingdom.officer.add", OfficerAddPush::handleResponse},
    {"push.zodiac.officer.add", GuardianAddPush::handleResponse},

    // Player, production and server
    {"push.user.update", UserDataUpdatePush::handleResponse},
    {"push.server.stop", ServerStop::handleResponse},
    {"resource.time.refresh", ResBuildingsPush::handleResponse},

    // Marches listed, contested and fallen cities
    {"push.fall.fail", WorldMarchFallLosePush::handleResponse},
    {"push.fall.defEnd", WorldMarchFallLoseEndPush::handleResponse},
    {"push.fall.attEnd", WorldMarchFallWinEndPush::handleResponse},
    {"push.world.march.compete", WorldMarchCompetePush::handleResponse},
    {"push.world.march.del", WorldMarchDeletePush::handleResponse},
    {"push.world.march.add", WorldMarchAddPush::handleResponse},

    // Marches and how they end
    {"push.world.march", WorldMarchPush::handleResponse},
    {"push.world.march.win", WorldMarchWinPush::handleResponse},
    {"push.world.march.fail", WorldMarchLosePush::handleResponse},
    {"push.monster.siege.def.win", WorldMarchLosePush::handleResponse},
    {"push.monster.siege.def.fail", WorldMarchWinPush::handleResponse},
    {"push.fall.win", WorldMarchFallWinPush::handleResponse},

    // Marches turned back and sped up
    {"push.world.march.spd", WorldMarchSpeedUpPush::handleResponse},
    {"push.world.march.retreat", WorldMarchCancelPush::handleResponse},
    {"push.world.tower", WorldTowerPush::handleResponse},

    // Moved cities and relics
    {"push.world.mv", WorldTeleportPush::handleResponse},
    {"push.world.relic.reset.time", WorldRelicUpdatePush::handleResponse},
    {"push.world.al.flush", WorldAllianceRefreshPush::handleResponse},
};

/// What has come behind the log-in data, while those were still being read.
struct EarlyPushes : Object {
    static auto& all() { return PlayerObjects::get<EarlyPushes>()->messages; }
    std::vector<Ref<Dictionary>> messages;
};

/// Whether the game can use the message now. A payment that comes while the app sleeps is kept for its return.
bool isWanted(std::string_view name, Dictionary* message) {
    if (name == "push.chat") return true;
    if (state().isPause) {
        if (name == "push.pay") state().pendingPayPushes.push_back(message);
        return false;
    }
    if (!state().isInitPushReady) {
        if (name == "init" || name == "init.error") return true;
        if (state().isInitRunning) EarlyPushes::all().emplace_back(message);
        return false;
    }
    if (name.starts_with("push.territory.turret.")) return state().territoryTowerSwitch == 1;
    if (name.starts_with("push.territory.flag.")) return state().territoryBannerSwitch == 1;
    return true;
}

}  // namespace

void PushBase::handleResponse(Dictionary* message) {
    if (!message) return;
    auto name = message->text("cmd");
    logInfo("cmd == {}", name);
    auto handler = handlers.find(name);
    if (isWanted(name, message) && handler != handlers.end()) handler->second(message);
}

void PushBase::handleEarlyPushes() {
    for (auto& message : std::exchange(EarlyPushes::all(), {})) handleResponse(message);
}
