#include "host/server/Levels.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"
#include "host/server/Records.h"

#include <cmath>

using namespace engine;
using CCCommonUtils::splitString;

namespace {

/// The factors from level to level. After `lastEarlyLevel` all grows more slowly: no farm would ever pay for the highest castle,
/// and no lord live to see it.
struct Growth {
    double early, late;
};
constexpr Growth priceGrowth{1.6, 1.25}, timeGrowth{1.45, 1.3};
constexpr int lastEarlyLevel = 15;

/// The level of a building or of research. A damaged one would ask for prices and times beyond all numbers.
int levelOf(const Dictionary& record) {
    constexpr int highest = 99;  // conditions have room for two digits
    return std::clamp(record.integer("level"), 0, highest);
}

int64_t grown(int64_t first, Growth growth, int level) {
    int early = std::min(level, lastEarlyLevel);
    return std::llround(double(first) * std::pow(growth.early, early) * std::pow(growth.late, level - early));
}

/// What the step to the next level costs, with two digits that count, as people set prices.
int64_t grownPrice(int64_t first, int level) {
    int64_t price = grown(first, priceGrowth, level), unit = 1;
    while (price >= 100 * unit) unit *= 10;
    return (price + unit / 2) / unit * unit;
}

/// The numbers that players read of a building at a level. Those that the table lacks are 0.
class ShownNumbers {
public:
    ShownNumbers(int type, int level) {
        if (level < 1) return;
        auto ofLevel = pieceAt(rowFor(type)->text("information"), "|", size_t(level));
        for (auto& column : splitString(ofLevel, ";"))  // "8,8;building_value,64;building_percent,8"
            m_numbers.push_back(integerOf(column.substr(column.rfind(',') + 1)));
        if (!m_numbers.empty()) m_numbers.erase(m_numbers.begin());  // the level itself
    }

    const std::vector<int64_t>& all() const { return m_numbers; }
    int64_t operator[](size_t index) const { return index < m_numbers.size() ? m_numbers[index] : 0; }

private:
    std::vector<int64_t> m_numbers;
};

/// Whether a building's table tells nothing but its power, which is counted for all of them.
bool addsOnlyPower(const Dictionary& row) { return row.text("information").starts_with("building_level;building_power|"); }

/// What stands in "para1", "para2" … of a building at a level.
std::vector<int64_t> yields(int type, int level) {
    ShownNumbers shown(type, level);
    if (shown.all().empty() || addsOnlyPower(*rowFor(type))) return {};
    switch (type) {
        case BuildingType::Main:
            return {shown[0], 3 + level / 10, 0, 95 + 5 * level};  // taxes, armies, none, percent of the villages
        case BuildingType::Storehouse: return {shown[0], shown[0] / 4, shown[0] / 2, shown[0]};  // wood, stone, iron, food
        case BuildingType::Iron:
            // How many militia there can be, how many gather in so many seconds, and how many come at a call
            return {shown[0], shown[1], 36000, shown[1] / 2};
        case BuildingType::Forts:
        case BuildingType::AllianceHall: return {0, shown[0]};
        default: return shown.all();
    }
}

/// A list of prices such as "0;300|3;300", grown to a level.
std::string grownPrices(const std::string& first, int level) {
    std::vector<std::string> prices;
    for (auto [kind, amount] : rowsIn<int, int64_t>(first, "|;", rows::OrMore))
        prices.push_back(fmt::format("{};{}", kind, grownPrice(amount, level)));
    return joined(prices, "|");
}

/// The building that the next level waits for: the castle, or for the dragons' buildings their nest. The castle waits for its
/// wall.
std::string neededToRaise(int type, int level) {
    if (type == BuildingType::Main) return fmt::format("{};{}", int(BuildingType::Wall), level);
    bool followsNest = DragonBuilding::isOne(type) && type != DragonBuilding::Nest;
    return fmt::format("{};{}", followsNest ? int(DragonBuilding::Nest) : int(BuildingType::Main), level + 1);
}

}  // namespace

void describeBuilding(Dictionary& building) {
    int type = building.integer("itemId"), level = levelOf(building);
    auto* row = rowFor(type);
    for (auto* resource : {"wood", "food", "stone", "iron", "silver"})
        building.set(resource, grownPrice(row->integer64(resource), level));
    bool isFounded = type == BuildingType::Village && level == 0;  // which takes no time
    building.set("time", isFounded ? 0 : grown(row->integer64("time"), timeGrowth, level));
    building.set("destroy_time", grown(row->integer64("time"), timeGrowth, level) / 2);
    building.set("exp", level < 1 ? 0 : numberAt<int64_t>(row->text("power"), ";", size_t(level) - 1));

    building.set("building", level == 0 ? row->text("building") : neededToRaise(type, level));

    for (auto& key : building.keys())
        if (key.starts_with("para")) building.remove(key);  // of a saved building, by earlier rules
    int number = 0;
    for (auto yield : yields(type, level)) building.set("para" + std::to_string(++number), yield);
    if (type == DragonBuilding::Nest)  // how many farms, and how many lairs
        building.set("para1", fmt::format("{0}|{0}", building.integer("para1")));
    if (type == BuildingType::Food || type == BuildingType::Wood) building.set("para3", 40);  // the gold for a boost
    building.set("nextLevelParas", joined(yields(type, level + 1), ","));
    if (!building.has("uuid")) building.set("uuid", fmt::format("building_{}_{}", type, building.integer("pos")));
}

void describeResearch(Dictionary& research) {
    constexpr int highestAcademy = 30;
    int level = levelOf(research);
    auto* row = rowFor(research.integer("itemId"));
    research.set("level", level);
    research.set("para1", row->text("para1"));
    research.set("time_research", grown(row->integer64("time_research"), timeGrowth, level));
    research.set("research_need", grownPrices(row->text("research_need"), level));
    research.set("building_condition",
                 std::min(row->integer("building_condition") + level, BuildingType::Research + highestAcademy));
    research.set("para2", row->integer("para2") * level);
    research.set("nextPara2", row->integer("para2") * (level + 1));
}

Dictionary* effectsOf(const Array& research) {
    auto* effects = Dictionary::create();
    for (auto& each : recordsIn(research)) {
        bool opensType = rowFor(each->integer("itemId"))->has("opens");
        if (!opensType && each->integer("level") > 0) addTo(*effects, each->text("para1"), each->integer64("para2"));
    }
    return effects;
}

void addRows(Array& entries, std::string_view group, std::string_view key) {
    for (auto& [id, row] : *groupFor(group)) {
        auto* entry = findRecord(entries, key, id);
        if (!entry) entries.add(entry = recordOf({{key, id}}));
        for (auto& [name, value] : dynamic_cast<Dictionary&>(*row))
            if (!entry->has(name)) entry->set(name, value.get());
    }
}
