/*
 * Lets the player choose where a photo of his own comes from, and hands the choice to the
 * uploader. Both buttons end in one handler, which tells them apart by tag and asks first if an
 * earlier photo is still under review. Starting the upload disables the buttons; they come back
 * when the app returns, and the popup closes once the photo's address has come.
 */
#include "game/lord/pictures/GeneralCustomPicView.h"

#include "game/app/News.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/channel/News.h"
#include "game/lord/UploadImageController.h"
#include "game/models/State.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

/// Each offence is punished for longer than the one before.
int daysOfNextBan() {
    // With a setting of half a day, `banCount` 0 gives 0.5, rounded up to 1 day, and `banCount` 2
    // gives 1.5, so 2 days. The clamp comes before the cast, as a double beyond the range of int
    // has no defined conversion.
    return int(std::clamp(std::ceil((player().banCount + 1.0) * state().generalConfig.heroRuzodK8 / Seconds::day), 0.0, 1e6));
}

}  // namespace

bool GeneralCustomPicView::init() {
    if (!setLayout("GeneralCustomPicView")) return false;
    m_alertTTF->setString(textFor(Text::photoRules, CC_ITOA(daysOfNextBan())));
    closeOnTapOutside(m_touchNode);
    observe(News::photoAddressCame, &GeneralCustomPicView::closeSelf);
    observe(News::appReturned, [this] { enableButtons(true); });  // the player may come back without a photo
    return true;
}

void GeneralCustomPicView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_alertTTF, m_cemaraBtn, m_pictureBtn));
    layout.handler("onGetCustomPicClick", this, &GeneralCustomPicView::onGetCustomPicClick);
}

void GeneralCustomPicView::onGetCustomPicClick(Object* sender, ControlEvent) {
    // Kept in a member because `startUpload` may run later, from the dialog, where the tapped
    // button is no longer at hand.
    m_source = static_cast<Node*>(sender)->getTag();
    if (!UploadImageController::isUnderReview()) return startUpload();
    YesNoDialog::showYesDialog(textFor(Text::askToReplacePhoto), Callback::create(this, &GeneralCustomPicView::startUpload));
}

void GeneralCustomPicView::startUpload() {
    enableButtons(false);
    uploads().onUploadImage(m_source);
}

void GeneralCustomPicView::enableButtons(bool enabled) {
    m_pictureBtn->setEnabled(enabled);
    m_cemaraBtn->setEnabled(enabled);
}
