#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

/// Asks how far the player's research is, and the alliance's.
class ScienceDataInitCommand : public CommandBase, public Query {
public:
    ScienceDataInitCommand() : CommandBase("science.data.init") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks how far the player's research is, for screens of the academy.
class ScienceDataInitCommand_2 : public CommandBase, public Query {
public:
    ScienceDataInitCommand_2() : CommandBase("science.data.init", CheckType::SameName) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// What all requests about one piece of research have in common.
class ScienceCommand : public CommandBase {
protected:
    ScienceCommand(std::string_view name, int researchId, RefusalNotice notice);

    int m_researchId;
};

/// Begins the next level of a piece of research. `gold` is the most that the player pays for missing resources.
class ScienceResearchCommand : public ScienceCommand {
public:
    ScienceResearchCommand(int researchId, int gold);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Buys the next level of a piece of research.
class ScienceDirectlyCommand : public ScienceCommand {
public:
    explicit ScienceDirectlyCommand(int researchId) : ScienceCommand("science.directly", researchId, RefusalNotice::Dialog) {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects the level whose time is up.
class ScienceResearchFinishCommand : public ScienceCommand {
public:
    ScienceResearchFinishCommand(int researchId, const std::string& queueUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Buys the rest of the time that a piece of research takes.
class ScienceInstantFinishCommand : public ScienceCommand {
public:
    explicit ScienceInstantFinishCommand(int researchId) : ScienceCommand("science.cd.clear", researchId, RefusalNotice::None) {}
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};
