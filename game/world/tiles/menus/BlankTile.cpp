/*
 * Offers what can be done with open land and carries it out. choices() decides from rank, kingdom
 * and villages which buttons appear and in what order, offerChoices() puts them on the menu, and
 * onClickButton() leads a press to a move, a new village, an invitation, an alliance building or a
 * march. A move can take two steps: if there are villages to choose from, a popup comes first and
 * its answer returns through News::movingPlaceChosen to selectCityOver(). That method returns true
 * when a placing view has opened, and the observer then closes the menu.
 */
#include "game/world/tiles/menus/BlankTile.h"

#include "engine/scene/Director.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/AllianceTerritoryView.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/popups/RoomBuild.h"
#include "game/models/GlobalData.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/navigation/AddFavorite.h"
#include "game/world/News.h"
#include "game/world/placing/CrossServerMoveCityPopUpView.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/placing/PlacementRules.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/villages/VillageMoveView.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace TileActions;
using enum TileButtonState;

bool BlankTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    m_title->setString(textFor(tile().terrainName));
    offerChoices();
    addToParent();
    // choices() reads the alliance rank and the number of villages, so a change in either must
    // fill the buttons again while the menu is open.
    refillAfter(this, StateKind::Alliance | StateKind::Buildings, &BlankTile::offerChoices);

    // This is the second half of onClickTeleport(): the popup has asked what to move, and a
    // refusal in selectCityOver() leaves the menu open for another try.
    observe(News::movingPlaceChosen, [this](int village) {
        if (selectCityOver(village)) closeThis();
    });
    return true;
}

/// Shows the buttons, some of which depend on the player's rank in his alliance.
void BlankTile::offerChoices() {
    showButtons(choices());
    // Buttons are counted from 1. Camping and digging are disabled on forbidden ground rather than
    // left out, so the rest keep their places.
    for (int button = 1; button <= getButtonCount(); ++button)
        if (getButtonState(button) == Occupy || getButtonState(button) == DigTreasure) setButtonEnable(button, canOccupy());
}

// The terrain matters just for plain ground: a "stop" tile of type Ground is refused, while a tile
// of another city type passes whatever its terrain.
bool BlankTile::canOccupy() const {
    return tile().cityType != WorldCityType::Ground || (tile().terrainType != "stop" && tile().terrainType != "neutrally");
}

Node* BlankTile::getNodeByType(std::string_view name) const { return name == "build" ? getButtonByState(Build) : nullptr; }

// Plain ground has no name of its own, so the bookmark is labelled with its terrain.
PopupBaseView* BlankTile::getFavoriteView() {
    if (tile().cityType != WorldCityType::Ground) return TileMenu::getFavoriteView();
    return AddFavorite::create(getTileIndex(), textFor(tile().terrainName), FavoriteType::Favourite);
}

// The order of the returned list is the order of the buttons. A choice whose third value is false
// stays in the list but is not offered, which is why build and invite can be listed without a
// further check.
std::vector<TileMenu::Choice> BlankTile::choices() const {
    bool mayInvite = player().isInAlliance() && ownAlliance().rank >= AllianceManager::lowestRankToInviteMove;
    Choice move{MoveCity, Text::tileMoveHere}, camp{Occupy, Text::tileCamp};
    bool hidesTreasure = isAtHome() && world().isTreasureAt(getTileIndex());
    Choice occupy = hidesTreasure ? Choice{DigTreasure, Text::tileDigTreasure} : camp;
    Choice build{Build, Text::tileBuild, GlobalData::getVillageCurrentNum() <= 0};
    Choice invite{InviteTeleport, Text::inviteToMove, mayInvite}, place{PlaceAllianceBuilding, Text::tilePlaceBuilding};

    if (!isAllianceOfficer()) return {build, invite, move, occupy};
    // In a kingdom that is being fought over, officers get the plain camp in place of a treasure
    // and no button for alliance buildings.
    if (state().isCrossFight && isFightKingdom(shownKingdom())) return {build, invite, move, camp};
    if (build.isOffered) return {build, move, occupy, invite, place};
    return {occupy, move, invite, place};
}

bool BlankTile::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    if (!isOpened()) return false;
    switch (action) {
        case MoveCity: return onClickTeleport();
        case Build: return onClickBuilding();
        case InviteTeleport:
            openFullView(AllianceInfoMembersView::create(ownAlliance().uid, {.tileToMoveTo = getTileIndex()}));
            return true;
        case PlaceAllianceBuilding: openFullView(AllianceTerritoryView::create(getTileIndex(), true)); return true;
        default: return onClickOccupy();
    }
}

bool BlankTile::onClickTeleport() {
    bool hasChoice = isAtHome() && GlobalData::getVillageCurrentNum() > 0;  // only the city can move to another kingdom
    // Without a village, or away from home, there is nothing to choose, so the city is placed
    // directly.
    if (!hasChoice) return selectCityOver();
    openPopup(VillageMoveView::create());
    return false;  // the menu hears what he chooses
}

/// Lets the player place his city, or the village with a number.
bool BlankTile::selectCityOver(int village) {
    bool isYoung = PlacementRules::isCastleYoung();
    // This comes before the question of kingdom, so a young city is kept from the area near the
    // throne at home and abroad alike.
    if (isYoung && world().isInFresherForbidenArea(getTileIndex())) {
        CCCommonUtils::flyText(textFor(Text::youngCityNearThrone));
        return false;
    }
    // The views would begin where the player has last touched the screen, and that was on a button.
    std::optional<Vec2> place;
    // Without a map view the place stays empty, and the placing views are created without one.
    if (auto* view = WorldMapView::instance()) place = view->getMap()->toWorld(viewPointOf(tile()));
    // At home a castle of any age may move. In another kingdom a young castle gets the
    // cross-server view, and an older one is refused, so the result is false and the menu stays.
    // The village number matters at home alone.
    if (isAtHome()) openFullView(MoveCityPopUpView::create(MoveCityType::City, 0, place, village));
    else if (isYoung) openFullView(CrossServerMoveCityPopUpView::create(place));
    else refuse(Text::onlySmallCastlesMove);
    return isAtHome() || isYoung;
}

// Camping and digging both end here, through the default case of onClickButton(). The ground is
// checked again at the press, so the rule does not rest on the button being disabled.
bool BlankTile::onClickOccupy() {
    if (canOccupy()) marchToFreeTile(target());
    else refuse(Text::noCampPossibleHere);
    return canOccupy();
}

bool BlankTile::onClickBuilding() {
    if (tellIfNoFurtherVillage()) return false;
    int built = city().getBuildNumByType(BuildingType::Village);
    // The villages already built give the next free position: with 2 built, the new one goes to
    // firstVillagePos + 2.
    openFullView(RoomBuild::create(FunBuildInfo::firstVillagePos + built, getTileIndex()));
    tellGuide("WR_build");
    return true;
}
