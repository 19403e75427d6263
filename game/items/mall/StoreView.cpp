/*
 * Fills a popup with one page at a time, picked by two tabs. A tap goes through the tab control to
 * onTab, and showTab then puts a newly made page into the page node in place of the old one. No
 * page is kept for later, so each change of tab builds its page from nothing.
 */
#include "game/items/mall/StoreView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/items/bag/StoreBagView.h"
#include "game/items/mall/StoreMallView.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Bag.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool StoreView::init(StoreType tab) {
    if (!setLayout("StoreView")) return false;
    setTitleName(textFor(Text::itemsTitle));
    tools().m_lastPushToolId = 0;
    m_tabs.bind(this, {m_storeBtn, m_bagBtn}, &StoreView::onTab);
    // Goes past onTab, which would skip a first page of the mall because m_shownTab starts as
    // Mall.
    showTab(ToolController::getTotalCountInBag() > 0 ? tab : StoreType::Mall);
    return true;
}

StoreView::~StoreView() { post(News::newGoodsCounted); }

Node* StoreView::getGuideNode(std::string_view key) {
    auto* bag = dynamic_cast<StoreBagView*>(m_page.get());
    return bag ? bag->getGuideNode(key) : nullptr;
}

Rect StoreView::getBagTabRect() const {
    Size size = m_bagBtn->getContentSize();
    return {m_bagBtn->toWorld({size.width / 2, size.height / 2}), size};
}

void StoreView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_storeBtn, m_bagBtn, m_pageNode)); }

void StoreView::onTab(int tab) {
    playSoundEffect("currency");
    if (StoreType(tab) != m_shownTab) showTab(StoreType(tab));
}

void StoreView::showTab(StoreType tab) {
    m_shownTab = tab;
    m_tabs.mark(int(tab));
    m_pageNode->removeAllChildren();
    Size room = m_pageNode->getContentSize();
    if (tab == StoreType::Bag) m_page = StoreBagView::create(room);
    else m_page = StoreMallView::create(room, this);
    // A page that could not be made leaves the node empty and m_page null, and getGuideNode then
    // gives null too.
    if (!m_page) return;
    m_page->setAnchorPoint({});
    m_pageNode->addChild(m_page);
}
