#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Node.h"

#include <string_view>

enum class FlyHintType : int;

/// Runs the game's scripts and what they show.
class LuaController : public engine::Object {
public:
    static LuaController* getInstance();

    /// Learns from the answer to "login" which scripts the server offers.
    void readLoginReply(const engine::Dictionary* params);
    /// Hands the answer to a script's command back to the scripts.
    void backCMD(std::string_view command, engine::Dictionary* params);
    /// Where notices of the chat pass by; they have the tag 99999.
    engine::Node* getChatNoticeContainer();
    /// Announces that the servers go down, until a moment in server milliseconds.
    void addSystemUpdate(double until, bool show, std::string_view text, FlyHintType type, std::string_view icon);
};
