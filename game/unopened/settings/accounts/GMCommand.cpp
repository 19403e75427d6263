/*
 * Asks the server for the move and switches when it agrees. `switchTo` can also be called
 * directly, without a request.
 */
#include "game/unopened/settings/accounts/GMCommand.h"

#include "game/login/GmController.h"
#include "game/login/LogoutCommand.h"
#include "game/settings/accounts/LeavingPlayer.h"

using namespace engine;

GMCommand::GMCommand(int server, const ServerAccount& account) : BannerCommand("gm.ch.sv"), m_account(account) {
    putParam("server", server);
}

void GMCommand::handleSuccess(Dictionary*) { switchTo(m_account); }

void GMCommand::switchTo(const ServerAccount& account) {
    leaveFacebook();
    auto there = account;
    there.isChosen = true;
    there.moveThere();
    moderatorLogin().gmLogin = 1;
    // Comes last, so that the new account and the moderator's flag are set before the log-out.
    LogoutCommand::logOutHere();
}
