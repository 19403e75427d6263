#include "game/push/LoginPushes.h"

#include "engine/scene/Director.h"
#include "game/app/GameController.h"
#include "game/app/SceneTransition.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/initdata/DataParse.h"
#include "game/initdata/InitData.h"
#include "game/initdata/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

/// Tells the player why his game ends. It stands still and stays away from its server; all that is left to him is to quit.
void endGame(std::string_view reason, std::string_view button) {
    transport().leave();
    // Clouds and wheels would stand still as well, over the dialog.
    SceneTransition::cancel();
    theGame().removeWaitInterface();
    Director::shared().pause();
    auto* quit = Callback::create(&theGame(), &GameController::quitGame);
    YesNoDialog::showVariableTitle(textFor(reason), quit, textFor(button), true);
}

/// Fetches missed messages before the player's own words go out: the chat service only asks for what is newer than all that it
/// knows.
void fetchMissedMessages() { chat().getNewMsg(ChatServiceVantor::getChannelInfo()); }

}  // namespace

void PushInit::handleResponse(Dictionary* message) {
    if (transport().getIsLogout() && !transport().isOpen("login")) return;  // the data were for whoever has left
    auto* data = message->dictionary("params");
    if (!state().isInitFinish) {
        post(News::loginDataCame);
        return DataParse::parseObject(data);
    }
    if (transport().takeFreshState(data)) CCCommonUtils::refreshData(data);
    else if (ChatServiceVantor::isOverGame) fetchMissedMessages();
    post(News::loginDataCame);
}

void PushInitError::handleResponse(Dictionary*) { post(News::loginDataRefused); }

void PushUserOff::handleResponse(Dictionary*) { endGame(Text::accountUsedElsewhere, Text::confirm); }
void PushUserKick::handleResponse(Dictionary*) { endGame(Text::noLongerConnected, Text::confirm); }
void PushUserGmOff::handleResponse(Dictionary*) { endGame(Text::connectionWasLost, Text::quitGame); }
