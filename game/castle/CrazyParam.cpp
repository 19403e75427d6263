#include "game/castle/CrazyParam.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"
#include "game/castle/GameConfig.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

/// The rows of one of the city's tables; none, with a line in the log, when it can't be read.
Array* readTable(std::string_view name, std::string_view step) {
    auto path = fmt::format("table/{}.json", name);
    auto* rows = dynamic_cast<Array*>(parseJson(Files::shared().read(path).value_or("")));
    if (rows) return rows;
    logError("crazy CastleLayer {} parse error: {}", step, path);
    return Array::create();
}

/// A price such as "0-1000;3-500": the amount of each type of resource.
std::array<int, 20> costOf(const std::string& text) {
    std::array<int, 20> cost{};
    for (auto [type, amount] : rowsIn<int, int>(text, ";-"))
        if (type >= 0 && type < std::ssize(cost)) cost[size_t(type)] = amount;
    return cost;
}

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
    auto* common = readTable("common", "initItemTable")->dictionary(0);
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

std::vector<_MAKE_LEVEL_INFO> CrazyParam::getItemVecByBuildID(int buildingType) const {
    std::vector<_MAKE_LEVEL_INFO> items;
    for (auto* row : recordsOf(readTable("magicItem", "initSkillTable"))) {
        if (row->integer("BuildingID") != buildingType) continue;
        items.push_back({.itemId = row->integer("ItemID"),
                         .buildingType = buildingType,
                         .unlockLevel = row->integer("UnlockLv"),
                         .makingTime = row->integer("CostTime"),
                         .itemKind = row->integer("Itemtype"),
                         .cost = costOf(row->text("Cost"))});
    }
    return items;
}

void CrazyParam::readMakeTable(std::vector<_MAKE_LEVEL_INFO>& items, int buildingType) const {
    if (items.empty()) items = getItemVecByBuildID(buildingType);
}

int CrazyParam::woodForSaleOf(int itemId) const {
    constexpr int percentBack = 80;  // of the wood that has gone into it
    auto recipes = getItemVecByBuildID(BuildingType::Forge);
    auto recipe = std::ranges::find(recipes, itemId, &_MAKE_LEVEL_INFO::itemId);
    return recipe == recipes.end() ? 0 : recipe->cost[Resource::Wood] * percentBack / 100;
}

std::vector<_MAKE_LEVEL_INFO> CrazyParam::getAllNextLVCanLockItems(int buildingType, int buildingKey) const {
    auto* building = findIn(state().imperialInfo, buildingKey);
    if (!building) return {};
    auto items = getItemVecByBuildID(buildingType);
    std::erase_if(items, [&](auto& item) { return item.unlockLevel <= building->level; });
    auto next = std::ranges::min_element(items, {}, &_MAKE_LEVEL_INFO::unlockLevel);
    if (next == items.end()) return {};
    std::erase_if(items, [level = next->unlockLevel](auto& item) { return item.unlockLevel != level; });
    return items;
}

std::string CrazyParam::getPicNameByType(int buildingType) const {
    auto* item = itemFor(buildingType);
    return item->empty() ? "emptyRoom.png" : item->text("pic") + ".png";
}

std::string CrazyParam::roomPictureOf(int buildingType) const {
    return buildingType == BuildingType::Main ? "room_wangzuo001.png" : getPicNameByType(buildingType);
}

std::string CrazyParam::housePictureOf(int buildingType) {
    return fmt::format("{}_{}.png", itemFor(buildingType)->text("pic"), state().cityStyle);
}

int CrazyParam::getRoomLevelByType(int buildingType) const {
    for (auto& [key, building] : state().imperialInfo)
        if (building.type == buildingType) return building.level;
    return 0;
}

SkeletonAnimation* CrazyParam::creatNewSpine(int buildingType) const {
    auto* item = itemFor(buildingType);
    std::string figure = item->text("spine");
    if (figure.empty()) {
        item = itemFor(int(BuildingType::Main));  // the throne room's scale fits the common figures, too
        figure = commonFigureOf(buildingType);
    }
    auto* worker = GameConfig::createSpine("spine/" + figure);
    if (worker) worker->setScale(float(item->number("spineScale")));
    return worker;
}

// Nothing in the game calls these.

void CrazyParam::getCastleExpByLevel(std::vector<_CASTLE_EXP_STRUCT>& pictures) const {
    for (auto* row : recordsOf(readTable("mainRoom", "initRoom")))
        pictures.push_back({"castle/" + row->text("image") + ".png", row->integer("level")});
}

Sprite* CrazyParam::getSpriteByType(int buildingType) const { return CCLoadSprite::createSprite(getPicNameByType(buildingType)); }

void CrazyParam::sprAddGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(true);
}

void CrazyParam::sprRemoveGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(false);
}
