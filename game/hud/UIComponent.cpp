#include "game/hud/UIComponent.h"

#include "engine/draw/Label.h"
#include "game/app/NotBuilt.h"
#include "game/models/GlobalData.h"

using namespace engine;

namespace {

CCSafeObject<UIComponent> shared;

}  // namespace

UIComponent* UIComponent::getInstance() {
    if (!shared) {
        shared = make<UIComponent>();
        GlobalData::shared()->isHudCreated = true;
    }
    return shared;
}

void UIComponent::purgeData() {
    shared = nullptr;
    GlobalData::shared()->isHudCreated = false;
}

void UIComponent::refreshUIComponent() { notBuilt("show the player's data in the HUD"); }
void UIComponent::updateTime() { notBuilt("show what begins and ends at the HUD's side"); }

void UIComponent::UIMove(bool) { notBuilt("slide the HUD in and out"); }
void UIComponent::UIHide() { notBuilt("hide the HUD"); }
void UIComponent::showUIQuestNode(bool) { notBuilt("allow the quest bar"); }
void UIComponent::updateBuildState(bool) { notBuilt("list the queues in the HUD"); }
void UIComponent::onCreateCropSceneUI() { notBuilt("list the marches in the HUD"); }
void UIComponent::onCancelMoveBuild() { notBuilt("end moving a building"); }
void UIComponent::showClickEff(Vec2) { notBuilt("let the touched place glow"); }

void UIComponent::showPopupView(HudTitle) { notBuilt("show a full view's title and bars"); }
void UIComponent::setPopupTitleName(std::string_view) { notBuilt("name a full view"); }
void UIComponent::showCloseBtn(bool) { notBuilt("offer to close all views"); }
void UIComponent::hideReturnBtn() { notBuilt("hide the way back"); }
void UIComponent::showEquipOrBagBtn(int) { notBuilt("show the way to the forge or the bag"); }
void UIComponent::setCopyBtnVisible(bool, int) { notBuilt("offer the help of a view"); }
void UIComponent::showResourceBar(bool) { notBuilt("show the resources above a view"); }
void UIComponent::loadMailResource() { notBuilt("load the pictures of the mails"); }
void UIComponent::changeMailDelState() { notBuilt("show the buttons for deleting mails"); }
void UIComponent::onPopupReturnClick() { notBuilt("go back one view"); }
void UIComponent::OnHomeBackBtnClick() { notBuilt("go home to the city"); }

void UIComponent::updateResStatus() { notBuilt("show the player's resources"); }
void UIComponent::updateGold(int64_t gold) { GlobalData::shared()->playerInfo.gold = gold; }
void UIComponent::updateLongJing(int64_t crystals) { GlobalData::shared()->playerInfo.crystal = crystals; }
void UIComponent::showResBar() { notBuilt("show the city's resource bars"); }
void UIComponent::onChangeShowRes(int) { notBuilt("exchange the resource bars"); }
void UIComponent::setDragonNodeVisible(bool) { notBuilt("show the dragon village's bar"); }
void UIComponent::showFlygold() { notBuilt("take away the alliance's gold"); }
void UIComponent::playIconByType(int) { notBuilt("let a resource's icon pulse"); }

void UIComponent::setUserData() { notBuilt("show the player's level and power"); }
void UIComponent::showFlyCBView(int, int) { notBuilt("tell what a building has brought"); }
void UIComponent::showFlyCBViewPower(int) { notBuilt("tell of new power"); }

void UIComponent::setSerchCoordState() { notBuilt("arrange the coordinates of the world map"); }
void UIComponent::setServerText(int) { notBuilt("name the kingdom on the world map"); }
void UIComponent::setFavoriteIconVisible(bool) { notBuilt("tell of new bookmarks"); }
void UIComponent::showShakeGuideLayer() { notBuilt("teach to shake the phone"); }
void UIComponent::removeShakeGuide() { notBuilt("stop teaching to shake the phone"); }
void UIComponent::hideFlyArrow() { notBuilt("hide the hand over the search"); }

void UIComponent::CheckGuideUIShow() { notBuilt("hide what the player does not know yet"); }
Node* UIComponent::getNodeByIndex(std::string_view) { return notBuilt("find what the tutorial points at"); }
void UIComponent::onMoveAndPlay(int) { notBuilt("point at a button for a quest"); }
void UIComponent::checkShowQuestPrc() { notBuilt("calm the quest bar"); }
void UIComponent::hideQuestRect() { notBuilt("stop the quest bar from calling"); }

void UIComponent::changeChatChannel(int) { notBuilt("show the newest chat line"); }
void UIComponent::updateChatInfo(int) { notBuilt("show the newest chat line"); }
void UIComponent::refreshChatInfo(int) { notBuilt("show the newest chat line"); }
void UIComponent::showCountryIcon(bool) { notBuilt("tell which chat is shown"); }
void UIComponent::updateMailNum() { notBuilt("count the unread mails"); }
void UIComponent::showAllianceTip() { notBuilt("recommend an alliance"); }
void UIComponent::setTestFBFlame() { notBuilt("light the testers' button"); }
