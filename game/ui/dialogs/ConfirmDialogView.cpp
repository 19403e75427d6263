/*
 * Shows a shortage as a row of icons with amounts and a gold price, and sells it. One function
 * supplies both goods and price and is asked again every second, so the dialog follows what the
 * player has. The OK button leads to `buy`, which checks for a risen price, closes, checks the
 * gold and only then runs the callback. A touch is taken only on an icon of the row, and leads to
 * the advice stored with it.
 */
#include "game/ui/dialogs/ConfirmDialogView.h"

#include "engine/draw/Sprite.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

ConfirmDialogView* ConfirmDialogView::create(Missing missing, Callback* onBuy, std::string_view text,
                                             std::string_view buttonTitle) {
    auto* dialog = makeInitialised<ConfirmDialogView>(std::move(missing), onBuy, text, buttonTitle);
    // This needs `m_bg`, which is bound only once `init` has loaded the layout.
    if (dialog) dialog->closeOnTapOutside(dialog->m_bg, &ConfirmDialogView::keyPressedBtnCancel);
    return dialog;
}

bool ConfirmDialogView::init(Missing missing, Callback* onBuy, std::string_view text, std::string_view buttonTitle) {
    if (!setLayout("ConfirmDialog")) return false;
    // Has to be set before the price, whose function calls it.
    m_missing = std::move(missing);
    m_price = [this] { return m_missing().gold; };
    m_onBuy = onBuy;
    if (!text.empty()) m_tipTxt->setString(text);
    if (!buttonTitle.empty()) m_btnTxt->setString(buttonTitle);
    everySecond(&ConfirmDialogView::showMissing);
    return true;
}

void ConfirmDialogView::showMissing() {
    showGoldPrice(m_useGoldTxt, m_price->quote());
    auto goods = m_missing().goods;
    // `m_shown` is empty at first, so the first call draws the row in any case. Later the icons
    // are rebuilt only when an amount or the item has changed, while the price is refreshed every
    // time.
    if (std::exchange(m_shown, goods) != goods) showGoods(goods);
}

void ConfirmDialogView::showGoods(const MissingGoods& missing) {
    using enum PromoteInfoView::Topic;
    constexpr float iconSize = 56, distance = 74;
    m_goods = {
        {"item400.png", missing.wood, Resources, {}},
        {"item402.png", missing.stone, Stone, {}},
        {"ui_iron.png", missing.iron, Iron, {}},
        {"ui_food.png", missing.food, Food, {}},
        {"ui_yubeibing.png", missing.reserves, Reserves, {}},
        {missing.item ? CCCommonUtils::getIcon(missing.item) : "", missing.itemCount, Items, {}},
        {"ui_money.png", missing.silver, Silver, {}},
        {"ui_steel.png", missing.steel, Silver, {}},  // comes as silver does
    };
    // Has to come before the places are worked out, so that goods which aren't missing leave no
    // gap.
    std::erase_if(m_goods, [](const Entry& entry) { return entry.amount <= 0; });

    m_resNode->removeAllChildren();
    // Centres the row on 0: three goods stand at -74, 0 and 74, two at -37 and 37.
    float x = -distance * float(m_goods.size() - 1) / 2;
    for (auto& entry : m_goods) {
        // The entry keeps its icon, because `goodsAt` looks for the touched one by it.
        entry.icon = CCLoadSprite::createSprite(entry.picture);
        CCCommonUtils::setSpriteMaxSize(entry.icon, iconSize, true);
        entry.icon->setPosition(x, 0);
        m_resNode->addChild(entry.icon);

        auto* amount = Label::create(shortAmount(entry.amount), "Helvetica-Bold", 20);
        amount->setColor(missingInkColor);
        amount->setPosition(x, -44);
        m_resNode->addChild(amount);
        x += distance;
    }
}

void ConfirmDialogView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_bg, m_resNode, m_tipTxt, m_btnTxt, m_useGoldTxt));
    layout.handler("keyPressedBtnOk", this, &ConfirmDialogView::keyPressedBtnOk);
    layout.handler("keyPressedBtnCancel", this, &ConfirmDialogView::keyPressedBtnCancel);
}

void ConfirmDialogView::keyPressedBtnOk() {
    playSoundEffect("diamonds");
    buy();
}

void ConfirmDialogView::buy() {
    // A risen price leaves the dialog open with the new figure, and takes a second tap to agree
    // to.
    if (tellIfPriceHasRisen(*m_price)) return showMissing();
    // Closes before the gold is checked, so that neither the way to the store nor whatever the
    // callback opens has this dialog in front of it.
    closeSelf();
    if (!tellIfTooLittleGold(m_price->quote()) && m_onBuy) m_onBuy->run();
}

void ConfirmDialogView::keyPressedBtnCancel() {
    playSoundEffect("cancel");
    closeSelf();
}

const ConfirmDialogView::Entry* ConfirmDialogView::goodsAt(const Touch* touch) const {
    auto found = std::ranges::find_if(m_goods, [=](const Entry& entry) { return isTouchInside(entry.icon, touch); });
    return found != m_goods.end() ? &*found : nullptr;
}

void ConfirmDialogView::onTouchEnded(Touch* touch) {
    // What counts is the icon under the finger when it is lifted, which may be another than the
    // one it came down on. Lifted beside the icons, it does nothing.
    auto* tapped = goodsAt(touch);
    if (!tapped) return;
    closeSelf();
    openPopup(PromoteInfoView::create(tapped->advice));
}
