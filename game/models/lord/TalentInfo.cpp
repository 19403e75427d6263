/*
 * Reads a talent from its row of the data table, and compares what it needs with the talents that
 * the lord has learned.
 */
#include "game/models/lord/TalentInfo.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/lord/TalentController.h"
#include "game/models/Fields.h"

#include <algorithm>

using namespace engine;

TalentInfo::TalentInfo(const Dictionary* item) {
    readAll(item, {{"id", id}, {"levelmax", levelMax}, {"effect", effect}, {"open", open}, {"relation", relation}});
    // The place is set only when "site" can be read as two numbers; otherwise both stay 0.
    if (auto site = fieldsIn<int, int>(item->text("site"), ",", rows::OrMore)) std::tie(posX, posY) = *site;
    values = numbersIn<int>(item->text("value"), ";");
}

bool TalentInfo::isLock() const {
    return std::ranges::all_of(rowsIn<int, int>(open, "|;", rows::OrMore), [](auto& requirement) {
        auto [id, level] = requirement;
        auto* needed = talents().getInfoById(id);
        // A talent that can't be found counts as level 0. For "7;3|8;1", talent 7 at level 3 and
        // an unknown 8 give false, since 0 is less than 1.
        return (needed ? needed->level : 0) >= level;
    });
}
