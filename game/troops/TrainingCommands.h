#pragma once

#include "game/net/BannerCommand.h"

/// What all requests about one type of soldier or fort have in common.
class UnitCommand : public BannerCommand {
protected:
    UnitCommand(std::string_view name, const std::string& id);
    UnitCommand(std::string_view name, const std::string& id, int count);

    std::string m_id;
};

/// Trains soldiers, who are there at once. `buysMissing` lets gold pay for what the player lacks.
class TrainSoldierWithCommand : public UnitCommand {
public:
    TrainSoldierWithCommand(const std::string& id, int count, bool buysMissing);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

// Nothing in the game uses this class.
/// Trains soldiers in a queue.
class TrainSoldierCommand : public UnitCommand {
public:
    TrainSoldierCommand(const std::string& id, int count) : UnitCommand("army.add", id, count) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects the soldiers that a queue has trained.
class TrainSoldiertimeCommand : public UnitCommand {
public:
    TrainSoldiertimeCommand(const std::string& id, const std::string& queueUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

// Nothing in the game uses this class.
class ArmyCancelCommand : public UnitCommand {
public:
    explicit ArmyCancelCommand(const std::string& id) : UnitCommand("army.cancel", id) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Promotes soldiers to a higher rank of their line.
class TrainSoldierAdvanceCommand : public BannerCommand {
public:
    TrainSoldierAdvanceCommand(bool useGold, const std::string& oldId, const std::string& newId, int count);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_oldId, m_newId;
};

/// Makes a type of soldier one step stronger, for stone. Shares its name with `TrainSoldierCommand`.
class SoldierStrengthenCommand : public UnitCommand {
public:
    explicit SoldierStrengthenCommand(const std::string& id) : UnitCommand("army.add", id) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Dismisses ("fires") soldiers or wounded, or tears forts down.
class fireandcomman : public UnitCommand {
public:
    static constexpr auto soldiers = "army.fire", forts = "fort.destory", wounded = "hospital.fire";

    fireandcomman(std::string_view name, const std::string& id, int count) : UnitCommand(name, id, count) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Has a queue build forts.
class FortStartCommand : public UnitCommand {
public:
    FortStartCommand(const std::string& id, int count, bool buysMissing);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Has a queue build forts, for the buttons that show a price in gold.
class FortStartUseGoldCommand : public UnitCommand {
public:
    FortStartUseGoldCommand(const std::string& id, int count, bool buysMissing);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects the forts that a queue has built.
class FortEndCommand : public UnitCommand {
public:
    FortEndCommand(const std::string& id, const std::string& queueUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

// Nothing in the game uses this class.
/// Tears forts down, and hears only what comes back of their price.
class FortDismissCommand : public UnitCommand {
public:
    FortDismissCommand(const std::string& id, int count) : UnitCommand(fireandcomman::forts, id, count) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
class FortCancelCommand : public UnitCommand {
public:
    explicit FortCancelCommand(const std::string& id) : UnitCommand("fort.cancel", id) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
