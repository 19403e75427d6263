#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks what the wishing pool offers.
class SacrificeGetCommand : public DialogCommand, public Query {
public:
    SacrificeGetCommand() : DialogCommand("user.pray.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Wishes for an amount of a resource, for nothing or for gold.
class SacrificeBuyCommand : public DialogCommand {
public:
    SacrificeBuyCommand(int resource, int gold, int num);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};
