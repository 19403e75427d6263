/*
 * Lets the player leaf through large pictures of the portraits and take the one on the page, or go
 * on to a photo of his own. What the buttons offer is worked out anew from the page shown, the
 * player's record and his items whenever one of these is reported to change. `showState` may also
 * turn the page, `setButtonState` only redraws, and `showPhotoButton` runs every second for the
 * countdown. A portrait is paid for with the item or with gold, and both ways meet in
 * `takePortrait`.
 */
#include "game/lord/pictures/ChangePicPopupView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/News.h"
#include "game/lord/pictures/GeneralCustomPicView.h"
#include "game/lord/UploadImageController.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/PageDots.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

class GeneralPicCell : public CCAniNode {
public:
    explicit GeneralPicCell(const std::string& portrait) {
        setLayout("GeneralPicCell");
        showIcon(m_picNode, portrait + "_bust.png", 430);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode)); }

    CCSafeObject<Node> m_picNode;
};

}  // namespace

bool ChangePicPopupView::init() {
    m_portraits = state().headPics;
    // Without portraits there would be no page to act on, so the popup fails to open.
    if (m_portraits.empty() || !setLayout("GeneralPicCCB")) return false;
    // Pages are added in the order of `m_portraits`, so a position in one is a position in the
    // other. `showState` relies on this.
    for (auto& portrait : m_portraits) m_scrollContainer->addPage(make<GeneralPicCell>(portrait));
    m_scrollContainer->setPageHandler([this](PageView*, int) { setButtonState(); });
    m_setUserPicBtn->setVisible(uploads().getUploadImageFlag() > 0);
    m_timeLb->setVisible(m_setUserPicBtn->isVisible());
    showState();

    // Goes through `leave`, so that `photoDialogLeft` is posted on this way out too.
    setModelLayerTouchCallback([this](Touch*) { leave(); });
    for (auto news : {News::photoReceived, News::portraitChanged}) observe(news, &ChangePicPopupView::showState);
    refillAfter(this, StateKind::Goods, &ChangePicPopupView::showState);
    everySecond(&ChangePicPopupView::showPhotoButton);
    return true;
}

void ChangePicPopupView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_scrollContainer, m_pageFlag, m_resetPicBtn, m_priceNode, m_goldNode, m_goldNum, m_itemNode,
                           m_setUserPicBtn, m_timeLb));
    layout.handler("leave", this, &ChangePicPopupView::leave);
    layout.handler("onResetPicClick", this, &ChangePicPopupView::onResetPicClick);
    layout.handler("onSetUserPicClick", this, &ChangePicPopupView::onSetUserPicClick);
}

/// Turns to the player's portrait when it is another one than before.
void ChangePicPopupView::showState() {
    auto own = std::ranges::find(m_portraits, player().pic);
    // `std::exchange` stores the present portrait and returns the former one, so the page turns
    // once for each change. A mere change of goods leaves the player on the page he has turned to.
    // If his portrait is third in the list, page 2 is shown; if it is not in the list, the page
    // stays.
    bool isNew = std::exchange(m_ownPortrait, player().pic) != player().pic;
    if (isNew && own != m_portraits.end()) m_scrollContainer->setCurrentPage(int(own - m_portraits.begin()));
    setButtonState();
}

void ChangePicPopupView::setButtonState() {
    bool isOwn = shownPortrait() == player().pic, costsGold = !isOwn && !hasPortraitItem();
    // On the page of the player's own portrait there is something to do only while he wears a
    // photo, so otherwise the button is hidden. On any other page it offers that portrait at its
    // price.
    m_resetPicBtn->setVisible(!isOwn || player().isUseCustomPic());
    CCCommonUtils::setButtonTitle(m_resetPicBtn, isOwn ? textFor(Text::changePortrait) : "");
    m_priceNode->setVisible(!isOwn);
    m_goldNode->setVisible(costsGold);
    m_itemNode->setVisible(!costsGold);
    showGoldPrice(m_goldNum, portraitPrice());
    CCCommonUtils::setButtonSprite(m_resetPicBtn, costsGold ? "bnt_02.png" : "btn_green3.png");
    showPageDots(m_pageFlag, m_scrollContainer->getPageCount(), m_scrollContainer->getCurrentPage());
}

void ChangePicPopupView::showPhotoButton() {
    bool waitsForReview = state().headUploadSwitch == 0 && UploadImageController::isUnderReview();
    CCCommonUtils::setButtonTitle(m_setUserPicBtn, textFor(waitsForReview ? Text::photoInReview : Text::useOwnPhoto));
    // The later of the two times counts: with 60 seconds to the next photo and 300 of a ban, 300
    // are shown. The button is only painted grey and still takes taps, so that `onSetUserPicClick`
    // can give the reason.
    double seconds = secondsUntil(std::max(player().banTime, player().nextUpdateTime));
    CCCommonUtils::setButtonSprite(m_setUserPicBtn, seconds > 1 ? "Btn_grey.png" : "but_blue.png");
    // Capped before the cast, because turning a double too large for `int64_t` into one is
    // undefined in C++.
    m_timeLb->setString(seconds > 1 ? CC_SECTOA(int64_t(std::min(seconds, 1e12))) : "");
}

void ChangePicPopupView::leave() {
    closeSelf();
    post(News::photoDialogLeft);
}

void ChangePicPopupView::onResetPicClick() {
    // Another portrait costs the item, or gold after a question. The player's own is asked for
    // again only to drop a photo, which is free.
    if (shownPortrait() != player().pic) {
        if (hasPortraitItem()) takePortrait();
        else
            YesNoDialog::show(textFor(Text::askToBuyPortrait, CC_CMDITOA(portraitPrice())),
                              Callback::create(this, &ChangePicPopupView::buyPortrait));
    } else if (isPortraitFree(player().pic)) {
        Waiting waiting;
        tools().useItemChnagePic(ItemId::Portrait, player().pic);
    }
}

void ChangePicPopupView::buyPortrait() {
    // Checked after the player has agreed, by the price and the gold of that moment.
    if (!tellIfTooLittleGold(portraitPrice())) takePortrait();
}

void ChangePicPopupView::takePortrait() {
    // Takes the portrait of the page shown now, so it must be read before the popup is left.
    tools().useItemChnagePic(ItemId::Portrait, shownPortrait());
    leave();
}

void ChangePicPopupView::onSetUserPicClick() {
    int level = state().generalConfig.heroRuzodK9;
    // Rounded up so that a part of a second still counts: 0.2 seconds left become 1 and hold the
    // player back, where cutting off would give 0 and let him through.
    auto wait = int64_t(std::ceil(secondsUntil(player().nextUpdateTime))),
         ban = int64_t(std::ceil(secondsUntil(player().banTime)));
    // The first reason that applies is the only one told. With both a wait and a ban running, the
    // player hears of the wait, whichever lasts longer.
    if (UploadImageController::isUnderReview()) YesNoDialog::showYesDialog(textFor(Text::photoStillInReview));
    else if (city().getMainCityLv() < level) CCCommonUtils::flyWarning(textFor(Text::photosNeedCastleLevel, CC_ITOA(level)));
    else if (wait > 0) CCCommonUtils::flyWarning(textFor(Text::photoSentRecently, CC_SECTOA(wait)));
    else if (ban > 0) CCCommonUtils::flyWarning(textFor(Text::photosAreForbidden, CC_SECTOA(ban)));
    else openPopup(GeneralCustomPicView::create());
}
