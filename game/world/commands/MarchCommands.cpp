/*
 * Sends marches and follows them until they are home. A WorldMarchCommand is filled and signed in
 * its constructor; send() announces its soldiers to the troops controller, and handleFailure takes
 * this back along with the stamina. WorldMarchCheck can ask about the target beforehand. The two
 * commands at the end serve TimeUpMarchProcesser, which hears of success and refusal alike, so
 * that no march waits there for an answer that has already come.
 */
#include "game/world/commands/MarchCommands.h"

#include "engine/base/Log.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/RefusalText.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldNews.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/MapUpdates.h"
#include "game/world/marches/TimeUpMarchProcesser.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// The part of the signed text that vouches for the soldiers: the types that the player has, in the order of their numbers.
std::string signedSoldiers(const Dictionary* soldiers) {
    // The map sorts by number, so 9 comes before 10, where sorting the ids as text would put 10
    // first. The signature depends on this order.
    std::map<int64_t, int64_t> counts;
    // Only whole numbers count; an entry of another kind is left out of the signed text.
    for (auto& [id, count] : *soldiers)
        if (isExactly<IntValue>(count) || isExactly<LongValue>(count)) counts[integerOf(id)] = soldiers->integer64(id);

    std::string text;
    auto& army = state().armyList;
    for (auto [id, count] : counts) {
        // The parts follow each other without a separator, and the speed is rounded to a whole
        // number: type 7 with speed 12.6 begins as "713", followed by load and count. The figures
        // come from the player's army list, so changing them there changes the signature.
        if (auto type = army.find(std::to_string(id)); type != army.end())
            text += fmt::format("{}{:.0f}{}{}", id, type->second.speed, type->second.load, count);
    }
    return text;
}

std::string signatureOf(const MarchOrder& order) {
    auto& settings = Settings::shared();
    // Widened before the sum, so that it is worked out in 64 bits. With an addend of 3 and a
    // multiplier of 7, type 2 gives (2 + 3) * 7 = 35.
    int64_t typeFigure = (int64_t(order.type) + settings.marchTypeAddend) * settings.marchTypeMultiplier;
    auto soldiers = order.soldiers ? signedSoldiers(order.soldiers) : "";
    // The order of the five parts is fixed, as a digest of the same parts in another order would
    // differ. An order without soldiers leaves its place empty.
    return CCCommonUtils::md5(
        fmt::format("{}{}{}{}{}", order.point.index, settings.marchPrefix, typeFigure, soldiers, settings.marchSecret));
}

void explainRefusal(const Dictionary* params) {
    auto code = params->text("errorCode");
    if (code == Text::notEnoughStamina) return;
    if (code == Text::targetIsGone || code == Text::bossIsGone ||
        code == Text::bossAlreadyDefeated) {  // the target is no longer what the map shows
        refetchMap();
        // Outside the world the player isn't told that an ordinary target has gone, but he still
        // hears of a boss.
        if (isInWorld() || code != Text::targetIsGone) CCCommonUtils::flyWarning(textFor(code));
    } else if (code == Text::newcomersCannotSendResources) {
        YesNoDialog::showVariableTitle(textFor(code), nullptr, textFor(Text::confirm));
    } else {
        CCCommonUtils::tellInDialog(code == Text::marchRoomLeft ? refusalText(code, params->text("max")) : refusalText(code));
    }
}

/// Sounds at each answer, also at a refusal.
void soundHorn() { playSoundEffect("march_1"); }

}  // namespace

WorldMarchCommand::WorldMarchCommand(const MarchOrder& order)
    : BannerCommand("world.march"), m_type(order.type), m_point(order.point.index), m_staminaCost(order.staminaCost) {
    putParam("point", order.point.index);
    putParam("type", int(order.type));
    putParam("ownerFlag", order.ownerFlag);
    putParam("soldiers", order.soldiers);
    // A march with resources carries no soldiers: the empty dictionary replaces the one put in
    // above, and send() then announces no battle. Resources go under "res" or "retrieveRes"
    // depending on the mode, never under both.
    if (order.resources) {
        if (order.resourceMode == MarchOrder::Bring) putParam("res", order.resources);
        if (order.resourceMode == MarchOrder::Retrieve) putParam("retrieveRes", order.resources);
        putParam("soldiers", Dictionary::create());
    }
    if (order.ept) putParam("ept", *order.ept);
    putParam("generals", order.generals);
    if (order.wtIndex) putParam("wtIndex", *order.wtIndex);
    if (!order.team.empty()) putParam("team", order.team);
    // Both the signature and the params are made from the same order, so a tile, type or soldiers
    // changed after this would no longer match the key.
    putParam("marchKey", signatureOf(order));
}

void WorldMarchCommand::send() {
    // Announced before the command goes out, so that the troops controller knows of the soldiers
    // before an answer can come.
    if (auto* soldiers = getData()->dictionary("soldiers"); !soldiers->empty()) troops().awaitBattle(soldiers);
    CommandBase::send();
}

void WorldMarchCommand::handleSuccess(Dictionary* params) {
    if (m_type == MethodResourceHelp || m_type == MethodWarehouse) {
        player().readGold(params, "gold");
        state().resourceInfo.setResourceData(params);
    }
    // The alliance is called only once the server has accepted the rally.
    if (m_type == MethodRallyStart) announceTile(m_point, Text::joinMyRallyAt);
    soundHorn();
}

void WorldMarchCommand::handleRefusal(Dictionary* params) {
    explainRefusal(params);
    // The player has just been told the reason, or deliberately not; the command's own notice
    // would be a second one.
    setRefusalNotice(RefusalNotice::None);
    soundHorn();
}

void WorldMarchCommand::handleFailure() {
    troops().forgetBattle(getData()->dictionary("soldiers"));
    // Gives back what the march cost: with 40 left and a cost of 10 it is 50 again. The time of
    // the last change stays, so recovery goes on from where it was.
    if (m_staminaCost > 0) world().resetStaime(world().stamina + m_staminaCost, world().lastStaminaTime);
}

WorldMarchCheck::WorldMarchCheck(int point, WorldCityType cityType, MarchMode mode) : BannerCommand("world.march.check") {
    putParam("point", point);
    putParam("cityType", int(cityType));
    putParam("wantToFight", int(mode));
}

bool WorldMarchCheck::isTargetGone(const Dictionary* params) {
    return params->text("errorCode") == Text::targetIsGone || params->text("errorCode") == Text::targetAlreadyTaken;
}

void WorldMarchCheck::handleRefusal(Dictionary* params) {
    setRefusalNotice(RefusalNotice::None);
    // Other refusals go to the log alone, as they don't stop the march.
    if (!isTargetGone(params)) return logInfo("WORLD_MARCH_CHECK={}", params->text("errorCode"));
    if (isInWorld()) CCCommonUtils::flyWarning(textFor(params->text("errorCode")));
    refetchMap();
}

WorldMarchSpeedUpCommand::WorldMarchSpeedUpCommand(const std::string& uuid, const std::string& itemUuid)
    : BannerCommand("world.march.spd") {
    putParam("uuid", uuid);
    putParam("itemUUid", itemUuid);
}

WorldMarchCancelCommand::WorldMarchCancelCommand(const std::string& uuid, const std::string& itemUuid)
    : BannerCommand("world.march.retreat") {
    putParam("uuid", uuid);
    putParam("itemUUid", itemUuid);
}

WorldMarchDetailUpdateCommand::WorldMarchDetailUpdateCommand(const std::string& uuid) : SelectiveCommand("world.get.march") {
    putParam("uuid", uuid);
}

void WorldMarchTimeUpCheckCommand::handleSuccess(Dictionary* params) {
    TimeUpMarchProcesser::getInstance()->requestDataBack(params);
}

// Null tells the processer that the question is over without any marches to read.
void WorldMarchTimeUpCheckCommand::handleRefusal(Dictionary*) { TimeUpMarchProcesser::getInstance()->requestDataBack(nullptr); }

WorldResourceUpdateCommand::WorldResourceUpdateCommand(const std::string& uuid)
    : SelectiveCommand("common.res.syn"), m_uuid(uuid) {
    putParam("uuid", uuid);
}

bool WorldResourceUpdateCommand::isAnswer(const Dictionary* params) const {
    // A reply that names no march is accepted; one that names a march must name this one.
    return !params->has("uuid") || echoes(params, "uuid");
}

void WorldResourceUpdateCommand::handleSuccess(Dictionary* params) {
    // Taken off the list before the resources are read, and on a refusal as well.
    TimeUpMarchProcesser::getInstance()->removeTimeUpMarch(m_uuid);
    WorldController::onTroopBack(params);
}

void WorldResourceUpdateCommand::handleRefusal(Dictionary*) { TimeUpMarchProcesser::getInstance()->removeTimeUpMarch(m_uuid); }
