#include "game/lord/TalentCommands.h"

#include "game/models/State.h"

TalentSaveCommand::TalentSaveCommand(TalentController::Levels levels) : CommandBase("talent.save"), m_levels(std::move(levels)) {
    std::string text;
    for (auto [id, level] : m_levels) text += fmt::format("{}{};{}", text.empty() ? "" : "|", id, level);
    putParam("talentData", text);
    setRefusalNotice(RefusalNotice::Dialog);
}

TalentClearCommand::TalentClearCommand(const std::string& goodsUid) : CommandBase("talent.clear") {
    putParam("goodsUid", goodsUid);
    setRefusalNotice(RefusalNotice::Dialog);
}

void TalentClearCommand::handleSuccess(engine::Dictionary* params) {
    player().readGold(params, "gold");
    talents().endReset();
}
