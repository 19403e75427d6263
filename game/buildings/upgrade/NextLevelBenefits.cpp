/*
 * Works out what the next level of a building brings, as rows or, where there are none, as a
 * notice. The constructor does it all: the type picks a source, which is what the level opens,
 * what a storehouse guards or the data table's listed figures; then addRaised appends numbers from
 * the building's parameters; and if both rows and notice are still empty, noticeOfNone supplies a
 * text. Where parameters are compared, both levels go through the same calculation before the gain
 * is taken.
 */
#include "game/buildings/upgrade/NextLevelBenefits.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/castle/WorkshopRecipes.h"
#include "game/common/Bonuses.h"
#include "game/common/HighestLevels.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/ToolController.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopRules.h"
#include "game/troops/TroopsController.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

using engine::integerOf;
using engine::numberOf;

namespace {

using Row = NextLevelBenefits::Row;

/// A number that grows: which of the building's parameters it is.
struct Raised {
    const char* name;
    // Counted from 1, so parameter 1 is the first in the list of the next level.
    int parameter;
    Row::Kind kind = Row::Capacity;
};

/// The numbers of a type of building, which are shown together or not at all.
struct RaisedNumbers {
    int buildingType;
    // neededNext must reach the highest parameter among the numbers, because addRaised reads that
    // place with at(), which throws beyond the end.
    size_t neededNext, neededNow;  // how many parameters the next level and this one must have
    int space;                     // below the rows
    std::vector<Raised> numbers;
};

const std::vector<RaisedNumbers>& raisedNumbers() {
    // A type may have several entries, as Main has. Each is tested by itself, so the taxes can be
    // shown while the output of the villages is left out for want of a fourth parameter.
    static const std::vector<RaisedNumbers> all = {
        {BuildingType::Main, 1, 1, 0, {{Text::taxesPerCollection, 1}}},
        {BuildingType::Main, 4, 0, 0, {{Text::outputOfVillages, 4, Row::Percentage}}},
        {BuildingType::Hospital, 1, 1, 40, {{Text::hospitalBeds, 1}}},
        {BuildingType::Stone, 1, 1, 40, {{Text::musterYardMarchSize, 1}}},
        {BuildingType::WarHall, 1, 1, 40, {{Text::alliedSoldiersPerRally, 1}}},
        {BuildingType::Embassy, 3, 3, 0, {{Text::helpsByAllies, 1}, {Text::minutesPerHelp, 2}, {Text::embassyReinforcements, 3}}},
        {BuildingType::Iron, 4, 3, 0, {{Text::militiaPerCall, 4}}},
        {BuildingType::Village,
         1,
         0,
         60,
         {{Text::benefitVillageFields, 1},
          {Text::benefitVillageHouses, 1},
          {Text::benefitVillageBarn, 1},
          {Text::benefitVillagePalisade, 1},
          {Text::benefitVillageWatch, 1}}},
        {BuildingType::VillageFields, 1, 1, 60, {{Text::villageYieldPerHour, 1}}},
        {BuildingType::VillageHouses, 1, 1, 60, {{Text::villageArtifactSeconds, 1}}},
        {BuildingType::VillageBarn, 1, 1, 60, {{Text::villageStorage, 1}}},
        {BuildingType::VillagePalisade, 1, 1, 60, {{Text::villageDefence, 1}}},
        {BuildingType::VillageWatch, 1, 1, 60, {{Text::villageGuards, 1}}},
    };
    return all;
}

bool raisesNumbers(int buildingType) {
    return std::ranges::count(raisedNumbers(), buildingType, &RaisedNumbers::buildingType) > 0;
}

/// Whether a type of building is told of by the data table's figures. Of the others it is told what they open, or what their
/// parameters say.
bool hasListedFigures(int buildingType) {
    // Types with raised numbers are left out here, since addRaised makes their rows.
    return !raisesNumbers(buildingType) &&
           !isAmong(buildingType,
                    {BuildingType::Storehouse, BuildingType::Watchtower, BuildingType::Barracks, BuildingType::Alchemist,
                     BuildingType::TradingPost, BuildingType::Forge, BuildingType::Research});
}

double parameterOf(const FunBuildInfo& building, int number) {
    // The number must be from 1 to 5; for any other at() throws.
    return std::array<double, 5>{double(building.para1), double(building.para2), double(building.para3), building.para4,
                                 building.para5}
        .at(size_t(number - 1));
}

std::vector<std::string> parametersOfNextLevel(const FunBuildInfo& building) {
    return CCCommonUtils::splitString(building.nextLevelParas, ",");
}

/// What a parameter comes to with the player's bonuses.
double withBonuses(int buildingType, int number, double parameter) {
    using CCCommonUtils::getEffectValueByNum;
    // A bonus in percent also changes the gain, so the present and the coming parameter each pass
    // through here and are subtracted only afterwards.
    if (buildingType == BuildingType::Stone) return TroopsController::marchSizeWith(int(parameter));
    if (buildingType == BuildingType::Hospital)
        return woundedCapacity(int(parameter), getEffectValueByNum(Effect::WoundedCapacity),
                               getEffectValueByNum(Effect::WoundedCapacityPercent));
    // Of the Embassy's three numbers only the third has a bonus; the others come back unchanged.
    bool isEmbassyRoom = buildingType == BuildingType::Embassy && number == 3;
    return isEmbassyRoom ? parameter + getEffectValueByNum(Effect::EmbassyRoom) : parameter;
}

/// The kind of a listed figure, by the name of its column and its text.
Row::Kind kindOf(std::string_view name, std::string_view figure) {
    // The figure's own text goes before the name of the column, so a percentage stays one even
    // under "building_per_hour".
    if (figure.starts_with("building_percent")) return Row::Percentage;
    if (name == "building_per_hour") return Row::Yield;
    return name == "building_storage" ? Row::Store : Row::Capacity;
}

/// What a watchtower learns to tell about enemies with the level after this one; empty for nothing.
std::string newsOfWatchtower(int level) {
    constexpr int lastLevelWithNews = 9, keyBeforeFirst = 144;  // the first key is X000145
    // Level 1 gives X000145 and level 9 gives X000153. From level 10 on the text is empty, and the
    // constructor falls back on noticeOfNone.
    return level >= 1 && level <= lastLevelWithNews ? textFor(fmt::format("X{:06}", keyBeforeFirst + level)) : "";
}

}  // namespace

NextLevelBenefits::NextLevelBenefits(const FunBuildInfo& building) : m_nextLevel(building.level + 1) {
    // At the highest level nothing is compared, so the rows stay empty and this notice stands
    // alone.
    if (building.level >= highestBuildingLevel()) {
        notice = textFor(Text::buildingHasHighestLevel);
        return;
    }
    switch (building.type) {
        case BuildingType::Main: addOpenedBuildings(); break;
        case BuildingType::Storehouse: addGuardedResources(building); break;
        case BuildingType::Watchtower: notice = newsOfWatchtower(building.level); break;
        case BuildingType::Barracks: addOpenedSoldiers(building.level); break;
        case BuildingType::Alchemist:
        case BuildingType::TradingPost:
        case BuildingType::Forge: addOpenedItems(building); break;
        case BuildingType::Research: addOpenedResearch(building); break;
        default:
            // listedFigures also returns figures that stay the same, with an empty increase; only
            // those that grow are of interest here.
            std::ranges::copy_if(listedFigures(building), std::back_inserter(rows),
                                 [](auto& row) { return !row.increase.empty(); });
    }
    // Runs after each of the sources, so Main has the buildings it opens first and its raised
    // numbers below them.
    addRaised(building);
    // Comes last, so that it replaces neither a row nor what a watchtower has to tell.
    if (rows.empty() && notice.empty()) notice = textFor(noticeOfNone(building.type));
}

const char* NextLevelBenefits::noticeOfNone(int buildingType) {
    switch (buildingType) {
        case BuildingType::Barracks: return Text::nextLevelNoSoldiers;
        case BuildingType::Alchemist: return Text::nextLevelNoRecipes;
        case BuildingType::TradingPost: return Text::nextLevelNoGoods;
        case BuildingType::Forge: return Text::nextLevelNoMaterials;
        case BuildingType::Research: return Text::nextLevelNoResearch;
        case BuildingType::Watchtower: return Text::watchtowerAddsPower;
        default: return Text::nextLevelStrengthensBuilding;
    }
}

void NextLevelBenefits::addRaised(const FunBuildInfo& building) {
    auto nextParameters = parametersOfNextLevel(building);
    for (auto& raised : raisedNumbers()) {
        // Too few parameters on either side leave out the whole entry, not just single numbers of
        // it.
        bool areKnown = nextParameters.size() >= raised.neededNext && building.paras.size() >= raised.neededNow;
        if (raised.buildingType != building.type || !areKnown) continue;
        // If several entries of a type are shown, the last one sets the space.
        space = raised.space;
        for (auto& [name, parameter, kind] : raised.numbers) {
            double now = withBonuses(building.type, parameter, parameterOf(building, parameter));
            double next = withBonuses(building.type, parameter, numberOf(nextParameters.at(size_t(parameter - 1))));
            // The number is cut to a whole one but the gain is rounded: from 10.4 to 13 the row
            // shows 10 and a gain of 3. Rounding also keeps a difference of 2.9999 from being told
            // as 2.
            rows.push_back({textFor(name), int64_t(now), changeText(std::llround(next - now)), kind});
        }
    }
}

std::vector<Row> NextLevelBenefits::listedFigures(const FunBuildInfo& building) {
    using CCCommonUtils::splitString;
    auto levels = splitString(rowFor(building.type)->text("information"), "|");  // "names|1,1;building_value,50|…"
    auto level = size_t(building.level);
    // Row 0 holds the names, so level 1 is the first with figures. A level without a row of its
    // own gives an empty list.
    if (!hasListedFigures(building.type) || level < 1 || level >= levels.size()) return {};
    auto names = splitString(levels[0], ";"), now = splitString(levels[level], ";");
    bool hasNext = building.level < highestBuildingLevel() && level + 1 < levels.size();
    // Without a next level the present one is compared with itself, so each increase is 0 and its
    // text stays empty.
    auto next = hasNext ? splitString(levels[level + 1], ";") : now;
    // Reads what follows the comma: "building_value,50" gives 50. Without a comma find returns
    // npos, adding 1 wraps round to 0, and the whole text is read.
    auto figureOf = [](std::string_view column) { return integerOf(column.substr(column.find(',') + 1)); };
    std::vector<Row> figures;
    // Goes from the last column down to column 1, so the figures come out in reverse order and
    // column 0, the level, is left out. Three columns give 2 and then 1. The shortest of the three
    // lists sets the limit, and an empty one ends the loop at once.
    for (size_t column = std::min({names.size(), now.size(), next.size()}); column-- > 1;) {
        int64_t value = figureOf(now[column]), increase = figureOf(next[column]) - value;
        figures.push_back(
            {textFor(names[column]), value, increase > 0 ? changeText(increase) : "", kindOf(names[column], now[column])});
    }
    return figures;
}

void NextLevelBenefits::addGuardedResources(const FunBuildInfo& building) {
    auto nextParameters = parametersOfNextLevel(building);
    // Unless both levels have at least as many parameters as there are guarded kinds, no row is
    // made at all, and the constructor's general notice appears instead.
    if (std::min(nextParameters.size(), building.paras.size()) < ResourceIncome::guardedKinds) return;
    space = 60;
    for (auto [resource, parameter] : ResourceIncome::guarded()) {
        // The protected amount is worked out for each level separately, so the gain is the
        // difference between two protected amounts and not between bare parameters.
        int64_t now = ResourceIncome::safeFromPlunder(parameterOf(building, parameter));
        int64_t next = ResourceIncome::safeFromPlunder(numberOf(nextParameters.at(size_t(parameter - 1))));
        // The resource goes along because BuildResCell chooses the icon by it.
        rows.push_back({CCCommonUtils::getResourceNameByType(resource), now, changeText(next - now), Row::Plain, resource});
    }
}

void NextLevelBenefits::addOpened(int level, const std::string& name) {
    // The row gets no value, which lets BuildResCell give the text the whole width.
    rows.push_back({.name = textFor(Text::levelOpensBenefit, CC_ITOA(level), name)});
    // For a building of level 4 m_nextLevel is 5, so a row for level 7 sets this. Once set it
    // stays, whatever rows follow.
    looksAhead |= level > m_nextLevel;
}

void NextLevelBenefits::addOpenedBuildings() {
    for (int type : city().getAllNextLVCanLockBuild()) {
        FunBuildInfo opened(rowFor(type));
        auto needs = opened.neededBuildings();
        // A building may need several others; only the amount asked of Main counts here, as the
        // level that opens it.
        addOpened(std::ranges::find(needs, int(BuildingType::Main), &BuildingNeed::id)->amount, textFor(opened.name));
    }
}

void NextLevelBenefits::addOpenedSoldiers(int level) {
    // The field named "building" is passed on as the level that opens the soldiers.
    for (auto* soldiers : army().getAllNextLVCanLockArmy(level)) addOpened(soldiers->building, soldiers->getName());
}

void NextLevelBenefits::addOpenedItems(const FunBuildInfo& building) {
    for (auto& item : WorkshopRecipes::getAllNextLVCanLockItems(building.type, building.itemId))
        addOpened(item.unlockLevel, tools().getToolInfoById(item.itemId).getName());
}

void NextLevelBenefits::addOpenedResearch(const FunBuildInfo& building) {
    for (auto* research : academy().getAllNextLVCanLockItems(building.itemId)) {
        // A research at level 3 is named with level 4, the one to be reached next. One at level 0
        // goes by its name alone.
        auto level = research->level > 0 ? " " + levelText(research->level + 1) : "";
        addOpened(research->getBuildingLevel(), research->getName() + level);
    }
}
