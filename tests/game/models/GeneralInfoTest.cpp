/*
 * Builds generals from a small table and a server reply, and checks their skill trees, locks,
 * costs and cool-downs. The table decides which trees and skills exist, and the reply only adds
 * points to them. lordWith stores the general in state() under its uuid and returns a reference to
 * that entry, so the tests work on the stored one. Locks depend on the points of other skills in
 * the same tree.
 */
#include "game/lord/GeneralManager.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

// The values of a tree are parallel lists parted by bars: skill 1 sits at 1;0 and leads to 2 and
// 3, while the empty parts give the others no followers. A condition such as "1;5|2;1" asks for 5
// points in skill 1 or 1 point in skill 2.
constexpr auto groups = R"(
<Group id="general"><ItemSpec id="240001" name="G" captain="110" attack="40" defense="60" color="2" open="6" cost="4;500" ability="50001"/></Group>
<Group id="ability">
  <ItemSpec id="50000" skill="1|2|3" position="1;0|0;1.5|2;1" relation="2;3||"/>
  <ItemSpec id="50001" skill="4" position="0;0"/>
</Group>
<Group id="skills">
  <ItemSpec id="1" max_lv="10" base="2|0.5" add="1|1" para1="60|78.0"/>
  <ItemSpec id="2" condition_skill="1;3"/>
  <ItemSpec id="3" condition_skill="1;5|2;1"/>
  <ItemSpec id="4"/>
</Group>)";

class GeneralInfoTest : public StateTest {
protected:
    /// The lord with some points spent in the first tree.
    GeneralInfo& lordWith(std::initializer_list<RecordField> points) {
        auto* spent = recordOf(points);
        spent->set("id", "50000");
        // The first record lists the trees in "ids", and its own 9 points do not count. 59999 is
        // not in the table and is left out. The points of the test come last.
        auto* abilities = listOf(
            {recordOf({{"ids", "50000|50001"}, {"id", "50001"}, {"4", "9"}}), recordOf({{"id", "59999"}, {"1", "9"}}), spent});
        return state().generals["lord"] = GeneralInfo(
                   recordOf({{"uuid", "lord"}, {"generalId", "240001"}, {"ability", abilities}}));
    }

    TestTables tables{groups, "G=Aldric\n108640=Stone\n"};
};

TEST_F(GeneralInfoTest, HasTheTreesOfTheTableWithThePointsOfTheReply) {
    auto& lord = lordWith({{"1", "2"}, {"3", "4"}, {"unknown", "5"}});
    EXPECT_EQ(lord.getName(), "Aldric");
    // The reply names no level, which leaves -1.
    EXPECT_EQ(lord.level, -1);
    EXPECT_EQ(lord.ids, (std::vector<std::string>{"50000", "50001"}));
    // 2 and 4 points make 6; the 5 of "unknown" are dropped because the tree has no such skill.
    EXPECT_EQ(lord.getUsePoint("50000"), 6);
    EXPECT_EQ(lord.getUsePoint("50001"), 0);
    EXPECT_EQ(lord.getAbilityIndex("50001"), 1);
    // An id that is not found gives the number of trees, one past the last index.
    EXPECT_EQ(lord.getAbilityIndex(""), 2);
    EXPECT_EQ(lord.getAbilityBySkillId("4"), "50001");
    EXPECT_TRUE(lord.checkHaveStudy("3"));
    EXPECT_FALSE(lord.checkHaveStudy("2"));
    EXPECT_FALSE(lord.checkHaveStudy("unknown"));

    auto* first = lord.getSkill("50000", "1");
    EXPECT_EQ(first->place.next, (std::vector<std::string>{"2", "3"}));
    EXPECT_EQ(first->baseValues, (std::vector{2.f, 0.5f}));
    // These values are whole numbers, so "78.0" is read as 78.
    EXPECT_EQ(first->para1Values, (std::vector{60, 78}));
    EXPECT_EQ(lord.getSkill("50000", "2")->place.y, 1.5f);
    EXPECT_TRUE(lord.getSkill("50000", "2")->place.next.empty());
}

TEST_F(GeneralInfoTest, SkillsOpenWithOneOfThoseTheyNeed) {
    auto& lord = lordWith({{"1", "3"}});
    auto skill = [&](const char* id) { return lord.getSkill("50000", id); };
    // Skill 1 has 3 points: enough for skill 2, too few for the 5 that skill 3 asks of it.
    EXPECT_FALSE(skill("2")->isLocked());
    EXPECT_TRUE(skill("3")->isLocked());
    EXPECT_TRUE(skill("2")->canConnect("1"));
    EXPECT_FALSE(skill("3")->canConnect("1"));
    // getSkill returns the shared object, so this point is seen by the next call and opens skill 3
    // by its other condition.
    skill("2")->totalPoint = 1;
    EXPECT_FALSE(skill("3")->isLocked());
    // Without a known general a skill counts as locked, even one that has points and needs
    // nothing.
    EXPECT_TRUE(GeneralSkillInfo::create("1", 5, "", "50000")->isLocked());
    EXPECT_TRUE(GeneralSkillInfo::create("1", 0, "stranger", "50000")->isLocked());
}

TEST_F(GeneralInfoTest, ANewOneComesFromTheTable) {
    state().generalConfig.heroUpAttack = 0.5f;
    GeneralInfo general;
    general.setXMLGeneralInfo("240001");
    // The table's attack of 40 grows by half to 60, while defence stays as the table has it.
    EXPECT_EQ(general.att, 60);
    EXPECT_EQ(general.defence, 60);
    EXPECT_EQ(general.hp, 110);
    EXPECT_EQ(general.costType, 4);
    EXPECT_EQ(general.costValue, 500);
    EXPECT_EQ(general.name, "Aldric");
    EXPECT_EQ(general.abilityIds, std::vector<std::string>{"50001"});
    EXPECT_EQ(general.getCostName(1), "Stone");
    EXPECT_EQ(general.getCostName(6), "");

    // An update changes what it names with a value; the empty att keeps the 60.
    general.updateGeneralData(recordOf({{"level", "4"}, {"att", ""}}));
    EXPECT_EQ(general.level, 4);
    EXPECT_EQ(general.att, 60);
}

TEST_F(GeneralInfoTest, CoolDownsReplaceTheOldOnes) {
    state().setWorldTime(1'000'000, 1);
    auto* skills = listOf({recordOf({{"skillId", "612000"}, {"endTime", "5000000000000"}})});
    auto& coolDowns = generals().skillCDs;
    // An entry from before, which must be gone after the reply is read.
    coolDowns["old"] = SkillCDInfo::create();
    generals().parseCDTime(recordOf({{"skill", skills}}));
    ASSERT_EQ(coolDowns.size(), 1u);
    // Milliseconds become seconds and move by the zone of one hour. The start is not in the reply
    // and is 0.
    EXPECT_EQ(coolDowns["612000"]->endTime, 5'000'000'000 + 3600);
    EXPECT_EQ(coolDowns["612000"]->startTime, 0);
}

}  // namespace
