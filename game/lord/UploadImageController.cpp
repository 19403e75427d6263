/*
 * Takes a player's own photo from the choice to the order that the game server use it.
 * onUploadImage() starts the picker and listens for the photo's address; confirmUpload() then asks
 * the web gateway for a confirmation, and onLoadHeadCmd() reads its JSON answer and sends
 * UpdatePicCommand. The controller stops listening at the first address, so one choice leads to
 * one confirmation at most. A gateway that fails or refuses ends the attempt with a warning.
 */
#include "game/lord/UploadImageController.h"

#include "engine/system/HttpClient.h"
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Settings.h"
#include "game/base/text/NumberTexts.h"
#include "game/channel/News.h"
#include "game/common/PlayerPictures.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/Gateway.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Profile.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

HttpRequest confirmation() {
    auto* params = Dictionary::create();
    // The next version runs in a ring from 1 to photoVersions: in a ring of 10, version 9 gives
    // 10, and 10 gives 1 again.
    params->set("photo_seq", CC_ITOA(player().picVer % photoVersions + 1));
    return gatewayRequest("user/UploadPhoto", params);
}

void onLoadHeadImgFail() { CCCommonUtils::flyWarning(textFor(Text::photoNotSent)); }

}  // namespace

UploadImageController* UploadImageController::shared() { return PlayerObjects::get<UploadImageController>(); }

bool UploadImageController::isUnderReview() { return photoStateOf(player().picVer) == PhotoState::UnderReview; }

void UploadImageController::onUploadImage(int source) {
    stopObserving(this, News::photoAddressCame);  // the player may have come back without a photo before
    observe(this, News::photoAddressCame, &UploadImageController::confirmUpload);
    CCCommonUtils::onUploadPhoto(player().uid, source, 1);
}

void UploadImageController::confirmUpload(TextValue* address) {
    stopObserving(this, News::photoAddressCame);
    if (!address) return logInfo("get userHead Img success, but no data get on notify");
    if (Settings::shared().gatewayAddress.empty()) return onLoadHeadImgFail();

    auto request = confirmation();
    if (!address->string().empty()) request.headers.push_back("Expect:");  // sends the body without asking first
    // The uid is kept from the time of sending, so that an answer that comes after a change of
    // account is dropped and does not touch the new player's picture.
    HttpClient::shared().send(std::move(request), this, [this, uid = player().uid](const HttpAnswer& answer) {
        if (uid == player().uid) onLoadHeadCmd(answer);
    });
}

void UploadImageController::onLoadHeadCmd(const HttpAnswer& answer) {
    if (!answer.succeeded()) return onLoadHeadImgFail();
    logDebug("m_sResponseData:{}", answer.body);
    if (answer.body.empty()) logInfo("通信成功，但未返回任何数据。");  // answered, but without data
    // An answer over HTTP is not enough: the gateway has the photo only if the status in its
    // "response" is 1.
    if (parseJsonDictionary(answer.body)->dictionary("response")->integer("status") != 1) return onLoadHeadImgFail();
    sendAndThen(new UpdatePicCommand, [](auto*) {
        if (state().headUploadSwitch == 0) CCCommonUtils::flyWarning(textFor(Text::photoShownAfterReview));
    });
}
