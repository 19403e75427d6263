/*
 * Builds the talents from the data table, then lays the player's levels over them and derives the
 * free points. m_saved holds the levels as the server last told them, apart from those in talents.
 * The points depend on the player's level and on the talents, so both must be set before
 * makeEndowment runs.
 */
#include "game/lord/TalentController.h"

#include "game/base/Lists.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/lord/LordLevels.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

TalentController* TalentController::getInstance() { return PlayerObjects::get<TalentController>(); }

TalentController::TalentController() {
    for (auto& [id, item] : *groupFor("endowment")) talents[intOf(id)] = TalentInfo(CCCommonUtils::castDict(item));
}

void TalentController::initController(const Dictionary* data) {
    // Cleared first, because a talent that the data does not list would otherwise keep its old
    // level.
    for (auto& [id, talent] : talents) talent.level = 0;
    for (auto* entry : recordsOf(data->array("talent")))
        if (auto* talent = getInfoById(entry->integer("id"))) readAll(entry, {{"level", small(talent->level)}});
    m_saved = learned();
    makeEndowment();
}

void TalentController::makeEndowment() {
    // Counted from scratch each time, so repeated calls do no harm: 10 points granted and talents
    // at levels 3 and 4 leave 3 free.
    freePoints = totalPoints = LordLevels::pointsAt(player().level);
    for (auto& [id, talent] : talents) freePoints -= talent.level;
}

TalentInfo* TalentController::getInfoById(int id) { return findIn(talents, id); }

float TalentController::getValueByEffect(int effect) const {
    float sum = 0;
    // Level 2 takes the second value, and a level beyond the list takes the last: level 5 with 3
    // values reads index 2. Level 0 and empty lists are ruled out first, as subtracting 1 would
    // wrap around.
    for (auto& [id, talent] : talents)
        if (talent.effect == effect && talent.level > 0 && !talent.values.empty())
            sum += float(talent.values[std::min(size_t(talent.level), talent.values.size()) - 1]);
    return sum;
}

TalentController::Levels TalentController::learned() const {
    Levels levels;
    for (auto& [id, talent] : talents)
        if (talent.level > 0) levels[id] = talent.level;
    return levels;
}
