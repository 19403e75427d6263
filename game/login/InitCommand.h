#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

/// Asks for the log-in data. It comes as the push "init", or here with the answer.
class InitCommand : public CommandBase, public Query {
public:
    InitCommand() : CommandBase("login.init") {}

    /// A refusal, an empty reply or a late one is not taken: the push follows, or the transport asks again.
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

inline bool asksForState(const CommandBase* command) { return command->getCommand() == "login.init"; }
inline bool isLogin(const CommandBase* command) { return command->getCommand() == "login"; }
/// Whether nothing works before this command is answered.
inline bool opensTheWay(const CommandBase* command) { return isLogin(command) || asksForState(command); }
