/*
 * Opens the deploy dialog when a march is free and explains the limit when none is. Both forms of
 * openMarchDeploy ask checkFreeMarchTo first and put up a BattleView if it agrees. The number of
 * marches out is worked out afresh from `marches` and their queues, and showMarchAlert words its
 * message by the research still to be done.
 */
#include "game/base/LocalController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/Names.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/research/ScienceController.h"
#include "game/texts/world/Marches.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/MapUpdates.h"
#include "game/world/MarchLimit.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// The order matters: showMarchAlert names the first of these that is still at level 0.
constexpr std::array moreMarchesResearch{731000, 731600, 733200, 734800};

bool countsTowardsLimit(const MarchInfo& march) {
    if (!march.isOwn() || march.marchType == MethodFishing) return false;
    // A march without a queue counts. One that has a queue is left out while that is of type
    // LeavingVillage or AtVillage.
    auto* queue = QueueController::findQueue(queues().getMarchQueueQid(march.uuid));
    return !queue || (queue->type != QueueType::LeavingVillage && queue->type != QueueType::AtVillage);
}

/// The player may always send more soldiers to where his own stand, except into the alliance's strongholds.
bool isAlwaysOpen(const WorldCityInfo* tile) {
    // A tile that is not known gives false, so the ordinary check decides.
    return tile && tile->playerName == player().name && !isStronghold(tile->cityType);
}

/// Else the player is told.
bool checkFreeMarchTo(int index) { return isAlwaysOpen(findTileAtHome(index)) || checkFreeMarch(); }

}  // namespace

// The effect is cut to a whole number before the one is added: 2.7 gives 3, and no effect gives 1.
int WorldMarches::getMaxMarchCount() { return int(CCCommonUtils::getEffectValueByNum(Effect::Marches)) + 1; }

int WorldMarches::getCurrentMarchCount() const {
    return int(std::ranges::count_if(marches, [](auto& entry) { return countsTowardsLimit(entry.second); }));
}

void WorldMarches::openMarchDeploy(int targetIndex, int haveOwner, int maxSoldiers, int marchType, int waitIndex,
                                   const std::string& teamUuid, int rallyTargetType, float timeFactor) const {
    // The order changes on the way: timeFactor comes last in the parameters but fourth in
    // BattleView::create.
    if (checkFreeMarchTo(targetIndex))
        popups().addPopupInView(BattleView::create(world().getOwnCityIndex(), targetIndex, haveOwner, timeFactor, maxSoldiers,
                                                   marchType, waitIndex, teamUuid, rallyTargetType));
}

void WorldMarches::openMarchDeploy(MarchPlan plan) const {
    // Whatever the caller put into ownIndex is overwritten.
    plan.ownIndex = world().getOwnCityIndex();
    if (checkFreeMarchTo(plan.targetIndex)) popups().addPopupInView(BattleView::create(std::move(plan)));
}

void WorldMarches::showMarchAlert(int most) {
    auto research = std::ranges::find_if(moreMarchesResearch, [](int id) { return academy().getScienceLevel(id) == 0; });
    // Each research listed is past level 0, so there is none to recommend.
    if (research == moreMarchesResearch.end()) {
        YesNoDialog::showYesDialog(textFor(Text::tooManyMarches, std::to_string(most)));
        return;
    }
    auto text = textFor(Text::researchForMoreMarches, std::to_string(most),
                        CCCommonUtils::getNameById(std::to_string(*research))) +
                "\n\n" + textFor(Text::talentsForMoreMarches) + "\n";
    auto* dialog = YesNoDialog::show(text, Callback::create(nullptr, [](Object*) { startVIPGuide(); }));
    if (!dialog) return;
    dialog->setYesButtonTitle(textFor(Text::gotIt));
    dialog->showCancelButton();
    dialog->setNoButtonTitle(textFor(Text::growStronger));
    dialog->setNoCallback(Callback::create(nullptr, [](Object*) {
        // The dialog has to go first; after the next line the last popup would be the new view.
        popups().removeLastPopupView();
        popups().addPopupView(PromoteInfoView::create(PromoteInfoView::Marches));
    }));
}

void WorldMarches::startVIPGuide() { popups().removeLastPopupView(); }
