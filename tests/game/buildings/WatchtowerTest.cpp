/*
 * Checks how the watchtower keeps its list of marches: which one sets the alert, when one is
 * forgotten and how allies are told from strangers. A test announces marches with just the keys
 * that matter to it, then moves the clock or delivers answers and pushes, and reads the shared
 * list afterwards.
 */
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/commands/PlacementCommands.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using namespace Tiles;
using testing::ElementsAre;

namespace {

class WatchtowerTest : public WorldGame {
protected:
    // `keys` holds JSON members without a leading comma. Each march arrives in 60 seconds, and the
    // format writes that time as whole milliseconds.
    static void announce(const std::string& uuid, std::string_view keys) {
        watchtower().pushEnemyData(
            json(fmt::format(R"({{"uuid": "{}", "name": "Ulf", "arrivalTime": {:.0f}, {}}})", uuid, now() + 60'000, keys)));
    }
};

TEST_F(WatchtowerTest, TheFirstDangerSetsTheAlert) {
    struct Case {
        std::vector<std::string> marches;
        int level;
    };
    // Type 2 raises no alert, and the first march that does decides: 2, 0, 3 gives 0, while 2, 3
    // gives 3. Marches of the player's own alliance are passed over as well, which leaves -1 when
    // there is nothing else.
    const Case cases[] = {
        {{R"("type": 2)", R"("type": 0)", R"("type": 3)"}, 0},
        {{R"("type": 2)", R"("type": 3)"}, 3},
        {{R"("type": 0, "defType": 14, "allianceId": "al_ravens")"}, -1},
        {{R"("type": 0, "defType": 25, "allianceId": "al_ravens")", R"("type": 1)"}, 1},
    };
    for (auto& [marches, level] : cases) {
        watchtower().clearAllEnemy();
        // The number of marches so far serves as the id, giving "0", "1" and so on. This works
        // because the list has just been cleared.
        for (auto& keys : marches) announce(std::to_string(watchtower().enemies.size()), keys);
        hurry(1.1f);
        EXPECT_EQ(watchtower().alertLevel, level) << marches.front();
    }
}

TEST_F(WatchtowerTest, AnIgnoredMarchIsForgottenWhenItHasArrived) {
    announce("a", R"("type": 0)");
    watchtower().ignore("a");
    hurry(1.1f);
    EXPECT_FALSE(watchtower().isCityInDanger());

    // A push for a known id changes only what it names: the arrival moves from a minute to two
    // seconds ahead and the name stays. Once it has passed, the ignoring is forgotten together
    // with the march.
    watchtower().pushEnemyData(json(fmt::format(R"({{"uuid": "a", "et": {:.0f}}})", now() + 2000)));
    EXPECT_EQ(watchtower().enemies.at(0).name, "Ulf");
    skip(3);
    EXPECT_TRUE(watchtower().enemies.empty());
    EXPECT_FALSE(watchtower().isIgnored("a"));
}

TEST_F(WatchtowerTest, OnlyWhatWasBoundForAPlaceThatIsLeftIsForgotten) {
    constexpr int camp = 9;
    auto announced = [] {
        std::string uuids;
        for (auto& march : watchtower().enemies) uuids += march.uuid;
        return uuids;
    };
    // One march each on the city, the village and somebody else's camp. Their ids are joined in
    // list order, so the text shows both who is left and in which order.
    announce("C", fmt::format(R"("type": 0, "defXy": {})", world().getOwnCityIndex()));
    announce("V", fmt::format(R"("type": 0, "defXy": {})", ownVillage));
    announce("S", fmt::format(R"("type": 0, "defXy": {})", camp));
    answerWith("world.use", R"({"pointId": 8})");
    deliver(new WorldAddItemCommand(8, "i"));
    EXPECT_EQ(announced(), "CVS");

    answerWith("world.mv", R"({"point": 5000, "index": 1})");
    deliver(new WorldCityMoveCommand(5000, "i", 1));
    // The push names the village as the place that was left, so only the march on it goes.
    deliverPush("push.world.mv", fmt::format(R"({{"t": 24, "i": 5000, "op": {}, "o": "Rowena"}})", ownVillage));
    EXPECT_EQ(announced(), "CS");
    // This one names no former place; it is the march on the city that goes.
    deliverPush("push.world.mv", R"({"t": 1, "i": 6000, "o": "Rowena"})");
    EXPECT_EQ(announced(), "S");
}

TEST_F(WatchtowerTest, OnlyAlliesAreFriends) {
    // The tags are misleading on purpose: friendship goes by the alliance's id. The ally is
    // announced second and still has to be listed first.
    announce("stranger", R"("abbr": "RVN", "allianceId": "al_wolves")");
    announce("ally", R"("abbr": "OLD", "allianceId": "al_ravens")");  // the tag that they had when he set out
    watchtower().checkEnemyData();
    EXPECT_THAT(watchtower().displayList,
                ElementsAre(testing::Field(&EnemyInfo::uuid, "ally"), testing::Field(&EnemyInfo::uuid, "stranger")));

    // Leaving the alliance turns the ally into a stranger, but drops no march.
    player().setAllianceId("");
    watchtower().checkEnemyData();
    EXPECT_EQ(watchtower().enemies.size(), 2u);
}

}  // namespace
