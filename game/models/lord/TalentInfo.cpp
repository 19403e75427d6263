#include "game/models/lord/TalentInfo.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/lord/TalentController.h"
#include "game/models/Fields.h"

#include <algorithm>

using namespace engine;

TalentInfo::TalentInfo(const Dictionary* item) {
    readAll(item, {{"id", id}, {"levelmax", levelMax}, {"effect", effect}, {"open", open}, {"relation", relation}});
    if (auto site = CCCommonUtils::splitString(item->text("site"), ","); site.size() >= 2) {
        posX = intOf(site[0]);
        posY = intOf(site[1]);
    }
    values = numbersIn<int>(item->text("value"), ";");
}

bool TalentInfo::isLock() const {
    return std::ranges::all_of(CCCommonUtils::splitString(open, "|"), [](auto& requirement) {
        auto parts = CCCommonUtils::splitString(requirement, ";");
        if (parts.size() < 2) return true;
        auto* needed = talents().getInfoById(intOf(parts[0]));
        return (needed ? needed->level : 0) >= integerOf(parts[1]);
    });
}
