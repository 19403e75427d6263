#pragma once

#include "game/net/CommandBase.h"

/// Sends a new command, with a wheel over a node, or over the whole screen, until it has ended.
inline void sendAndWait(CommandBase* command, engine::Node* node = nullptr) {
    command->waitOver(node);
    command->sendAndRelease();
}

/// Sends a new command. When the server has agreed, `target` hears the result by a method or a function of its own, and is kept
/// until then.
template <class Target, class Method>
void sendAndThen(CommandBase* command, Target* target, Method onSuccess) {
    command->setSuccessCallback(engine::Callback::create(target, onSuccess));
    command->sendAndRelease();
}

/// As `sendAndThen`, with a wheel over a node.
template <class Target, class Method>
void sendAndWait(CommandBase* command, engine::Node* node, Target* target, Method onSuccess) {
    command->waitOver(node);
    sendAndThen(command, target, onSuccess);
}

/// As `sendAndThen`, with a wheel over the whole screen.
template <class Target, class Method>
void sendAndWait(CommandBase* command, Target* target, Method onSuccess) {
    sendAndWait(command, nullptr, target, onSuccess);
}

/// Sends a new command for what counts as done already. If it fails, the game asks the server how things really are.
void sendOrDoubt(CommandBase* command);

/// Sends a new command, and gives what the server has granted to a function that holds all it needs by value.
inline void sendAndThen(CommandBase* command, std::function<void(engine::Dictionary* params)> onSuccess) {
    command->setSuccessCallback(engine::Callback::create(
        nullptr, [onSuccess](engine::Object* result) { onSuccess(static_cast<NetResult*>(result)->getParams()); }));
    command->sendAndRelease();
}
