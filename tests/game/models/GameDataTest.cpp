/*
 * Walks the game's real data tables and checks that their rows are complete and that the texts and
 * rows they refer to exist. forEachRow hands each row of a group to a check, which often builds
 * the game's own model from it, so the parsing is tried along with the data. expectText and
 * expectTexts then look up text keys, and rowFor or groupFor follow ids into other tables. A
 * failure names the row through SCOPED_TRACE, so one run can list many broken rows.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/lord/GeneralManager.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/lord/EquipInfo.h"
#include "game/models/lord/TalentInfo.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

/// The tables that players get: what one row names must be there.
class GameDataTest : public StateTest {
protected:
    // Buildings, the lord and the castle pictures are all expected to reach this level.
    static constexpr int highestLevel = 30;

    template <class Check>
    static void forEachRow(const char* group, Check check) {
        // An empty group would pass without checking anything, so it counts as a failure itself.
        auto* rows = groupFor(group);
        EXPECT_FALSE(rows->empty()) << group;
        for (auto& [id, item] : *rows) {
            SCOPED_TRACE(id);
            check(dynamic_cast<Dictionary*>(item.get()));
        }
    }
    // A key without a text gives an empty string here, which is how a missing text is noticed.
    static void expectText(const std::string& key) { EXPECT_NE(textFor(key), "") << key; }
    static void expectTexts(const Dictionary* item, std::initializer_list<const char*> attributes) {
        for (auto* attribute : attributes) expectText(item->text(attribute));
    }
};

TEST_F(GameDataTest, BuildingsSayWhatEachLevelBrings) {
    forEachRow("building", [](Dictionary* row) {
        expectTexts(row, {"name", "description", "destip", "tip"});
        FunBuildInfo building(row);
        // The number of power values must match the highest level, and the loop then asks for a
        // description of each level from 1 to 30.
        EXPECT_EQ(building.powerByLevel.size(), size_t(highestLevel));
        for (int level = 1; level <= highestLevel; ++level) EXPECT_NE(building.getInfomationByLv(level), "") << level;
        // Needs are parted by bars, and the part before the semicolon is the id of a building.
        for (auto& needed : CCCommonUtils::splitString(building.building, "|"))
            EXPECT_TRUE(groupFor("building")->has(CCCommonUtils::splitString(needed, ";").front())) << needed;
    });
}

TEST_F(GameDataTest, GeneralsHaveTheirTrees) {
    forEachRow("general", [](Dictionary* row) { expectTexts(row, {"name", "description"}); });
    // An empty record is enough, because the trees and their skills come from the tables and not
    // from the reply.
    GeneralInfo general(Dictionary::create());
    for (auto* tree : abilityTrees) {
        // The loop below uses operator[] on the skills, so the tree has to be known to exist
        // first.
        ASSERT_TRUE(general.skills.contains(tree)) << tree;
        for (auto& [id, skill] : general.skills[tree]) {
            SCOPED_TRACE(id);
            expectTexts(rowFor(id), {"name", "description"});
            EXPECT_GT(skill->maxLv, 0);
            // A skill may lead only to skills of its own tree, or the link would point nowhere.
            for (auto& next : skill->place.next) EXPECT_TRUE(general.skills[tree].contains(next)) << next;
        }
    }
}

TEST_F(GameDataTest, TheKingdomAndItsLordAreComplete) {
    EXPECT_EQ(groupFor("office")->size(), 17u);
    EXPECT_EQ(groupFor("Palace")->size(), 12u);
    for (auto* group : {"office", "Palace", "medal", "playSkill", "LevelupGiftCell", "lordDetails"})
        forEachRow(group, [](Dictionary* row) { expectTexts(row, {"name"}); });
    // The rows run from 100101 for level 1 to 100130 for level 30.
    for (int level = 1; level <= highestLevel; ++level) EXPECT_FALSE(rowFor(100100 + level)->empty()) << level;
    EXPECT_FALSE(state().headPics.empty());
    EXPECT_EQ(state().cityPics.size(), size_t(highestLevel));
}

TEST_F(GameDataTest, SoldiersAndTrapsSayWhatTheyAre) {
    for (auto* group : {"army", "fort"}) {
        forEachRow(group, [](Dictionary* row) {
            expectTexts(row, {"name", "description"});
            ArmyInfo army(row);
            std::vector<std::string> feature;
            // The number of features is not stored: the first empty icon ends them. The same
            // vector is passed for each feature.
            for (int i = 0; army.getAttrIcon(i) != ""; ++i) {
                army.getAttrDesc(i, feature);
                for (auto& text : feature) expectText(text);
            }
            EXPECT_GT(army.trainTime, 0);
            EXPECT_GT(army.attack, 0);
        });
    }
    forEachRow("building", [](Dictionary* row) {
        // Here the id of the soldier is the last part of an entry, not the first.
        for (auto& entry : CCCommonUtils::splitString(row->text("open_arms"), "|"))
            EXPECT_FALSE(rowFor(CCCommonUtils::splitString(entry, ";").back())->empty()) << entry;
    });
}

TEST_F(GameDataTest, ItemsDoWhatTheySay) {
    forEachRow("goods", [](Dictionary* row) {
        ToolInfo item(row);
        EXPECT_NE(item.getName(), "");
        // A brace left in the name means that a placeholder was not filled.
        EXPECT_EQ(item.getName().find('{'), std::string::npos) << item.getName();
        // What para or the time must hold depends on the type; types not named here need no
        // further check.
        switch (item.type) {
            case ToolType::SpeedUp: EXPECT_GT(item.getSpeedUpSeconds(), 0); break;
            case ToolType::Status: EXPECT_FALSE(rowFor(item.para)->empty()) << item.para; break;
        }
        // The description of equipment is finished text already, while for other items it is a key
        // to look up.
        bool isComposed = item.type == ToolType::Equipment;
        EXPECT_NE(isComposed ? item.description : textFor(item.description), "");
    });
}

TEST_F(GameDataTest, EachPieceOfResearchCanBeReached) {
    auto& science = state().scienceInfo;
    science.initSelf();
    for (auto& [id, info] : science.infos) {
        info.initItemInfo(rowFor(id));
        // Each piece is raised to its highest level before conditions are asked for. A need that
        // is still open then could not be met by any amount of research.
        info.level = info.maxLv;
    }
    size_t inTrees = 0;
    forEachRow("scienceType", [&](Dictionary* row) {
        expectTexts(row, {"name"});
        // Counts the ids listed in all trees; the total must equal the number of pieces, so one
        // that is left out of the trees shows up.
        inTrees += CCCommonUtils::splitString(row->text("science"), ";").size();
    });
    EXPECT_EQ(inTrees, science.infos.size());
    forEachRow("science", [&](Dictionary* row) {
        expectTexts(row, {"name", "description"});
        // A condition of 0 means that nothing is left to fulfil.
        EXPECT_EQ(science.infos[row->integer("id")].getCondition(), 0);
    });
    forEachRow("alliancescience", [](Dictionary* row) { expectTexts(row, {"name", "description"}); });
}

TEST_F(GameDataTest, TalentsAndTasksAreComplete) {
    forEachRow("endowment", [](Dictionary* row) {
        expectTexts(row, {"name", "description"});
        TalentInfo talent(row);
        // Each level that can be reached needs its own value.
        EXPECT_EQ(talent.values.size(), size_t(talent.levelMax));
        for (auto& needed : CCCommonUtils::splitString(talent.open, "|"))
            EXPECT_FALSE(rowFor(CCCommonUtils::splitString(needed, ";").front())->empty()) << needed;
    });
    forEachRow("achievement", [](Dictionary* row) {
        AchievementInfo achievement;
        achievement.setXmlData(row);
        EXPECT_NE(achievement.name, "");
        EXPECT_EQ(achievement.description.find('{'), std::string::npos) << achievement.description;
        // A medal is optional, but a named one must have a row with an "achievement" entry.
        EXPECT_TRUE(achievement.medal.empty() || rowFor(achievement.medal)->has("achievement")) << achievement.medal;
    });
    forEachRow("daily_quest", [](Dictionary* row) { expectTexts(row, {"name", "desc"}); });
    forEachRow("activity", [](Dictionary* row) { expectTexts(row, {"name", "desc", "desc_info"}); });
    forEachRow("train", [](Dictionary* row) { expectTexts(row, {"name"}); });
}

TEST_F(GameDataTest, QuestsSayWhatTheyWant) {
    forEachRow("quest", [](Dictionary* item) {
        Ref<QuestInfo> quest = make<QuestInfo>();
        quest->parse(item);
        EXPECT_NE(quest->nameText, "");
        EXPECT_NE(quest->targetText, "");
        // The goal must be above zero, or there would be nothing to do for the quest.
        EXPECT_GT(quest->para2, 0);
        for (auto& enemies : CCCommonUtils::splitString(quest->arm, "|"))
            EXPECT_FALSE(rowFor(CCCommonUtils::splitString(enemies, ";").front())->empty()) << enemies;
    });
}

TEST_F(GameDataTest, EquipmentCanBeForged) {
    forEachRow("equipment", [](Dictionary* item) {
        EquipmentInfo equipment(item);
        expectText(equipment.name);
        expectText(equipment.description);
        for (auto& [material, count] : equipment.materialCounts) EXPECT_FALSE(rowFor(material)->empty()) << material;
        for (auto& [level, keys] : equipment.showByLevel) {
            // A property can name several texts at once, parted by bars.
            for (auto& key : CCCommonUtils::splitString(keys, "|")) expectText(key);
        }
    });
}

TEST_F(GameDataTest, AlliancesHaveNamesForTheirLevelsAndWhatTheirGroundGives) {
    auto* levels = rowFor("alliance_level");
    // Names and icons are lists that belong together by position, so they must be equally long.
    // The same goes for k2 of each effect, which needs one value for each level name.
    auto names = CCCommonUtils::splitString(levels->text("name"), ";");
    EXPECT_EQ(names.size(), CCCommonUtils::splitString(levels->text("icon"), ";").size());
    for (auto& name : names) expectText(name);
    forEachRow("territory_effect", [&](Dictionary* effect) {
        expectText(effect->text("title"));
        expectText(effect->text("description"));
        EXPECT_EQ(CCCommonUtils::splitString(effect->text("k2"), ";").size(), names.size());
    });
}

}  // namespace
