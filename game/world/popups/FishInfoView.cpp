/*
 * Fills a board with the catch of the player's fishing march and a countdown. Opening it copies
 * the march's times into the shared world object, then asks the server for the findings. That
 * answer and the catchTold news both end in showCatch, which rebuilds the list from
 * world().fishingResults. A tick each second repeats the copying and rewrites the subtitle.
 */
#include "game/world/popups/FishInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/Marches.h"
#include "game/ui/lists/ParchmentRows.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

#include <ranges>

using namespace engine;

namespace {

// Both times are zeroed first, so that once no own march is staying to fish, the end is 0 and the
// countdown reads as over.
void takeTimesFromMarch() {
    world().fishingStart = world().fishingEnd = 0;
    for (auto& [uuid, march] : world().marches) {
        if (!march.isOwn() || march.marchType != MethodFishing || march.stateType != MarchState::Staying) continue;
        world().fishingStart = march.fishStart;
        world().fishingEnd = march.fishEnd;
    }
}

std::string timeOfWork() {
    auto left = int64_t(secondsUntil(world().fishingEnd));
    return left > 0 ? textFor(Text::timeLeft, CC_SECTOA(left)) : textFor(Text::fishingIsOver);
}

}  // namespace

bool FishInfoView::init() {
    takeTimesFromMarch();
    if (!TipsBoard::init(textFor(Text::marchFishing), timeOfWork())) return false;
    fillBy(&FishInfoView::askForCatch);
    observe(News::catchTold, &FishInfoView::showCatch);
    everySecond(&FishInfoView::followMarch);
    return true;
}

/// Asks for the whole catch: the pushes tell only of what bites while the player is there.
void FishInfoView::askForCatch() {
    constexpr int ownFishermen = 1;
    sendAndWait(new WorldFishCommand(ownFishermen), m_list, this, &FishInfoView::showCatch);
}

void FishInfoView::followMarch() {
    takeTimesFromMarch();
    setSubtitle(timeOfWork());
}

void FishInfoView::showCatch() {
    ListRows rows;
    for (auto& finding : world().fishingResults | std::views::reverse) rows.add<ParagraphRow>(finding->description);
    // An empty list still gets one line, chosen by whether the fishing is still going on.
    if (rows.empty())
        rows.add<ParagraphRow>(textFor(mapTime() < world().fishingEnd ? Text::fishingNothingYet : Text::fishingCaughtNothing));
    m_list->show(std::move(rows));
}
