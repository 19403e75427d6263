/*
 * Walks through whole groups of game data and follows the references in each row to the texts,
 * items and lists they name. No small table is installed here, so a failure points at the data or
 * at the way it is parsed. The helpers report the key or row id with every failure and go on, so
 * that one run shows all the gaps.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/quests/QuestInfo.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The quests, equipment and alliances that players get: what one row names must be there.
class QuestDataTest : public testing::Test {
protected:
    static void expectText(const std::string& key) { EXPECT_NE(textFor(key), "") << key; }
    template <class Check>
    static void forEachOf(std::string_view group, Check check) {
        // An empty group would let the loop pass without checking anything.
        EXPECT_FALSE(groupFor(group)->empty()) << group;
        for (auto& [id, item] : *groupFor(group)) {
            SCOPED_TRACE(id);
            check(dynamic_cast<Dictionary*>(item.get()));
        }
    }
};

TEST_F(QuestDataTest, QuestsSayWhatTheyWant) {
    forEachOf("quest", [](Dictionary* item) {
        Ref<QuestInfo> quest = make<QuestInfo>();
        quest->parse(item);
        EXPECT_NE(quest->nameText, "");
        EXPECT_NE(quest->targetText, "");
        EXPECT_GT(quest->para2, 0);
        // Bars split the enemies, and the part before the first semicolon is the id that needs a
        // row.
        for (auto& enemies : CCCommonUtils::splitString(quest->arm, "|"))
            EXPECT_FALSE(itemFor(CCCommonUtils::splitString(enemies, ";").front())->empty()) << enemies;
    });
}

TEST_F(QuestDataTest, EquipmentCanBeForged) {
    forEachOf("equipment", [](Dictionary* item) {
        EquipmentInfo equipment(item);
        expectText(equipment.name);
        expectText(equipment.description);
        for (auto& [material, count] : equipment.materialCounts) EXPECT_FALSE(itemFor(material)->empty()) << material;
        // A level may show several texts, whose keys are joined by bars.
        for (auto& [level, keys] : equipment.showByLevel) {
            for (auto& key : CCCommonUtils::splitString(keys, "|")) expectText(key);
        }
    });
}

TEST_F(QuestDataTest, AlliancesHaveNamesForTheirLevelsAndWhatTheirGroundGives) {
    // Name and icon are parallel lists with one entry per alliance level. Each territory effect
    // needs just as many values in k2, or some level would have none.
    auto* levels = itemFor("alliance_level");
    auto names = CCCommonUtils::splitString(levels->text("name"), ";");
    EXPECT_EQ(names.size(), CCCommonUtils::splitString(levels->text("icon"), ";").size());
    for (auto& name : names) expectText(name);
    forEachOf("territory_effect", [&](Dictionary* effect) {
        expectText(effect->text("title"));
        expectText(effect->text("description"));
        EXPECT_EQ(CCCommonUtils::splitString(effect->text("k2"), ";").size(), names.size());
    });
}

}  // namespace
