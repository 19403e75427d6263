#pragma once

#include "game/lord/TalentController.h"
#include "game/net/DialogCommand.h"

/// Saves the levels of all talents that have one.
class TalentSaveCommand : public DialogCommand {
public:
    explicit TalentSaveCommand(TalentController::Levels levels);

protected:
    void handleSuccess(engine::Dictionary*) override { talents().endSave(m_levels); }
    void handleFailure() override { talents().takeBackUnsaved(); }

private:
    TalentController::Levels m_levels;
};

/// Frees all talent points, for an item.
class TalentClearCommand : public DialogCommand {
public:
    explicit TalentClearCommand(const std::string& goodsUid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
