/*
 * Parses quest rows made for the test, then server news about them, and checks the goal, name,
 * icons, progress and order of rewards. The id matters throughout: its leading digits give the
 * group, and groups and numbers within them decide how a goal is counted and whether an icon is a
 * picture. Server news may be partial or null and must not disturb what is already known.
 */
#include "engine/system/Json.h"
#include "game/models/quests/QuestInfo.h"
#include "tests/game/TestTables.h"

using namespace engine;

namespace {

class QuestInfoTest : public testing::Test {
protected:
    static Ref<QuestInfo> quest(const char* item) {
        Ref<QuestInfo> quest = make<QuestInfo>();
        quest->parse(parseJsonDictionary(item));
        return quest;
    }

    TestTables tables{"", "train=Train {0} soldiers\n"};
};

TEST_F(QuestInfoTest, NamesTheNumberToReach) {
    struct Case {
        const char* item;
        int64_t count;
        const char* name;
    };
    // A missing goal becomes 999999. In group 23 the goal comes in seconds: quest 01 turns 7200
    // into 120 minutes, 02 and 09 into 2 hours, and 10 keeps the 7200. An id of -1 leaves the
    // quest unread, so even its name stays empty.
    const Case cases[] = {
        {R"({"id": "2100101", "name": "train", "para2": "20"})", 20, "Train 20 soldiers"},
        {R"({"id": "2100101", "name": "train", "para2": ""})", 999999, "Train 999,999 soldiers"},
        {R"({"id": "2302301", "para2": "7200"})", 120, ""},
        {R"({"id": "2302302", "para2": "7200"})", 2, ""},
        {R"({"id": "2302309", "para2": "7200"})", 2, ""},
        {R"({"id": "2302310", "para2": "7200"})", 7200, ""},
        {R"({"id": "-1", "name": "train", "para2": "20"})", 999999, ""},
    };
    for (auto& [item, count, name] : cases) {
        EXPECT_EQ(quest(item)->para2, count) << item;
        EXPECT_EQ(quest(item)->nameText, name) << item;
    }
    // The id 2302302 splits into group 23 and number 2.
    EXPECT_EQ(quest(cases[3].item)->idGroup, 23);
    EXPECT_EQ(quest(cases[3].item)->idIndex, 2);
}

TEST_F(QuestInfoTest, OnlyTheCampaignShowsSkeletons) {
    // The ids lie on both sides of the limits: from 2600000 to 2699999 the first icon keeps its
    // bare name. The second icon gets its ending in all four cases.
    const std::pair<const char*, const char*> cases[] = {
        {"2599999", "a.png"}, {"2600000", "a"}, {"2699999", "a"}, {"2700000", "a.png"}};
    for (auto& [id, icon] : cases) {
        auto found = quest((std::string(R"({"icon1": "a", "icon2": "b", "id": ")") + id + "\"}").c_str());
        EXPECT_EQ(found->icon1, icon) << id;
        EXPECT_EQ(found->icon2, "b.png") << id;
    }
}

TEST_F(QuestInfoTest, ProgressChangesOnlyWithANewNumber) {
    auto waiting = quest(R"({"id": "2302302"})");
    // Progress is converted like the goal, so 7300 seconds are 2 full hours. The next news has no
    // number and must not set it back to 0.
    waiting->parseServerDic(parseJsonDictionary(R"({"num": "7300", "dayType": "8"})"));
    waiting->parseServerDic(parseJsonDictionary(R"({"state": "1"})"));
    waiting->parseServerDic(nullptr);
    EXPECT_EQ(waiting->num, 2);
    EXPECT_EQ(waiting->state, 1);
    EXPECT_EQ(waiting->dayType, 8);
}

TEST_F(QuestInfoTest, RewardsShowExperienceThenPower) {
    // Type 6 moves to the front and type 9 follows it; the others keep the order they were sent
    // in.
    const std::pair<const char*, const char*> cases[] = {{"1,9,6", "6,9,1"}, {"9,1,2", "9,1,2"}, {"0,6,3", "6,0,3"}};
    for (auto& [sent, shown] : cases) {
        std::string list;
        // Turns "1,9,6" into a JSON list character by character, which works as long as each type
        // is a single digit.
        for (char type : std::string_view(sent))
            list += type == ',' ? std::string(",") : R"({"type": ")" + std::string(1, type) + "\"}";
        auto rewarded = quest(R"({"id": "2100101"})");
        rewarded->parseServerDic(parseJsonDictionary(R"({"reward": [)" + list + "]}"));
        std::string types;
        for (auto& reward : *rewarded->rewards)
            types += (types.empty() ? "" : ",") + dynamic_cast<Dictionary*>(reward.get())->text("type");
        EXPECT_EQ(types, shown) << sent;
    }
}

}  // namespace
