/*
 * Checks which short notice hangs over a room. noticeOf weighs the kind of work, the time left and
 * whether goods wait to be collected, and for some buildings also the wounded, the forging queue,
 * the campaign or the cargo's arrival. Each text key gets a distinct wording in the fixture, so
 * the text alone tells which notice was chosen.
 */
#include "game/castle/rooms/RoomNotice.h"
#include "game/events/PortActController.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"
#include "tests/game/castle/RoomTest.h"
#include "tests/game/TestTables.h"

namespace {

struct RoomNoticeTest : RoomTest {
    TestTables tables{"",
                      "103672=free now\nS000167=free in {0}\nkongxianzhong=idle\n133127=wounded\nX000316=militia at {0}\n"
                      "X000275=tomorrow\n105081=cargo\n133109=done\nS000305=campaign\n"};
};

TEST_F(RoomNoticeTest, TellsWhatARoomCanDoNext) {
    struct Case {
        int type;
        float seconds;
        int work;
        bool hasGoods;
        const char* text;
    };
    // Free time begins at 300 seconds and is announced 15 minutes ahead: 1200 - 300 = 900 seconds,
    // or 15 minutes, but 1201 is too early. At 301 the one second left is rounded up to a minute.
    // Waiting goods suppress "free in" and "idle", but not "free now". Work of the Queue kind gets
    // no such notice, even at 300 seconds.
    const Case cases[] = {
        {BuildingType::Wall, 1201, RoomWork::Upgrade, false, ""},
        {BuildingType::Wall, 1200, RoomWork::Upgrade, false, "free in 15"},
        {BuildingType::Wall, 1200, RoomWork::Upgrade, true, ""},
        {BuildingType::Wall, 300, RoomWork::Upgrade, true, "free now"},
        {BuildingType::Wall, 301, RoomWork::Construction, false, "free in 1"},
        {BuildingType::Wall, 300, RoomWork::Construction, false, "free now"},
        {BuildingType::Research, 300, RoomWork::Queue, false, ""},
        {BuildingType::Research, 0, RoomWork::Queue, false, "idle"},
        {BuildingType::Alchemist, 0, RoomWork::Queue, true, ""},
        {BuildingType::Hospital, 0, RoomWork::Queue, false, ""},
        {BuildingType::Wall, 0, RoomWork::Queue, false, ""},
    };
    for (auto& [type, seconds, work, hasGoods, text] : cases)
        EXPECT_EQ(noticeOf(room(type, seconds, work), hasGoods).text, text) << type << " with " << seconds << " s left";

    // One entry is enough for the notice; without it the idle hospital in the table above stays
    // silent.
    state().treatList["107001"].dead = 1;
    EXPECT_EQ(noticeOf(room(BuildingType::Hospital), false).text, "wounded");
    // The piece was finished a minute ago, and that outranks the 900 seconds of work still
    // running.
    addQueue(4, QueueType::Forging, -60);
    EXPECT_EQ(noticeOf(room(BuildingType::Forge, 900), false).text, "done") << "while materials are being made";
}

TEST_F(RoomNoticeTest, CallsToTheCampaignWhenItIsOpen) {
    state().functionOpenLevels["carbon"] = 4;
    player().level = 3;
    // Stays 0 for both checks, so that only the level makes the difference. Level 4 itself is
    // already enough.
    world().sweepAccount = 0;
    EXPECT_EQ(noticeOf(room(BuildingType::Tavern), false).text, "");
    player().level = 4;
    EXPECT_EQ(noticeOf(room(BuildingType::Tavern), false).text, "campaign");
}

TEST_F(RoomNoticeTest, CountsDownToTheCargo) {
    // A reference into the shared state, so changing it below moves the arrival that the next
    // notice sees.
    auto& arrival = port().cargoTime;
    arrival = unixTime() + 90;
    auto waiting = noticeOf(room(BuildingType::Stone), false);
    EXPECT_EQ(waiting.text, "00:01:30");
    EXPECT_FALSE(waiting.shakes);
    // The arrival is now the present moment or just past, which already counts as there.
    arrival -= 90;
    auto there = noticeOf(room(BuildingType::Stone), false);
    EXPECT_EQ(there.text, "cargo");
    EXPECT_TRUE(there.shakes);
}

}  // namespace
