/*
 * Tells the player that he lacks gold and advertises one pack above the button to the store.
 * choosePack picks the pack, advertise places its picture and fits the board to it, and a light is
 * laid around the price if its place is known. Advertisements come from a script or from the
 * game's own cells, and addAdvert hides that difference by returning the price's rectangle, empty
 * when there is none to light up. Only the pack's id is kept, and it is looked up again whenever
 * new packs arrive.
 */
#include "game/unopened/store/ConfirmCoinView.h"

#include "engine/system/Files.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/models/State.h"
#include "game/scripts/LuaController.h"
#include "game/store/gold/GoldExchangeView.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/layout/Stretching.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/unopened/store/offers/GoldPackAdverts.h"

using namespace engine;

namespace {

/// Sales come before plain packs; among equals the first stays.
bool isBetter(const GoldExchangeItem& pack, const GoldExchangeItem& than) {
    // A limited sale with popup 1 beats a plain pack with popup 9; within one type the higher
    // popup wins. The comparison is strict, so an equal pack doesn't replace the one found
    // earlier.
    return pack.type == than.type ? pack.popup > than.popup : pack.type == PackType::LimitedSale;
}

/// A plain pack's advertisement is a script with pictures, which may not be here yet.
bool hasPlainAdvert() {
    auto folder = Files::shared().getWritablePath() + "/lua/";
    // All three files must be there; if one is missing, the pack is shown by its title alone.
    return std::ranges::all_of(std::array{"ccbi/GoldExchangeAdvnormal_giftLuaCell.ccbi", "resources/normal_giftadv.pvr.ccz",
                                          "resources/normal_giftadv.plist"},
                               [&](auto* file) { return Files::shared().exists(folder + file); });
}

Rect runScript(Node* container, const GoldExchangeItem& pack) {
    Rect price = scripts().createExchangeAdvCell(container, pack.toString());
    for (auto& child : container->getChildren()) child->setPositionY(0);
    return price;
}

/// The game's own advertisement is a little wider than a script's, and lower: the container becomes as high.
Rect addOwnAdvert(Node* container, PackPanel* advert) {
    constexpr float margin = 20;
    // A cell that couldn't be made leaves the container as it was, and the empty rectangle means
    // no light.
    if (!advert) return {};
    // In a container 600 wide, an advertisement of 640 by 400 is scaled by 0.9375 to a height of
    // 375, and the container becomes 415 high with both margins.
    float width = container->getContentSize().width, scale = width / advert->getContentSize().width;
    container->setContentSize({width, advert->getContentSize().height * scale + 2 * margin});
    advert->setScale(scale);
    advert->setPositionY(margin);
    container->addChild(advert);
    Rect price = advert->getCostBtnRect();
    // The cell gives the rectangle in its own unscaled measure, so it is scaled here and lifted by
    // the lower margin: a price at height 40 comes to 20 + 37.5 = 57.5.
    return {price.origin.x * scale, margin + price.origin.y * scale, price.size.width * scale, price.size.height * scale};
}

/// Fills the container with a pack's advertisement, and returns where its price stands.
Rect addAdvert(Node* container, GoldExchangeItem* pack) {
    if (pack->type == PackType::Plain) return hasPlainAdvert() ? runScript(container, *pack) : Rect();
    // This one has a cell of its own and gets no light, so the price's place is dropped. It must
    // be tested before the scripts, or a valid script of that name would be run in its place.
    if (pack->popup_image == "throne") {
        addOwnAdvert(container, GoldExchangeHallweenCell::create(pack));
        return {};
    }
    if (scripts().checkLuaValid(pack->popup_image, pack->md5, pack->type)) return runScript(container, *pack);
    return addOwnAdvert(container, GoldExchangeAdvertisingCommCell::create(pack));
}

}  // namespace

bool ConfirmCoinView::init() {
    if (!setLayout("ConfirmCoinView")) return false;
    bool hasStore = state().analyticID != "common";
    m_descriptionText->setString(textFor(hasStore ? Text::treasuryHasMoreGold : Text::notEnoughGold));
    CCCommonUtils::setButtonTitle(m_confirmBtn, textFor(hasStore ? Text::buyGold : Text::confirm));
    auto* pack = choosePack();
    m_ribbon->setVisible(pack);
    if (pack) advertise(pack);
    follow(News::packsCame, &ConfirmCoinView::closeOnceSold);
    return true;
}

GoldExchangeItem* ConfirmCoinView::choosePack() {
    // The list may hold empty entries, which are passed over. The pack still belongs to the list,
    // so the caller must not delete it or keep the pointer for long.
    GoldExchangeItem* best = nullptr;
    for (auto& [id, pack] : state().goldExchangeList)
        if (pack && GoldPacks::isOnOffer(*pack) && (!best || isBetter(*pack, *best))) best = pack;
    return best;
}

void ConfirmCoinView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_descriptionText, m_ribbon, m_titleLabel, m_nodeAdv, m_confirmBtn, m_touchNode));
    layout.handler("keyPressedBtnOk", this, &ConfirmCoinView::keyPressedBtnOk);
}

void ConfirmCoinView::advertise(GoldExchangeItem* pack) {
    m_packId = pack->id;
    m_titleLabel->setString(textFor(pack->name));
    auto* container = CCClipNode::create(m_nodeAdv->getContentSize());
    m_nodeAdv->removeAllChildren();
    m_nodeAdv->addChild(container);
    Rect price = addAdvert(container, pack);
    // The container may have become lower than its node. If the node is 500 high and the container
    // 415, it moves up by 85 to stay at the top, and the board is shortened by the same 85.
    float spare = m_nodeAdv->getContentSize().height - container->getContentSize().height;
    container->setPositionY(spare);
    shortenBoard(m_touchNode, spare);
    if (price == Rect()) return;
    auto* light = ButtonLightEffect::create(price.size, white, true, 2, ButtonLightEffect::Narrow);
    // The light hangs on the node and not on the clipping container, so it has to be raised by the
    // spare height as well.
    light->setPosition(price.midX(), spare + price.midY());
    m_nodeAdv->addChild(light);
}

/// Closes once the pack is bought: the player lacks no gold any more, and can't have it twice.
void ConfirmCoinView::closeOnceSold() {
    // A pack that has vanished from the list counts as one no longer on offer. Without an
    // advertised pack the id is empty, and the popup stays open whatever arrives.
    auto* pack = findObjectIn(state().goldExchangeList, m_packId);
    if (!m_packId.empty() && !(pack && GoldPacks::isOnOffer(*pack))) closeSelf();
}

void ConfirmCoinView::onExit() { CCLoadSprite::releaseDynamicResourceByType(CCLoadSpriteType::Goods); }

void ConfirmCoinView::keyPressedBtnOk() {
    // Closes first, so that this popup isn't left lying under the store.
    closeSelf();
    openPopup(GoldExchangeView::create());
}

void ConfirmCoinView::onTouchEnded(Touch* touch) {
    // Every touch is accepted in onTouchBegan, so a tap outside the board arrives here and closes
    // the popup.
    if (!isTouchInside(m_touchNode, touch)) closeSelf();
}
