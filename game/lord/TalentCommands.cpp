/*
 * Packs talents into requests and passes the outcome to TalentController, which owns the levels
 * and points. A save keeps its own copy of the levels, so that success confirms exactly what was
 * sent.
 */
#include "game/lord/TalentCommands.h"

#include "game/base/text/Joined.h"
#include "game/models/State.h"

TalentSaveCommand::TalentSaveCommand(TalentController::Levels levels)
    : DialogCommand("talent.save"), m_levels(std::move(levels)) {
    std::vector<std::string> entries;
    // Reads the member, as the parameter has been moved from. Talent 3 at level 2 and talent 7 at
    // level 1 give "3;2|7;1".
    for (auto [id, level] : m_levels) entries.push_back(fmt::format("{};{}", id, level));
    putParam("talentData", joined(entries, "|"));
}

TalentClearCommand::TalentClearCommand(const std::string& goodsUid) : DialogCommand("talent.clear") {
    putParam("goodsUid", goodsUid);
}

void TalentClearCommand::handleSuccess(engine::Dictionary* params) {
    player().readGold(params, "gold");
    talents().endReset();
}
