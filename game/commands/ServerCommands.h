#pragma once

#include "game/net/CommandBase.h"

/// Asks which kingdoms there are, for the map. "serverListBack" tells everybody.
class GetAllServerListCommand : public CommandBase {
public:
    GetAllServerListCommand() : CommandBase("cross.server.ls") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks where this device plays, and logs in there.
class GetServerListCommand : public CommandBase {
public:
    GetServerListCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks which packs of pictures and sounds there are.
class DRConfigCommand : public CommandBase {
public:
    DRConfigCommand();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// A command that a script sends. Its answer goes back to the scripts, with what they have noted on it.
class LuaCommand : public CommandBase {
public:
    explicit LuaCommand(std::string_view name, engine::Dictionary* notes = nullptr);

    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleReply(engine::Dictionary* params) override;

private:
    CCSafeObject<engine::Dictionary> m_notes;
};

/// Looks for a monster near the player who shakes the device.
class QoShakeCmd : public CommandBase {
public:
    QoShakeCmd();

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
