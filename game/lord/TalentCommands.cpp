#include "game/lord/TalentCommands.h"

#include "game/models/State.h"

TalentSaveCommand::TalentSaveCommand(TalentController::Levels levels)
    : DialogCommand("talent.save"), m_levels(std::move(levels)) {
    std::string text;
    for (auto [id, level] : m_levels) text += fmt::format("{}{};{}", text.empty() ? "" : "|", id, level);
    putParam("talentData", text);
}

TalentClearCommand::TalentClearCommand(const std::string& goodsUid) : DialogCommand("talent.clear") {
    putParam("goodsUid", goodsUid);
}

void TalentClearCommand::handleSuccess(engine::Dictionary* params) {
    player().readGold(params, "gold");
    talents().endReset();
}
