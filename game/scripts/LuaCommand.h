#pragma once

#include "game/net/CommandBase.h"

/// A command that a script sends. Its answer goes back to the scripts, with what they have noted on it.
class LuaCommand : public CommandBase {
public:
    explicit LuaCommand(std::string_view name, engine::Dictionary* notes = nullptr);

    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override { handOver(params); }
    void handleRefusal(engine::Dictionary* params) override { handOver(params); }

private:
    void handOver(engine::Dictionary* params);

    CCSafeObject<engine::Dictionary> m_notes;
};
