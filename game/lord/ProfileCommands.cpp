/*
 * Sends changes of the player's profile and applies them once the server agrees. Name, portrait
 * and signature are taken from what the command itself has sent, while the reply supplies
 * versions, gold and flags. So nothing in the player changes before success, and the news that
 * follows makes the views read the new values. The checks made during typing only send their text
 * and leave the answer to whoever asked.
 */
#include "game/lord/ProfileCommands.h"

#include "engine/base/Unicode.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/common/PlayerPictures.h"
#include "game/hud/UIComponent.h"
#include "game/lord/News.h"
#include "game/models/State.h"
#include "game/texts/items/Items.h"
#include "game/texts/lord/Lord.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldMapView.h"

namespace {

/// Has the map fetch its tiles anew, which show the names and signatures of cities.
void updateMap() {
    // Without an open map there is nothing to refresh.
    if (auto* map = WorldMapView::instance()) map->updateSelfName();
}

/// Shows the player's new name everywhere.
void showNewName() {
    ChatServiceVantor::setPlayerInfo();
    hud().refreshChatInfo(0);
    updateMap();
    CCCommonUtils::flyWarning(textFor(Text::lordHasNewName));
    post(News::lordRenamed);
}

}  // namespace

ChangeNickNameCommand::ChangeNickNameCommand(const std::string& name, const std::string& itemUuid)
    : DialogCommand("user.modify.nickName"), m_nickName(engine::trimmed(name)) {
    // The trimmed name is sent and also kept for handleSuccess, so that both sides hold the same
    // text: " Ann " becomes "Ann" in both.
    putParam("nickName", m_nickName);
    putParam("goodsUid", itemUuid);
}

void ChangeNickNameCommand::handleSuccess(engine::Dictionary* params) {
    // Posted after success and failure alike, so that whoever waits for the answer is released
    // either way.
    post(News::renamingAnswered);
    player().readGold(params, "gold");
    player().name = player().nickName = m_nickName;
    // The name has to be in the player by now, since showNewName hands no name on to the chat or
    // the map.
    showNewName();
}

void ChangeNickNameCommand::handleFailure() { post(News::renamingAnswered); }

void ChangePicCommand::handleSuccess(engine::Dictionary* params) {
    player().pic = m_picture;
    auto& version = player().picVer;
    // Worked out before the next line, which may overwrite the version.
    bool isPhotoInForce = photoStateOf(version) == PhotoState::InForce;
    // The reading stands first because it also stores the version. If the reply has none, a
    // version that meant a photo in force moves on by photoVersions, and any other stays as it is.
    if (!params->readIfPresent("picVer", version) && isPhotoInForce) version += photoVersions;
    player().readGold(params, "gold");
    post(News::portraitChanged);
}

CheckNickNameCommand::CheckNickNameCommand(const std::string& name) : CommandBase("user.check.nickName") {
    putParam("nickName", name);
}

CheckAutographNameCommand::CheckAutographNameCommand(const std::string& autograph) : CommandBase("user.check.autograph") {
    // Trimmed just as in CheckAutographCommand, so that the text checked is the text that is later
    // saved.
    putParam("autograph", engine::trimmed(autograph));
}

CheckAutographCommand::CheckAutographCommand(const std::string& autograph, const std::string& ownerUid)
    : DialogCommand("user.modify.autograph") {
    putParam("autograph", engine::trimmed(autograph));
    putParam("uid", ownerUid);
}

void CheckAutographCommand::handleSuccess(engine::Dictionary* params) {
    // The reply need not say whose city it was; the request still knows.
    auto owner = getData()->text("uid");
    // Only the player's own signature is kept. For a conquered city just its fallen state is
    // updated, provided that the city is in the map of falls.
    if (owner == player().uid) player().autograph = getData()->text("autograph");
    else if (auto* fall = findIn(player().fallInfoMap, owner)) fall->setIsFall(params->integer("isfall"));
    updateMap();
    CCCommonUtils::flyWarning(textFor(owner == player().uid ? Text::signatureChanged : Text::fallenCityBranded));
    // The news of a new name serves for a signature too.
    post(News::lordRenamed);
}

// Follows the server's answer in "show" and not the value that was sent; any number but 0 turns
// the colours on.
void daltoncmd::handleSuccess(engine::Dictionary* params) { player().colorblind = params->integer("show") != 0; }

supermanDesGetCommand::supermanDesGetCommand(const std::string& uid, int serverId) : DialogCommand("celebrity.desc.get") {
    putParam("uid", uid);
    putParam("serverId", serverId);
}

void supermanDesGetCommand::handleSuccess(engine::Dictionary* params) {
    // The text is not stored: it reaches listeners only as the value of this news.
    post(News::cardTextCame, engine::boxed(params->text("description")));
}

supermanDesSaveCommand::supermanDesSaveCommand(const std::string& description) : DialogCommand("celebrity.desc.save") {
    putParam("description", description);
}

void UpdatePicCommand::handleSuccess(engine::Dictionary* params) {
    // Read before the check below, so that the time for the next upload is kept even if the reply
    // has no version.
    params->readIfPresent("nextUpdateTime", player().nextUpdateTime);
    // Without a version the player is told nothing and no view is refreshed.
    if (!params->readIfPresent("picVer", player().picVer)) return;
    CCCommonUtils::flyWarning(textFor(Text::photoReceived));
    post(News::photoReceived);
    post(News::portraitChanged);
}
