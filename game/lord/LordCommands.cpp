#include "game/lord/LordCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/NotBuilt.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/models/GlobalData.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/WorldMapView.h"

namespace {

/// Everybody who reads the player's name reads the new one.
void showNewName() {
    ChatServiceVantor::setPlayerInfo();
    UIComponent::getInstance()->refreshChatInfo(0);
    if (auto* map = WorldMapView::instance()) map->getMap()->updateDynamicMap({-1, -1});
    CCCommonUtils::flyWarning(textFor("105227"));
    post("msg_change_player_NAME");
}

}  // namespace

void UserLevelCommand::handleSuccess(engine::Dictionary* params) { notBuilt("take over what the lord's new level has changed"); }

ChangeNickNameCommand::ChangeNickNameCommand(const std::string& name, const std::string& itemUuid)
    : CommandBase("user.modify.nickName"), m_nickName(name) {
    putParam("nickName", name);
    putParam("goodsUid", itemUuid);
    setRefusalNotice(RefusalNotice::Dialog);
}

void ChangeNickNameCommand::handleSuccess(engine::Dictionary* params) {
    post("changeNameBack");
    auto& player = GlobalData::shared()->playerInfo;
    player.readGold(params, "gold");
    player.name = player.nickName = m_nickName;
    PopupViewController::getInstance()->removeLastPopupView();
    showNewName();
}

void ChangeNickNameCommand::handleFailure() { post("changeNameBack"); }

void ChangePicCommand::handleSuccess(engine::Dictionary* params) {
    constexpr int nextVersion = 1000000;
    auto& player = GlobalData::shared()->playerInfo;
    player.pic = m_picture;
    if (!params->readIfPresent("picVer", player.picVer)) player.picVer += nextVersion;
    player.readGold(params, "gold");
    post("msg_change_player_pic");
}
