/*
 * Routes messages from the server to their handlers by the name in cmd. PushBase::handleResponse
 * first asks isWanted, which may refuse a message or put it by: payments that come while the app
 * sleeps go to the state's pendingPayPushes, and what comes while the log-in data are being read
 * goes to EarlyPushes. handlePaymentsOfPause and handleEarlyPushes send these through
 * handleResponse again, so they meet the same conditions a second time and may be put by once
 * more. forgetEarlyPushes clears the early ones except for payments.
 */
#include "game/push/PushBase.h"

#include "game/alliance/AlliancePushes.h"
#include "game/base/Lists.h"
#include "game/base/PlayerObjects.h"
#include "game/chat/ChatPushes.h"
#include "game/chat/service/ChatServiceVantor.h"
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

// Fits a push class into the table. If a class had no handleResponse of its own, the name would
// lead to the inherited PushBase::handleResponse, which would find the same cmd in the table and
// come back here; the check stops that while compiling.
template <class Push>
void handle(Dictionary* message) {
    static_assert(&Push::handleResponse != &PushBase::handleResponse,
                  "a class that inherits this one would call itself without end");
    Push::handleResponse(message);
}

// Needs no class, as it only changes one value in the state. A message without the key leaves the
// present value in place.
void changeTerritoryEffect(Dictionary* message) {
    message->dictionary("params")->readIfPresent("territory_positive_effect", state().territoryPositiveEffect);
}

// Tells which function takes which cmd. Several names may share one, as the news of kingdom and
// zodiac do, but a name may stand here only once: a repeated key would be dropped without an
// error, and which entry stays is not specified. A name that isn't listed has no effect in
// handleResponse. The keys are views, so they must be literals or other text that lives as long as
// the table.
const std::unordered_map<std::string_view, Handler> handlers{
    // Logging in and out
    {"init.error", handle<PushInitError>},
    {"init", handle<PushInit>},
    {"user.same", handle<PushUserOff>},
    {"push.user.off", handle<PushUserKick>},
    {"push.user.gm.off", handle<PushUserGmOff>},

    // The alliance and its members
    {"push.al.join", handle<AllianceJoinPush>},
    {"push.al.update", handle<PushAllianceUpdate>},
    {"push.al.leave", handle<AllianceLeavelPush>},
    {"push.al.dismiss", handle<AllianceDismissPush>},
    {"push.al.leader.trans", handle<PushAllianceLeaderTrans>},
    {"player.rank", handle<PushPlayerAllianceRank>},
    {"push.alliance.num", handle<PushAllianceNum>},
    {"push.alliance.apply", handle<AllianceApplyNumPush>},
    {"push.alliance.apply.handle", handle<AllianceApplyHandleNumPush>},

    // What an alliance does together
    {"push.maf.round", handle<GeMAFRoundInfoCommand>},
    {"push.al.help.update", handle<AlliacnePushHelpUpdate>},
    {"push.al.help.new", handle<AlliacnePushHelpNew>},
    {"push.al.science", handle<PushAllianceScience>},
    {"push.al.fight.bulletin", handle<PushAllianceFightBulletin>},
    {"push.alliance.march.spd", handle<PushAllianceMarchSpd>},
    {"al.shop.update", handle<AllianceShopPush>},
    {"al.point.push", handle<AlliancePointPush>},
    {"push.al.event", handle<AllianceEventPush>},
    {"push.rally.point", handle<AlliacneMarkLinePush>},

    // Soldiers, forts, generals and the hospital
    {"army.food", handle<ArmyFoodPush>},
    {"defence.push", handle<DefencePush>},
    {"hospital.receive", handle<HospitalReceivePush>},
    {"genInfo.push", handle<GeneralPush>},
    {"army.open", handle<ArmyOpenPush>},
    {"fort.open", handle<FortOpenPush>},
    {"army.up", handle<GeneralUpdateDataPush>},
    {"army.info", handle<ArmyInfoPush>},

    // Attacks on the city and its villages
    {"push.enemy.report", handle<EnemyReportPush>},
    {"push.world.injured", handle<BeenAttackedPush>},
    {"push.world.village.fire", handle<VillageAttackedPush>},
    {"push.village.outfire", handle<OutFirePush>},
    {"push.village.res.change", handle<villageResPush>},
    {"push.monster.attack", handle<MonsterAttackPush>},

    // Chat
    {"push.chat", handle<ChatPush>},
    {"push.chat.ban", handle<ChatBanPush>},
    {"push.chat.room.msg", handle<ChatRoomMsgPush>},

    // Mail
    {"push.mail", handle<MailPush>},
    {"push.bs", handle<EmailConfirmPush>},

    // Kingdom and throne
    {"push.kingdom.name", handle<PushKingdomName>},
    {"push.kingdom.king", handle<PushKingdomKing>},
    {"push.zodiac.king", handle<PushKingdomKing>},
    {"push.kingdom.throne.owner", handle<PushKingdomThroneOwne>},
    {"push.zodiac.owner", handle<PushKingdomThroneOwne>},
    {"push.kingdom.throne.owner.countdown", handle<PushKingdomThroneOwnerCountdown>},
    {"push.zodiac.owner.countdown", handle<PushKingdomThroneOwnerCountdown>},
    {"push.kingdom.winner", handle<PushKingdomWinner>},
    {"push.zodiac.winner", handle<PushKingdomWinner>},
    {"push.kingdom.throne.pic", handle<PushKingdomThronePic>},
    {"push.kingdom.banner", handle<PushKingdomBanner>},
    {"push.kingdom.res", handle<PushKingdomRes>},

    // Items, gold and payments
    {"push.item.add", handle<ItemAddPush>},
    {"push.item.del", handle<ItemDelPush>},
    {"push.sync.gold", handle<DiamondChangePush>},
    {"push.world.firework", handle<ItemUsePush>},
    {"push.pay", handle<PayPush>},
    {"pay", handle<LateVerdictPush>},
    {"pay.ios", handle<LateVerdictPush>},
    {"pay.android", handle<LateVerdictPush>},
    {"pay.tstore", handle<LateVerdictPush>},
    {"pay.amazon", handle<LateVerdictPush>},
    {"exchange.new", handle<GoldExchangePush>},
    {"push.gold", handle<GoldExchangeOldPush>},

    // Player and resources
    {"push.city.refresh", handle<ResourcesPush>},
    {"push.adreward", handle<AdRewardPush>},
    {"lord.recover.energy", handle<EnergyPush>},
    {"tavern.push", handle<TavernPush>},
    {"player.info", handle<PlayerInfoPush>},
    {"push.stamina.rollback", handle<StaminaRollbackPush>},
    {"push.world.res.spd", handle<ResourceSpeedPush>},
    {"push.businessman.refresh", handle<MerchantePush>},
    {"push.picVer.update", handle<CustomPicPush>},
    {"push.assets.update", handle<PushAssetsUpdate>},
    {"push.ep.bc", handle<EquipScrollPush>},

    // Quests, achievements and events
    {"task.push", handle<QuestDataPush>},
    {"achieve.push", handle<AchievementPush>},
    {"push.task.complete", handle<QuestDataPush>},
    {"push.task.new", handle<QuestDataPush>},
    {"act.score.gcm", handle<ActivityPush>},
    {"push.score.update", handle<ActivityScorePush>},
    {"push.world.explore", handle<ExplorePush>},
    {"push.world.fish", handle<FishPush>},
    {"push.activity.event", handle<ActivityEventPush>},
    {"push.sock.new", handle<ChristmasPush>},
    {"push.achieve.complete", handle<AchieveCompletePush>},
    {"push.daily.quest", handle<DailyActivePush>},

    // Fights between kingdoms
    {"push.leave.ckf", handle<PushLeaveCrossServiceActivity>},
    {"push.ckf.task.complete", handle<PushCKFTaskComplete>},
    {"push.win.streak", handle<CKFWorldWarInfoPush>},
    {"push.streak.all", handle<CKFWarInfoPush>},
    {"shut.down.streak", handle<CKFWarWinEndPush>},

    // Notices and shared mines
    {"push.server.tostop", handle<SystemUpdatePush>},
    {"mine.help.push", handle<MineHelpPush>},
    {"mine.call.push", handle<MineCallHelpPush>},
    {"push.common.notice", handle<PushCommonNotice>},

    // Territory: what changed
    {"push.territory.effect", changeTerritoryEffect},
    {"push.territory.update", handle<TerritoryInformationPush>},
    {"push.territory.resource.update", handle<TerritoryResourcePush>},
    {"push.territory.turret.update", handle<TerritoryTowerPush>},
    {"push.territory.flag.update", handle<TerritoryBannerPush>},
    {"push.territory.warehouse.update", handle<TerritoryWarehousePush>},

    // Territory: built and removed
    {"push.territory.create", handle<WorldAllianceAreaPush>},
    {"push.territory.cancel", handle<WorldAllianceAreaCancelPush>},
    {"push.territory.resource.create", handle<WolrdSuperMinePush>},
    {"push.territory.resource.cancel", handle<WolrdSuperMineCancelPush>},
    {"push.territory.turret.create", handle<WolrdTowerBuildPush>},
    {"push.territory.turret.cancel", handle<WolrdTowerBuildCancelPush>},
    {"push.territory.flag.create", handle<WolrdBannerBuildPush>},
    {"push.territory.flag.cancel", handle<WolrdBannerBuildCancelPush>},
    {"push.territory.flag.crash", handle<WolrdBannerBuildCrachPush>},
    {"push.territory.warehouse.create", handle<WolrdWareHousePush>},
    {"push.territory.warehouse.cancel", handle<WolrdWareHouseCancelPush>},
    {"push.warehouse.takeback", handle<WorldWareHouseTakeBackPush>},
    {"push.warehouse.store", handle<WorldWareHouseStorePush>},
    {"push.warehouse.retrieve", handle<WorldWareHouseRetrievePush>},

    // The world map
    {"push.militiaman.info", handle<WorldMilitiamanPush>},
    {"push.world.user.crash", handle<WorldCrashPush>},
    {"world.refresh", handle<WorldRefreshPush>},
    {"push.world.relic.finish", handle<WorldRelicFinishPush>},
    {"push.world.get", handle<WorldProtectUpdatePush>},
    {"push.world.resource.prt", handle<WorldResourceProtectUpdatePush>},
    {"push.act.time", handle<WorldActivityPush>},
    {"push.kingdom.trebuchet.att", handle<WorldTrebuchetAttPush>},
    {"push.world.use", handle<WorldAddItemPush>},

    // Officers and guardians
    {"push.kingdom.officer.cls", handle<OfficerClearPush>},
    {"push.zodiac.officer.cls", handle<GuardianClearPush>},
    {"push.kingdom.officer.add", handle<OfficerAddPush>},
    {"push.zodiac.officer.add", handle<GuardianAddPush>},

    // Player, production and server
    {"push.user.update", handle<UserDataUpdatePush>},
    {"push.server.stop", handle<ServerStop>},
    {"resource.time.refresh", handle<ResBuildingsPush>},

    // Marches listed, contested and fallen cities
    {"push.fall.fail", handle<WorldMarchFallLosePush>},
    {"push.fall.defEnd", handle<WorldMarchFallLoseEndPush>},
    {"push.fall.attEnd", handle<WorldMarchFallWinEndPush>},
    {"push.world.march.compete", handle<WorldMarchCompetePush>},
    {"push.world.march.del", handle<WorldMarchDeletePush>},
    {"push.world.march.add", handle<WorldMarchAddPush>},

    // Marches and how they end
    {"push.world.march", handle<WorldMarchPush>},
    {"push.world.march.win", handle<WorldMarchWinPush>},
    {"push.world.march.fail", handle<WorldMarchLosePush>},
    // When the defenders win, the monsters' march has lost.
    {"push.monster.siege.def.win", handle<WorldMarchLosePush>},
    {"push.monster.siege.def.fail", handle<WorldMarchWinPush>},
    {"push.fall.win", handle<WorldMarchFallWinPush>},

    // Marches turned back and sped up
    {"push.world.march.spd", handle<WorldMarchSpeedUpPush>},
    {"push.world.march.retreat", handle<WorldMarchCancelPush>},
    {"push.world.tower", handle<WorldTowerPush>},

    // Moved cities and relics
    {"push.world.mv", handle<WorldTeleportPush>},
    {"push.world.relic.reset.time", handle<WorldRelicUpdatePush>},
    {"push.world.al.flush", handle<WorldAllianceRefreshPush>},
};

/// Pushes that have come while the log-in data were still being read.
struct EarlyPushes : Object {
    // Gives out the list itself, not a copy: isWanted appends to it, handleEarlyPushes empties it
    // and forgetEarlyPushes thins it out.
    static auto& all() { return PlayerObjects::get<EarlyPushes>()->messages; }
    std::vector<Ref<Dictionary>> messages;
};

/// Whether a push matters to a player in the chat service's screens: they can show it, or it ends his game.
bool concernsChat(std::string_view name) {
    // init belongs here because PushInit may fetch missed chat messages while isOverGame is set.
    // push.pay doesn't, so a payment that comes to a paused app is kept for later even when the
    // chat is open.
    return isAmong(name, {"push.mail", "push.chat.room.msg", "push.chat.ban", "push.al.join", "push.al.leave", "push.al.dismiss",
                          "push.server.tostop", "push.server.stop", "init", "user.same", "push.user.off", "push.user.gm.off"});
}

constexpr auto buyerKey = "buyer";
/// No data tell the player what he has bought: only these news do.
constexpr auto purchaseNews = "push.pay";

/// Keeps a payment for the lord who has made it: when the app is back, another one may have logged in.
void keepPayment(Dictionary* message) {
    // The uid at the time of arrival goes into the message itself; handlePaymentsOfPause compares
    // it with that of whoever plays then.
    message->set(buyerKey, player().uid);
    state().pendingPayPushes.push_back(message);
}

/// Whether the game can use the message now. A payment that comes while the app sleeps is kept for its return.
bool isWanted(std::string_view name, Dictionary* message) {
    // Ordinary chat passes ahead of the other conditions, also while the app sleeps and before the
    // game is ready for pushes.
    if (name == "push.chat") return true;
    // In a paused app with isOverGame set, push.mail counts as awake and goes on to the conditions
    // below, while push.item.add ends here.
    bool isAsleep = state().isPause && !(ChatServiceVantor::isOverGame && concernsChat(name));
    // Of what comes during sleep, only payments are kept. This stands before the question of
    // log-in, so a payment is kept with its buyer even if the game isn't ready for pushes.
    if (isAsleep) {
        if (name == purchaseNews) keepPayment(message);
        return false;
    }
    // Of what gets this far, only the log-in's own two messages pass until the game is ready. The
    // rest wait in EarlyPushes if the log-in data are being read, whether the table lists them or
    // not, and are dropped if no log-in is running.
    if (!state().isInitPushReady) {
        if (name == "init" || name == "init.error") return true;
        if (state().isInitRunning) EarlyPushes::all().emplace_back(message);
        return false;
    }
    // The prefix takes in update, create and cancel alike. With the switch at anything but 1 they
    // are dropped; pushes about a territory's resources and warehouses depend on no switch here.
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
    // isWanted does more than answer: it may also put the message by. It must therefore be asked
    // just once for each message that is handled.
    if (isWanted(name, message) && handler != handlers.end()) handler->second(message);
}

// Hands the lord who plays his kept payments and leaves the others for their buyers. With payments
// of A, B and A waiting and A playing, two are handled, B's goes back to the list and the result
// is true. True means that one was passed to handleResponse, which may put it by again if the app
// still sleeps.
bool PushBase::handlePaymentsOfPause() {
    bool hasHandledAny = false;
    // The list is emptied before the loop, since both the loop and handleResponse may append to
    // it; appending to the list that is being walked through could upset the iteration.
    for (auto& message : std::exchange(state().pendingPayPushes, {})) {
        // Another lord's payment goes back as it is and not through keepPayment, which would
        // overwrite its buyer with the present player.
        bool isOwn = message->text(buyerKey) == player().uid;
        if (isOwn) handleResponse(message);
        else state().pendingPayPushes.push_back(message);
        hasHandledAny |= isOwn;
    }
    return hasHandledAny;
}

// Replays what has waited, in the order of arrival. This needs isInitPushReady to be set: before
// that, the messages would land in EarlyPushes again or, with no log-in running, be dropped. The
// territory switches are asked only now, as the wait for the log-in comes before them in isWanted.
void PushBase::handleEarlyPushes() {
    // Taking the list out first keeps a message that is put by again from being replayed in the
    // same round.
    for (auto& message : std::exchange(EarlyPushes::all(), {})) handleResponse(message);
}

// Payments stay in the list for the next handleEarlyPushes; what else has waited is dropped
// unhandled.
void PushBase::forgetEarlyPushes() {
    std::erase_if(EarlyPushes::all(), [](auto& message) { return message->text("cmd") != purchaseNews; });
}
