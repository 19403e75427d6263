// Nothing in the game calls these: no screen shows these talents. What players read of as talents are the skills of their lord.

#include "game/base/News.h"
#include "game/lord/News.h"
#include "game/lord/TalentCommands.h"
#include "game/lord/TalentController.h"

using namespace engine;

void TalentController::updateTalentLevel(int id) {
    auto* talent = getInfoById(id);
    if (!talent || talent->level >= talent->levelMax || freePoints <= 0) return;
    ++talent->level;
    --freePoints;
    post(News::talentChanged, boxed(id));
}

void TalentController::saveTalentData() { (new TalentSaveCommand(learned()))->sendAndRelease(); }

/// Notes what was saved. What the player has raised since stays, and what an earlier failure took back returns.
void TalentController::endSave(const Levels& levels) {
    m_saved = levels;
    auto merged = learned();
    for (auto [id, level] : levels) merged[id] = std::max(merged[id], level);
    if (merged != learned()) changeTo(merged);
}

void TalentController::takeBackUnsaved() { changeTo(m_saved); }

void TalentController::reSetTalentData(const std::string& goodsUid) { (new TalentClearCommand(goodsUid))->sendAndRelease(); }

void TalentController::endReset() {
    m_saved.clear();
    changeTo({});
}

void TalentController::changeTo(Levels levels) {
    for (auto& [id, talent] : talents)
        if (std::exchange(talent.level, levels[id]) != levels[id]) post(News::talentChanged, boxed(id));
    makeEndowment();
    post(News::talentChanged);
}
