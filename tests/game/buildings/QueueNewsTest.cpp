/*
 * Feeds queue records, as the server would send them, into the queue controller and checks that
 * the owner of the work learns of it. The first test walks a table of five entry points and tries
 * each one twice, so that the second round meets queues the controller already holds. The other
 * two tests ask when a queue counts as busy and when as free. Results are taken out of the shared
 * state as they are read, so that no round can pass on what an earlier one left there.
 */
#include "engine/system/Json.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/equipment/EquipmentController.h"
#include "host/server/Records.h"
#include "tests/game/app/Journal.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

using QueueNewsTest = StateTest;

Dictionary* listing(Dictionary* queue) {
    auto* reply = Dictionary::create();
    reply->set("queue", listOf({queue}));
    return reply;
}

Dictionary* naming(Dictionary* queue) {
    auto* reply = Dictionary::create();
    reply->set("queue", queue);
    return reply;
}

struct Way {
    const char* name;
    void (*bring)(Dictionary* queue);
};

const Way waysIn[] = {
    {"the log-in data", [](auto* queue) { queues().replaceQueues(listing(queue)); }},
    {"a list in a reply", [](auto* queue) { queues().initQueueData(listing(queue)); }},
    {"the reply to an order", [](auto* queue) { queues().addQueueInfo(queue); }},
    {"the reply to a rent", [](auto* queue) { queues().endRentQueue(naming(queue)); }},
    {"an item that opens it", [](auto* queue) { queues().openQueue(queue); }},
};

TEST_F(QueueNewsTest, WhoOwnsTheWorkLearnsOfItWhicheverWayItComes) {
    // Extracting removes the entry, so the next round has to write it anew. A missing entry gives
    // 0, which matches none of the expected levels.
    auto takeLevel = [](std::map<int, FunBuildInfo>& nextLevels, int key) {
        auto next = nextLevels.extract(key);
        return next ? next.mapped().level : 0;
    };
    for (auto& [name, bring] : waysIn) {
        for (bool isKnown : {false, true}) {
            SCOPED_TRACE(std::string(name) + (isKnown ? ", known" : ", new"));
            // The key is the item id times 1000 plus the position: 401000 at 3 becomes 401000003.
            bring(parseJsonDictionary(R"({"uuid": "a", "type": "0", "qid": "1",
                "itemObj": {"itemId": "401000", "pos": "3", "level": "4"}})"));
            EXPECT_EQ(takeLevel(state().buildingsInSetUp, 401000003), 4);

            bring(parseJsonDictionary(R"({"uuid": "b", "type": "19", "qid": "3",
                "itemObj": {"itemId": "406000", "pos": "20", "level": "5"}})"));
            EXPECT_EQ(takeLevel(state().buildingsInSetUp, 406000020), 5);

            // This type reports to a map of its own, though its record is shaped like the two
            // before it.
            bring(parseJsonDictionary(R"({"uuid": "c", "type": "13", "qid": "1",
                "itemObj": {"itemId": "450000", "pos": "2", "level": "6"}})"));
            EXPECT_EQ(takeLevel(state().dragonBuildingsInSetUp, 450000002), 6);

            // The forge's work has a cost and no position. One post is expected in both rounds: a
            // known queue must neither silence the news nor double it.
            Newsreader posted;
            bring(parseJsonDictionary(R"({"uuid": "d", "type": "11", "qid": "1",
                "itemObj": {"itemId": "1000100", "cost": "201010|201041"}})"));
            EXPECT_EQ(std::exchange(equipment().forgeCost, {}), "201010|201041");
            EXPECT_EQ(posted.count(News::workBegan), 1);

            // The reward lies beside the work, not inside itemObj. A fresh array is put in its
            // place, so the next round starts empty.
            bring(parseJsonDictionary(R"({"uuid": "e", "type": "20", "qid": "1", "sweepReward": ["gold"]})"));
            EXPECT_EQ(std::exchange(state().sweepRewards, Array::create())->text(0), "gold");
        }
    }
}

/// A hospital heals many kinds of soldiers at once.
TEST_F(QueueNewsTest, AQueueIsBusyUntilItsTimeIsUpAlsoWhenItNamesNoItem) {
    // The end is in milliseconds and lies far in the future. Type and qid are plain numbers here
    // and strings in the first test, so both forms have to be read.
    auto* healing = parseJsonDictionary(R"({"uuid": "a", "type": 3, "qid": 1, "updateTime": "5000000000000", "itemObj": {}})");
    for (bool isKnown : {false, true}) {
        SCOPED_TRACE(isKnown);
        queues().addQueueInfo(healing);
        EXPECT_EQ(queues().getQueueNumByType(QueueType::Healing), 1);
        EXPECT_FALSE(queues().findFree(QueueType::Healing, 60));
    }
}

// An empty itemObj and an item id of "0" both mean no work. Such a queue must not be taken for
// finished either, or there would be something to collect from it.
TEST_F(QueueNewsTest, AQueueWithoutWorkIsFree) {
    for (int type : {QueueType::Building, QueueType::Research, QueueType::Training, QueueType::Material}) {
        for (auto* work : {"{}", R"({"itemId": "0"})"}) {
            SCOPED_TRACE(std::to_string(type) + work);
            auto* data = recordOf({{"uuid", "a"}, {"type", type}, {"qid", "1"}});
            data->set("itemObj", parseJsonDictionary(work));
            queues().addQueueInfo(data);
            EXPECT_TRUE(queues().findFree(type, 60));
            EXPECT_FALSE(queues().findDone(type));
        }
    }
}

}  // namespace
