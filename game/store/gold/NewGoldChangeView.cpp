/*
 * Runs the shop with its three pages: offers shown one at a time, packs for gold, and month cards.
 * A tap on a tab goes to updateInfo, which throws the old page away and makes the chosen one, so a
 * page keeps no state from one visit to the next. The offers and gold pages follow News::packsCame
 * on their own, and the shop itself only asks for the packs to be fetched. The gold page also
 * checks each second whether its list has changed, while the offers page changes only with that
 * news or a tap.
 */
#include "game/store/gold/NewGoldChangeView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/store/gold/GoldExchangeItemView.h"
#include "game/store/gold/MonthCardView.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/store/PackPanel.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/PageDots.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

/// Whether a pack is gone when it is bought. The types 7 and 8 are only offered here.
bool isSoldOnce(const GoldExchangeItem& pack) { return isAmong(pack.type, {PackType::LimitedSale, "7", "8"}); }

// Daily packs stay in the list after they are bought, whereas a pack that is sold once leaves it.
// The sort is stable, so packs of equal order keep their places from one rebuild to the next.
GoldPacks::List offersOnSale() {
    auto offers = GoldPacks::where(
        [](auto& pack) { return GoldPacks::isOnSale(pack) && (GoldPacks::isDaily(pack) || (isSoldOnce(pack) && !pack.bought)); });
    std::ranges::stable_sort(offers, {}, [](auto& pack) { return pack->order; });
    return offers;
}

class NewRechargeScrollCell : public ListRow {
public:
    NewRechargeScrollCell() { setLayout("PackageThumbnail"); }

    void setData(const GoldExchangeItem* pack, int chosen) {
        // A pack without an icon of its own gets a common picture.
        showIcon(m_picNode, (pack->icon.empty() ? "item922" : pack->icon) + ".png", 70);
        m_nameText->setString(textFor(pack->name));
        // The mark is set only here, so moving it means showing the strip again, as showPage does.
        m_chosenBg->setVisible(getIdx() == chosen);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_chosenBg, m_picNode, m_nameText)); }

    CCSafeObject<NineSlice> m_chosenBg;
    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameText;
};

/// Offers that come again each day have a `position`, the place of their countdown.
PackPanel* pageOf(const GoldExchangeItem& offer) {
    bool countsDown = offer.position != 0;
    auto* page = PackPanel::create(offer.id, "Package", countsDown ? PackPanel::AtEnd::IsRenewed : PackPanel::AtEnd::Stays);
    if (page && !countsDown) page->hideCountdown();
    return page;
}

/// The offers, one at a time.
class NewGoodView : public CCAniNode {
public:
    explicit NewGoodView(Size room) {
        setLayout("PackagePages", room);
        setAnchorPoint({0, 0});
        m_strip = ListView::create(m_stripNode, ScrollDirection::Horizontal);
        m_strip->setEmptyNote(m_emptyText);
        m_strip->onRowTap([this](int index) { turnTo(index); });
        follow(News::packsCame, &NewGoodView::rebuild);
        rebuild();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_stripNode, m_pageNode, m_emptyText, m_arrows));
        layout.member("Node_dian", m_dots);
        layout.handler("onPrevious", this, &NewGoodView::onPrevious);
        layout.handler("onNext", this, &NewGoodView::onNext);
    }

    /// Lists the offers anew. The player goes on looking at the same one.
    void rebuild() {
        // This is a copy of the id, not a reference, and it has to be: the next line replaces the
        // list it comes from.
        auto shown = m_offers.empty() ? "" : m_offers[m_index]->id;
        m_offers = offersOnSale();
        auto found = std::ranges::find_if(m_offers, [&](auto& offer) { return offer->id == shown; });
        // When the offer has gone, for instance because it was bought, the view falls back to the
        // first one. This is also what happens on the first call, when nothing was shown yet.
        showPage(found == m_offers.end() ? 0 : int(found - m_offers.begin()));
    }

    // Shows the page at an index that may lie one step outside the list, and wraps it round. With
    // 3 offers, -1 becomes (-1 + 3) % 3 = 2 and 3 becomes 0. The check for an empty list comes
    // first because a remainder by zero is undefined.
    void showPage(int index) {
        int count = int(m_offers.size());
        m_index = count > 0 ? (index + count) % count : 0;
        m_strip->show<NewRechargeScrollCell>(m_offers, m_index);
        m_arrows->setVisible(count > 1);
        showPageDots(m_dots, count, m_index);
        // Done before the return below, so that the page of the last offer does not stay on when
        // the list has become empty.
        m_pageNode->removeAllChildren();
        if (count == 0) return;
        m_strip->reveal(m_index, true);
        // The strip and the dots still show the offer when no panel can be made for it; only the
        // page stays blank.
        if (auto* page = pageOf(*m_offers[m_index])) m_pageNode->addChild(page);
    }

    void turnTo(int index) {
        playSoundEffect("currency");
        showPage(index);
    }

    void onPrevious() { turnTo(m_index - 1); }
    void onNext() { turnTo(m_index + 1); }

    GoldPacks::List m_offers;
    int m_index = 0;
    CCSafeObject<ListView> m_strip;
    CCSafeObject<Node> m_stripNode, m_pageNode, m_arrows, m_dots;
    CCSafeObject<Label> m_emptyText;
};

/// The plain packs and those of activities, cheapest first.
class NewDiamondView : public CCAniNode {
public:
    explicit NewDiamondView(Size room) {
        setContentSize(room);
        setAnchorPoint({0, 0});
        m_list = ListView::create(this);
        follow(News::packsCame, &NewDiamondView::fill);
        everySecond(&NewDiamondView::followActivities);
        fill();
    }

private:
    // A pack that is not listed still gets in when its id is 9004 or lower: 9004 does, 9005 does
    // not. The activity packs are added to the result.
    static GoldPacks::List packs() {
        constexpr int lastAlwaysListed = 9004;
        return GoldPacks::withActivities(
            GoldPacks::where([](auto& pack) { return GoldPacks::isListed(pack) || integerOf(pack.id) <= lastAlwaysListed; }));
    }

    void fill() {
        // Kept as the measure for followActivities, so it must be the very list that the rows are
        // made from.
        m_packs = packs();
        m_list->show<GoldExchangeItemView>(m_packs);
    }

    /// Lists the packs anew when they have changed: an activity may end while its pack is looked at.
    void followActivities() {
        // The list is worked out every second but the rows are rebuilt only on a difference, which
        // spares the player's view a rebuild on each tick.
        if (packs() != m_packs) fill();
    }

    GoldPacks::List m_packs;
    CCSafeObject<ListView> m_list;
};

}  // namespace

bool NewGoldChangeView::init(ShopType shopType) {
    if (!setLayout("ShopView")) return false;
    setTitleName(textFor(Text::treasuryTitle));
    // The index of a button is cast straight to ShopType, so the buttons must stand in the order
    // of the enum: 0 is Offers, 1 is Gold, 2 is MonthCards.
    m_tabs.bind(this, {m_storeBtn, m_bagBtn, m_MonthBtn}, [this](int tab) {
        playSoundEffect("currency");
        updateInfo(ShopType(tab));
    });
    m_tabs.mark(shopType);
    updateInfo(shopType);
    GoldPacks::tellFailuresOn(this);
    fillBy(&NewGoldChangeView::fetchPacks);  // also on a new day: many offers end with the old one
    return true;
}

void NewGoldChangeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_pageNode, m_storeBtn, m_bagBtn, m_MonthBtn));
}

void NewGoldChangeView::updateInfo(ShopType shopType) {
    Size room = m_pageNode->getContentSize();
    // The old page goes first, and its watch on the news and the clock is no longer wanted. Coming
    // back to the offers therefore starts at the first one again.
    m_pageNode->removeAllChildren();
    if (shopType == Offers) m_pageNode->addChild(make<NewGoodView>(room));
    if (shopType == Gold) m_pageNode->addChild(make<NewDiamondView>(room));
    if (shopType == MonthCards) m_pageNode->addChild(make<MonthCardList>(room));
}
