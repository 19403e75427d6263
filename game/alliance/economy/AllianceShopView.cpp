/*
 * Lists the goods that the player can get for his contribution, on two tabs that share one list.
 * m_showsStock tells which tab is open; updateInfo reads it to choose and order the items and to
 * build the rows. A tapped row checks the alliance's level and the player's contribution, then
 * opens the view for choosing a number. Changes of the alliance's state build the list again.
 */
#include "game/alliance/economy/AllianceShopView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/economy/AllianceLevelText.h"
#include "game/alliance/economy/AllToolNumSelectView.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ToolController.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/castle/Resources.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

bool isLocked(const ToolInfo& item) { return item.alLv > ownAlliance().allianceLevel; }

/// In the catalogue's order; those that the alliance has still to grow for come last, the nearest first.
std::vector<int> itemsOnTab(bool isStock) {
    int castleLevel = city().getMainCityLv();
    std::vector<int> ids;
    for (int id : tools().m_allianceShopTools) {
        auto& item = toolOf(id);
        // An item with onsale 1 appears on both tabs. Others need an amount above 0 on the stock
        // tab, or a castle of at least their level on the other.
        if (item.onsale == 1 || (isStock ? item.allianceShopValue > 0 : item.lv <= castleLevel)) ids.push_back(id);
    }
    // Items within reach share one key, so the stable sort leaves their order alone. For an
    // alliance of level 5, items of levels 2, 7, 5 and 6 get the keys 5, 7, 5 and 6 and come out
    // as 2, 5, 6, 7.
    std::ranges::stable_sort(ids, {}, [](int id) { return std::max(toolOf(id).alLv, ownAlliance().allianceLevel); });
    return ids;
}

// An item with its price. The row keeps the id alone and looks the item up again on a tap.
class AllianceShopCell : public ListRow {
public:
    AllianceShopCell() { setLayout("AllianceShopCell"); }

    void setData(int itemId, bool showsStock) {
        auto& item = toolOf(itemId);
        m_itemId = itemId;
        m_nameText1->setString(item.getName());
        m_priceText1->setString(CC_CMDITOA(int64_t(item.priceAll)));
        m_nameText001->setString(isLocked(item) ? allianceLevelNeededText(item.alLv) : "");
        m_numText1->setVisible(showsStock);
        m_numText1->setString(item.onsale == 1 ? textFor(Text::shopItemOnSale) : amountText(item.allianceShopValue));
        // setData can run again on the same row, so the last icon has to go first.
        m_picNode1->removeAllChildren();
        CCCommonUtils::createGoodsIcon(itemId, m_picNode1, m_picNode1->getContentSize());
    }

    void onTapped() override {
        playSoundEffect("currency");
        auto& item = toolOf(m_itemId);
        // The alliance's level comes first: more contribution would not help with an item that is
        // locked.
        if (isLocked(item)) return CCCommonUtils::flyWarning(allianceLevelTooLowText(item.alLv));
        // An exact match is enough: 500 points pass for a price of 500.
        if (double(ownAlliance().accPoint) < item.priceAll)
            return CCCommonUtils::flyWarning(textFor(Text::notEnoughContribution));
        openPopup(AllToolNumSelectView::create(m_itemId));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameText1, m_picNode1, m_priceText1, m_numText1, m_nameText001));
    }

    int m_itemId = 0;
    CCSafeObject<Label> m_nameText1, m_priceText1, m_numText1, m_nameText001;
    CCSafeObject<Node> m_picNode1;
};

}  // namespace

bool AllianceShopView::init() {
    if (!setLayout("AllianceShopView")) return false;
    setTitleName(textFor(Text::allianceShop));
    alliances().closeWithMembership(this);
    // m_infoList and m_noMSG come from the layout, so setLayout has to succeed first.
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_noMSG);
    showIcon(m_pointIcon, "Contribution_icon.png", 36);
    fillBy(&AllianceShopView::fill);
    refillAfter(this, StateKind::Alliance, &AllianceShopView::updateInfo);
    // Nothing in the game makes the purchases that these two tell of.
    observe(News::boughtInAllianceShop, &AllianceShopView::updateInfo);
    observe(News::allianceShopStocked, &AllianceShopView::refreshPoint);
    return true;
}

void AllianceShopView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bagBtn, m_storeBtn, m_pointIcon, m_pointNumLabel, m_infoList, m_noMSG));
    layout.handler("onClickStoreBtn", this, &AllianceShopView::onClickStoreBtn);
    layout.handler("onClickBagBtn", this, &AllianceShopView::onClickBagBtn);
    layout.handler("onTipBtnClick", this, &AllianceShopView::onTipBtnClick);
    layout.handler("onHelpBtnClick", this, &AllianceShopView::onHelpBtnClick);
}

/// Fills the shop, and asks what is in stock: only a reply tells that.
void AllianceShopView::fill() {
    updateInfo();
    if (m_showsStock) (new AllianceShopShowCommand)->sendAndRelease();
}

void AllianceShopView::updateInfo() {
    refreshPoint();
    m_list->show<AllianceShopCell>(itemsOnTab(m_showsStock), m_showsStock);
}

void AllianceShopView::refreshPoint() {
    // The button of the open tab is disabled, so that a tap cannot load the same tab again.
    m_storeBtn->setEnabled(!m_showsStock);
    m_bagBtn->setEnabled(m_showsStock);
    m_pointNumLabel->setString(CC_CMDITOA(ownAlliance().accPoint));
}

void AllianceShopView::showTab(bool showsStock) {
    // Set before fill, which reads it to choose the items and to decide whether to ask for the
    // stock. The scroll follows the new rows, since the position on the other tab means nothing
    // for them.
    m_showsStock = showsStock;
    fill();
    m_list->scrollToStart();
}

void AllianceShopView::onTipBtnClick() {
    openPopup(TipsVipView::create(textFor(Text::allianceContribution),
                                  textFor(Text::howContributionIsEarned) + "\n\n\n\n" + textFor(Text::howContributionIsSpent)));
}

void AllianceShopView::onHelpBtnClick() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::AllianceShop); }
