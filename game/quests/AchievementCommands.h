#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Asks for the player's achievements.
class AchieveGetCommand : public DialogCommand, public Query {
public:
    AchieveGetCommand() : DialogCommand("achieve.ls") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Asks for the player's medals.
class MedalInitCommand : public DialogCommand, public Query {
public:
    MedalInitCommand() : DialogCommand("medal.list") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says that the player has looked at his achievements.
class AchieveFindCmd : public CommandBase, public Query {
public:
    AchieveFindCmd() : CommandBase("achieve.find") {}
};

/// Says which medal the player wears.
class MedalSaveCommand : public DialogCommand {
public:
    explicit MedalSaveCommand(const std::string& medalId) : DialogCommand("medal.save") { putParam("medal", medalId); }
};

/// Claims an achievement that is reached.
class AchieveGetRewardCommand : public DialogCommand {
public:
    explicit AchieveGetRewardCommand(const std::string& id) : DialogCommand("achieve.reward") { putParam("id", id); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Takes an achievement on.
class AchieveReceiveCommand : public DialogCommand {
public:
    explicit AchieveReceiveCommand(const std::string& id) : DialogCommand("achieve.receive") { putParam("id", id); }
};
