/*
 * Puts a building's name and level together as a title and has a child node hand it to the HUD.
 * The node holds just the key, so the building is looked up anew whenever the title is written.
 */
#include "game/buildings/BuildingTitle.h"

#include "engine/scene/Node.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/text/FigureTexts.h"
#include "game/buildings/BuildingWork.h"
#include "game/common/HighestLevels.h"
#include "game/hud/UIComponent.h"
#include "game/texts/Hud.h"

namespace {

/// Names the view that it is a part of.
class TitleKeeper : public engine::Node {
public:
    explicit TitleKeeper(int buildingKey) : m_buildingKey(buildingKey) { fillBy(this, &TitleKeeper::showTitle); }

private:
    void showTitle() { hud().setPopupTitleName(titleOfBuilding(m_buildingKey)); }

    int m_buildingKey;
};

}  // namespace

std::string textOfBuildingLevel(int level) {
    // The mark is added from the highest level on, so a level beyond it is marked too.
    return levelText(level) + (level >= highestBuildingLevel() ? " " + textFor(Text::maximumLevel) : "");
}

std::string titleOfBuilding(int buildingKey) {
    auto* building = BuildingWork::findAnywhere(buildingKey);
    return building ? textFor(building->name) + " " + textOfBuildingLevel(building->level) : "";
}

void setTitleOfBuilding(engine::Node* view, int buildingKey) { view->addChild(engine::make<TitleKeeper>(buildingKey)); }
