#include "game/app/LocalController.h"
#include "game/common/Strings.h"
#include "game/lord/GeneralManager.h"
#include "game/models/BuildingInfo.h"
#include "game/models/GlobalData.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The tables that players get: what one row names must be there.
class GameDataTest : public testing::Test {
protected:
    ~GameDataTest() override { GlobalData::purgeData(); }

    static constexpr int highestLevel = 30;

    static void expectText(const std::string& key) { EXPECT_NE(textFor(key), "") << key; }
    static void expectTexts(const Dictionary* item, std::initializer_list<const char*> attributes) {
        for (auto* attribute : attributes) expectText(item->text(attribute));
    }
};

TEST_F(GameDataTest, BuildingsSayWhatEachLevelBrings) {
    auto* buildings = groupFor("building");
    ASSERT_FALSE(buildings->empty());
    for (auto& [id, item] : *buildings) {
        SCOPED_TRACE(id);
        auto* row = dynamic_cast<Dictionary*>(item.get());
        expectTexts(row, {"name", "description", "destip", "tip"});
        FunBuildInfo building(row);
        EXPECT_EQ(building.powerByLevel.size(), size_t(highestLevel));
        for (int level = 1; level <= highestLevel; ++level) EXPECT_NE(building.getInfomationByLv(level), "") << level;
        for (auto& needed : CCCommonUtils::splitString(building.building, "|"))
            EXPECT_TRUE(buildings->has(CCCommonUtils::splitString(needed, ";").front())) << needed;
    }
}

TEST_F(GameDataTest, GeneralsHaveTheirTrees) {
    for (auto& [id, item] : *groupFor("general")) expectTexts(dynamic_cast<Dictionary*>(item.get()), {"name", "description"});
    GeneralInfo general(Dictionary::create());
    for (auto* tree : abilityTrees) {
        ASSERT_TRUE(general.skills.contains(tree)) << tree;
        for (auto& [id, skill] : general.skills[tree]) {
            SCOPED_TRACE(id);
            expectTexts(itemFor(id), {"name", "description"});
            EXPECT_GT(skill->maxLv, 0);
            for (auto& next : skill->place.next) EXPECT_TRUE(general.skills[tree].contains(next)) << next;
        }
    }
}

TEST_F(GameDataTest, TheKingdomAndItsLordAreComplete) {
    EXPECT_EQ(groupFor("office")->size(), 17u);
    EXPECT_EQ(groupFor("Palace")->size(), 12u);
    for (auto* group : {"office", "Palace", "medal", "playSkill", "LevelupGiftCell", "lordDetails"}) {
        for (auto& [id, item] : *groupFor(group)) expectTexts(dynamic_cast<Dictionary*>(item.get()), {"name"});
    }
    for (int level = 1; level <= highestLevel; ++level) EXPECT_FALSE(itemFor(100100 + level)->empty()) << level;
    EXPECT_FALSE(GlobalData::shared()->headPics.empty());
    EXPECT_EQ(GlobalData::shared()->cityPics.size(), size_t(highestLevel));
}

}  // namespace
