/*
 * Builds queue records for different kinds of work and checks the ids, keys, times and help flag
 * that come out. The helper makes the server record, and tests add fields to it before a QueueInfo
 * reads it, because the conversion happens in the constructor.
 */
#include "game/models/city/QueueInfo.h"
#include "host/server/Records.h"
#include "tests/game/StateTest.h"

using namespace engine;

namespace {

// An itemId of 0 leaves out itemObj altogether, which stands for work without an item.
Dictionary* queue(int type, int itemId = 0) {
    auto* data = recordOf({{"qid", "5"}, {"type", std::to_string(type)}});
    if (itemId)
        data->set("itemObj", recordOf({{"itemId", itemId}, {"pos", "3"}, {"para", "12"}, {"allId", "7;8"}, {"cost", "3;900"}}));
    return data;
}

using QueueInfoTest = StateTest;

TEST_F(QueueInfoTest, IdsAndKeysTellTheKindOfWork) {
    struct Case {
        int type, itemId, qid;
        const char* key;
        int para;
    };
    // The server's number 5 gets a prefix for the kind of work, so equal numbers don't clash. The
    // key is the item id with an ending: the position as "003" for the three buildings, a fixed
    // number for the rest. Just the two crafting kinds take over para and allId.
    const Case cases[] = {
        {QueueType::Building, 401000, 1105, "401000003", 0},
        {QueueType::VillageBuilding, 406000, 17005, "406000003", 0},
        {QueueType::DragonBuilding, 450000, 1405, "450000003", 0},
        {QueueType::Fort, 107, 8305, "10702", 0},
        {QueueType::Research, 700100, 3705, "70010006", 0},
        {QueueType::Material, 900, 15305, "90012", 12},
        {QueueType::Crafting2, 900, 1705, "90016", 12},
        {QueueType::Sweep, 1, 2105, "120", 0},
        {QueueType::Training, 0, 4205, "", 0},
    };
    for (auto& [type, itemId, qid, key, para] : cases) {
        SCOPED_TRACE(type);
        QueueInfo info(queue(type, itemId));
        EXPECT_EQ(info.qid, qid);
        EXPECT_EQ(info.itemId, itemId);
        EXPECT_EQ(info.key, key);
        EXPECT_EQ(info.para, para);
        EXPECT_EQ(info.allId, para ? "7;8" : "");
    }
}

TEST_F(QueueInfoTest, TimesMoveToTheGameClockAndNoneStaysNone) {
    // The game clock is two hours ahead here. Milliseconds are cut to seconds before the shift,
    // but a time of 0 means none and must not become 7200.
    state().setWorldTime(1'000'000, 2);
    auto* data = queue(QueueType::Research);
    data->set("endTime", "0");
    data->set("updateTime", "5000000000999");
    QueueInfo info(data);
    EXPECT_EQ(info.endTime, 0);
    EXPECT_EQ(info.updateTime, 5'000'000'000 + 2 * 3600);
    EXPECT_EQ(info.startTime, 0);
}

TEST_F(QueueInfoTest, HelpIsOpenOnlyWhenTheServerSaysThatNoneCame) {
    // A missing isHelped must not be taken for "0", or help would be offered without the server's
    // word.
    auto* data = queue(QueueType::Building);
    EXPECT_FALSE(QueueInfo(data).canHelp);
    data->set("isHelped", "0");
    EXPECT_TRUE(QueueInfo(data).canHelp);
    data->set("isHelped", "1");
    EXPECT_FALSE(QueueInfo(data).canHelp);
}

}  // namespace
