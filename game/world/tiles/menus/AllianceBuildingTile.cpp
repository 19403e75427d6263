/*
 * Fills the menu of an alliance's building in two steps: first with what the map knows, then with
 * the server's detail. Until the detail is there, news and frame updates leave the menu alone;
 * afterwards `update` rewrites the durability in the title as time passes. Buttons come from
 * `choices` of the derived menu and clicks end in `onClickButton`, where strongholds handle
 * fighting themselves and pass the rest to the base.
 */
#include "game/world/tiles/menus/AllianceBuildingTile.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/details/DetailsOpening.h"
#include "game/alliance/territory/TerritoryTowerTipsView.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/MapUpdates.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using namespace TileActions;
using enum TileButtonState;

bool AllianceBuildingTile::init() {
    // The kind is tested first, so a tile that holds no alliance building fails before any layout
    // is loaded.
    if (!tile().getAllianceBuilding(m_building.kind()) || !NewBaseTileInfo::init()) return false;
    updateView();
    addToParent();
    observe(News::territoryChanged, &AllianceBuildingTile::onNews);
    requestDetail();
    scheduleUpdate();
    return true;
}

TileMenu::Choice AllianceBuildingTile::recallOwn() const { return {Recall, Text::tileRecall, !marchAt(index()).empty()}; }

// What is shown

void AllianceBuildingTile::updateView() {
    showIcon(m_iconNode, icon(), 30);
    showButtons(choices());
}

void AllianceBuildingTile::onNews(int kind) {
    // News about another kind of building is ignored. Before the detail has come there is no need
    // to redraw, as `onDetailCallback` does that itself.
    if (WorldCityType(kind) == m_building.kind() && hasDetail() && !isClosing()) updateView();
}

void AllianceBuildingTile::update(float) {
    if (hasDetail() && !isClosing()) showLiveValue();
}

void AllianceBuildingTile::showValue(int64_t value, Color3 colour) {
    m_title->setString(CCCommonUtils::getResourceStr(value));
    m_title->setColor(colour);
}

void AllianceBuildingTile::showLiveValue() {
    int state = building().state;
    // Green while it is being built, yellow while the work rests, white in all other states.
    showValue(m_building.durabilityNow(), state == Rising ? growing : state == Unfinished ? halted : plain);
}

// The detail

void AllianceBuildingTile::onDetailCallback(const Dictionary* detail) {
    // Without a detail the menu keeps the buttons it got from the map.
    if (!detail) return;
    m_capacity = detail->integer("maxSoldier");
    m_garrisoned = detail->integer("alreadySoldier");
    if (auto* territory = detail->as<Dictionary>("territory")) {
        // The building is read before `readMore`, which may rely on it, and before `updateView`,
        // whose choices depend on its state.
        m_building.read(*territory);
        readMore(*detail);
    }
    updateView();
    showLiveValue();
}

// What the buttons do

/// The detail says whether there is room for more soldiers.
bool AllianceBuildingTile::needsDetail(TileButtonState action) const {
    return action == Build || action == Garrison || action == Repair;
}

bool AllianceBuildingTile::onClickButton(TileButtonState action) {
    switch (action) {
        case Build:
        case Garrison:
        case Repair: garrison(); break;
        case Recall: return recall(index());
        case Details: openTerritoryDetails(place()); break;
        case TerritoryEffects: openPopup(TerritoryTowerTipsView::create(place(), isAtHome())); break;
        default: break;
    }
    return true;
}

void AllianceBuildingTile::garrison() {
    // A capacity of 0 means no known limit, and a super mine is not limited here at all. Otherwise
    // 50000 soldiers of 50000 are refused, while 49999 still open the march dialog, even if the
    // new march is larger than the room left.
    bool isLimited = m_capacity > 0 && m_building.kind() != WorldCityType::AllianceSuperMine;
    if (isLimited && m_garrisoned >= m_capacity) refuse(Text::noRoomForTroops);
    else world().openMarchDeploy({.point = target(), .ownerFlag = 0});
}

// Fortresses and banners

std::vector<TileMenu::Choice> StrongholdTile::choicesOfOwn(Choice last) const {
    constexpr Choice guard{Garrison, Text::allianceBuildingGarrison}, repair{Repair, Text::repairBuilding};
    // Recalling is offered in the states where the player may have a march there: building,
    // guarding and mending. While the building falls, rally and attack take the place of guard and
    // repair, and the kind's own button stays last throughout.
    switch (building().state) {
        case Rising: return {details, recallOwn(), build, last};
        case Unfinished: return {details, build, last};
        case Manned: return {details, recallOwn(), guard, last};
        case Empty: return {details, guard, last};
        case Mending: return {details, recallOwn(), repair, last};
        case Falling: return {details, rally, attack, last};
        default: return {details, repair, last};
    }
}

bool StrongholdTile::isRazedByOwnSide() const {
    // The holder of the area is compared by alliance and by player, so that someone without an
    // alliance also recognises his own work.
    auto& owner = place().areaOwner;
    return building().state == Falling && isOwnSide(owner.allianceId, owner.uid);
}

void StrongholdTile::showLiveValue() {
    int state = building().state;
    // Unlike the base, this counts a falling building as halted and has a colour for a finished
    // one. What remains, such as Rising and Mending, is shown as growing.
    bool isHalted = state == Unfinished || state == Falling, isWhole = state == Manned || state == Empty;
    showValue(m_building.durabilityNow(), isHalted ? halted : isWhole ? whole : growing);
}

bool StrongholdTile::onClickButton(TileButtonState action) {
    if (action != Attack && action != Scout && action != Rally) return AllianceBuildingTile::onClickButton(action);
    if (action == Rally) {
        // The lambda takes a copy of the target, so the order does not depend on the menu still
        // existing when it runs.
        if (!tellIfNoRallyIsPossible()) atCostOfShield([at = target()] { alliances().openAllianceMassView(at); });
    } else if (!player().isInAlliance()) {
        refuse(action == Attack ? Text::attackNeedsAlliance : Text::scoutingNeedsAlliance);
    } else if (action == Attack) {
        atCostOfShield([at = target()] { world().openMarchDeploy({.point = at}); });
    } else {
        if (tellIfNoWatchtower()) return false;
        TileActions::scout(target());
    }
    return true;
}
