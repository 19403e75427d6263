/*
 * Fills the shared soldier list for the throne room: the title names the building with its level,
 * and the grid gets the types at home. The base class asks listedTypes again whenever it redraws
 * the grid.
 */
#include "game/troops/overview/RoomArmyMain.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/HighestLevels.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"
#include "game/troops/overview/ArmySummary.h"

bool RoomArmyMain::init(int buildingKey) {
    if (!SoldierListView::init("Soldiers_show.csb", RoomArmyMainItem::Purpose::Overview)) return false;
    auto& building = city().getFunbuildById(buildingKey);
    bool isHighest = building.level >= highestBuildingLevel();
    setTitleName(textFor(building.name) + " " +
                 (isHighest ? levelText("") + textFor(Text::maximumLevel) : levelText(building.level)));
    return true;
}

void RoomArmyMain::bindLayout(engine::LayoutBinder& layout) {
    // The base binds its own list and labels here, which its drawing methods write to.
    SoldierListView::bindLayout(layout);
    bindFormationButtons(layout, this);
}

std::vector<std::string> RoomArmyMain::listedTypes() const {
    constexpr int lastLine = 5;
    std::vector<std::string> ids;
    // Types with none at home, forts and positions above 5 are left out; position 5 itself still
    // counts.
    for (auto& [id, type] : state().armyList)
        if (type.free > 0 && type.isArmy && type.position <= lastLine) ids.push_back(id);
    sortByUnlockLevel(ids);
    return ids;
}
