/*
 * Reads equipment rows into materials and numbered properties, and checks how gaps, empty values
 * and broken parts are treated. EquipmentInfo does its reading in the constructor; setLongProperty
 * then mixes grown properties in, and addEffectsTo adds the effects to the caller's sums.
 */
#include "engine/system/Json.h"
#include "game/models/lord/EquipInfo.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

EquipmentInfo equipment(const char* item) { return EquipmentInfo(parseJsonDictionary(item)); }

TEST(EquipmentInfoTest, NeedsMaterialsOfEachKindTogether) {
    // An empty material does not end the list. The two entries of kind 5 add up to 2 + 3 = 5,
    // while "7" names no count and so stays out of materialCounts.
    auto info = equipment(R"({"material1": "5;2", "material2": "", "material3": "5;3", "material4": "7"})");
    EXPECT_EQ(info.materials, (std::vector<std::string>{"5;2", "5;3", "7"}));
    EXPECT_EQ(info.materialCounts, (std::map<int, int>{{5, 5}}));
}

TEST(EquipmentInfoTest, PropertiesEndAtTheFirstThatIsMissing) {
    // Each series is counted by itself: show2 is missing, so show3 is not reached, yet num2 is
    // still read.
    auto info = equipment(R"({"show1": "attack", "show3": "defence", "num1": "2.5", "num2": "4", "para1": "50|51"})");
    EXPECT_EQ(info.showByLevel, (std::map<int, std::string>{{1, "attack"}}));
    EXPECT_EQ(info.numByLevel, (std::map<int, float>{{1, 2.5f}, {2, 4}}));
    EXPECT_EQ(info.paraByLevel, (std::map<int, std::vector<float>>{{1, {50, 51}}}));
}

TEST(EquipmentInfoTest, GrownPropertiesStandBetweenItsOwn) {
    constexpr auto item = R"({"site": "%", "para1": "50@51|52", "num1": "1|3.5", "show1": "a|c"})";
    auto withSite = [&](const char* site) { return std::string(item).replace(std::string(item).find('%'), 1, site); };
    auto crystal = equipment(withSite("6").c_str());
    // A grown property gives its paras, number and text in that order. For site 6 it goes between
    // the item's two own properties and pushes the second to place 3; "broken,9" lacks a part and
    // is dropped.
    crystal.setLongProperty("60@61,2,b|broken,9");
    EXPECT_EQ(crystal.showByLevel, (std::map<int, std::string>{{1, "a"}, {2, "b"}, {3, "c"}}));
    EXPECT_EQ(crystal.numByLevel, (std::map<int, float>{{1, 1}, {2, 2}, {3, 3.5f}}));
    EXPECT_EQ(crystal.paraByLevel, (std::map<int, std::vector<float>>{{1, {50, 51}}, {2, {60, 61}}, {3, {52}}}));

    auto ring = equipment(withSite("5").c_str());
    // At site 5 the grown property is ignored and the bars in the item's own values are not split.
    ring.setLongProperty("60,2,b");
    EXPECT_EQ(ring.showByLevel, (std::map<int, std::string>{{1, "a|c"}}));
}

TEST(EquipmentInfoTest, ADamagedEffectAddsNothing) {
    std::map<int, float> sums;
    // 3000000000 does not fit a 32-bit int, so this para is left out and the sums get no entry for
    // it.
    equipment(R"({"num1": "2.5", "para1": "50|3000000000"})").addEffectsTo(sums);
    EXPECT_EQ(sums, (std::map<int, float>{{50, 2.5f}}));
}

}  // namespace
