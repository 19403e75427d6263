#pragma once

#include "game/net/DialogCommand.h"

// Nothing in the game uses this class.
class GeneralLevelUpCommand : public CommandBase {
public:
    GeneralLevelUpCommand() : CommandBase("g.lv.up") {}
};

// Nothing in the game uses this class.
class GeneralRecruitCommand : public CommandBase {
public:
    GeneralRecruitCommand() : CommandBase("general.recruit") {}
};

// Nothing in the game uses this class.
/// Picks one of the generals who were drawn by lot.
class GamblePickCommand : public CommandBase {
public:
    GamblePickCommand() : CommandBase("general.pick") {}
};

/// Dismisses a general.
class GeneralFireCommand : public DialogCommand {
public:
    explicit GeneralFireCommand(const std::string& generalUid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes one of the abilities that a general is offered, by its place among them.
class GeneralAbilityChooseCommand : public DialogCommand {
public:
    GeneralAbilityChooseCommand(const std::string& generalUid, int index);
};

// Nothing in the game uses this class.
/// Has a general offered other abilities, instead of the one at an index unless that is -1.
class GeneralAbilityResetCommand : public DialogCommand {
public:
    explicit GeneralAbilityResetCommand(const std::string& generalUid, int index = -1, const std::string& reset = {});

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Saves the levels of one tree, by skill. The skill that is named as just raised is taken back when that fails.
class GeneralSkillSaveCommand : public DialogCommand {
public:
    GeneralSkillSaveCommand(const std::string& generalUid, const std::string& abilityId, engine::Dictionary* levels,
                            const std::string& raisedSkillId = {});

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_raisedSkillId;
};

/// Frees the points of all three trees, for an item or else for gold. Its sender hears of it while the old levels still stand.
class GeneralSkillResetCommand : public DialogCommand {
public:
    GeneralSkillResetCommand(const std::string& generalUid, const std::string& itemUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Uses one of the lord's active skills, which then has to cool down.
class UseSkillCommand : public DialogCommand {
public:
    UseSkillCommand(const std::string& skillId, const std::string& generalUid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
