/*
 * Takes messages that the server sends unasked, writes their "params" into the shared state and
 * posts news or opens a dialog where the player should notice. The longest path is that of
 * UserDataUpdatePush: a changed level goes through reachLevel, which takes the gifts, notes the
 * untold levels, renews effects and talent points, and announces and reports the level.
 * Experience, generals and resources follow in the same message, whether the level has changed or
 * not.
 */
#include "game/lord/PlayerPushes.h"

#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/channel/AdTracking.h"
#include "game/channel/Analytics.h"
#include "game/common/PlayerPictures.h"
#include "game/equipment/News.h"
#include "game/hud/UIComponent.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/LevelNews.h"
#include "game/lord/News.h"
#include "game/lord/TalentController.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Lord.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// Gives the lord the energy that comes with a level. Returns what the news of the level carries.
Dictionary* takeLevelGifts(const Dictionary* params) {
    auto* gifts = Dictionary::create();
    if (int energy = 0; params->readIfPresent("gift_AP", energy)) {
        auto& lord = state().lordInfo;
        int mostEnergy = lord.physical[0];
        // Added in 64 bits, so that the sum cannot overflow before it is capped: 90 and a gift of
        // 20 with a limit of 100 give 100.
        lord.energy = int(std::min<int64_t>(int64_t(lord.energy) + energy, mostEnergy));
        // The news carries the whole gift, 20 in that example, and not the 10 that found room.
        gifts->set("gift2", energy);
    }
    if (params->has("has_gift")) gifts->set("has_gift", true);
    return gifts;
}

void announceLevel(Dictionary* gifts) {
    // A level without a gift counts as taken at once. Otherwise UserLevelRewardCommand, which asks
    // for the level after this count, would ask for a gift that does not exist.
    if (LevelNews::isAnnounced(player().level)) post(News::levelRose, gifts);
    else ++state().lordInfo.levelUp;  // nothing to take
    post(News::belongingsChanged);
}

void reportLevel() {
    Analytics::getInstance()->setAccount();
    AdTracking::getInstance()->onLevelUp({{"User_Id", state().platformUID},
                                          {"Role_Id", player().uid},
                                          {"Role_Name", player().name},
                                          {"Level", std::to_string(player().level)}});
}

void reachLevel(int level, const Dictionary* params) {
    auto* gifts = takeLevelGifts(params);
    // Must come before the new level is stored, as it notes the old one: a rise from 7 to 8 notes
    // 7.
    LevelNews::countFrom(player().level);
    // The steps below work from the stored level; makeEndowment, for one, reads the points granted
    // from it.
    player().level = level;
    player().updateLevelEffectMap(false);
    talents().makeEndowment();
    // The lord is also one of the generals and has a level of his own there, which has to keep
    // step with the player's.
    if (auto* lord = GeneralManager::getLord()) {
        lord->level = level;
        readPresent(params, {{"att", lord->att}, {"defence", lord->defence}});
    }
    deviceStore().set("account_user_level", params->integer("defence"));  // no level, whatever the key says
    // Arriving at level 1 is neither announced nor counted among the gifts, but it is still
    // reported.
    if (level > 1) announceLevel(gifts);
    reportLevel();
}

void takeExperience(const Dictionary* params) {
    readPresent(params, {{"exp", player().exp}, {"maxExp", player().maxExp}});
    // The message may come before the main screen exists; the values are stored all the same.
    if (state().isHudCreated) hud().setUserData();
    // The lord's general holds a second copy of the experience. It is filled from the player, so
    // both agree even if the message brought only one of the two values.
    if (auto* lord = GeneralManager::getLord()) {
        lord->exp = player().exp;
        lord->maxExp = player().maxExp;
    }
}

}  // namespace

void UserDataUpdatePush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Starts as the present level, so that a message without a level compares equal below and
    // skips reachLevel. Any difference counts, a lower level too.
    int level = player().level;
    readFilled(params, {{"level", small(level)}});
    if (level != player().level) reachLevel(level, params);
    takeExperience(params);
    // Matched by "generalId" here, and a general who is not known is skipped, whereas the reply to
    // UserLevelCommand adds him.
    for (auto* entry : recordsOf(params->array("userGenerals")))
        if (auto* general = GeneralManager::findGeneral(entry->text("generalId"))) general->updateGeneralData(entry);
    state().resourceInfo.setResourceData(params->dictionary("cityResource"));
}

void EnergyPush::handleResponse(Dictionary* message) {
    auto* params = message->as<Dictionary>("params");
    // A message without "params" changes nothing and posts no news.
    if (!params) return;
    auto& lord = state().lordInfo;
    readPresent(params, {{"energy", lord.energy}, {"nextEnergyRecoverTime", lord.nextEnergyRecoverTime}});
    post(News::energyChanged);
}

void StaminaRollbackPush::handleResponse(Dictionary* message) {
    readPresent(message->dictionary("params"), {{"stamina", world().stamina}, {"lastStaminaTime", world().lastStaminaTime}});
    post(News::staminaChanged);
}

void ResourceSpeedPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto* march = world().findMarch(params->text("uuid"));
    // The march may be unknown here, and then there is nothing to update.
    if (!march) return;
    // The march takes the new figures first, because the queue is given only its uuid.
    march->readStay(params);
    queues().addMarchQueueInfo(march->uuid);
}

void PushAssetsUpdate::handleResponse(Dictionary* message) {
    readPresent(message->dictionary("params"), {{"winPoint", player().winPoint}});
}

void CustomPicPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // The order matters: the version is written straight into the player as it is read, so the uid
    // has to be checked first, or another player's picture would change this one's.
    if (params->text("uid") != player().uid || !params->readIfPresent("picVer", player().picVer)) return;
    post(News::portraitChanged);  // also when a photo that was in force is refused: it must not stay on any screen
    // A refusal is told in words. Any other version counts as a received photo only while the
    // player uses his own picture.
    if (photoStateOf(player().picVer) == PhotoState::Refused) CCCommonUtils::flyNews(textFor(Text::pictureNotAccepted));
    else if (player().isUseCustomPic()) post(News::photoReceived);
}

void AdRewardPush::handleResponse(Dictionary*) {
    // The thanks are left out during the tutorial, where a dialog would get in the way of its
    // steps.
    if (!GuideController::share()->isInTutorial()) YesNoDialog::showYesDialog(textFor(Text::thanksForWatching));
}

void ServerStop::handleResponse(Dictionary* message) {
    // Only a "t" of 1 brings up the dialog; other values are ignored.
    if (message->dictionary("params")->integer("t") != 1) return;
    // The game does not quit here: the dialog gets the quitting as its callback.
    auto* quit = Callback::create(&theGame(), &GameController::quitGame);
    YesNoDialog::showVariableTitle(textFor(Text::serverIsClosing), quit, textFor(Text::confirm), true);
}

// Nothing in the game calls these.

void UpBuildingsPush::handleResponse(Dictionary* message) {
    // The counter travels as text with the news; nothing is stored.
    post(News::resourcesChanged, boxed(message->dictionary("params")->text("counter")));
}
