#include "game/lord/TalentController.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/lord/LordLevels.h"
#include "game/lord/TalentCommands.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

TalentController* TalentController::getInstance() { return PlayerObjects::get<TalentController>(); }

TalentController::TalentController() {
    for (auto& [id, item] : *groupFor("endowment")) talents[intOf(id)] = TalentInfo(CCCommonUtils::castDict(item));
}

void TalentController::initController(const Dictionary* data) {
    for (auto& [id, talent] : talents) talent.level = 0;
    for (auto* entry : recordsOf(data->array("talent")))
        if (auto* talent = getInfoById(entry->integer("id"))) readAll(entry, {{"level", small(talent->level)}});
    m_saved = learned();
    makeEndowment();
}

void TalentController::makeEndowment() {
    freePoints = totalPoints = LordLevels::pointsAt(player().level);
    for (auto& [id, talent] : talents) freePoints -= talent.level;
}

TalentInfo* TalentController::getInfoById(int id) { return findIn(talents, id); }

float TalentController::getValueByEffect(int effect) const {
    float sum = 0;
    for (auto& [id, talent] : talents)
        if (talent.effect == effect && talent.level > 0 && !talent.values.empty())
            sum += float(talent.values[std::min(size_t(talent.level), talent.values.size()) - 1]);
    return sum;
}

void TalentController::updateTalentLevel(int id) {
    auto* talent = getInfoById(id);
    if (!talent || talent->level >= talent->levelMax || freePoints <= 0) return;
    ++talent->level;
    --freePoints;
    post("talentStatusChange", boxed(id));
}

void TalentController::saveTalentData() { (new TalentSaveCommand(learned()))->sendAndRelease(); }

/// What was raised meanwhile stays, and what an earlier failure took back returns.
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

TalentController::Levels TalentController::learned() const {
    Levels levels;
    for (auto& [id, talent] : talents)
        if (talent.level > 0) levels[id] = talent.level;
    return levels;
}

void TalentController::changeTo(Levels levels) {
    for (auto& [id, talent] : talents)
        if (std::exchange(talent.level, levels[id]) != levels[id]) post("talentStatusChange", boxed(id));
    makeEndowment();
    post("talentStatusChange");
}
