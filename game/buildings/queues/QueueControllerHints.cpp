/*
 * Shows the player short hints once work on a building is done. `showHintByType` looks the
 * building up by its key, tells of the level reached and then, for the barracks and the main
 * building, of the soldiers or buildings which that level opens. Its two helpers stay silent when
 * the level opens nothing.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/upgrade/Openings.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/MapUpdates.h"

using namespace engine;

namespace {

constexpr int soldierSheets[] = {200, 201, 202, 203};  // one for each kind of soldier

/// Tells in one hint of all soldiers that a level of the barracks opens. Says nothing in the tutorial, which introduces the first
/// of them itself, and points at what the hint would hide.
void tellOfNewSoldiers(int level) {
    if (GuideController::share()->isInTutorial()) return;
    // The three lists grow together, so that the icon, title and text of one soldier share a place
    // in them.
    std::vector<std::string> icons, titles, texts;
    for (auto& [id, army] : state().armyList) {
        // The last two digits of `building` are compared with the level: one that ends in 05
        // passes at level 5, not at 6 or 15.
        if (!army.isArmy || army.building % 100 != level || army.getTypeSpecial() != "0") continue;
        icons.push_back(army.getIcon());
        titles.push_back(textFor(Text::newSoldiers));
        texts.push_back(textFor(Text::youCanTrain) + " " + army.getName());
    }
    if (icons.empty()) return;
    CCCommonUtils::flyHint(joined(icons, ";"), joined(titles, ";"), joined(texts, ";"));
}

void tellOfNewBuildings(int castleLevel) {
    std::vector<std::string> names;
    auto opened = buildingsByOpeningLevel()[castleLevel];
    for (int type : opened) names.push_back(CCCommonUtils::getNameById(std::to_string(type)));
    if (names.empty()) return;
    CCCommonUtils::flyHint("icon_kuang_gantan.png", textFor(Text::newBuilding),
                           textFor(Text::youCanBuild) + " " + joined(names, ", "));
}

}  // namespace

void QueueController::showHintByType(int buildingKey, int levelOffset) {
    for (int sheet : soldierSheets) CCLoadSprite::doResourceByCommonIndex(sheet, true);
    auto* building = city().find(buildingKey);
    // An unknown key ends here without hint or news. `endBuildingWork` passes 0 when there is
    // nothing to tell.
    if (!building) return;
    // With an offset of 1, a record still at level 4 is told of as 5, and 5 also decides what has
    // opened.
    int level = building->level + levelOffset;
    auto text = textFor(Text::productIsReady, textFor(building->name), " " + levelText(level) + " ");
    CCCommonUtils::flyHint("icon_huicheng.png", "", text);
    post(News::buildingsChanged);
    switch (FunBuildController::typeOfKey(buildingKey)) {
        case BuildingType::Village: refetchMap(); break;
        case BuildingType::Barracks: tellOfNewSoldiers(level); break;
        case BuildingType::Main: tellOfNewBuildings(level); break;
    }
    post(News::buildingCompleted);
}
