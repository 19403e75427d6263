/*
 * Lists the items that bring one kind of goods, with four tabs that also tell how much the player
 * owns. The goods in m_goods steer everything: init sets them, a tap on a tab replaces them, and
 * refreashData draws the title, the items and the amounts from them. News about resources redraws
 * only the amounts, while news about items rebuilds the list as well.
 */
#include "game/items/use/UseResToolView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/ResourceLevels.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/BuyAndUse.h"
#include "game/items/ItemEffects.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/items/Items.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// What each tab shows. The layout calls the last one "iron".
constexpr std::array<int, 4> goodsOfTabs = {Resource::Wood, Resource::Stone, Resource::Food, Resource::Militia};

/// The tab of a kind of goods, or -1. Stamina has the place of the first.
int tabOf(int goods) {
    // Stamina is looked up as wood and so gives 0. Food gives 2, and goods that no tab shows give
    // -1.
    auto* found = std::ranges::find(goodsOfTabs, goods == ResourceItem::Stamina ? Resource::Wood : goods);
    return found == goodsOfTabs.end() ? -1 : int(found - goodsOfTabs.begin());
}

}  // namespace

bool UseResToolView::init(int goods) {
    m_goods = goods;
    if (!setLayout("UseResToolView")) return false;
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_emptyNote);
    m_tabs.bind(this, {m_woodBtn, m_stoneBtn, m_foodBtn, m_ironBtn}, &UseResToolView::onTabChosen);
    m_tabs.mark(tabOf(goods));

    refillAfter(this, StateKind::Resources, &UseResToolView::updateResInfo);
    refillAfter(this, StateKind::Goods, &UseResToolView::refreashData);
    observeEvent("msg_refreash_tool_data", &UseResToolView::refreashData);
    return true;
}

void UseResToolView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_woodBtn, m_stoneBtn, m_foodBtn, m_ironBtn, m_woodLabel, m_stoneLabel, m_foodLabel,
                           m_ironLabel, m_woodNode, m_emptyNote));
}

void UseResToolView::onTabChosen(int tab) {
    // The first tab stands for wood here, even in a view opened for stamina. After a tap on it,
    // the title, the icon and the amount change to wood, and no tab leads back to stamina.
    m_goods = goodsOfTabs[size_t(tab)];
    refreashData();
    // Comes after the refill, so that it is the new list that stands at its start.
    m_list->scrollToStart();
    playSoundEffect("currency");
}

void UseResToolView::refreashData() {
    setTitleName(textFor(m_goods == ResourceItem::Stamina ? Text::resourceItemStamina : Text::resourcesTitle));
    int castleLevel = city().getMainCityLv();
    auto ids = itemsAtHand(ToolType::Resource, m_goods);
    // Drops what is for sale but needs a higher castle. At castle level 10 an item of level 12
    // with a price of 50 goes, while the same item with a price of 0 stays.
    std::erase_if(ids, [=](int id) { return toolOf(id).price > 0 && toolOf(id).lv > castleLevel; });
    // Written at each refill because it names the goods of the current tab. The list has held this
    // label as its note for the empty case since init.
    m_emptyNote->setString(textFor(Text::itemNeedsCastleLevel, std::to_string(castleLevelFor(m_goods)),
                                   CCCommonUtils::getResourceNameByType(m_goods)));
    showItems(ids);
    updateResInfo();
}

void UseResToolView::updateResInfo() {
    constexpr Color3 chosen{255, 255, 255}, other{255, 213, 145};
    bool isStamina = m_goods == ResourceItem::Stamina;
    // The first tab serves two kinds of goods, so its icon and its text are chosen together.
    // Stamina is shown as a share of a limit, wood as a plain amount.
    showIcon(m_woodNode, isStamina ? "item_200381.png" : "ui_wood.png", 40);
    m_woodLabel->setString(isStamina ? shareText(world().stamina, state().worldConfig.monsterCount)
                                     : shortAmount(state().resourceInfo.wood));
    m_stoneLabel->setString(shortAmount(state().resourceInfo.stone));
    m_foodLabel->setString(shortAmount(state().resourceInfo.food));
    m_ironLabel->setString(shortAmount(world().militiaMan));

    int tab = 0;
    // The labels must stand in the order of the tabs, since their running number is compared with
    // the selected tab.
    for (auto& label : {m_woodLabel, m_stoneLabel, m_foodLabel, m_ironLabel})
        label->setColor(tab++ == m_tabs.selected() ? chosen : other);
}

void UseResToolView::onClickUseBtn(int itemId) {
    playSoundEffect("currency");
    // A true result means that the player has been told why the item can't be used, so nothing
    // follows.
    if (!tellIfUnusable(toolOf(itemId))) useOneOrAsk(itemId);
}

void UseResToolView::onClickBuyBtn(int itemId) {
    playSoundEffect("currency");
    buyAndUse(itemId, plainUse(itemId), Text::askToBuyResource);
}
