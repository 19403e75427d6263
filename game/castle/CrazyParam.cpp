/*
 * Answers what a building's room looks like, who works in it and what level it has, from the data
 * rows that `rowFor` finds and the player's own buildings. The first `getInstance` builds the one
 * object, which reads its settings and starts the countdown of the city's bonuses. Where a row or
 * a figure is lacking, common pictures and figures step in.
 */
#include "game/castle/CrazyParam.h"

#include "engine/scene/Scheduler.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/castle/CityTable.h"
#include "game/castle/GameConfig.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// Who is in a room for which the data table names nobody: a spider where it is empty.
const char* commonFigureOf(int buildingType) {
    switch (buildingType) {
        case RoomOccupant::nothing: return "zhizhu";
        case BuildingType::Tavern: return "jiuguan";
        default: return "tiejiang";
    }
}

}  // namespace

CrazyParam* CrazyParam::getInstance() {
    static auto* param = new CrazyParam;
    return param;
}

CrazyParam::CrazyParam() {
    auto* common = readCityTable("common", "initItemTable")->dictionary(0);
    // The camera's position changes sign on the way: 300 in the table becomes -300.
    settings = {.idleTime = common->integer("idleTime"),
                .idleShowTime = common->integer("idleShowTime"),
                .idleShowDelta = common->integer("idleShowDelta"),
                .initBuildPoint = common->integer("initBuildPoint"),
                .dialogDisappearTime = common->integer("dialogDisappearTime"),
                .initCameraPosX = -float(common->integer("initCameraPosX")),
                .initCameraPosY = -float(common->integer("initCameraPosY")),
                .initCameraScale = float(common->number("initCameraScale"))};
    Scheduler::shared().schedule(this, &CrazyParam::updateCityBuff);
}

std::string CrazyParam::getPicNameByType(int buildingType) const {
    auto* item = rowFor(buildingType);
    // Only an empty row leads to the fixed picture. The `pic` of a row comes without its ending.
    return item->empty() ? "emptyRoom.png" : item->text("pic") + ".png";
}

std::string CrazyParam::roomPictureOf(int buildingType) const {
    return buildingType == BuildingType::Main ? "room_wangzuo001.png" : getPicNameByType(buildingType);
}

std::string CrazyParam::housePictureOf(int buildingType) {
    // A `pic` of "house" in style 2 gives "house_2.png".
    return fmt::format("{}_{}.png", rowFor(buildingType)->text("pic"), state().cityStyle);
}

int CrazyParam::getRoomLevelByType(int buildingType) const {
    // The first match in the order of `imperialInfo` counts, even if a later one has a higher
    // level.
    for (auto& [key, building] : state().imperialInfo)
        if (building.type == buildingType) return building.level;
    return 0;
}

SkeletonAnimation* CrazyParam::creatNewSpine(int buildingType) const {
    auto* item = rowFor(buildingType);
    std::string figure = item->text("spine");
    // Figure and row change together, so that the scale below comes from the row of `Main`: a
    // tavern that names no figure gets "jiuguan" at that scale.
    if (figure.empty()) {
        item = rowFor(int(BuildingType::Main));  // the throne room's scale fits the common figures, too
        figure = commonFigureOf(buildingType);
    }
    // `createSpine` adds ".atlas" and ".json" to this path.
    auto* worker = GameConfig::createSpine("spine/" + figure);
    if (worker) worker->setScale(float(item->number("spineScale")));
    return worker;
}

// Nothing in the game calls these.

void CrazyParam::getCastleExpByLevel(std::vector<_CASTLE_EXP_STRUCT>& pictures) const {
    // Rows are added to what the list already holds; it isn't emptied first.
    for (auto* row : recordsOf(readCityTable("mainRoom", "initRoom")))
        pictures.push_back({"castle/" + row->text("image") + ".png", row->integer("level")});
}

Sprite* CrazyParam::getSpriteByType(int buildingType) const { return CCLoadSprite::createSprite(getPicNameByType(buildingType)); }

void CrazyParam::sprAddGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(true);
}

void CrazyParam::sprRemoveGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(false);
}
