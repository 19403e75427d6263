/*
 * Checks what a castle room offers for its building type, remaining time and kind of work. The
 * path under test runs from a RoomOccupant through actionsOf to the look of each button, through
 * speedUpOf to the queue that a speed-up would shorten, and through soundOf to the sound. Rooms
 * come from the base fixture, which also enters their building into the state and makes the last
 * 300 seconds free. Queues and items are added by hand where a result depends on them.
 */
#include "game/buildings/queues/PropSpeedupView.h"
#include "game/castle/rooms/RoomActions.h"
#include "game/items/ToolController.h"
#include "tests/game/castle/RoomTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct RoomActionsTest : RoomTest {
    // Names the buttons in the order in which the actions are offered.
    std::vector<std::string> buttons(const RoomOccupant& room) {
        std::vector<std::string> names;
        for (auto action : actionsOf(room)) names.push_back(lookOf(action, room).name);
        return names;
    }
};

TEST_F(RoomActionsTest, DependOnTheBuildingAndItsWork) {
    EXPECT_THAT(buttons(room(BuildingType::Barracks)), ElementsAre("upgradeBtn", "workBtn", "spareBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Main)), ElementsAre("upgradeBtn", "workBtn", "spareBtn", "addBuffBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Storehouse)), ElementsAre("upgradeBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Forts)), ElementsAre("upgradeBtn", "workBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Tavern)), ElementsAre("spareBtn", "daySignBtn"));
    EXPECT_THAT(buttons(room(RoomOccupant::nothing)), ElementsAre("upgradeBtn"));

    // With work going on, costCDBtn takes the place of upgradeBtn, and addBuffBtn is gone as well.
    EXPECT_THAT(buttons(room(BuildingType::Main, 900, RoomWork::Upgrade)),
                ElementsAre("costCDBtn", "workBtn", "spareBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Hospital, 900)), ElementsAre("costCDBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Forts, 900)), ElementsAre("costCDBtn", "buildOpInfo"));
    // Work of the barracks' own queue leaves no button at all, while the trading post below keeps
    // three.
    EXPECT_THAT(buttons(room(BuildingType::Barracks, 900)), IsEmpty());
    EXPECT_THAT(buttons(room(BuildingType::TradingPost, 900)), ElementsAre("costCDBtn", "spareBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Embassy, 900, RoomWork::Upgrade)),
                ElementsAre("costCDBtn", "yuanJunBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Forge, 900, RoomWork::Upgrade)),
                ElementsAre("costCDBtn", "workBtn", "equipmentBtn", "buildOpInfo"));
    // A forge that is only being built can't be worked in yet, whereas one being upgraded keeps
    // workBtn and equipmentBtn.
    EXPECT_THAT(buttons(room(BuildingType::Forge, 900, RoomWork::Construction)), ElementsAre("costCDBtn", "buildOpInfo"));
}

TEST_F(RoomActionsTest, OfferItemsThatSpeedTheWorkUp) {
    auto& item = toolOf(200201);
    item.type = ToolType::SpeedUp;
    item.type2 = SpeedUp::Research;
    item.setCNT(3);
    // An item for research adds costRDBtn, but just in the research building; the hospital below
    // needs an item of the kind that fits all.
    EXPECT_THAT(buttons(room(BuildingType::Research, 900)), ElementsAre("costRDBtn", "costCDBtn", "workBtn", "buildOpInfo"));
    // With 200 seconds left the work is within the 300 free ones, so no item is offered.
    EXPECT_THAT(buttons(room(BuildingType::Research, 200)), ElementsAre("costCDBtn", "workBtn", "buildOpInfo"));
    EXPECT_THAT(buttons(room(BuildingType::Hospital, 900)), ElementsAre("costCDBtn", "buildOpInfo"));
    item.type2 = SpeedUp::All;
    EXPECT_THAT(buttons(room(BuildingType::Hospital, 900)), ElementsAre("costRDBtn", "costCDBtn", "buildOpInfo"));
}

TEST_F(RoomActionsTest, SpeedUpTheWorkOfThatRoom) {
    // Both rooms are upgrading at once, so the building key has to tell their queues apart.
    auto first = room(BuildingType::Main, 900, RoomWork::Upgrade), second = room(BuildingType::Research, 5000, RoomWork::Upgrade);
    addQueue(1, QueueType::Building, 250, first.buildingKey);
    addQueue(2, QueueType::Building, 5000, second.buildingKey);
    EXPECT_EQ(speedUpOf(first)->queueId, 1);
    // 250 seconds are fewer than the 300 free ones.
    EXPECT_EQ(speedUpOf(first)->gold, 0) << "short waits cost nothing";
    EXPECT_EQ(speedUpOf(second)->queueId, 2);
    EXPECT_GT(speedUpOf(second)->gold, 0);
    // The room claims 60 seconds of work, but no queue was added for it, so there is nothing to
    // speed up.
    EXPECT_FALSE(speedUpOf(room(BuildingType::Hospital, 60)));

    auto forge = room(BuildingType::Forge, 600);
    // The forge has two kinds of queue, and neither is tied to a building key here. Of 1200 and
    // 600 seconds the shorter wins.
    addQueue(3, QueueType::Crafting3, 1200);
    addQueue(4, QueueType::Forging, 600);
    EXPECT_EQ(speedUpOf(forge)->queueId, 4) << "what ends first";
    // Enters queue 4 again, now as finished a minute ago. Its end is still the earliest, so
    // finished queues must be left out before the ends are compared.
    addQueue(4, QueueType::Forging, -60);
    EXPECT_EQ(speedUpOf(forge)->queueId, 3) << "a piece that waits to be fetched needs no haste";
}

TEST_F(RoomActionsTest, AreHeard) {
    struct Case {
        int type;
        float seconds;
        int work;
        const char* sound;
    };
    // Research sounds different for its own work and for an upgrade, while the hospital keeps its
    // sound even during one. An empty name means that the room is silent.
    const Case cases[] = {
        {BuildingType::Main, 0, RoomWork::Queue, "throne"},
        {BuildingType::Barracks, 60, RoomWork::Queue, "underconstruction"},
        {BuildingType::Research, 60, RoomWork::Queue, "library"},
        {BuildingType::Research, 60, RoomWork::Upgrade, "underconstruction"},
        {BuildingType::Hospital, 60, RoomWork::Upgrade, "medicalroom"},
        {BuildingType::Storehouse, 0, RoomWork::Queue, ""},
    };
    for (auto& [type, seconds, work, sound] : cases) EXPECT_EQ(soundOf(room(type, seconds, work)).name, sound) << type;
}

}  // namespace
