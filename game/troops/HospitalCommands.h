#pragma once

#include "game/net/BannerCommand.h"
#include "game/troops/ArmyController.h"

/// What all requests to the hospital have in common.
class TreatCommand : public BannerCommand {
protected:
    explicit TreatCommand(std::string_view name, const SoldierCounts& wounded = {});
};

/// Has the hospital's queue heal wounded. `isBuyRes` lets gold pay for the resources that the player lacks.
class TreatStartCommand : public TreatCommand {
public:
    TreatStartCommand(const SoldierCounts& wounded, bool isBuyRes);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    SoldierCounts m_wounded;
};

/// Heals wounded at once, for gold.
class TreatStartUseGoldCommand : public TreatCommand {
public:
    explicit TreatStartUseGoldCommand(const SoldierCounts& wounded) : TreatCommand("hospital.cd", wounded) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes those whom the queue has healed back into the army. The game asks for it by itself, and is refused when they are there
/// already: that is no news for the player.
class TreatEndCommand : public TreatCommand {
public:
    explicit TreatEndCommand(const std::string& queueUuid) : TreatCommand("hospital.cure.done") {
        putParam("uuid", queueUuid);
        setRefusalNotice(RefusalNotice::None);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
class TreatCancelCommand : public TreatCommand {
public:
    TreatCancelCommand() : TreatCommand("hospital.cancel") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
