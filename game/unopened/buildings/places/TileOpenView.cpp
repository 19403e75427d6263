/*
 * Shows what clearing one large tile costs and starts the work on a click. updateInfo rebuilds the
 * price rows, the gold total and the state of the button together, on entering and on
 * buildingsChanged, so the click handler uses the m_gold of the latest pass. The resource bar is
 * switched on in onEnter and off in onExit.
 */
#include "game/unopened/buildings/places/TileOpenView.h"

#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/upgrade/UpgradeCell.h"
#include "game/common/prices/Prices.h"
#include "game/common/Resources.h"
#include "game/hud/UIComponent.h"
#include "game/models/city/ResourceInfo.h"
#include "game/ui/News.h"

using namespace engine;

bool TileOpenView::init(int tileId) {
    m_tileId = tileId;
    if (!setLayout("TileOpenView")) return false;
    m_list = ListView::create(m_infoList);
    m_list->setBounceable(false);
    observe(News::buildingsChanged, &TileOpenView::updateInfo);
    return true;
}

void TileOpenView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_upBtn));
    layout.handler("onCreateOrUpClick", this, &TileOpenView::onCreateOrUpClick);
}

void TileOpenView::onEnter() {
    hud().showResourceBar(true);
    updateInfo();
}

void TileOpenView::onExit() { hud().showResourceBar(false); }

void TileOpenView::updateInfo() {
    auto& tile = city().bigTiles[m_tileId];
    const std::pair<int, int64_t> price[] = {{Resource::Wood, tile.wood},
                                             {Resource::Food, tile.food},
                                             {Resource::Iron, tile.iron},
                                             {Resource::Stone, tile.stone},
                                             {Resource::Silver, tile.silver}};
    ListRows rows;
    bool isAffordable = true;
    // Starts from zero on each pass, as the loop only adds to it; otherwise every buildingsChanged
    // would raise the price.
    m_gold = 0;
    for (auto [resource, amount] : price) {
        // An amount of zero or less gets no row and so has no say in isAffordable; a tile without
        // any price leaves the button enabled.
        auto* row = amount > 0 ? UpgradeCell::create(Requirement::Resource, resource, amount, false) : nullptr;
        if (!row) continue;
        row->setTouchNode(m_infoList, m_tileId, RequirementRow::Building);
        row->setPosition(30, 23);
        rows.addNode(row, 46);
        isAffordable = isAffordable && row->isFulfilled();
        // Only the shortfall is priced: with 500 wood needed and 300 in store, 200 goes to
        // getResGlodByType, and a store of 500 or more adds nothing.
        if (int64_t missing = amount - CCCommonUtils::getCurResourceByType(resource); missing > 0)
            m_gold += CCCommonUtils::getResGlodByType(resource, int(missing));
    }
    m_list->show(std::move(rows));
    m_upBtn->setEnabled(isAffordable);
}

void TileOpenView::onCreateOrUpClick() {
    city().startOpenTile(m_tileId, m_gold);
    closeSelf();
    post(News::cameraMayReturn);
}
