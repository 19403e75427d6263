#pragma once

#include "game/net/DialogCommand.h"

/// Begins a trial, see `TrialStart`.
class TrialStartCmd : public DialogCommand {
public:
    explicit TrialStartCmd(int type) : DialogCommand("trial.start") { putParam("type", type); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Attacks the monster.
class TrialAtkCmd : public DialogCommand {
public:
    /// With "ids", the chain of tiles such as "3|7|8", and "gold" for a strong attack.
    explicit TrialAtkCmd(const engine::Dictionary* attack);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Buys more attacks.
class TrialBuyCmd : public DialogCommand {
public:
    TrialBuyCmd() : DialogCommand("trial.buy") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Opens the chest of a beaten monster.
class TrialRwdCmd : public DialogCommand {
public:
    TrialRwdCmd() : DialogCommand("trial.reward") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Ends the trial and takes its reward.
class TrialFinishCmd : public DialogCommand {
public:
    TrialFinishCmd() : DialogCommand("trial.finish") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
