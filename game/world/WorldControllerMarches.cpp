/*
 * Guards the way to the screen on which soldiers are chosen, and explains why it stays shut when
 * all marches are out. An order passes if its target is still there and either a march is free or
 * the player's own soldiers already stand on the tile.
 */
#include "game/world/WorldController.h"

#include "game/base/LocalController.h"
#include "game/common/texts/Names.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/research/ScienceController.h"
#include "game/texts/world/Marches.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/MarchLimit.h"

using namespace engine;

namespace {

// The order counts: showMarchAlert names the first of these that is still at level 0.
constexpr std::array moreMarchesResearch{731000, 731600, 733200, 734800};

/// The player may always send more soldiers to where his own stand, except into the alliance's strongholds.
bool isAlwaysOpen(const WorldCityInfo* tile) { return tile && tile->isOwn() && !isStronghold(tile->cityType); }

}  // namespace

void WorldController::openMarchDeploy(const MarchOrder& order) {
    if (order.point.tellIfGone()) return;
    // The tile is tested first, so for one that is always open the limit is not even asked about.
    if (isAlwaysOpen(order.target()) || !tellIfNoMarchIsFree()) openFullView(BattleView::create(order));
}

void WorldController::showMarchAlert(int most) {
    // When each of these has at least level 1, there is nothing left to recommend, and a plain
    // message with the limit is enough.
    auto research = std::ranges::find_if(moreMarchesResearch, [](int id) { return academy().getScienceLevel(id) == 0; });
    if (research == moreMarchesResearch.end()) {
        YesNoDialog::showYesDialog(textFor(Text::tooManyMarches, std::to_string(most)));
        return;
    }
    auto text = textFor(Text::researchForMoreMarches, std::to_string(most),
                        CCCommonUtils::getNameById(std::to_string(*research))) +
                "\n\n" + textFor(Text::fishingIsNoMarch);
    auto* dialog = YesNoDialog::show(text, YesNoDialog::Closure());
    if (!dialog) return;
    dialog->setYesButtonTitle(textFor(Text::gotIt));
    // The No button does not decline here: it is the second offer, and leads to the advice on
    // getting more marches.
    dialog->showCancelButton();
    dialog->setNoButtonTitle(textFor(Text::growStronger));
    dialog->setNoCallback(
        Callback::create(nullptr, [](Object*) { openPopup(PromoteInfoView::create(PromoteInfoView::Marches)); }));
}
