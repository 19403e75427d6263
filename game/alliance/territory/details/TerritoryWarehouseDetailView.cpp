/*
 * Lists what each member has stored in an alliance warehouse, or one row that opens the storing
 * screen if nobody has stored anything. A detail reply fills m_stores through readDetail, and
 * summary and showRows draw from it. A tapped row posts its owner's uid as news; the view then
 * flips that store's expanded flag and shows all rows again. The flag lives in the store and not
 * in the row, so it outlasts the rows.
 */
#include "game/alliance/territory/details/TerritoryWarehouseDetailView.h"

#include "game/alliance/News.h"
#include "game/alliance/territory/details/TerritoryDetailRow.h"
#include "game/alliance/territory/details/TerritoryWarehouseView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/MarchLimit.h"

using namespace engine;

namespace {

class TerritoryWarehouseDetailCell : public TerritoryDetailRow {
public:
    void setData(const PlayerResInfo& store) {
        m_uid = store.uid;
        showLord(store.name, textFor(Text::warehouseMemberLoad, shortAmount(double(store.load))), textFor(Text::stateOpen),
                 store.expanded);
        showPortrait(m_icon, store.uid, store.pic, store.picVer, pictureSize);
        if (store.expanded) showGoods(store.goods);
    }

    // Sends the uid and not a position, so a tap still finds its member after a new reply has
    // changed the order.
    void onTapped() override { post(News::warehouseOwnerTapped, boxed(m_uid)); }

private:
    std::string m_uid;
};

/// The only row of a warehouse in which nothing is stored.
class FirstStoreCell : public TerritoryDetailRow {
public:
    void setData(int tileIndex) {
        m_tileIndex = tileIndex;
        showPlace(textFor(Text::nobodyHasStoredAnything));
    }

    void onTapped() override {
        constexpr bool stores = true;
        // Each check tells the player its own reason. The first that applies ends the tap, so he
        // gets one message at most.
        if (tellIfCaravanIsOut(stores) || tellIfNoMarchIsFree()) return;
        openFullView(TerritoryWarehouseView::create(m_tileIndex, stores));
    }

private:
    int m_tileIndex = 0;
};

}  // namespace

bool TerritoryWarehouseDetailView::init() {
    observe(News::warehouseOwnerTapped, &TerritoryWarehouseDetailView::onCellClick);
    return TerritoryDetailView::init();
}

void TerritoryWarehouseDetailView::readDetail(const Dictionary& detail) {
    // The new list is in place before the loop runs over the old one. Unfolded members stay
    // unfolded by uid, and those missing from the reply drop out.
    for (auto& known : std::exchange(m_stores, PlayerResInfo::listedIn(detail)))
        if (auto store = std::ranges::find(m_stores, known.uid, &PlayerResInfo::uid); store != m_stores.end())
            store->expanded = known.expanded;
    // An empty m_stores alone may also mean that the reply had no list.
    m_isKnownEmpty = m_stores.empty() && detail.has("resourceList");
}

std::optional<TerritoryDetailView::Summary> TerritoryWarehouseDetailView::summary() const {
    if (m_building.state() != AllianceBuildingRef::Empty) return {};
    int64_t load = 0;
    for (auto& store : m_stores) load += store.load;
    return Summary{textFor(Text::stateOpen),
                   textFor(Text::withdrawOnlyOwnStores),
                   {Figure{textFor(Text::warehouseTotalLoad, ""), told(CC_CMDITOA(load))},
                    Figure{textFor(Text::warehouseMembers, ""), told(CC_ITOA(m_stores.size()))}}};
}

void TerritoryWarehouseDetailView::showRows() {
    ListRows rows;
    rows.addAll<TerritoryWarehouseDetailCell>(m_stores);
    if (m_isKnownEmpty) rows.add<FirstStoreCell>(m_building.index());
    m_list->show(std::move(rows));
}

void TerritoryWarehouseDetailView::onCellClick(const std::string& uid) {
    // Flips this store alone, so several can be unfolded at once. A uid no longer listed changes
    // nothing.
    if (auto found = std::ranges::find(m_stores, uid, &PlayerResInfo::uid); found != m_stores.end()) found->expanded ^= true;
    showRows();
}
