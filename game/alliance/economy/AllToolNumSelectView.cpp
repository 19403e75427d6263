/*
 * Lets the player pick a number of one shop item and buys it with alliance contribution. The
 * item's price and the player's points set the range of the slider, and each change of the slider
 * updates the count and the total shown. The use button leads to the purchase, through a question
 * if the count is above one, and the purchase's callback closes the popup and announces the change
 * in the shop.
 */
#include "game/alliance/economy/AllToolNumSelectView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/channel/FBUtilies.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/items/Bag.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/ScrollingText.h"

#include <climits>

using namespace engine;

bool AllToolNumSelectView::init(int itemId) {
    if (!setLayout("AllToolNumSelect")) return false;
    closeOnTapOutside(m_touchNode);
    alliances().closeWithMembership(this);
    auto& item = toolOf(itemId);
    m_itemId = itemId;
    // The price has to be known before showLimit runs, since it divides by it.
    m_price = item.priceAll;
    m_name = item.getName();
    m_titleLabel->setString(m_name);
    showScrollingText(m_subNode, item.getDescription());
    CCCommonUtils::createGoodsIcon(itemId, m_iconNode, m_iconNode->getContentSize());

    m_slider = CountSlider::create(m_barNode);
    m_slider->onChange([this](int64_t count) {
        playSoundEffect("currency");
        setCount(count);
    });
    fillBy(&AllToolNumSelectView::showLimit);
    refillAfter(this, StateKind::Alliance);
    return true;
}

void AllToolNumSelectView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_iconNode, m_titleLabel, m_subNode, m_barNode, m_numLabel));
    layout.handler("Nodshopping", this, &AllToolNumSelectView::onCloseClick);
    layout.handler("onUseClick", this, &AllToolNumSelectView::onUseClick);
}

/// Lets the player choose as many as his contribution pays for.
void AllToolNumSelectView::showLimit() {
    // A price of 30 and 100 points give 3.33, which the cast below cuts to 3. A price of 0 would
    // divide by zero, so the limit is then 1.
    double affordable = m_price > 0 ? double(ownAlliance().accPoint) / m_price : 1;
    // The cap is applied before the cast because setCount narrows the count to an int.
    m_slider->setRange(1, int64_t(std::min<double>(affordable, INT_MAX)));
    // The count is read back from the slider, so that the total follows it after the range is set
    // anew.
    setCount(m_slider->getCount());
}

void AllToolNumSelectView::setCount(int64_t count) {
    m_count = int(count);
    // The product is worked out as a double, so a large count times the price does not overflow an
    // int.
    m_numLabel->setString(CC_CMDITOA(int64_t(m_count * m_price)));
}

void AllToolNumSelectView::onUseClick() {
    playSoundEffect("diamonds");
    if (m_count == 1) return sureBuy();
    YesNoDialog::show(textFor(Text::askToBuyGoods, fmt::format("{} × {}", m_name, m_count)),
                      Callback::create(this, &AllToolNumSelectView::sureBuy));
}

void AllToolNumSelectView::sureBuy() {
    Waiting waiting;
    // The popup stays open until this callback runs.
    auto* done = Callback::create(this, &AllToolNumSelectView::onRetBuyTool);
    tools().buyTool(m_itemId, m_count, {.done = done, .batch = true, .withGold = false});
    FBUtilies::appEventAllianceHonorExchange(m_name, m_itemId);
}

void AllToolNumSelectView::onRetBuyTool() {
    closeSelf();
    post(News::allianceShopChanged);
}
