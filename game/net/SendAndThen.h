#pragma once

#include "game/net/CommandBase.h"

/// Sends a new command, with a wheel over a node, or over the whole screen, until it has ended.
inline void sendAndWait(CommandBase* command, engine::Node* node = nullptr) {
    command->waitOver(node);
    command->sendAndRelease();
}

/// What a command calls at its end: a method of `target`, or a function on its behalf, such as `[this](NetResult* result) { … }`.
template <class Target, class Hear>
engine::Callback* hearing(Target* target, Hear hear) {
    if constexpr (std::is_member_function_pointer_v<Hear>) return engine::Callback::create(target, hear);
    else return engine::Callback::create(target, [hear](engine::Object* result) { hear(static_cast<NetResult*>(result)); });
}

/// Sends a new command. `target` hears by a method or a function of its own how it has ended, well or not, and is kept until
/// then.
template <class Target, class Hear>
void sendAndHear(CommandBase* command, Target* target, Hear onEnd) {
    command->setCallback(hearing(target, onEnd));
    command->sendAndRelease();
}

/// Sends a new command. `target` hears only that the server has agreed, and is kept until then.
template <class Target, class Hear>
void sendAndThen(CommandBase* command, Target* target, Hear onSuccess) {
    command->setSuccessCallback(hearing(target, onSuccess));
    command->sendAndRelease();
}

/// Sends a new command with a wheel over a node. `target` hears only that the server has agreed.
template <class Target, class Method>
void sendAndWait(CommandBase* command, engine::Node* node, Target* target, Method onSuccess) {
    command->waitOver(node);
    sendAndThen(command, target, onSuccess);
}

/// Sends a new command with a wheel over the whole screen. `target` hears only that the server has agreed.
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
