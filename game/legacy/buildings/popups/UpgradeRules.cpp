/*
 * Turns the configuration texts of a building into what the popup shows: rows that compare two
 * levels, and the next things to unlock. Current figures come from the building's numbered
 * parameters and future ones from a comma-separated list, matched by position. Drill grounds keep
 * both in one text and take their own path. Everything here is computed from the arguments and the
 * game's tables, and nothing is changed.
 */
#include "game/legacy/buildings/popups/UpgradeRules.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/legacy/OldBuildings.h"

using namespace engine;
using CCCommonUtils::splitString;
using UpgradeRules::Gain;

namespace {

// One figure of a building. The unit follows the increase and the other unit follows the present
// value, so a row can show a percentage in one column only.
struct Parameter {
    const char* name;  // a text key
    const char* unit = "";
    const char* ownUnit = "";
};

// The order matters: the first entry reads parameter 1, the second parameter 2, and so on. A new
// entry must go where its number is, not where it reads best.
std::vector<Parameter> parametersOf(int type) {
    if (BuildingKind::isProducer(type)) return {{Text::outputPerHour}, {Text::outputStore}};
    switch (type) {
        case BuildingType::Barracks: return {{Text::soldiersPerTraining}, {Text::trainingSpeed, "%", "%"}};
        case BuildingType::Wall: return {{Text::trapsHeading}, {Text::cityWall}};
        case BuildingType::Alchemist: return {{Text::alliedSoldiersPerRally}};
        case BuildingType::TradingPost: return {{Text::transportLoad}, {Text::transportTax}};
        case BuildingType::Hospital: return {{Text::hospitalBeds}};
        case BuildingType::AllianceHall: return {{Text::helpsByAllies}, {Text::minutesPerHelp}, {Text::embassyReinforcements}};
        case BuildingKind::Arsenal: return {{Text::musterYardMarchSize}};
        case BuildingType::Armoury: return {{Text::forgingSpeed, "%"}, {Text::steelSaved, "%"}};
        default: return {};
    }
}

// Both figures arrive as text. With 100 now and 120 next, the row shows 100 and the change of 20,
// each followed by its own unit.
Gain compare(std::string name, const Parameter& parameter, const std::string& now, const std::string& next) {
    return {std::move(name), CC_CMDITOA(integerOf(now)) + parameter.ownUnit,
            changeText(integerOf(next) - integerOf(now)) + parameter.unit};
}

std::vector<Gain> gainsOfDrillGround(const FunBuildInfo& building) {
    enum Column : size_t { Attack = 1, AttackSpeed = 2 };
    auto figure = [&](int level, Column column) {  // of "names|1,1;building_value,50;building_percent,5|…"
        // Piece 0 holds the names, so the level itself is the index. In the sample, level 1 gives
        // "1,1;building_value,50;building_percent,5", the Attack column gives "building_value,50",
        // and the piece after its comma is 50.
        auto entry = pieceAt(pieceAt(building.information, "|", size_t(level)), ";", column);
        return pieceAt(entry, ",", 1);
    };
    auto gain = [&](const char* name, const Parameter& parameter, Column column) {
        return compare(textFor(name), parameter, figure(building.level, column), figure(building.level + 1, column));
    };
    return {gain(Text::drillGroundAttack, {}, Attack), gain(Text::drillGroundAttackSpeed, {"", "%"}, AttackSpeed)};
}

}  // namespace

std::vector<Gain> UpgradeRules::gainsOf(const FunBuildInfo& building) {
    if (building.type == BuildingKind::DrillGround) return gainsOfDrillGround(building);
    auto next = splitString(building.nextLevelParas, ",");
    // Rows are made only as far as both levels have figures. If fewer are known than the type
    // needs, no row is made at all.
    size_t known = std::min(next.size(), building.paras.size());
    std::vector<Gain> gains;
    auto add = [&](std::string name, const Parameter& parameter, size_t number) {
        auto now = building.paras.find(int(number));
        // Parameters are numbered from 1 but the split list starts at 0, hence the subtraction.
        // The numbers may have gaps, so the present value is looked up instead of assumed.
        gains.push_back(compare(std::move(name), parameter, now == building.paras.end() ? "" : now->second, next[number - 1]));
    };

    if (building.type == BuildingType::Storehouse && known >= ResourceIncome::guardedKinds) {
        // Each number given here indexes the next level's list, so it must lie from 1 to the count
        // checked above.
        for (auto [resource, number] : ResourceIncome::guarded())
            add(CCCommonUtils::getResourceNameByType(resource), {}, size_t(number));
    } else if (auto parameters = parametersOf(building.type); known >= parameters.size()) {
        // The number of rows made so far gives the next parameter's number: 1 while the list is
        // empty, then 2. A type without parameters passes the check and yields no rows.
        for (auto& parameter : parameters) add(textFor(parameter.name, ""), parameter, gains.size() + 1);
    }
    return gains;
}

UpgradeRules::Unlocks UpgradeRules::nextUnlocks(std::string_view unlockItem, int level) {
    Unlocks nearest;
    for (auto& entry : splitString(unlockItem, "|")) {
        auto fields = splitString(entry, ",");
        int opensAt = fields.empty() ? 0 : intOf(fields.front());
        // With "3,a|5,b,c|8,d" at level 4, the 3 is too low, 5 is taken with b and c, and 8 is not
        // nearer. Entries may stand in any order, and of two with the same level the first wins.
        // Levels below 1 count as 1, which skips blank entries and keeps 0 free to mean none.
        if (opensAt >= std::max(level, 1) && (nearest.level == 0 || opensAt < nearest.level))
            nearest = {opensAt, {fields.begin() + 1, fields.end()}};
    }
    return nearest;
}
