/*
 * Fills one list with what a player can buy: first the gifts of a first purchase, then the
 * activity packs as whole panels, then the listed packs from the cheapest up. The helpers each
 * append their rows to the same ListRows, so the order of the calls in fill is the order on
 * screen. fill builds everything anew, at init and whenever packs arrive.
 */
#include "game/store/gold/GoldExchangeView.h"

#include "game/base/LocalController.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/models/State.h"
#include "game/store/gold/GoldExchangeItemView.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/store/PackPanel.h"
#include "game/store/RechargeCell.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/lists/TextRow.h"

using namespace engine;

namespace {

void addFirstPurchase(ListRows& rows) {
    auto gifts = GoldPacks::firstPurchaseGifts();
    if (player().payTotal > 0 || gifts.empty()) return;
    rows.add<TextRow>(textFor(Text::firstPurchase), TextRow::Heading);
    rows.add<TextRow>(textFor(Text::firstPurchaseGifts), TextRow::Plain);
    rows.addAll<RechargeCell>(gifts);
    rows.addSpace(20);
}

void addActivityPacks(ListRows& rows) {
    constexpr float gap = 5;
    auto packs = GoldPacks::where([](auto& pack) { return pack.type == PackType::Activity && GoldPacks::isOnSale(pack); });
    // Both keys run downwards, popup before id. The id is compared as a number, so 10 comes before
    // 9, which it would not as text.
    std::ranges::sort(packs, std::greater(), [](auto& pack) { return std::pair(pack->popup, integerOf(pack->id)); });
    for (auto& pack : packs) {
        auto* panel = PackPanel::create(pack->id, "GoldRechargeCommActView", PackPanel::AtEnd::IsRenewed);
        // The empty strip below the board, less the gap, is cut from the row. With the board's
        // bottom at 30, the panel sinks by 25 and the row is 25 lower, which leaves 5 under the
        // board.
        float unused = panel->getBoard()->getBoundingBox().minY() - gap;
        panel->setPosition(14, -unused);
        rows.addNode(panel, panel->getContentSize().height - unused);
    }
}

}  // namespace

bool GoldExchangeView::init() {
    if (!setLayout("GoldExchangeView")) return false;
    m_list = ListView::create(m_listNode);
    follow(News::packsCame, &GoldExchangeView::fill);
    GoldPacks::tellFailuresOn(this);
    fillBy(&GoldExchangeView::fetchPacks);  // also on a new day: many offers end with the old one
    fill();
    return true;
}

void GoldExchangeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listNode));
    layout.handler("onCloseClick", this, &GoldExchangeView::closeSelf);
}

void GoldExchangeView::fill() {
    ListRows rows;
    addFirstPurchase(rows);
    addActivityPacks(rows);
    rows.addAll<GoldExchangeItemView>(GoldPacks::cheapestFirst(GoldPacks::where(GoldPacks::isListed)));
    if (state().analyticID == "mycard" || state().analyticID == "gash")  // payment cards, which buy nothing here
        rows.add<GoldExchangeItemView>(static_cast<const GoldExchangeItem*>(nullptr));
    m_list->show(std::move(rows));
}
