#include "game/push/PushBase.h"

#include "game/alliance/AlliancePushes.h"
#include "game/base/NotBuilt.h"
#include "game/models/GlobalData.h"
#include "game/push/LoginPushes.h"
#include "game/push/PossessionPushes.h"
#include "game/troops/TroopPushes.h"

#include <unordered_map>

using namespace engine;

namespace {

using Handler = void (*)(Dictionary* message);

/// Stands for the handlers of features that are still to come.
void later(Dictionary* message) { notBuilt("handle the push " + message->text("cmd")); }

void changeTerritoryEffect(Dictionary* message) {
    message->dictionary("params")->readIfPresent("territory_positive_effect", GlobalData::shared()->territoryPositiveEffect);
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
    {"push.maf.round", later},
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
    {"push.enemy.report", later},
    {"push.world.injured", later},
    {"push.world.village.fire", later},
    {"push.village.outfire", later},
    {"push.village.res.change", later},
    {"push.monster.attack", later},

    // Chat
    {"push.chat", later},
    {"push.chat.ban", later},
    {"push.chat.room.msg", later},

    // Mail
    {"push.mail", later},
    {"push.bs", later},

    // Kingdom and throne
    {"push.kingdom.name", later},
    {"push.kingdom.king", later},
    {"push.zodiac.king", later},
    {"push.kingdom.throne.owner", later},
    {"push.zodiac.owner", later},
    {"push.kingdom.throne.owner.countdown", later},
    {"push.zodiac.owner.countdown", later},
    {"push.kingdom.winner", later},
    {"push.zodiac.winner", later},
    {"push.kingdom.throne.pic", later},
    {"push.kingdom.banner", later},
    {"push.kingdom.res", later},

    // Items, gold and payments
    {"push.item.add", ItemAddPush::handleResponse},
    {"push.item.del", ItemDelPush::handleResponse},
    {"push.sync.gold", DiamondChangePush::handleResponse},
    {"push.world.firework", later},
    {"push.pay", later},
    {"exchange.new", later},
    {"push.gold", later},

    // Player and resources
    {"push.city.refresh", ResourcesPush::handleResponse},
    {"push.adreward", later},
    {"lord.recover.energy", later},
    {"tavern.push", later},
    {"player.info", PlayerInfoPush::handleResponse},
    {"push.stamina.rollback", later},
    {"push.world.res.spd", later},
    {"push.businessman.refresh", later},
    {"push.picVer.update", later},
    {"push.assets.update", later},
    {"push.ep.bc", later},

    // Quests, achievements and events
    {"task.push", later},
    {"achieve.push", later},
    {"push.task.complete", later},
    {"push.task.new", later},
    {"act.score.gcm", later},
    {"push.score.update", later},
    {"push.world.explore", later},
    {"push.world.fish", later},
    {"push.activity.event", later},
    {"push.sock.new", later},
    {"push.achieve.complete", later},
    {"push.daily.quest", later},

    // Fights between kingdoms
    {"push.leave.ckf", later},
    {"push.ckf.task.complete", later},
    {"push.win.streak", later},
    {"push.streak.all", later},
    {"shut.down.streak", later},

    // Notices and shared mines
    {"push.server.tostop", later},
    {"mine.help.push", later},
    {"mine.call.push", later},
    {"push.common.notice", later},

    // Territory: what changed
    {"push.territory.effect", changeTerritoryEffect},
    {"push.territory.update", later},
    {"push.territory.resource.update", later},
    {"push.territory.turret.update", later},
    {"push.territory.flag.update", later},
    {"push.territory.warehouse.update", later},

    // Territory: built and removed
    {"push.territory.create", later},
    {"push.territory.cancel", later},
    {"push.territory.resource.create", later},
    {"push.territory.resource.cancel", later},
    {"push.territory.turret.create", later},
    {"push.territory.turret.cancel", later},
    {"push.territory.flag.create", later},
    {"push.territory.flag.cancel", later},
    {"push.territory.flag.crash", later},
    {"push.territory.warehouse.create", later},
    {"push.territory.warehouse.cancel", later},
    {"push.warehouse.takeback", later},
    {"push.warehouse.store", later},
    {"push.warehouse.retrieve", later},

    // The world map
    {"push.militiaman.info", later},
    {"push.world.user.crash", later},
    {"world.refresh", later},
    {"push.world.relic.finish", later},
    {"push.world.get", later},
    {"push.world.resource.prt", later},
    {"push.act.time", later},
    {"push.kingdom.trebuchet.att", later},
    {"push.world.use", later},

    // Officers and guardians
    {"push.kingdom.officer.cls", later},
    {"push.zodiac.officer.cls", later},
    {"push.kingdom.officer.add", later},
    {"push.zodiac.officer.add", later},

    // Player, production and server
    {"push.user.update", later},
    {"push.server.stop", later},
    {"resource.time.refresh", ResBuildingsPush::handleResponse},

    // Marches listed, contested and fallen cities
    {"push.fall.fail", later},
    {"push.fall.defEnd", later},
    {"push.fall.attEnd", later},
    {"push.world.march.compete", later},
    {"push.world.march.del", later},
    {"push.world.march.add", later},

    // Marches and how they end
    {"push.world.march", later},
    {"push.world.march.win", later},
    {"push.world.march.fail", later},
    {"push.monster.siege.def.win", later},
    {"push.monster.siege.def.fail", later},
    {"push.fall.win", later},

    // Marches turned back and sped up
    {"push.world.march.spd", later},
    {"push.world.march.retreat", later},
    {"push.world.tower", later},

    // Moved cities and relics
    {"push.world.mv", later},
    {"push.world.relic.reset.time", later},
    {"push.world.al.flush", later},
};

/// Whether the game can use the message now. A payment that comes while the app sleeps is kept for its return.
bool isWanted(std::string_view name, Dictionary* message) {
    auto* data = GlobalData::shared();
    if (name == "push.chat") return true;
    if (data->isPause) {
        if (name == "push.pay") data->pendingPayPush = message;
        return false;
    }
    if (!data->isInitPushReady) return name == "init" || name == "init.error";
    if (name.starts_with("push.territory.turret.")) return data->territoryTowerSwitch == 1;
    if (name.starts_with("push.territory.flag.")) return data->territoryBannerSwitch == 1;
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
