/*
 * Tests how the game keeps its records of marches: merging news, giving marches queues, ending or
 * turning back those whose time is up, and asking the server about overdue ones. A test feeds JSON
 * through addMarch or a push, moves the clock, and then reads the world's maps, the queues, the
 * texts on screen and the commands sent. Answers of the server have to be set before the step that
 * triggers the request. Most tests tell several pieces of news about one uuid, which lands in the
 * same record as long as that march exists.
 */
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/city/MarchQueueType.h"
#include "game/texts/world/Marches.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;

namespace {

class MarchesTest : public WorldGame {
protected:
    // An empty answer to the resource request lets marches come home in tests that don't care what
    // they bring. A test that does care sets its own answer over this one.
    MarchesTest() { answerWith("common.res.syn", "{}"); }
    // Goes from the march's uuid to its queue id and from there to the queue. The result is null
    // for a march without a queue, such as an ally's.
    static QueueInfo* queueOf(const std::string& uuid) { return QueueController::findQueue(queues().getMarchQueueQid(uuid)); }
    // Gives a time as a JSON pair in milliseconds, counted from the game's present; negative
    // seconds lie in the past. With now() at 1000000, at("et", -0.5) yields , "et": 999500. The
    // leading comma means it can only follow another key.
    static std::string at(const char* key, double seconds) {
        return fmt::format(R"(, "{}": {:.0f})", key, now() + seconds * 1000);
    }
};

TEST_F(MarchesTest, NewsOfAMarchAreMergedIntoItsRecord) {
    // The colour packs three decimal digits to a channel: 255000128 reads as 255, 000, 128. The
    // soldiers come in under 107000 but are filed under 107001.
    auto& march = addMarch("m", fmt::format(R"("sType": 1, "q": 600, "spd": 2, "sdt": 1000, "color": 255000128,
        "army": [{{"armId": 107000, "total": 30}}], "es": {{"501010": {{"st": {:.0f}, "et": {:.0f}}}}})",
                                            now(), now() + 5000));
    int tag = march.marchTag;
    EXPECT_EQ(march.leaderSoldiers.at(107001).total, 30);
    EXPECT_EQ(march.getMarchColor(), (Color3{255, 0, 128}));
    EXPECT_FALSE(march.isDelay());
    wait(1);
    EXPECT_TRUE(march.isDelay());

    addMarch("m", R"("sType": 1)");
    // The second news names just the state, so the rest has to survive from the first. The digging
    // time still follows from it: 600 at a speed of 2 takes 300 seconds, or 300000 ms, and sdt
    // adds 1000.
    EXPECT_EQ(std::tuple(march.marchTag, march.marchTime, march.getDigEndTime()), std::tuple(tag, 60'000, 301'000));
    EXPECT_FALSE(march.isDelay());

    addMarch("ally", R"("oType": 1, "sType": 1, "army": [{"armId": 1, "total": 12}])");
    // The ally stands on the same tile, so his 12 soldiers join the 30 already there. The tile
    // stays bound to the player's own march although the ally's came later.
    EXPECT_EQ(world().getSoldierNumByPoint(march.targetIndex), 42);
    EXPECT_EQ(world().marchAtTile.at(march.targetIndex), "m");
    EXPECT_FALSE(queueOf("ally"));
}

TEST_F(MarchesTest, AFreshListKeepsThePlayersMarchesAtHomeAndBoundToTheirRelic) {
    // The player is looking at another server, yet the fresh list must file his march under server
    // 1 and not under the one in view.
    player().currentServerId = 2;
    auto* list = Array::create();
    list->add(json(R"({"uuid": "explorers", "tType": 6, "dp": 9})"));
    world().replaceOwnMarches(list);
    EXPECT_EQ(world().marches.at("explorers").serverId, 1);
    EXPECT_EQ(world().marchAtTile.at(9), "explorers");
}

TEST_F(MarchesTest, EachGarrisonOfAVillageCanBeCalledHome) {
    for (auto* uuid : {"first", "second"}) addMarch(uuid, R"("sType": 1, "tType": 24, "mType": 11, "dp": 772803)");
    EXPECT_EQ(TileActions::marchAt(Tiles::ownVillage), "second");
    // The end lies far in the future, so the retreating march is still on its way when the tile is
    // asked again. The tile must then fall back to the garrison that stayed.
    deliverPush("push.world.march.retreat", R"({"uuid": "second", "sp": 772803, "dp": 1, "et": 4102444800000})");
    EXPECT_EQ(TileActions::marchAt(Tiles::ownVillage), "first");
}

TEST_F(MarchesTest, QueuesTellWhatMarchesAreDoing) {
    struct Case {
        std::string keys;
        int type;
        std::string status;
        bool takesAMarch = true;
    };
    // The same keys can mean different work depending on the rest. A staying march with mType 4 is
    // rallying while its start lies ahead, and supporting without such a start; tType 18 collects
    // with territoryStat 6 but has no text with 2. All rows are news of one uuid, so its queue has
    // to change along with them.
    const Case cases[] = {
        {R"("sType": 0)", QueueType::March, "To X:550 Y:640"},
        {R"("sType": 0, "mType": 11, "tType": 24)", QueueType::March, "To X:550 Y:640", false},
        {R"("sType": 2)", QueueType::March, "Returning"},
        {R"("sType": 2, "mType": 10, "sp": 772803)", QueueType::LeavingVillage, "Returning", false},
        {R"("sType": 1, "mType": 4)" + at("st", 10), QueueType::Rallying, "Rallying"},
        {R"("sType": 1, "mType": 4)", QueueType::Supporting, "Stationed"},
        {R"("sType": 1, "mType": 5, "tType": 14, "territoryStat": 6)", QueueType::RazingTerritory, "Razing"},
        {R"("sType": 1, "tType": 3)", QueueType::Gathering, "Gathering"},
        {R"("sType": 1, "tType": 24)", QueueType::AtVillage, "Collecting", false},
        {R"("sType": 1, "tType": 24, "mType": 7)", QueueType::Supporting, "Reinforcing"},
        {R"("sType": 1, "tType": 23, "territoryStat": 2)", QueueType::GuardingTerritory, "Guarding"},
        {R"("sType": 1, "tType": 18, "territoryStat": 6)", QueueType::AtSuperMine, "Collecting"},
        {R"("sType": 1, "tType": 18, "territoryStat": 2)", QueueType::March, ""},
        {R"("sType": 1, "tType": 20, "territoryStat": 0)", QueueType::BuildingTerritory, "Building"},
        {R"("sType": 1, "tType": 28, "mType": 13)", QueueType::Fishing, "Fishing", false},
        {R"("sType": 1, "tType": 2)", QueueType::Stationed, "Encamped"},
        {R"("sType": 1, "tType": 2, "treasureMapTime": 600)" + at("treasureMapFinishTime", 600), QueueType::Stationed, "Digging"},
    };
    for (auto& [keys, type, status, takesAMarch] : cases) {
        addMarch("m", keys);
        EXPECT_EQ(std::tuple(queueOf("m")->type, queueOf("m")->key), std::tuple(type, status)) << keys;
        // The flag compares as 1 or 0 with the number of marches out. Staying at a village takes
        // none, but reinforcing one with mType 7 does.
        EXPECT_EQ(world().getCurrentMarchCount(), takesAMarch) << keys;
    }
    queues().ResetNoticeParam(1, 1);  // an endless stay is no number of seconds
}

TEST_F(MarchesTest, AMarchIsAtWorkUntilItArrives) {
    addMarch("m", R"("sType": 0)" + at("et", 600));
    EXPECT_EQ(queues().getQueueNumByType(QueueType::March), 1);
    EXPECT_NEAR(QueueProgress(queueOf("m")).secondsLeft, 600, 1);
    // Two seconds beyond the end, so that the march has surely arrived and its queue no longer
    // counts as busy.
    wait(602);
    EXPECT_EQ(queues().getQueueNumByType(QueueType::March), 0);
}

TEST_F(MarchesTest, LateMarchesLeaveTheOtherQueuesAlone) {
    int research = queues().getQidByType(QueueType::Research);
    // Asking for a tag uses it up, so the empty loop burns tags until the next one would hit the
    // research queue's id. With a base of 100 and research at 105 it stops at tag 4, and the march
    // added below would get 105 if ids in use weren't skipped.
    while (QueueController::getQID(QueueType::March) + world().getMarchTag() < research - 1) {
    }
    addMarch("m");
    EXPECT_EQ(QueueController::findQueue(research)->type, QueueType::Research);
    EXPECT_EQ(queueOf("m")->uuid, "m");
}

TEST_F(MarchesTest, TimeEndsSomeMarchesAndTurnsOthersBack) {
    enum Fate { GoesOn, TurnsBack, Ends };
    struct Case {
        std::string keys;
        Fate fate;
    };
    // The rows come in pairs on either side of a limit. An own march on its way home ends once it
    // is more than 0.1 seconds late, a foreign one with mType 8 somewhere between 5 and 7 seconds.
    // Own attacks turn back between 9 and 11 seconds, while an ally's stays as it is. A gathering
    // march isn't judged by this clock.
    const Case cases[] = {
        {R"("sType": 2)" + at("et", -0.099), GoesOn},
        {R"("sType": 2)" + at("et", -0.101), Ends},
        {R"("sType": 2, "oType": 2)" + at("et", -1), Ends},
        {R"("mType": 8, "oType": 2)" + at("et", -5), GoesOn},
        {R"("mType": 8, "oType": 2)" + at("et", -7), Ends},
        {R"("mType": 1)" + at("et", -9), GoesOn},
        {R"("mType": 1)" + at("et", -11), TurnsBack},
        {R"("mType": 1, "oType": 1)" + at("et", -11), GoesOn},
        {R"("tType": 1)" + at("et", -11), TurnsBack},
        {R"("tType": 3)" + at("et", -11), GoesOn},
        {R"("tType": 3, "sType": 1, "q": 1, "spd": 1)", GoesOn},
        {R"("tType": 6, "sType": 1, "exploreTime": 5000)" + at("exploreSt", -16), TurnsBack},
    };
    for (auto& [keys, fate] : cases) {
        auto& march = addMarch("m", keys);
        bool hasEnded = world().checkOverTimeMarch(march, 0);
        // The record is read after the check, so the check must not remove it, not even when it
        // reports that the march has ended.
        bool isHomebound = march.targetIndex == world().getOwnCityIndex();
        EXPECT_EQ(hasEnded ? Ends : isHomebound ? TurnsBack : GoesOn, fate) << keys;
        if (fate != TurnsBack) continue;
        // The way home starts when the march was due, not when the delay was noticed. This fits
        // the explorers too: they started 16 seconds ago and explored for 5, so they were due 11
        // seconds ago like the others.
        EXPECT_EQ(march.startTime, now() - 11'000);
        EXPECT_GT(march.endTime, march.startTime);
        EXPECT_EQ(queueOf("m")->key, "Returning");
    }
}

TEST_F(MarchesTest, AMarchComesHomeWithItsPeople) {
    // Bound by reference to the live general, so the status read at the end is the one the
    // homecoming has set. The test needs at least one general in the state.
    auto& [uid, general] = *state().generals.begin();
    general.status = 2;
    generals().defenceSlots = {{1, "other"}, {2, ""}, {3, ""}};
    answerWith("common.res.syn", fmt::format(R"({{"uuid": "m", "gold": 77, "soldiers": [], "generals": ["{}"]}})", uid));
    addMarch("m", R"("sType": 1, "tType": 3)");
    // The id is kept now, because the uuid no longer leads to a queue once the march is gone.
    int queue = queueOf("m")->qid;
    addMarch("m", R"("sType": 2, "tType": 3)");
    pass(0.5f);

    EXPECT_TRUE(world().marches.empty() && world().marchAtTile.empty());
    EXPECT_FALSE(QueueController::findQueue(queue));
    EXPECT_TRUE(shows("Your troops have returned"));
    EXPECT_EQ(posted.count(News::troopsCameHome), 1);
    EXPECT_EQ(player().gold, 77);
    EXPECT_EQ(general.status, 0);
    // The general takes the first empty slot; the occupied one before it and the empty one behind
    // it stay as they were.
    EXPECT_EQ(generals().defenceSlots, (std::map<int, std::string>{{1, "other"}, {2, uid}, {3, ""}}));
    skip(6);
    EXPECT_EQ(sent.count("world.user.march"), 0);
}

TEST_F(MarchesTest, ABannerNamesWhoHasComeHome) {
    for (auto [keys, title] : {std::pair{R"("tType": 24)", Text::troopsAreBack},
                               {R"("tType": 27)", Text::troopsAreBack},
                               {R"("tType": 10)", Text::troopsAreBack},
                               {R"("tType": 12)", Text::troopsAreBack},
                               {R"("tType": 12, "mType": 1)", Text::scoutsAreBack},
                               {R"("tType": 21, "mType": 9)", Text::caravanIsBack}}) {
        // Several rows expect the same title, so a banner left over from the row before would let
        // the next one pass.
        popups().removeAllFlyHints();
        addMarch("m", fmt::format(R"("sType": 2, {})", keys));
        pass(0.5f);
        EXPECT_TRUE(shows(textFor(title))) << keys;
    }
}

TEST_F(MarchesTest, AFollowerIsHomeInTimeAlsoWhenNothingMoreIsHeardOfHisLeader) {
    addMarch("leader", R"("oType": 1, "mType": 4, "team": "leader")" + at("et", 1200));
    // He is due in 20 seconds and his leader in 1200. After 10 he must still be out, and after 22
    // he must be home, whatever his leader's time says.
    addMarch("m", R"("sType": 2, "mType": 4, "team": "leader")" + at("et", 20));
    skip(10);
    EXPECT_TRUE(world().findMarch("m"));
    skip(12);
    EXPECT_FALSE(world().findMarch("m"));
}

TEST_F(MarchesTest, TheServerIsAskedAboutAnOverdueFollowerToo) {
    answerWith("world.user.march", "{}");
    addMarch("leader", R"("oType": 1, "mType": 4, "team": "leader")" + at("et", 1200));
    addMarch("m", R"("mType": 4, "team": "leader")");
    pass(0.1f);
    skip(5);
    EXPECT_EQ(sent.count("world.user.march"), 1);
}

TEST_F(MarchesTest, TheServerIsAskedAboutAnOverdueMarch) {
    // The answer mentions just one of the three marches below. An own march that the server
    // doesn't know is dropped, while a foreign one stays, as the answer says nothing about it.
    answerWith("world.user.march", R"({"m": [{"uuid": "m", "o": "Rowena", "sType": 1, "tType": 2, "dp": 9}]})");
    addMarch("m", R"("tType": 3)");
    addMarch("gone", R"("sType": 1)");
    addMarch("foreign", R"("oType": 2)");
    pass(0.1f);
    skip(3);
    // Three seconds are too early to ask and five are enough. Two own marches are overdue by then,
    // but one request covers both.
    EXPECT_EQ(sent.count("world.user.march"), 0);
    skip(2);
    EXPECT_EQ(sent.count("world.user.march"), 1);
    EXPECT_EQ(queueOf("m")->key, "Encamped");
    EXPECT_FALSE(world().findMarch("gone"));
    EXPECT_TRUE(world().findMarch("foreign"));
}

TEST_F(MarchesTest, AMarchThatWasOutWhenItsLordRenamedHimselfIsStillHis) {
    addMarch("m", R"("tType": 3)");
    auto& guards = addMarch("guards", R"("tType": 24, "mType": 11, "dp": 772803, "et": 4102444800000)");
    answerWith("user.modify.nickName", "{}");
    (new ChangeNickNameCommand("Rohesia", "scroll"))->sendAndRelease();
    pass(0.1f);
    // The push still carries the old name. If ownership were judged by comparing it with the new
    // one, the guards would become strangers and the player would hear nothing of them.
    deliverPush("push.world.march.win", R"({"uuid": "guards", "o": "Rowena"})");
    EXPECT_EQ(guards.stateType, MarchState::Staying);
    auto tellsHim = testing::Matches(testing::Contains(testing::HasSubstr("Your troops")));
    EXPECT_TRUE(passUntil([&] { return tellsHim(textsOn(Director::shared().getRunningScene())); }));
    skip(6);
    // The other march must count as his as well, or nobody would ask the server about it.
    EXPECT_EQ(sent.count("world.user.march"), 1);
}

TEST_F(MarchesTest, ASilentServerIsAskedThreeTimes) {
    server.delay = 1000;
    addMarch("m", R"("tType": 3)");
    // Six rounds give twice as many chances to ask as may be used, so the count shows that the
    // game gives up after the third.
    for (int round = 0; round < 6; ++round) {
        wait(6);
        pass(0.05f);
    }
    EXPECT_EQ(sent.count("world.user.march"), 3);
}

TEST_F(MarchesTest, LeavingTheMapKeepsOwnMarchesAndTheirLeaders) {
    world().addGuideData();
    EXPECT_EQ(world().marches.size(), 20u);
    addMarch("leader", R"("oType": 1)");
    addMarch("m", R"("team": "leader")");
    addTile(5, R"("t": 2)");
    world().purge();
    // The twenty guide marches are gone. The leader isn't the player's own, but stays because an
    // own march names him as its team.
    EXPECT_THAT(world().marches, testing::ElementsAre(testing::Key("leader"), testing::Key("m")));
    EXPECT_TRUE(world().tiles.empty());
}

TEST_F(MarchesTest, WithAllMarchesOutOnlyOwnTilesAreOpen) {
    for (int i = 0; i < world().getMaxMarchCount(); ++i) addMarch(fmt::format("m{}", i), R"("sType": 1)");
    // Being the player's own isn't enough: this tile has his name on it like the one before, but
    // its type 14 needs a free march. Tile 7 has no record at all and is refused too.
    addTile(5, R"("t": 24, "o": "Rowena")");
    addTile(6, R"("t": 14, "o": "Rowena")");
    for (auto [tile, isRefused] : {std::pair(5, false), std::pair(6, true), std::pair(7, true)}) {
        world().openMarchDeploy({.point = tile});
        EXPECT_EQ(shows(textFor(Text::fishingIsNoMarch)), isRefused) << tile;
        // The refusal must not stay on screen, or the next tile would seem refused as well.
        popups().removeAllPopupView();
        hurry(0.5f);
    }
}

TEST_F(MarchesTest, OrdersAreSignedOverTheirSoldiers) {
    auto& settings = Settings::shared();
    auto signatureOf = [&](int type, std::string_view soldiers) {
        return CCCommonUtils::md5("5000" + settings.marchPrefix +
                                  std::to_string((type + settings.marchTypeAddend) * settings.marchTypeMultiplier) +
                                  std::string(soldiers) + settings.marchSecret);
    };
    state().armyList["20"].speed = 7.6f;
    state().armyList["20"].load = 11;
    state().armyList["3"].speed = 9;
    state().armyList["3"].load = 12;
    CCSafeObject<Dictionary> soldiers = json(R"({"20": 500, "3": 40, "99": 1})");
    CCSafeObject<Array> load = json(R"({"res": [{"t": 0, "v": 10}]})")->array("res");
    struct Case {
        MarchOrder order;
        std::string signedSoldiers;  // id, speed, load and number of each kind
        std::string keys;
    };
    // Soldiers are signed in rising order of their number, so 3 comes before 20 although the order
    // lists it later. Kind 3 gives 3, 9, 12, 40, or "391240"; kind 20 gives 20, 8, 11, 500, its
    // speed of 7.6 being rounded to 8. Kind 99 isn't in the army list and is left out of the
    // signature.
    const Case cases[] = {
        {{.point = 5000, .type = MethodScout}, "", "point type ownerFlag marchKey"},
        {{.point = 5000, .soldiers = soldiers, .ept = 0},
         "391240"
         "20811500",
         "point type ownerFlag soldiers ept marchKey"},
        {{.point = 5000, .type = MethodRallyJoin, .wtIndex = 2, .team = "t"}, "", "point type ownerFlag wtIndex team marchKey"},
        {{.point = 5000, .type = MethodResourceHelp, .resources = load}, "", "point type ownerFlag res soldiers marchKey"},
        {{.point = 5000, .type = MethodWarehouse, .resources = load, .resourceMode = MarchOrder::Retrieve},
         "",
         "point type ownerFlag retrieveRes soldiers marchKey"},
    };
    answerWith("world.march", R"({"gold": 5})");
    for (auto& [order, signedSoldiers, keys] : cases) {
        player().gold = 0;
        auto* command = new WorldMarchCommand(order);
        EXPECT_EQ(command->getData()->keys(), CCCommonUtils::split("cmdBaseTime " + keys, " "));
        deliver(command);
        EXPECT_TRUE(sent.has("world.march", fmt::format(R"({{"marchKey": "{}"}})", signatureOf(order.type, signedSoldiers))))
            << keys;
        // The same answer is given to every order, but its gold counts just for those that carry
        // resources.
        EXPECT_EQ(player().gold, order.resources ? 5 : 0) << keys;
    }
}

TEST_F(MarchesTest, ARefusalGivesBackJustTheStaminaThatWasTaken) {
    struct Case {
        const char* code;
        int taken;
        const char* text;
    };
    for (auto [code, taken, text] : {Case{Text::targetIsGone, 0, ""}, Case{Text::bossAlreadyDefeated, 15, "defeated already"},
                                     Case{Text::newcomersCannotSendResources, 5, "cannot send"},
                                     Case{Text::marchRoomLeft, 0, "Room left for soldiers: 300"}}) {
        // The stamina is set as if the cost had been paid: with 15 taken it starts at 35 and must
        // be back at 50. Where nothing was taken it starts at 50 and must not rise.
        world().stamina = 50 - taken;
        answerWith("world.march", fmt::format(R"({{"errorCode": "{}", "max": 300}})", code));
        deliver(new WorldMarchCommand({.point = 5000, .staminaCost = taken}));
        EXPECT_EQ(world().stamina, 50) << code;
        // An empty text means that the case makes no claim about what is shown.
        EXPECT_TRUE(!*text || shows(text)) << code;
    }
}

}  // namespace
