/*
 * Answers the clicks on the HUD, mostly by opening a view or a popup. Some handlers check first
 * whether there is anything to open and show a warning instead, and some report the click to the
 * tutorial afterwards. The quest bar handles its own clicks, and the few handlers that keep state
 * do so in the visibility of nodes or on the device.
 */
#include "game/hud/HudEntries.h"

#include "engine/base/Log.h"
#include "engine/scene/Actions.h"
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/battle/BattleManager.h"
#include "game/buildings/CityDefenseView.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/BuildQueueCell.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/buildings/status/NewCityDefense.h"
#include "game/buildings/unlocks/UnlockSystemView.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/channel/PluginChannel.h"
#include "game/events/ActivityController.h"
#include "game/events/area/AllianceAreaActivity.h"
#include "game/events/area/AllianceMonsterAreaActivity.h"
#include "game/events/kingdoms/CrossServiceTargetView.h"
#include "game/events/lottery/LotteryOpening.h"
#include "game/events/LotteryController.h"
#include "game/hud/AccountSwitch.h"
#include "game/hud/parts/HudQuestBar.h"
#include "game/hud/UIComponent.h"
#include "game/items/mall/StoreView.h"
#include "game/items/use/UseResToolView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideStep.h"
#include "game/settings/community/SuggestionView.h"
#include "game/settings/community/TestFeedBackController.h"
#include "game/settings/community/TestFeedBackView.h"
#include "game/settings/SettingPopUpView.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/vip/VipDetailView.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/Hud.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundController.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/MapButtons.h"
#include "game/world/navigation/MoveToView.h"
#include "game/world/throne/ZodiacAllInfoPopUpView.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Calls off the move of a building: the player has turned to something else.
void stopMovingBuilding() { hud().onCancelMoveBuild(); }

// Finishes the village queue when the rest of its time is free. With freeSpdT at 300, a rest of
// 300 seconds is finished and one of 301 is not; a rest of 0 has nothing to finish.
void finishVillageQueueIfFree() {
    auto* queue = QueueController::findQueue(BuildQueueCell::villageQueue);
    int secondsLeft = QueueProgress(queue).secondsLeft;
    if (secondsLeft == 0 || secondsLeft > state().freeSpdT) return;
    city().finishForGold(intOf(queue->key), 0);
}

}  // namespace

void HudEntries::onFaceClick() {
    // The click is ignored while the tutorial's current step is about the portrait.
    if (GuideStep::current().about == "portrait") return;
    openFullView(GeneralsPopupView::create());
    tellGuide("UI_head");
}

void HudEntries::onVipBtnClick() { openFullView(VipDetailView::create()); }

void HudEntries::onStatusClick() { openFullView(ItemStatusView::create()); }

void HudEntries::onGoldBuyBtnClick() {
    playSoundEffect("currency");
    openFullView(NewGoldChangeView::create(NewGoldChangeView::Gold));
}

void HudEntries::onWoodClick() { openFullView(UseResToolView::create(Resource::Wood)); }
void HudEntries::onFoodClick() { openFullView(UseResToolView::create(Resource::Food)); }
void HudEntries::onMilitiaClick() { openFullView(UseResToolView::create(Resource::Militia)); }
void HudEntries::onSilverClick() { openPopup(TipsView::create(textFor(Text::silverSourcesExplained))); }
void HudEntries::onMonthCardClick() { openFullView(NewGoldChangeView::create(NewGoldChangeView::MonthCards)); }

void HudEntries::onAchievementClick() {
    stopMovingBuilding();
    // Opens nothing itself; it only sends the request.
    BattleManager::shared()->requestBattleInfo(0, 0, 0);
}

void HudEntries::onShowGeneralView() {
    // The dialog only informs: agreeing to it runs an empty function.
    YesNoDialog::show(textFor(Text::cannotBeDoneHere), [] {});
}

void HudEntries::gameChange() {
    // On a platform the channel's plugin switches accounts; elsewhere the form for typing an id is
    // laid over the HUD, unless it could not be made.
    if (state().isPlatForm()) PluginChannel::getInstance()->accountSwitch();
    else if (auto* form = AccountSwitch::create()) hud().addChild(form);
}

void HudEntries::onQuestIconClick() { m_questBar.showQuest(); }
void HudEntries::onQuestBarClick() { m_questBar.onClickTarget(); }

void HudEntries::onNewUserHelpClick() {
    using namespace actions;
    // Waits half a second before asking, so further clicks can start more waits in the meantime.
    m_nodes["m_newuserHelpNode"]->runAction(sequence({delay(0.5f), call(this, &HudEntries::showHideNewUserHelpDialog)}));
}

void HudEntries::showHideNewUserHelpDialog() {
    // The first wait to end stops the others, so several quick clicks bring up one dialog.
    m_nodes["m_newuserHelpNode"]->stopAllActions();
    YesNoDialog::show(textFor(Text::askToHideAdvice), Callback::create(this, &HudEntries::sureToHideNewUserHelp));
}

void HudEntries::sureToHideNewUserHelp() {
    // The player's id is part of the key, so the choice holds for this player and not for others
    // on the device.
    remember("isNewUserHelpOn_" + deviceStore().text("game_uid"), true);  // true means off
    m_nodes.hide({"m_newuserHelpNode"});
}

void HudEntries::onHomeOrWorldClick() {
    // The same handler serves both directions. The home button's visibility, which HudAreas sets
    // for each scene, tells which one is meant.
    if (m_nodes.isVisible("m_homeBack")) return hud().OnHomeBackBtnClick();
    sounds().stopEffects("underconstruction");
    // Open views belong to the scene being left, so they go before the change; the tutorial hears
    // of it last.
    popups().removeAllPopupView();
    logInfo("removeAllPopupView");
    scenes().gotoScene(SceneController::World);
    logInfo("SCENE_ID_WORLD");
    tellGuide("UI_world_go");
}

void HudEntries::onStoreBtnClick() {
    forgetAllAndOpen<StoreView>();
    tellGuide("UI_goods");
}

void HudEntries::onAllianceBtnClick() {
    if (player().isInAlliance()) {
        forgetAllAndOpen<AllianceInfoView>(&ownAlliance());
    } else {
        // The views are replaced first and the function runs as part of that. In it the flag is
        // set before the joining view is created, so the view can already find it.
        replaceAllViews([] {
            alliances().setisOpenInMainUI(true);
            openFullView(JoinAllianceView::create());
        });
    }
    // Sent for members and others alike, after the view has been asked for.
    post(News::helpCallsCounted);
}

/// Opens the calls for help, or the alliance when there are none: the number on the button counts wars and donations, too.
void HudEntries::showAllianceHelp() {
    // Only open calls for help count here, so a button whose number comes from wars alone leads to
    // the alliance.
    if (ownAlliance().helpcount > 0) openFullView(AllianceHelpView::create());
    else onAllianceBtnClick();
}

void HudEntries::onMailClick() {
    openFullView(MailPopUpView::create(0));
    tellGuide("UI_mail");
}

void HudEntries::onConfigSetBtnClick() { forgetAllAndOpen<SuggestionView>(); }

// Leads to the settings; the activities are opened by onRechargeBtnClick.
void HudEntries::onActivityClick() { openFullView(SettingPopUpView::create()); }

void HudEntries::onWatchClick() {
    // The level is checked first, because without a watchtower there is no building to hand to the
    // view.
    if (city().getMaxLvByType(BuildingType::Watchtower) > 0)
        openFullView(WatchtowerView::create(city().getMaxLvBuildByType(BuildingType::Watchtower)));
    else CCCommonUtils::flyWarning(textFor(Text::noWatchtowerForWarnings));
}

void HudEntries::onFireClick() { openFullView(NewCityDefense::create(textFor(Text::cityDefenceTitle))); }
// The view is given the key of the main building, not that of a wall.
void HudEntries::onWallClick() { openFullView(CityDefenseView::create(FunBuildController::getBuildKey(BuildingType::Main, 0))); }
void HudEntries::onWarClick() { openFullView(AllianceWarView::create()); }
void HudEntries::onKingsGiftClick() { openFullView(ManagerKingdomView::create()); }
void HudEntries::onZodiacClick() { openPopup(ZodiacAllInfoPopUpView::create()); }
void HudEntries::onBannersClick() { openFullView(AllianceBannerManagerView::create()); }
void HudEntries::allancewanfa001() { openFullView(AllianceMonsterAreaActivity::create()); }
void HudEntries::onUnlockClick() { openPopup(UnlockSystemView::create()); }
void HudEntries::onGooglePlayClick() { AchievementController::doOpenGooglePlayAchievement(); }

void HudEntries::onRechargeBtnClick() { events().openActivityView(); }
void HudEntries::onKingdomFightClick() { openFullView(CrossServiceTargetView::create()); }

void HudEntries::onLotteryClick() {
    constexpr int isOpen = 1;
    // Any flag other than 1 counts as closed and brings only the warning.
    if (lottery().getOpenFlag() != isOpen) CCCommonUtils::flyWarning(textFor(Text::luckyWheelRests));
    else openLottery();
}

void HudEntries::btnZodiac() {
    playSoundEffect("currency");
    openFullView(AllianceAreaActivity::create());
}

void HudEntries::onVillageClick() {
    // Comes before the villages are listed, so that the list is made after a free finish has been
    // asked for.
    finishVillageQueueIfFree();
    auto villages = Village::all();
    // Picks the first village worth collecting from; if there is none, the first of the list is
    // shown. With villages A, B and C, of which B and C are ready, B is opened.
    auto waiting = std::ranges::find_if(villages, &Village::isWorthCollecting);
    // Has to be asked first: an empty list has no front to fall back on.
    if (villages.empty()) CCCommonUtils::flyWarning(textFor(Text::noVillageYet));
    else openFullView(VillageExplain::create((waiting == villages.end() ? villages.front() : *waiting).tile()));
    // The tutorial is told even if there was no village to show.
    tellGuide("UI_village");
}

void HudEntries::onTestFeedBackClick() {
    // The end itself no longer counts: at the very second of the end time the feedback is closed.
    bool isOpen = feedback().getEndTime() > unixTime();
    if (isOpen) openPopup(TestFeedBackView::create());
    else YesNoDialog::showYesDialog(textFor(Text::nothingToComment));
}

void HudEntries::onFaveBtnClick() { MapButtons::openBookmarks(); }

void HudEntries::onWorldFindClick() {
    stopMovingBuilding();
    // Without a world map there is nowhere to move to, so the click then only calls off the
    // building's move.
    if (WorldMapView::instance()) openPopup(MoveToView::create());
}
