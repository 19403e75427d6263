/*
 * Shows the game's portraits in a row, marks the one tapped and changes to it on confirmation. A
 * tapped cell posts news that the view observes, and `choose` then stores the picture and redraws
 * both the marks and the price. Nothing is sent before the confirm button is pressed. From there
 * `changePortrait` either uses the item at once or opens the view in which it can be obtained.
 */
#include "game/lord/identity/ChangePicView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/common/PlayerPictures.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseToolView.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/News.h"
#include "game/lord/pictures/ChangePicPopupView.h"
#include "game/lord/UploadImageController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Knows nothing of the view that holds it: a tap goes out as news with the picture's name, and the
// mark comes back when the list is shown anew.
class ChangePicCell : public ListRow {
public:
    ChangePicCell() { setLayout("ChangePicCell"); }

    void setData(const std::string& picture, const std::string& marked) {
        m_picture = picture;
        showIcon(m_head, picture + ".png", 128);
        m_selectNode->setVisible(picture == marked);
    }
    void onTapped() override {
        playSoundEffect("currency");
        post(News::pictureTapped, boxed(m_picture));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_selectNode, m_head)); }

    std::string m_picture;
    CCSafeObject<NineSlice> m_selectNode;
    CCSafeObject<Node> m_head;
};

void changePortrait(const std::string& picture) {
    // A return from a photo takes the same call as a paid change, though no item need be at hand.
    // Only a player with neither claim to it is led on to `UseToolView`, which gets the wanted
    // picture under "pic".
    if (isPortraitFree(picture) || hasPortraitItem()) {
        tools().useItemChnagePic(ItemId::Portrait, picture);
        return;
    }
    auto* wish = Dictionary::create();
    wish->set("pic", picture);
    openFullView(UseToolView::create("change.pic", wish));
}

}  // namespace

bool ChangePicView::init() {
    if (!setLayout("ChangePicView")) return false;
    m_list = ListView::create(m_listContainer, ScrollDirection::Horizontal);
    // A portrait is marked at the start only if the player wears one. While he uses a photo, `pic`
    // still names the portrait behind it.
    showPictures(player().isUseCustomPic() ? "" : CCCommonUtils::picOrStandard(player().pic));
    m_photoBtn->setVisible(uploads().getUploadImageFlag() > 0);
    // Without the photo button beside it, the remaining button moves to x 0.
    if (!m_photoBtn->isVisible()) m_changeBtn->setPositionX(0);
    showPrice();
    closeOnTapOutside(m_viewBg);
    observe(News::pictureTapped, &ChangePicView::choose);
    // Gaining or spending the item while the popup is open turns the price from gold to item or
    // back.
    refillAfter(this, StateKind::Goods, &ChangePicView::showPrice);
    return true;
}

void ChangePicView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_viewBg, m_listContainer, m_photoBtn, m_changeBtn, m_priceNode, m_goldNode, m_itemNode, m_goldNum));
    layout.handler("onPhotoClick", this, &ChangePicView::onPhotoClick);
    layout.handler("onChangeClick", this, &ChangePicView::onChangeClick);
}

void ChangePicView::showPictures(const std::string& marked) { m_list->show<ChangePicCell>(state().headPics, marked); }

void ChangePicView::choose(const std::string& picture) {
    m_selected = picture;
    showPictures(picture);
    showPrice();
}

void ChangePicView::showPrice() {
    // A price is due only for a portrait other than `pic`. With nothing tapped, or the player's
    // own, the button just says confirm. For another one it loses its title to the price, and
    // takes the gold look if the item is lacking.
    bool hasPrice = !m_selected.empty() && m_selected != player().pic, costsGold = hasPrice && !hasPortraitItem();
    showGoldPrice(m_goldNum, portraitPrice());
    CCCommonUtils::setButtonTitle(m_changeBtn, hasPrice ? "" : textFor(Text::confirm));
    CCCommonUtils::setButtonSprite(m_changeBtn, costsGold ? "bnt_02.png" : "btn_green3.png");
    m_priceNode->setVisible(hasPrice);
    m_goldNode->setVisible(costsGold);
    m_itemNode->setVisible(!costsGold);
}

void ChangePicView::onChangeClick() {
    playSoundEffect("currency");
    closeSelf();
    // Confirming without a choice just closes the popup.
    if (m_selected.empty()) return;
    // The player's own portrait is no change, unless he wears a photo: then `isPortraitFree` holds
    // and the tap brings the portrait back.
    if (m_selected == player().pic && !isPortraitFree(m_selected)) CCCommonUtils::flyWarning(textFor(Text::nothingHasChanged));
    else changePortrait(m_selected);
}

void ChangePicView::onPhotoClick() {
    playSoundEffect("currency");
    closeSelf();
    openPopup(ChangePicPopupView::create());
}

void openPortraits() {
    playSoundEffect("currency");
    openPopup(ChangePicView::create());
}
