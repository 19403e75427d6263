/*
 * Runs the bar above full views: it sets the title and the optional buttons and carries out their
 * taps. The way back depends on the open view and on the button that leads home. The mail buttons
 * work on the mail selection or post news, and the help button explains the topic that was set
 * last.
 */
#include "game/hud/HudTitleBar.h"

#include "engine/base/Log.h"
#include "game/app/AskToQuit.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/equipment/bag/EquipmentBagView.h"
#include "game/equipment/forge/EquipSiteView.h"
#include "game/hud/UIComponent.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/News.h"
#include "game/mail/store/MailSelection.h"
#include "game/models/GlobalData.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr Color3 titleColor{247, 227, 54};

/// Turns from the forge to its bag, or back. Each has a button that leads to the other: who has come from there goes back.
template <class View>
void turnTo() {
    playSoundEffect("currency");
    auto* view = popups().getCurrentPopupView();
    // With the forge opened from its bag, the bag is the former view, so the bag button goes back
    // to it instead of creating a second one.
    if (view && dynamic_cast<View*>(popups().getFormerView())) view->goBack();
    else openFullView(View::create());
}

}  // namespace

void HudTitleBar::setPopupTitleName(std::string_view title) {
    auto* label = m_nodes.get<Label>("m_popupTitleName");
    label->setString(title);
    label->setFontSize(30);
    label->setColor(titleColor);
}

void HudTitleBar::showEquipOrBagBtn(ForgeShortcut shortcut) {
    m_nodes.setVisible("m_EquipBagNode", shortcut == ForgeShortcut::ToBag);
    m_nodes.setVisible("m_EquipCrtNode", shortcut == ForgeShortcut::ToForge);
}

void HudTitleBar::setCopyBtnVisible(bool visible, ViewHelp::Topic help) {
    // Kept for onCopyClick(), which gets no topic of its own. It is replaced even when the button
    // is being hidden.
    m_help = help;
    m_nodes.setVisible("tongyong_tanhao", visible);
}

void HudTitleBar::onCopyClick() { ViewHelp::show(m_help); }

void HudTitleBar::onPopupReturnClick() {
    logInfo("UIComponent::onPopupReturnClick");
    playSoundEffect("cancel");
    // An open view comes first. Without one, a visible m_homeBack means that the way back leads to
    // the city, and only when that is hidden, too, is the player asked about quitting. The HUD's
    // back key ends up here as well.
    if (CCSafeObject<PopupBaseView> view = popups().getCurrentPopupView()) view->goBack();
    else if (m_nodes.isVisible("m_homeBack")) OnHomeBackBtnClick();
    else askToQuit();
}

void HudTitleBar::OnHomeBackBtnClick() {
    popups().removeAllPopupView();
    if (auto* map = WorldMapView::instance()) map->leaveWorld();
    scenes().gotoScene(SceneController::City);
    hud().removeShakeGuide();
    tellGuide("UI_world_back");
}

void HudTitleBar::onCloseBtnClick() {
    tellGuide("SC2_out");
    playSoundEffect("cancel");
    popups().removeAllPopupView();
}

void HudTitleBar::onEquipBagBtnClick() { turnTo<EquipmentBagView>(); }
void HudTitleBar::onEquipCrtBtnClick() { turnTo<EquipSiteView>(); }

void HudTitleBar::onWriteMailBtnClick() { openFullView(MailWritePopUpView::create()); }
void HudTitleBar::onDelMailOPClick() { MailSelection::enterEditMode(); }
void HudTitleBar::onDelAllMailClick() { post(News::deleteAllTapped); }

void HudTitleBar::onCancelDelMailClick() {
    m_nodes.hide({"m_wrireMailBtn", "m_delAllMailBtn"});
    mailSelection().leaveEditMode();
}

void HudTitleBar::onMailEditChange(bool isEditing) { m_nodes.setVisible("m_delMailOpBtn", !isEditing); }

void HudTitleBar::changeMailDelState() {
    m_nodes.hide({"m_wrireMailBtn"});
    mailSelection().setIsInEditMode(true);
    mailSelection().clearOpMails();
    // Posted last, so that listeners find the edit mode already set and clearOpMails() done.
    post(News::mailSelectionChanged);
}
