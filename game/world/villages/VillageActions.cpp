/*
 * Carries out what the player taps for a village, and tells him why when it cannot be done.
 * Conditions are tested against the state at the moment of the call, and a command is sent or a
 * view opened when they hold. The dialog about a fire outlives the call, so it keeps the tile and
 * not the Village, which is a mere pointer to a record.
 */
#include "game/world/villages/VillageActions.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Villages.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/Hints.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/commands/VillageCommands.h"
#include "game/world/villages/VillageManagePopView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace VillageActions {

namespace {

void tell(std::string_view textKey) {
    if (auto* dialog = YesNoDialog::showYesDialog(textFor(textKey))) dialog->hideOkButton();
}

/// The village's record and its tile hear of a fire each by news of their own.
bool isBurning(int tile) {
    // Either source is enough, so a fire counts also on a tile where the player has no village.
    auto village = Village::at(tile);
    return (village && village->isBurning()) || world().isVillageBurning(tile);
}

bool hasBucket() { return toolOf(ItemId::VillageFireFighters).getCNT() > 0; }

}  // namespace

void visit(const Village& village) {
    openWorldTile(village.tile());
    tellGuide("Vi_all");
}

void manage(const Village& village) {
    if (village.isBurning()) askToPutOutFire(village.tile());
    else openFullView(VillageManagePopView::create(village.tile()));
}

void askToPutOutFire(int tile) {
    bool hadBucket = hasBucket();
    int price = int(toolOf(ItemId::VillageFireFighters).price);
    // What was true when the dialog opened is checked again at the tap. A player who agreed to use
    // a bucket is asked anew, with the price, if the bucket is gone; one who has come by a bucket
    // since then needs no gold check.
    auto* putOut = Callback::create(nullptr, [=](Object*) {
        if (hadBucket && !hasBucket()) return askToPutOutFire(tile);  // another fire has taken it: this one would cost gold
        if (hasBucket() || !tellIfTooLittleGold(price)) sendAndWait(new WorldVillageOUTFIRECommand(tile));
    });
    auto* dialog = hadBucket
                       ? YesNoDialog::show(textFor(Text::askToUseBucket), putOut)
                       : YesNoDialog::showButtonAndGold(textFor(Text::askToBuyBucket), putOut, textFor(Text::buyAndUse), price);
    if (dialog) dialog->holdsWhile([tile] { return isBurning(tile); });
}

void inspect(const Village& village) {
    // Prosperity is tested before the waiting time, so at the highest figure the player hears of
    // that and not of a countdown.
    if (village.prosperity() >= Village::highestProsperity()) tell(Text::villageProsperityIsHighest);
    else if (!village.mayBeInspected())
        CCCommonUtils::flyWarning(textFor(Text::villageInspectedShortlyAgo, CC_SECTOA(village.secondsToInspection())));
    else sendAndWait(new WorldVillageDetectCommand(village.tile()));
}

CommandBase* cartTo(const Village& village, int least) {
    if (village.stock() >= least) return new WorldMarchCommand({.point = village.tile(), .type = MethodVillageCollect});
    CCCommonUtils::flyWarning(textFor(Text::villageStockTooSmall));
    return nullptr;
}

void collect(const Village& village, int least) {
    // Tested before the cart is made, so that no command is created and then dropped.
    if (village.isBeingCollected()) return CCCommonUtils::flyWarning(textFor(Text::cartAlreadyUnderway));
    auto* cart = cartTo(village, least);
    if (!cart) return;
    sendAndWait(cart);
    goToWorldTile(village.tile());
}

bool finishWork(const Village& village) {
    auto work = village.work();
    // A price of zero is passed on like any other, so free and paid endings take the same way.
    return work && city().finishForGold(work->buildingKey, work->gold());
}

bool finishForFree(const Village& village) {
    auto work = village.work();
    // Goes on only at a price of zero; finishWork then looks up the work and its price once more.
    return work && work->gold() == 0 && finishWork(village);
}

void speedUpWithItems(const Village& village) {
    auto work = village.work();
    if (!work) return;
    if (tools().getSPDItem(SpeedUp::Village) < 0) CCCommonUtils::flyWarning(textFor(Text::noVillageSpeedUps));
    else PropSpeedupView::show(SpeedUp::Village, work->buildingKey, work->qid);
}

}  // namespace VillageActions
