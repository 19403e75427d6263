#pragma once

#include "game/net/CommandBase.h"

/// Asks for the player's achievements.
class AchieveGetCommand : public CommandBase {
public:
    AchieveGetCommand() : CommandBase("achieve.ls") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the player's medals.
class MedalInitCommand : public CommandBase {
public:
    MedalInitCommand() : CommandBase("medal.list") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says that the player has looked at his achievements.
class AchieveFindCmd : public CommandBase {
public:
    AchieveFindCmd() : CommandBase("achieve.find") {}
};

/// Says which medal the player wears.
class MedalSaveCommand : public CommandBase {
public:
    explicit MedalSaveCommand(const std::string& medalId) : CommandBase("medal.save") { putParam("medal", medalId); }
};

/// Claims an achievement that is reached.
class AchieveGetRewardCommand : public CommandBase {
public:
    explicit AchieveGetRewardCommand(const std::string& id) : CommandBase("achieve.reward") {
        putParam("id", id);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Takes an achievement on.
class AchieveReceiveCommand : public CommandBase {
public:
    explicit AchieveReceiveCommand(const std::string& id) : CommandBase("achieve.receive") {
        putParam("id", id);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};
