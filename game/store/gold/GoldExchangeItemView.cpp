#include "game/store/gold/GoldExchangeItemView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/purchase/News.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

/// "gold_3" has the third heap.
std::string pictureOf(const GoldExchangeItem& pack) {
    constexpr int64_t largest = 5;
    auto number = integerOf(pack.product_id.substr(pack.product_id.find('_') + 1));
    return fmt::format("gift000{}.png", std::clamp<int64_t>(number, 0, largest));
}

bool isOffer(const GoldExchangeItem& pack) { return isAmong(pack.type, {PackType::Activity, PackType::LimitedSale}); }

struct Extra {
    int64_t bonus;
    std::string remark;
};

/// The bonus of a pack, and the reason for it. That of an activity is part of `gold_doller`, that of a plain pack comes on top. A
/// limited sale has none: its "price" is the old one.
Extra extraOf(const GoldExchangeItem& pack) {
    int64_t gold = integerOf(pack.gold_doller), onTop = GoldPacks::goldOf(pack) - gold;
    if (pack.type == PackType::Activity) return {pack.priceValue, textFor(Text::packEventBonus)};
    if (pack.type == PackType::LimitedSale) return {0, textFor(Text::packSpecialOffer)};
    if (!pack.bought) return {onTop, textFor(Text::packFirstPurchaseFactor, CC_ITOA(pack.priceValue))};
    if (pack.popup == 1) return {onTop, pack.desc};
    return {0, textFor(Text::packGoldForPrice, GoldPacks::priceOf(pack), CC_CMDITOA(gold))};
}

}  // namespace

GoldExchangeItemView::GoldExchangeItemView() {
    setLayout("Pay_node");
    // The bought pack's record is replaced after this news.
    observe(News::packBought, [this] { runAction(actions::call([this] { redraw(); })); });
    everySecond(&GoldExchangeItemView::followOffer);
}

void GoldExchangeItemView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_goldNode, m_goldText, m_bonusText, m_remarkText, m_priceText, m_hotNode, m_buyBtn));
    layout.handler("onBuy", this, &GoldExchangeItemView::onBuy);
}

void GoldExchangeItemView::setData(const GoldExchangeItem* listed) {
    m_listedId = listed ? listed->id : "";
    redraw();
}

void GoldExchangeItemView::onExit() { state().isLeavingForExternal = false; }

/// Draws the row anew when the offer that stands in for the pack has changed: it may end while it is looked at.
void GoldExchangeItemView::followOffer() {
    if (auto* listed = GoldPacks::find(m_listedId); listed && GoldPacks::bestVersionOf(listed)->id != m_shownId) redraw();
}

void GoldExchangeItemView::redraw() {
    auto* listed = GoldPacks::find(m_listedId);
    m_buyBtn->setVisible(listed);
    m_goldNode->setVisible(listed);
    if (!listed) {
        showIcon(m_iconNode, "gift0000.png", 124);
        m_hotNode->setVisible(false);
        return m_remarkText->setString(textFor(Text::noPaymentCards));
    }
    auto& pack = *GoldPacks::bestVersionOf(listed);
    auto [bonus, remark] = extraOf(pack);
    int64_t gold = integerOf(pack.gold_doller);
    m_shownId = pack.id;
    showIcon(m_iconNode, pictureOf(*listed), 124);
    m_priceText->setString(GoldPacks::priceOf(pack));
    m_hotNode->setVisible(&pack != listed);  // what takes the place of a plain pack is a bargain
    showGold(CC_CMDITOA(isOffer(pack) ? gold - bonus : gold), bonus, remark);
}

void GoldExchangeItemView::showGold(const std::string& amount, int64_t bonus, const std::string& remark) {
    m_goldText->setString(amount);
    m_bonusText->setString(bonus > 0 ? changeText(bonus) : "");
    m_remarkText->setString(remark);
}
