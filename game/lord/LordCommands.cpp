/*
 * Sends the requests about the lord and writes the replies into the shared player and state
 * objects. The reply to a new level touches the most: troops, queues, resources, generals, quests,
 * marches, gold and the mine are all brought up to date from it. Handlers whose result is shown
 * elsewhere post news after the state has changed, so that listeners read the new values.
 */
#include "game/lord/LordCommands.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Resources.h"
#include "game/equipment/News.h"
#include "game/events/SocialController.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/News.h"
#include "game/lord/PlayerNews.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/texts/lord/Lord.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Merges the entries into the map by id. Troops that the list does not name stay as they are, and
// entries without an id are passed over.
void updateTroops(const Array* entries, std::map<std::string, ArmyInfo>& troops, bool areSoldiers) {
    for (auto* entry : recordsOf(entries)) {
        if (entry->text("id").empty()) continue;
        // An entry builds a new record only if its id is unknown. A known record is updated in
        // place, so pointers to it stay valid.
        auto [kind, isNew] = troops.try_emplace(entry->text("id"), entry);
        if (!isNew) kind->second.setArmyInfo(entry);
        // Set for new and known records alike, since the flag comes from the list that was read
        // and not from the entry.
        kind->second.isArmy = areSoldiers;
    }
}

void updateGenerals(const Array* entries) {
    for (auto* entry : recordsOf(entries)) {
        // Generals are matched by "uuid"; an unknown one is added, and none is ever removed here.
        if (auto* general = GeneralManager::findGeneral(entry->text("uuid"))) general->updateGeneralData(entry, true);
        else generals().addGeneral(entry);
    }
}

}  // namespace

void UserLevelCommand::handleSuccess(Dictionary* params) {
    updateTroops(params->array("army"), state().armyList, true);
    updateTroops(params->array("fort"), state().fortList, false);
    queues().initQueueData(params);
    takeResources(params);
    updateGenerals(params->array("userGenerals"));
    quests().initQuest(params->as<Array>("task"));
    if (auto* marches = params->as<Array>("worldMarch")) world().doWhenBackToGame(marches, false);
    player().readGold(params, "gold");
    treasureMine().parse(params->dictionary("mine"));
}

UserLevelRewardCommand::UserLevelRewardCommand() : DialogCommand("levelUp.reward") {
    // The count covers the levels whose gifts are dealt with, including those that had none, so
    // the next is one higher: with a count of 4 this asks for level 5.
    putParam("level", state().lordInfo.levelUp + 1);
}

void UserLevelRewardCommand::handleSuccess(Dictionary* params) {
    // Raised before the news goes out, so that a view that hears it and reads the count finds the
    // next gift.
    ++state().lordInfo.levelUp;
    post(News::belongingsChanged);
    post(News::levelGiftTaken);
    rewardFlights().retReward2(params->array("reward"), true);
}

void GetPowerInfoCommand::handleSuccess(Dictionary* params) { takeNewsOfPlayer(params); }

UserFallUpdate::UserFallUpdate(const std::string& playerUid) : DialogCommand("user.fall.timeout") { putParam("uid", playerUid); }

void UserFallUpdate::handleSuccess(Dictionary*) {
    // The uid comes from the request itself. A reply about somebody else must not clear the
    // player's own fall.
    if (getData()->text("uid") != player().uid) return;
    player().fallInfo.setFallUpdateTime(0);
    player().fallInfo.setFallUid("");
}

// Nothing in the game calls these.

void BuyEnergyCommand::handleSuccess(Dictionary* params) {
    auto& lord = state().lordInfo;
    readPresent(params, {{"energy", lord.energy}, {"buyEnergyTimesDaily", lord.buyEnergyTimesDaily}});
    player().readGold(params, "gold");
    // The value true marks energy that was bought; EnergyPush posts the same news without a value.
    post(News::energyChanged, boxed(true));
}

// Shows one fixed text whatever the server's reason, as the reply is not read.
void BuyEnergyCommand::handleRefusal(Dictionary*) { CCCommonUtils::tellInDialog(textFor(Text::staminaCannotBeBought)); }

void GetStableEnergyCommand::handleSuccess(Dictionary* params) {
    auto& lord = state().lordInfo;
    readPresent(params, {{"lastAcceptEnergyTime", seconds(lord.lastAcceptEnergyTime)}, {"energy", lord.energy}});
}
