#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/MapUpdates.h"

#include <set>

using namespace engine;

namespace {

constexpr int soldierSheets[] = {200, 201, 202, 203};  // one for each kind of soldier

/// One hint tells of all soldiers that a level of the barracks opens. It would hide what the tutorial points at, and that
/// introduces the first of them itself.
void tellOfNewSoldiers(int level) {
    if (GuideController::share()->isInTutorial()) return;
    std::vector<std::string> icons, titles, texts;
    for (auto& [id, army] : state().armyList) {
        if (!army.isArmy || army.building % 100 != level || army.getTypeSpecial() != "0") continue;
        icons.push_back(army.getIcon());
        titles.push_back(textFor(Text::newSoldiers));
        texts.push_back(textFor(Text::youCanTrain) + "  " + army.getName());
    }
    if (icons.empty()) return;
    CCCommonUtils::flyHint(joined(icons, ";"), joined(titles, ";"), joined(texts, ";"));
}

/// Whether a type of building has waited for this level of the castle alone.
bool opensWith(int castleLevel, int type) {
    bool hasWaited = false;
    for (auto& need : FunBuildInfo(itemFor(type)).neededBuildings()) {
        if (need.id == BuildingType::Main && need.amount == castleLevel) hasWaited = true;
        else if (need.id == BuildingType::Main || city().getMaxLvByType(need.id) < need.amount) return false;
    }
    return hasWaited;
}

/// All that the castle's rooms can hold.
std::set<int> typesOfRooms() {
    std::set<int> types;
    for (int pos = 0; pos < FunBuildInfo::firstVillagePos; ++pos)
        for (auto& type : CCCommonUtils::splitString(city().getBuildByPos(pos), ";")) types.insert(intOf(type));
    return types;
}

void tellOfNewBuildings(int castleLevel) {
    for (int type : typesOfRooms()) {
        if (city().getBuildNumByType(type) > 0 || !opensWith(castleLevel, type)) continue;
        auto name = textFor(Text::youCanBuild) + "  " + CCCommonUtils::getNameById(std::to_string(type));
        CCCommonUtils::flyHint("icon_kuang_gantan.png", textFor(Text::newBuilding), name);
    }
}

}  // namespace

void QueueController::showHintByType(int buildingKey, int levelOffset) {
    for (int sheet : soldierSheets) CCLoadSprite::doResourceByCommonIndex(sheet, true);
    auto* building = city().find(buildingKey);
    if (!building) return;
    int level = building->level + levelOffset;
    auto text = textFor(Text::productIsReady, textFor(building->name), " " + levelText(level) + " ");
    CCCommonUtils::flyHint("icon_huicheng.png", "", text);
    post("msg_refreash_build_upgrade");
    switch (FunBuildController::typeOfKey(buildingKey)) {
        case BuildingType::Village: refetchMap(); break;
        case BuildingType::Barracks: tellOfNewSoldiers(level); break;
        case BuildingType::Main: tellOfNewBuildings(level); break;
    }
    post("msg_build_change");
}
