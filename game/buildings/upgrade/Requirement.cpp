/*
 * Answers what a requirement row asks about one need: whether it is met, what the player owns,
 * which building has to grow, and what picture, name and remaining time to show. Nearly every
 * answer is a switch on the kind, because the meaning of id and amount changes with it. Buildings
 * pack type and level into the id, and the private helpers in the header take them apart again.
 * Nothing is cached: each call reads the present state of the city, the tools, the research and
 * the queues.
 */
#include "game/buildings/upgrade/Requirement.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/castle/CrazyParam.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/castle/Requirements.h"

#include <fmt/format.h>

namespace {

const ScienceItemInfo* findResearch(int id) { return findIn(state().scienceInfo.infos, id); }

/// The building that will keep a queue busy which the server has not named yet; null for none.
const FunBuildInfo* findPromised(const Requirement& queue) {
    // The id of a Queue requirement is the place of the waiting building, which is enough to find
    // the work before a queue id is known. Dragon queues have no such fallback.
    return queue.kind == Requirement::Queue ? QueueController::findPromised(queue.id) : nullptr;
}

}  // namespace

Requirement Requirement::ofBuilding(int type, int level, int villagePos) {
    int id = type + level;
    // Levels and places must stay below 1000 to fit their three digits. With a type of 406000,
    // level 3 and place 12, the id is 406003, then 406003012; without a place it stays 406003,
    // which isNamedVillage() tells apart by size.
    return {Building, type == BuildingType::Village && villagePos > 0 ? id * 1000 + villagePos : id, 0};
}

int Requirement::villageKey() const { return firstVillage + FunBuildController::villagePosOf(id % 1000); }

bool Requirement::isMet() const {
    switch (kind) {
        case Resource:
        case Silver: return CCCommonUtils::isEnoughResourceByType(id, amount);
        case Item: return owned() >= amount;
        case Building: {
            if (!isNamedVillage()) return city().isExistBuildByTypeLv(buildingType(), buildingLevel());
            // Another village at the right level does not count: the one at the named place must
            // exist and have grown far enough.
            auto* village = city().find(villageKey());
            return village && village->level >= villageLevel();
        }
        case Research: {
            auto* research = findResearch(id);
            return research && research->level >= amount;
        }
        case DragonBuilding: return dragonBuildings().isExistHereOrInCity(buildingType(), buildingLevel());
        // Queues and gains are never met. A queue's row goes away when its countdown ends, and
        // isMissing() leaves gains out.
        default: return false;
    }
}

int64_t Requirement::owned() const {
    if (kind == Item) return tools().getToolInfoById(id).getCNT();
    return isResource() ? CCCommonUtils::getCurResourceByType(id) : 0;
}

int Requirement::buildingToGrow() const {
    // The key is handed out only if that village exists, since 0 is what tells the row to offer no
    // way there.
    if (isNamedVillage()) return city().find(villageKey()) ? villageKey() : 0;
    if (kind == DragonBuilding) return dragonBuildings().getMaxLvBuildByType(buildingType());
    return kind == Building ? city().getMaxLvBuildByType(buildingType()) : 0;
}

std::string Requirement::picture(bool compact) const {
    switch (kind) {
        case Resource:
        case Silver: return CCCommonUtils::getResourceIconByType(id);
        case Item: return CCCommonUtils::getIcon(id);
        case Building:
            if (isNamedVillage()) return "icon_myvillage_big.png";
            return CrazyParam::getInstance()->roomPictureOf(buildingType());
        case Queue:
        case DragonQueue: return "icon_time.png";
        case Gain: return id == combat ? "icon_combat.png" : "icon_exp.png";
        case Research: return "book.png";
        case DragonBuilding: return compact ? "build_icon.png" : CrazyParam::housePictureOf(buildingType());
        default: return {};
    }
}

std::string Requirement::name() const {
    switch (kind) {
        case Item: return CCCommonUtils::getNameById(std::to_string(id));
        case Building:
        case DragonBuilding: {
            auto type = isNamedVillage() ? textFor(Text::myVillage) : CCCommonUtils::getNameById(std::to_string(buildingType()));
            // For the id 406003012 villageLevel() gives 3, while buildingLevel() would give 12,
            // the place.
            return type + " " + levelText(isNamedVillage() ? villageLevel() : buildingLevel());
        }
        case Queue:
        case DragonQueue: return nameOfWork();
        case Gain: return changeText(amount);
        case Research: {
            auto* research = findResearch(id);
            return textFor(Text::researchAtLevel, research ? research->getName() : "", CC_CMDITOA(amount));
        }
        default: return {};
    }
}

int Requirement::secondsLeft() const {
    // A queue found by its id decides; only without one does the promised building's end time
    // count. An end time already past gives 0, not a negative number, and so does finding neither.
    if (auto* queue = QueueController::findQueue(int(amount))) return QueueProgress(queue).secondsLeft;
    auto* promised = findPromised(*this);
    return promised ? int(std::max<double>(promised->workEndTime - double(gameTime()), 0)) : 0;
}

/// What keeps a queue busy.
std::string Requirement::nameOfWork() const {
    auto* queue = QueueController::findQueue(int(amount));
    // Research is named by the item in the queue's key, so it has to return before the search for
    // a building below.
    if (queue && queue->type == QueueType::Research)
        return textFor(Text::researchingSubject,
                       CCCommonUtils::getNameById(std::to_string(QueueController::getItemId(queue->key))));
    auto* building = queue ? QueueController::findBuilding(*queue) : findPromised(*this);
    // A null building takes the Unset path and ends with an empty name, as does any state other
    // than building or upgrading.
    switch (building ? building->state : BuildingState::Unset) {
        case BuildingState::ConstructionRequested:
        case BuildingState::Constructing: return textFor(Text::constructingBuilding, textFor(building->name));
        case BuildingState::Upgrading: return textFor(Text::improvingBuilding, textFor(building->name));
        default: return {};
    }
}
