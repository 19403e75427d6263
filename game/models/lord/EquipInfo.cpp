/*
 * Reads the player's pieces of equipment and the kinds they belong to, and sums up what a kind
 * gives when worn. An EquipmentInfo keeps texts, numbers and parameters in three maps that share
 * the level as their key. The constructor fills them from the numbered fields, and setLongProperty
 * can rebuild them for the long place. addEffectsTo then joins parameters and numbers by level, so
 * it gives the grown values only after that call.
 */
#include "game/models/lord/EquipInfo.h"

#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/models/Fields.h"

#include <array>
#include <cmath>

using namespace engine;

namespace {

/// What a property holds for several levels: parameters, numbers and texts.
struct PropertyLevels {
    // The same index in all three lists belongs to one level, and a level counts only if none of
    // the lists is too short for it.
    std::vector<std::string> paras, numbers, shown;

    bool has(size_t index) const { return index < std::min({paras.size(), numbers.size(), shown.size()}); }
};

/// Reads "parameters,number,text|parameters,number,text".
PropertyLevels grownLevels(const std::string& property) {
    PropertyLevels levels;
    for (auto& [para, number, shown] : rowsIn<std::string, std::string, std::string>(property, "|,")) {
        levels.paras.push_back(para);
        levels.numbers.push_back(number);
        levels.shown.push_back(shown);
    }
    return levels;
}

}  // namespace

void EquipInfo::parse(const Dictionary* data) {
    readAll(data, {{"uid", uid},
                   {"itemId", itemId},
                   {"count", count},
                   {"general", general},
                   {"type", type},
                   {"star", star},
                   {"price_buy", priceBuy},
                   {"price_sell", priceSell},
                   {"effect1", effect1},
                   {"value1", value1},
                   {"attr1", attr1},
                   {"attr2", attr2},
                   {"attr3", attr3},
                   {"attr4", attr4},
                   {"attrLevel1", attrLevel1},
                   {"attrLevel2", attrLevel2},
                   {"attrLevel3", attrLevel3},
                   {"attrLevel4", attrLevel4}});
}

EquipmentInfo::EquipmentInfo(const Dictionary* item) {
    std::array<std::string, 4> needed;
    readNumbered(item, "material", needed);
    readAll(item, {{"id", id},
                   {"level", level},
                   {"site", site},
                   {"color", color},
                   {"son_equipment", sonEquipment},
                   {"name", name},
                   {"description", description},
                   {"icon", icon},
                   {"cost", cost},
                   {"time", time},
                   {"break_down", breakDown},
                   {"break_up", breakUp},
                   {"show", show},
                   {"power", power},
                   {"para1", para1Text},
                   {"num1", num1Text},
                   {"show1", show1Text},
                   {"particleStr", particleStr}});

    // Unset materials are dropped. One that does not give an id and a number stays in the list but
    // adds no count. The same id twice is summed: "12;3" and "12;2" need 5 of 12.
    for (auto& material : needed) {
        if (material.empty()) continue;
        materials.push_back(material);
        if (auto need = fieldsIn<int, int>(material, ";", rows::OrMore)) materialCounts[std::get<0>(*need)] += std::get<1>(*need);
    }

    std::map<int, std::string> paras;
    readNumbered(item, "show", showByLevel);
    readNumbered(item, "num", numByLevel);
    readNumbered(item, "para", paras);
    for (auto& [number, text] : paras) paraByLevel[number] = numbersIn<float>(text, "|");
}

void EquipmentInfo::setLongProperty(const std::string& property) {
    if (site != longSite) return;
    using CCCommonUtils::splitString;
    // The kind's own levels come from the raw texts and not from the maps, which are cleared
    // below. A second call therefore replaces the earlier grown property instead of building on
    // it.
    const PropertyLevels own{splitString(para1Text, "|"), splitString(num1Text, "|"), splitString(show1Text, "|")};
    const PropertyLevels grown = grownLevels(property);

    showByLevel.clear();
    numByLevel.clear();
    paraByLevel.clear();
    for (int level = 1; level <= 5; ++level) {
        // Levels 1, 3 and 5 take the own entries 0, 1 and 2, while levels 2 and 4 take the grown
        // entries 0 and 1. A level without an entry is left out of all three maps.
        auto& levels = level % 2 ? own : grown;
        size_t index = (level - 1) / 2;
        if (!levels.has(index)) continue;
        // Within a level the parameters are parted by "@", since "|" already parts the levels.
        paraByLevel[level] = numbersIn<float>(levels.paras[index], "@");
        numByLevel[level] = float(numberOf(levels.numbers[index]));
        showByLevel[level] = levels.shown[index];
    }
}

void EquipmentInfo::addEffectsTo(std::map<int, float>& sums) const {
    constexpr float mostEffects = 1'000'000;  // a number beyond them is damaged
    for (auto& [property, effects] : paraByLevel) {
        auto value = numByLevel.find(property);
        // A level without a number, or with one that is not above 0, adds nothing.
        if (value == numByLevel.end() || value->second <= 0) continue;
        // Each effect gets the full number: parameters 5 and 7 with the number 10 add 10 to both
        // sums. The limit is tested before the conversion, as a float too large for an int has no
        // defined result.
        for (float effect : effects)
            if (std::abs(effect) < mostEffects) sums[int(effect)] += value->second;
    }
}
