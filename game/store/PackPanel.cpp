/*
 * Builds the panel of one gold pack on a layout that the caller chooses, and brings it up to date
 * each second. init draws what stays the same, such as name, gifts and theme. The tick then looks
 * the pack up by its id again for price, time and state of sale, so no pointer to a record is kept
 * that could go stale. When the tick sees a sale go from running to over, it calls onEnd, which
 * acts by the AtEnd value given at creation.
 */
#include "game/store/PackPanel.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/scripts/LuaController.h"
#include "game/store/gold/GoldExchangeMoreListView.h"
#include "game/store/News.h"
#include "game/store/RechargeCell.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// Takes null for a label that the layout lacks, so optional ones can be filled without a test at
// each call.
void show(Label* label, const std::string& text) {
    if (label) label->setString(text);
}

// Climbs from the part through its parents to the nearest popup and leaves that one. Without such
// a parent nothing happens.
void leaveViewOf(Node* part) {
    for (; part; part = part->getParent())
        if (auto* view = dynamic_cast<PopupBaseView*>(part)) return leaveView(view);
}

}  // namespace

const char* feastPictureOf(std::string_view themeWord) {
    static const std::map<std::string_view, const char*> pictures{
        {"thanksgiving", "feast_harvest.png"}, {"winter", "feast_snow.png"},       {"christmas", "feast_tree.png"},
        {"silent", "feast_tree.png"},          {"newyear", "feast_fireworks.png"}, {"chunjie", "feast_fireworks.png"},
        {"throne", "icon_crown.png"},          {"equip", "icon_helmet.png"},       {"lover", "feast_heart.png"},
    };
    auto* found = findIn(pictures, themeWord);
    return found ? *found : nullptr;
}

bool PackPanel::init(const std::string& packId, std::string_view layout, AtEnd atEnd) {
    auto* pack = GoldPacks::find(packId);
    // An unknown id or a layout that doesn't load ends here, before the layout's members are
    // touched.
    if (!pack || !setLayout(layout)) return false;
    setAnchorPoint({0, 0});
    m_packId = packId;
    m_atEnd = atEnd;
    showContents(*pack);
    showTheme(pack->popup_image);

    // The light goes into the button's parent, since the button's position is given in that
    // parent's coordinates.
    auto* light = ButtonLightEffect::create(m_costBtn->getContentSize(), {255, 255, 255}, true, 2, ButtonLightEffect::Narrow);
    light->setPosition(m_costBtn->getPosition());
    m_costBtn->getParent()->addChild(light);
    if (m_touchMoreNode) onTap(m_touchMoreNode, &PackPanel::onMoreClick);
    everySecond(&PackPanel::onEnterFrame);
    return true;
}

void PackPanel::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_costBtn, m_newPriceLabel, m_getGoldNumText));
    // These stay null in a layout that doesn't have them, so code that uses one must allow for
    // that.
    layout.optionalMembers(BY_NAME(m_titleLabel, m_percentLabel, m_timeLabel, m_oldPriceLabel, m_touchNode, m_themeNode,
                                   m_listNode, m_gridNode, m_touchMoreNode, m_soleOutSpr, m_btnGivePackage));
    layout.handler("onClickCostBtn", this, &PackPanel::onClickCostBtn);
    layout.handler("onClickGivePackageBtn", this, &PackPanel::onClickGivePackageBtn);
}

void PackPanel::onExit() { state().isLeavingForExternal = false; }

void PackPanel::showContents(const GoldExchangeItem& pack) {
    show(m_titleLabel, textFor(pack.name));
    show(m_getGoldNumText, CC_CMDITOA(integerOf(pack.gold_doller)));
    show(m_percentLabel, pack.percent + "%");
    // Only a limited sale with a "price" above 0 shows an old price; for others the label is
    // emptied, so that the layout's own text doesn't remain.
    bool hadPrice = pack.type == PackType::LimitedSale && numberOf(pack.price) > 0;
    show(m_oldPriceLabel, hadPrice ? textFor(Text::packWorth, payments().getDollarText(pack.price, "")) : "");

    auto gifts = GoldPacks::giftsOf(pack);
    if (m_touchMoreNode) m_touchMoreNode->setVisible(!gifts.empty());
    if (!m_listNode && !m_gridNode) return;
    // The list node wins when a layout has both nodes: it gets rows with names, the grid gets
    // tiles.
    auto* list = ListView::create(m_listNode ? m_listNode : m_gridNode);
    list->setBoard(m_touchNode);
    if (m_listNode) list->show<RechargeCell>(gifts);
    else list->show<RewardTile>(gifts);
}

void PackPanel::showTheme(const std::string& word) {
    if (!m_themeNode) return;
    auto* feast = feastPictureOf(word);
    showIcon(m_themeNode, feast ? feast : "gift0005.png", m_themeNode->getContentSize().height);
}

void PackPanel::onEnterFrame() {
    auto* pack = GoldPacks::find(m_packId);
    // A pack that is gone counts as sold out. A plain one can be bought again, so its "bought"
    // doesn't matter here.
    bool isSoldOut = !pack || (pack->bought && pack->type != PackType::Plain);
    // The order matters: isSoldOut is true for a null pack, so the pack is not dereferenced then.
    m_costBtn->setEnabled(!isSoldOut && !GoldPacks::isPast(*pack));
    if (m_soleOutSpr) m_soleOutSpr->setVisible(isSoldOut);
    if (m_btnGivePackage) m_btnGivePackage->setVisible(pack && pack->sendMail && GoldPacks::mayBeGiven(*pack));
    if (!pack) return;
    show(m_newPriceLabel, pack->bought && GoldPacks::isDaily(*pack) ? textFor(Text::packBought) : GoldPacks::priceOf(*pack));
    show(m_timeLabel, GoldPacks::isDaily(*pack) ? textFor(Text::packOnceDaily) : CC_SECTOA(GoldPacks::secondsLeft(*pack)));

    // An end of 0 or less means no end, so such a pack never runs out.
    bool isRunning = pack->end <= 0 || GoldPacks::isOnSale(*pack);
    // The exchange stores the new state and yields the old one, so onEnd comes once per change:
    // for true, true, false, false it runs at the third tick. As m_isRunning starts as true, a
    // sale already over at the first tick ends there too. This stays last because onEnd may leave
    // the view.
    if (std::exchange(m_isRunning, isRunning) && !isRunning) onEnd(*pack);
}

// A panel that closes its view stops there and fetches nothing. Otherwise the next offer is
// fetched, after a renewed pack has begun its next day, and the button is off until the next tick
// judges the pack anew.
void PackPanel::onEnd(const GoldExchangeItem& pack) {
    if (m_atEnd == AtEnd::ClosesItsView) return leaveViewOf(this);
    if (m_atEnd == AtEnd::IsRenewed) GoldPacks::beginNextDayOf(m_packId);
    GoldPacks::fetchNextOf(pack);
    m_costBtn->setEnabled(false);
}

/// Whoever thinks better of it is back where he was.
void PackPanel::onClickGivePackageBtn() {
    coverPopups([this] { scripts().toSelectUser(m_packId, false, GoldPacks::BackToNothing); });
}

// Opens the pack's full list of gifts, then tells the adverts to rest, as the list now covers
// them.
void PackPanel::onMoreClick() {
    openPopup(GoldExchangeMoreListView::create(intOf(m_packId)));
    post(News::advertsMustRest);
}
