/*
 * Shows a fishing ground and lets the player fish there or look after his catch. init() offers the
 * fishing button unless somebody else is at work on the tile, and onClickButton() looks at the
 * marches again, so it follows what has happened since the menu opened.
 */
#include "game/world/tiles/menus/FishingTitle.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/popups/FishInformationView.h"
#include "game/world/popups/FishInfoView.h"
#include "game/world/popups/FishingInfo.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace TileActions;
using enum TileButtonState;

namespace {

// Looks through the marches known to the world, not just the player's own; fits narrows them down
// further.
template <class Fits>
bool areThereFishermen(Fits fits) {
    return std::ranges::any_of(world().marches | std::views::values,
                               [&](auto& march) { return march.marchType == MethodFishing && fits(march); });
}

// The type is tested here as well, because ownMarchTo() is given this check without the filter of
// areThereFishermen().
bool isAtWork(const MarchInfo& march) { return march.marchType == MethodFishing && march.stateType == MarchState::Staying; }

}  // namespace

bool FishingTitle::init() {
    if (!NewBaseTileInfo::init()) return false;
    m_title->setString(textFor(tile().terrainName));
    bool isTaken = areThereFishermen([this](auto& march) { return isAtWork(march) && march.targetIndex == getTileIndex(); });
    bool isOwn = ownMarchTo(getTileIndex(), isAtWork);
    // The player's own march keeps the button although it also makes the ground taken. With a
    // stranger at work, Details alone remains.
    showButtons({{Details, Text::details}, {Fish, isOwn ? Text::tileCatch : Text::tileFish, isOwn || !isTaken}});
    addToParent();
    return true;
}

bool FishingTitle::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (action == Details) openPopup(FishInformationView::create(tile()));
    else if (ownMarchTo(getTileIndex(), isAtWork)) openPopup(FishInfoView::create());
    else return onClickFishing();
    return true;
}

bool FishingTitle::onClickFishing() {
    // One fishing march at a time, wherever it goes: one on its way or at work blocks the next,
    // one that is returning does not.
    if (areThereFishermen([](auto& march) { return march.isOwn() && march.stateType != MarchState::Returning; })) {
        refuse(Text::alreadyMarchingToFish);
        return false;
    }
    // Reaching the level is enough: if 10 is needed, a lord of level 10 passes and one of level 9
    // is told the number.
    if (int level = levelNeededFor("fish"); player().level < level) {
        CCCommonUtils::flyWarning(textFor(Text::tooLowToFish, std::to_string(level)));
        return false;
    }
    openTileDialog(FishingInfo::create(tile()));
    return true;
}
