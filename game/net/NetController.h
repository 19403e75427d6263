#pragma once

#include "engine/base/Values.h"
#include "game/app/CCSafeObject.h"

#include <list>
#include <string>

class CommandBase;
class LoginCommand;
class LogoutCommand;

/// Carries commands to the game server through the app's Java socket client, and brings each reply to the command it answers.
///
/// A command waits here for a connection, then for the log-in data; once sent, it is kept until its reply comes, its time is up
/// or the connection is lost. Lost connections are made anew, and the player is logged in again.
class NetController : public engine::Object {
public:
    static NetController* shared();
    static void purgeShared();

    void send(CommandBase* command);
    /// Offers a reply to the commands under way, the oldest first; what none of them claims is news from the server.
    void handleRecieve(engine::Dictionary* reply);
    /// Whether commands wait to be sent: a good moment to leave out what is not needed.
    bool isProcessing() const;

    /// No outcome of any command reaches the target any more.
    void cancelForTarget(const engine::Object* target);
    /// Fails all commands that wait to be sent.
    void clearRequestQueue();
    /// Forgets all commands, without a word to their senders.
    void clearAllRequest();

private:
    std::list<CCSafeObject<CommandBase>> m_sent, m_pending;
};
