/*
 * Leafs through the limited sales that can still be bought, one page for each, with a title, a buy
 * button and dots shared by all pages. The entries of m_packs and the pages have the same order,
 * so the current page is the index of the pack that is shown and bought. refreshView rebuilds both
 * together, and setButtonState brings the shared parts in line after every rebuild or turn of a
 * page. The same method starts the wait for the next turn.
 */
#include "game/unopened/store/offers/GoldPackAdverts.h"

#include "game/base/LocalController.h"
#include "game/purchase/News.h"
#include "game/scripts/LuaController.h"
#include "game/store/News.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/PageDots.h"

using namespace engine;

namespace {

/// Offers without a priority come first, then the most urgent.
GoldPacks::List generateData() {
    auto packs = GoldPacks::where(
        [](auto& pack) { return pack.type == PackType::LimitedSale && !pack.bought && GoldPacks::isOnSale(pack); });
    // A popup of 0 is treated as the highest number: 5, 0, 9 become 0, 9, 5. The sort is stable,
    // so packs of equal rank don't change places from one refresh to the next.
    std::ranges::stable_sort(packs, std::greater(), [](auto& pack) { return pack->popup == 0 ? INT_MAX : pack->popup; });
    return packs;
}

Node* advertOf(const GoldExchangeItem& pack, Size size) {
    auto* page = Node::create();
    page->setContentSize(size);
    // A feast's pack gets the game's own cell even if a script for it is valid.
    if (!feastPictureOf(pack.popup_image) && scripts().checkLuaValid(pack.popup_image, pack.md5, pack.type))
        scripts().createExchangeAdvCell(page, pack.toString());
    else page->addChild(GoldExchangeAdvertisingCommCell::create(&pack));
    return page;
}

}  // namespace

bool GoldExchangeAdvertisingCommCell::init(const std::string& packId) {
    return PackPanel::init(packId, "GoldAdvertisingCommonCell", AtEnd::ClosesItsView);
}

bool GoldExchangeAdvertisingView::init() {
    if (!setLayout("GoldAdvertisingView")) return false;
    m_scrollContainer->setPageHandler([this](PageView*, int) { setButtonState(); });
    // The refresh is run as an action and not straight from the notice, because it removes all
    // pages, and one of them may still be busy with the purchase.
    observe(News::packBought, [this] { runAction(actions::call([this] { refreshView(); })); });
    follow(News::packsCame, &GoldExchangeAdvertisingView::refreshView);
    observe(News::advertsMayRoll, &GoldExchangeAdvertisingView::recoverScroll);
    observe(News::advertsMustRest, &GoldExchangeAdvertisingView::stopScroll);
    GoldPacks::tellFailuresOn(this);
    refreshView();
    return true;
}

void GoldExchangeAdvertisingView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleLabel, m_scrollContainer, m_pageNode, m_costBtn));
    layout.handler("onClickCostBtn", this, &GoldExchangeAdvertisingView::onClickCostBtn);
}

void GoldExchangeAdvertisingView::refreshView() {
    // Has to be read before the pages are removed, so that the player stays where he was.
    int page = m_scrollContainer->getCurrentPage();
    m_packs = generateData();
    m_scrollContainer->removeAllPages();
    for (auto& pack : m_packs) m_scrollContainer->addPage(advertOf(*pack, m_scrollContainer->getViewSize()));
    // If the last of four pages was open and one pack is gone, page 3 becomes page 2. Without
    // packs the upper bound would be -1, below the lower one, which std::clamp doesn't allow.
    if (!m_packs.empty()) m_scrollContainer->setCurrentPage(std::clamp(page, 0, int(m_packs.size()) - 1));
    setButtonState();
}

void GoldExchangeAdvertisingView::setButtonState() {
    int page = m_scrollContainer->getCurrentPage();
    m_costBtn->setVisible(!m_packs.empty());
    m_titleLabel->setString(textFor(m_packs.empty() ? Text::noOffersNow : m_packs[page]->name));
    if (!m_packs.empty())
        CCCommonUtils::setButtonTitle(m_costBtn, textFor(Text::buyForPrice, GoldPacks::priceOf(*m_packs[page])));
    showPageDots(m_pageNode, int(m_packs.size()), page);
    // Each change of page, by hand too, starts the full wait anew, so a page the player has just
    // turned to isn't taken away early.
    recoverScroll();
}

void GoldExchangeAdvertisingView::recoverScroll() {
    // Ends a wait that is still running, or two of them would turn the pages in turn.
    stopScroll();
    if (m_packs.size() < 2) return;
    auto turn = [this] {
        // After the last page comes the first: with three packs, page 2 leads to 0.
        m_scrollContainer->setCurrentPage((m_scrollContainer->getCurrentPage() + 1) % int(m_packs.size()), true);
    };
    // Runs only once; the page handler then calls setButtonState, which starts the next wait.
    m_pageNode->runAction(actions::sequence({actions::delay(10), actions::call(turn)}));
}

// Needs at least one pack, which holds because the button is hidden while there are none.
void GoldExchangeAdvertisingView::onClickCostBtn() { GoldPacks::buy(m_packs[m_scrollContainer->getCurrentPage()]->id); }
