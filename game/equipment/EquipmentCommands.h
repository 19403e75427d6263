#pragma once

#include "game/net/CommandBase.h"

/// Collects what a forge or a workshop has made.
class HavestEquipCommand : public CommandBase {
public:
    explicit HavestEquipCommand(const std::string& queueUuid) : CommandBase("equip.q.finish") { putParam("qUUID", queueUuid); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
