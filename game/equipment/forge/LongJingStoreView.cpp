/*
 * Shows the crystals that the player can buy at his castle's level, tells the properties of each
 * and carries a purchase through. updateInfo fills the list with item ids; a cell looks up its
 * good by id and hands taps back to the window through the pointer it got in setData. A tap on the
 * picture leads to showTipNode, the buy button to offer. Only the dialog's callback calls buy,
 * which refreshes the list and spreads the news once the purchase is done.
 */
#include "game/equipment/forge/LongJingStoreView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/equipment/forge/LongJingBuyView.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

/// A good with its price; a tap on its picture tells more.
class LongJingCell : public ListRow {
public:
    LongJingCell() {
        setLayout("LongJingCell");
        // The handler reads the item id when the tap comes, not now, so setting it up once serves
        // whichever good setData puts in last.
        onTap(m_picBG, [this] { m_store->showTipNode(m_itemId, m_picNode->toWorld({})); });
    }

    // May run again on a filled cell, so the old picture goes before a new one comes. showPrice
    // has to stay last: it darkens the icons that createGoodsIcon has put into m_picNode.
    void setData(int itemId, LongJingStoreView* store) {
        m_itemId = itemId;
        m_store = store;
        auto& good = toolOf(itemId);
        m_picNode->removeAllChildren();
        CCCommonUtils::createGoodsIcon(itemId, m_picNode, {92, 92}, nullptr, m_nameLabel);
        showCrystalGlitter(m_particle, good.color);
        showPrice(good);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameLabel, m_picBG, m_picNode, m_particle, m_buyBtn, m_priceLabel, m_itemHotNode, m_saleoutSpr,
                               m_hotNumText, m_hotpriceLabel));
        layout.handler("onBuyClick", this, &LongJingCell::onBuyClick);
    }

    /// Shows the price. A hot sale has one of its own, as long as its pieces last. Nothing in the game asks the server for one.
    void showPrice(const ToolInfo& good) {
        // Both flags are needed for a hot sale, and hotNum counts only then: with 3 pieces left
        // the button works, with 0 it is disabled, while a good outside a sale can be bought even
        // if its hotNum is 0.
        bool isHot = good.isHot && good.hotOnSale, isSoldOut = isHot && good.hotNum <= 0;
        m_priceLabel->setString(isHot ? CC_CMDITOA(good.hotPrice) : shortAmount(good.priceCrystal));
        m_itemHotNode->setVisible(isHot);
        m_hotpriceLabel->setString(CC_CMDITOA(int64_t(good.priceHot)));
        m_hotNumText->setString(CC_CMDITOA(good.hotNum));
        m_buyBtn->setEnabled(!isSoldOut);
        m_saleoutSpr->setVisible(isSoldOut);
        if (isSoldOut)
            for (auto& icon : m_picNode->getChildren()) icon->setColor({90, 85, 81});
    }

    void onBuyClick() { m_store->offer(m_itemId, m_picNode->toWorld({})); }

    int m_itemId = 0;
    LongJingStoreView* m_store = nullptr;
    CCSafeObject<Label> m_nameLabel, m_priceLabel, m_hotNumText, m_hotpriceLabel, m_saleoutSpr;
    CCSafeObject<NineSlice> m_picBG;
    CCSafeObject<Node> m_picNode, m_particle, m_itemHotNode;
    CCSafeObject<ControlButton> m_buyBtn;
};

struct TipLine {
    std::string name, value;
};

/// A crystal has as many properties as its colour says. Every second one stays hidden until it is bought.
std::vector<TipLine> tipLinesOf(const ToolInfo& good, size_t most) {
    auto listed = [&](const char* column) { return CCCommonUtils::splitString(rowFor(good.crystalKey)->text(column), "|"); };
    auto names = listed("show1"), values = listed("num1");
    std::vector<TipLine> lines;
    // Colour 4 with the names "a|b" and the values "5|8" gives a +5%, a hidden line, b +8%, a
    // hidden line. Colour 0 still gives one line, and the tip ends early when names or values run
    // out. `most` must be at least 1, or the bounds of the clamp cross.
    for (size_t line = 0; line < size_t(std::clamp(good.color, 1, int(most))); ++line) {
        size_t known = line / 2;
        if (line % 2 == 1) lines.push_back({textFor(Text::crystalHiddenPower), "+???"});
        else if (known < std::min(names.size(), values.size()))
            lines.push_back({textFor(names[known]), "+" + values[known] + "%"});
        else break;
    }
    return lines;
}

}  // namespace

bool LongJingStoreView::init() {
    if (!setLayout("LongJingStoreView")) return false;
    setTitleName(textFor(Text::itemsTitle));
    m_list = ListView::create(m_infoList);
    updateInfo();

    auto* anyTouch = TouchListener::create();
    anyTouch->onBegan = [this](Touch* touch) {
        // Returning false leaves the touch to others, so the same touch that closes the tip can
        // also press a button or scroll the list.
        if (!isSeenAt(m_desbg, touch->getLocation())) m_desNode->setVisible(false);
        return false;
    };
    EventDispatcher::shared().addListener(anyTouch, m_desNode);
    onTap(m_desbg, [] {});  // what the tip covers is not tapped
    return true;
}

void LongJingStoreView::bindLayout(LayoutBinder& layout) {
    bindNumbered(layout, "m_desPara{}", m_tipNames);
    bindNumbered(layout, "m_desNum{}", m_tipValues);
    layout.members(BY_NAME(m_infoList, m_desNode, m_desbg, m_valueNode, m_desName, m_desLv));
    layout.handler("onClickHelpBtn", this, &LongJingStoreView::onClickHelpBtn);
}

void LongJingStoreView::showTipNode(int itemId, Vec2 place) {
    // Indexed by the number of lines less one. This holds because the count lies between 1 and the
    // number of tip labels, which is 5; more labels need more colours here.
    constexpr Color3 nameColours[] = {{83, 151, 33}, {71, 132, 225}, {112, 72, 194}, {193, 129, 72}, {205, 183, 63}};  // by lines
    constexpr float headHeight = 75, lineHeight = 30;
    auto& good = toolOf(itemId);
    auto lines = tipLinesOf(good, m_tipNames.size());
    size_t count = std::max<size_t>(lines.size(), 1);
    // Filling up with blank lines wipes what the last good left behind: after a tip of four lines,
    // one of two writes empty texts into the other three labels.
    lines.resize(m_tipNames.size());
    for (size_t i = 0; i < lines.size(); ++i) {
        m_tipNames[i]->setString(lines[i].name);
        m_tipValues[i]->setString(lines[i].value);
    }
    m_desName->setString(good.getName());
    m_desName->setColor(nameColours[count - 1]);
    m_desLv->setString(levelText(good.lv));

    // Three lines make a height of 75 + 3 * 30 = 165.
    Size size{m_desbg->getContentSize().width, headHeight + lineHeight * float(count)};
    m_desbg->setContentSize(size);
    m_valueNode->setPositionY(size.height);
    place = m_desNode->getParent()->toNode(place);
    // Keeps the tip inside the window: if that is 640 wide and the tip 300, x is at most 340. The
    // tip goes below the place, but no lower than 0: with a height of 165, y 400 becomes 235 and y
    // 100 becomes 0.
    m_desNode->setPosition(std::min(place.x, getContentSize().width - size.width), std::max(place.y - size.height, 0.f));
    m_desNode->setVisible(true);
}

void LongJingStoreView::offer(int itemId, Vec2 from) {
    auto& good = toolOf(itemId);
    // The dialog hands over its order as a plain Object; anything but an IntValue reaches buy as
    // null.
    auto* onYes = Callback::create(this, [this, itemId](Object* order) { buy(itemId, dynamic_cast<IntValue*>(order)); });
    LongJingBuyView::show(LongJingBuyView::articleOf(good), {Resource::Crystal, int(good.priceCrystal)}, onYes, from);
}

void LongJingStoreView::updateInfo() {
    int castleLevel = city().getMainCityLv();
    // This is a copy, so the filter below takes nothing away from the list that the tool
    // controller keeps.
    auto goods = tools().m_type9Tools;
    // A castle of level 10 is offered goods up to and including level 10. Goods without a price in
    // crystals are left out.
    std::erase_if(goods, [=](int id) { return toolOf(id).priceCrystal <= 0 || toolOf(id).lv > castleLevel; });
    m_list->show<LongJingCell>(goods, this);
}

void LongJingStoreView::buy(int itemId, IntValue* order) {
    // The order is needed again after this call has returned, so the callback holds it through a
    // Ref rather than a bare pointer.
    auto* done = Callback::create(this, [this, order = Ref(order)](Object*) {
        m_list->refresh();
        post(News::bought, order);
    });
    tools().buyLongJingEquip(itemId, LongJingBuyView::countIn(order), {.done = done, .batch = true});
}

void LongJingStoreView::onClickHelpBtn() { CCCommonUtils::showHelpShiftSingleFAQ(HelpTopic::CrystalStore); }
