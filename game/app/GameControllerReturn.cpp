// The side of `GameController` that brings the player back: after a lost connection, a while in the background, or as another.
#include "engine/scene/Scheduler.h"
#include "game/app/GameController.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/InitCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/purchase/PayController.h"
#include "game/texts/Login.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/YesNoDialog.h"

using namespace engine;

namespace {

// In seconds
constexpr int64_t longestPause = 600;  // after a longer one the player is logged in anew
constexpr int64_t nap = 30;            // a line outlives a shorter one

/// How long the game was in the background; 0 when the phone brings a game to the front that has been there all the time.
int64_t secondsAway() { return state().pauseTime == 0 ? 0 : gameTime() - state().pauseTime; }

}  // namespace

/// Tells the loading scene of the second failure. The transport goes on by itself, at the next address.
void GameController::onConnectError() {
    if (m_connectRetries++ == 1) post(News::connectingFailedAgain);
}

void GameController::reConnect() {
    transport().connect();
    transport().hurry();
}

void GameController::doCmdConnectionLost() {
    YesNoDialog::showVariableTitle(textFor(Text::connectionWasLost), Callback::create(this, &GameController::reConnect),
                                   textFor(Text::tryAgain), true);
}

void GameController::doAppForegroundEvent() {
    takeClockJump();  // nobody is away for longer because he sets his clock
    logInfo("GameController::doAppForegroundEvent after {} seconds", secondsAway());
    post(News::playerReturned, boxed(secondsAway() > nap));
    if (wasAwayTooLong()) LogoutCommand::logOut(textFor(Text::loggedOutWhileAway));
    else if (state().isInitRunning || state().isInitFinish) refreshAfterPause();
    transport().hurry();

    payments().comeBack();
    if (GlobalData::isGoogle()) payments().initGoogle();
    state().isLeavingForExternal = false;
    state().isPaying = false;
    state().pauseTime = 0;
    ChatServiceVantor::isOverGame = false;
    if (!state().pendingPayPushes.empty()) Scheduler::shared().schedule(this, &GameController::redoPushData, 5);
}

bool GameController::wasAwayTooLong() const {
    bool wasBusy = state().isLeavingForExternal || state().isPaying || ChatServiceVantor::isOverGame;
    return !wasBusy && !isInScene(SceneController::Loading) && secondsAway() > longestPause;
}

void GameController::refreshAfterPause() {
    bool goesOn = state().isPaying || ChatServiceVantor::isOverGame;  // what he has bought or written is still to be sent
    if (!goesOn) transport().clearRequestQueue();
    if (secondsAway() > nap) transport().doubtLine();
    recordPushData();
    (new InitCommand)->sendAndRelease();
}

void GameController::changeAccount() {
    logInfo("GameController::changeAccount");
    if (LogoutCommand::isAtGate()) {
        transport().disconnect();
        scenes().gotoLoading(true);
        return;
    }
    LogoutCommand::logOutHere();
}
