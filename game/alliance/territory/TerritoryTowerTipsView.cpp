/*
 * Shows a popup that explains a resource site, tower or warehouse on the world map, and leads from
 * it to the alliance that owns it. After opening, the popup holds just the tile's main index and
 * looks the tile up again whenever it needs it. The button starts a search by the territory's
 * name. Each answer goes to showAllianceInfo, which opens the alliance's card, asks for the next
 * page, or warns the player and fetches the map again.
 */
#include "game/alliance/territory/TerritoryTowerTipsView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/base/LocalController.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/net/SendAndOpen.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/alliance/Territory.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/PlacementCommands.h"
#include "game/world/map/MapOverlay.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

struct BuildingExplanation {
    std::string title, tip;
};

// Any other type of tile yields two empty strings, so the popup would open without a title or a
// tip. The tower's text has a slot for a number, which is left blank here.
BuildingExplanation explain(const WorldCityInfo& tile) {
    switch (tile.cityType) {
        case WorldCityType::AllianceTower: return {textFor(Text::numberedTower, ""), textFor(Text::towerPurpose)};
        case WorldCityType::AllianceWarehouse: return {textFor(Text::allianceWarehouse), textFor(Text::warehousePurpose)};
        case WorldCityType::AllianceSuperMine:
            return {AllianceTerritoryInfo::standardName(TerritoryType::SuperMine, int(tile.superMine.tres)),
                    textFor(Text::resourceSitePurpose)};
        default: return {};
    }
}

}  // namespace

bool TerritoryTowerTipsView::init(const WorldCityInfo& tile, bool inOwnKingdom) {
    if (!setLayout("TerritoryTowerTipsView")) return false;
    m_mainIndex = tile.getMainIndex();
    m_node1->setVisible(inOwnKingdom);
    m_node2->setVisible(!inOwnKingdom);
    // Just the labels on the node that is visible are filled; the other pair keeps what the layout
    // gave it.
    auto [title, tip] = explain(tile);
    (inOwnKingdom ? m_TitleLabel1 : m_TitleLabel2)->setString(title);
    (inOwnKingdom ? m_TipLabel1 : m_TipLabel2)->setString(tip);
    closeOnTapOutside(m_buildBG);
    return true;
}

void TerritoryTowerTipsView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buildBG, m_node1, m_TitleLabel1, m_TipLabel1, m_node2, m_TitleLabel2, m_TipLabel2));
    layout.handler("onWithdrawBtnClick", this, &TerritoryTowerTipsView::onWithdrawBtnClick);
    for (auto* name : {"onTipBtnClick1", "onTipBtnClick2"}) layout.handler(name, this, &TerritoryTowerTipsView::onTipBtnClick);
}

void TerritoryTowerTipsView::onEnter() {
    if (auto* map = WorldMapView::instance()) map->getHomePointer()->setVisible(false);
}

void TerritoryTowerTipsView::onExit() {
    if (auto* map = WorldMapView::instance()) map->overlay().updateDirection();
}

const WorldCityInfo* TerritoryTowerTipsView::findTile() const { return world().findTile(m_mainIndex); }

// The popup closes without waiting for the answer, so the search goes on after it has left the
// screen.
void TerritoryTowerTipsView::onWithdrawBtnClick() {
    askForAlliance(1);
    closeSelf();
}

// Sends nothing if the tile is gone. The callback holds a Ref to the popup, because closeSelf has
// run by the time the answer comes, and a bare pointer might then lead to a freed object.
void TerritoryTowerTipsView::askForAlliance(int page) {
    if (auto* tile = findTile())
        sendAndOpen(new GetAllianceListCommand(tile->territoryName, page, GetAllianceListCommand::ByText),
                    [page, kept = Ref(this)](Dictionary* answer) { kept->showAllianceInfo(*answer, page); });
}

/// Opens the alliance that was sought by its name. Others with such a name may fill the first pages. If it is on none, it has a
/// new name, which the map doesn't know yet.
void TerritoryTowerTipsView::showAllianceInfo(const Dictionary& answer, int page) {
    // The tile may have been dropped while the answer was under way. Then neither return below is
    // taken, and the player gets the warning.
    auto* tile = findTile();
    auto* list = answer.array("list");
    // The match is by id, as the name alone doesn't tell the owners from others. If they stand on
    // page 3, pages 1 and 2 find nothing and each asks for the next.
    auto* alliance = tile ? allianceOnPage(list, tile->territoryAllianceId) : nullptr;
    if (alliance) return openFullView(CheckAllianceInfoView::create(allianceFrom(alliance)));
    if (tile && hasNextPage(list, page)) return askForAlliance(page + 1);
    CCCommonUtils::flyWarning(textFor(Text::allianceSearchFoundNone));
    refetchMap();
}

void TerritoryTowerTipsView::onTipBtnClick() { showTerritoryHelp(); }

// Nothing in the game calls these.

void TerritoryTowerTipsView::secondConfirm() {
    auto* tile = findTile();
    if (!tile) return;
    YesNoDialog::marchAlertShow(textFor(Text::askToRemoveBuilding, tile->territoryNickname),
                                Callback::create(this, &TerritoryTowerTipsView::withDraw),
                                Callback::create(this, &TerritoryTowerTipsView::closeSelf));
}

// The command needs the tower's ttuid from the map's record, so none is sent once the tile is
// gone. The popups are removed either way.
void TerritoryTowerTipsView::withDraw() {
    if (auto* tile = findTile()) sendAndWait(new WorldTowerCancelCommand(m_mainIndex, tile->tower.ttuid));
    popups().removeAllPopupView();
}
