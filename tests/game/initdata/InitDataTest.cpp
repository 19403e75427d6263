/*
 * Feeds log-in data to the client's parser and checks the global state that comes out. data()
 * takes what the test server would send and turns its values into text, as the line does;
 * CCCommonUtils::parseData() or a single initOperation() step then fills the models. The fixture
 * logs out before and after each test, since those models are shared by the whole process. Where a
 * whole player has to be compared, portrait() is taken before and after instead of single fields.
 */
#include "engine/system/KeyValueStore.h"
#include "game/app/NativeExports.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/ActivityController.h"
#include "game/initdata/InitData.h"
#include "game/initdata/News.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"
#include "game/world/HomeWatch.h"
#include "game/world/WorldController.h"
#include "host/java/Machine.h"
#include "host/server/Records.h"
#include "tests/game/app/Portrait.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/initdata/Vandal.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// A value as it arrives over the line: all that is no container is text.
Object* asSent(Object* value) {
    // Containers are rebuilt level by level, so the server's own objects stay as they are. A
    // number such as 13 ends up as the text "13", which makes the parser convert it as it must in
    // play.
    if (auto* dictionary = dynamic_cast<Dictionary*>(value)) {
        auto* sent = Dictionary::create();
        for (auto& [key, entry] : *dictionary) sent->set(key, asSent(entry));
        return sent;
    }
    if (auto* array = dynamic_cast<Array*>(value)) {
        auto* sent = Array::create();
        for (auto& element : *array) sent->add(asSent(element));
        return sent;
    }
    // What is neither dictionary nor list must be a Value: the cast to a reference throws
    // std::bad_cast for another kind of object. Null entries are not allowed here.
    return TextValue::create(dynamic_cast<Value&>(*value).text());
}

class InitDataTest : public RunningGame {
protected:
    InitDataTest() { logOut(); }
    ~InitDataTest() override { logOut(); }

    // The cast holds because asSent() answers a dictionary with a dictionary.
    Dictionary* data() { return static_cast<Dictionary*>(asSent(server.logInData())); }
    void logOut() {
        PlayerObjects::purge();
        GlobalData::purgeData();
    }
};

TEST_F(InitDataTest, FillsTheGameWithAPlayer) {
    CCCommonUtils::parseData(data());
    // Read once and used for all the end times below, which are exact to the second: the VIP time,
    // for example, ends 5 × 86400 seconds after it.
    auto now = gameTime();
    EXPECT_TRUE(state().isInitFinish && state().isInitPushReady && !state().isInitRunning);

    EXPECT_EQ(player().name, "Rowena");
    EXPECT_EQ(ownAlliance().abbr, "RVN");
    EXPECT_EQ(player().currentServerId, 1);
    EXPECT_EQ(player().vipEndTime, now + 5 * 86400);
    EXPECT_EQ(KeyValueStore::shared().text("game_uid"), rowena);
    EXPECT_EQ(state().resourceInfo.food, 232750);
    EXPECT_EQ(state().lordInfo.levelUp, 13);
    EXPECT_EQ(state().medalId, "9201");
    EXPECT_EQ(state().statusEndTime[500300], now + 3 * 3600);
    EXPECT_EQ(state().statusEffects[1030].at(0).value, 10);
    EXPECT_EQ(state().generals.at("general_417").getSkill("50001", "620101")->totalPoint, 5);

    EXPECT_EQ(state().armyList["107002"].train, 46);
    EXPECT_EQ(state().armyList["107002"].finishTime, now + 20 * 60);
    EXPECT_TRUE(state().armyList["107001"].isArmy);
    EXPECT_FALSE(state().fortList["107411"].isArmy);
    EXPECT_EQ(state().treatList["107001"].dead, 84);
    EXPECT_EQ(army().getTreatFinishTime(), now + 9 * 60);
    EXPECT_EQ(state().scienceInfo.infos[700100].level, 6);
    EXPECT_EQ(state().mailCountObj.sysR, 2);
    EXPECT_EQ(state().trainList.size(), 4u);
    EXPECT_EQ(quests().taskCompleteNum, 3);

    EXPECT_EQ(world().ownCityPoint, (Vec2{560, 640}));
    // Map time is in milliseconds, so a difference of up to one second is allowed.
    EXPECT_NEAR(mapTime(), double(Clock::shared().wallTime()), 1000);
    EXPECT_EQ(world().stamina, 72);

    // Settings
    EXPECT_EQ(state().freeSpdT, 300);
    EXPECT_EQ(state().functionOpenLevels["gebulin"], 5);
    EXPECT_EQ(state().worldConfig.monsterIntervalAmount, 1);
    EXPECT_EQ(state().worldConfig.monsterInterval, 300);
    EXPECT_EQ(state().worldConfig.pveNum[3], 15);
    EXPECT_THAT(state().worldConfig.worldmapTime, ElementsAre(60, 300, 900, 3600));
    EXPECT_THAT(state().cdCostCurve, ElementsAre(1, 60, 400, 1000));
    EXPECT_EQ(state().generalConfig.formationOpenLevels[10], 2);
    EXPECT_EQ(state().generalConfig.abilityCount[20], 3);
    EXPECT_EQ(state().playerMaxK4, 1);
    EXPECT_EQ(state().testSwitches["al_order"], 1);
}

TEST_F(InitDataTest, ASecondPlayerFindsNothingOfTheFirst) {
    server.changePlayer(newcomer);
    CCCommonUtils::parseData(data());
    auto alone = portrait();
    logOut();

    server.changePlayer(rowena);
    CCCommonUtils::parseData(data());
    // Guards the comparison at the end: if the portrait could not tell the two players apart,
    // finding it equal again would mean nothing.
    EXPECT_NE(portrait(), alone);
    logOut();

    server.changePlayer(newcomer);
    CCCommonUtils::parseData(data());
    EXPECT_EQ(portrait(), alone);
}

TEST_F(InitDataTest, TheSamePlayerAgainIsNotDoubled) {
    CCCommonUtils::parseData(data());
    auto once = portrait();
    auto times = state().worldConfig.worldmapTime;
    auto costs = state().cdCostCurve;

    // There is no log-out in between, so the parser meets models that are already full. Lists have
    // to be replaced and not added to: the four map times must not become eight. The two lists
    // from the settings are compared on their own besides the portrait.
    CCCommonUtils::parseData(data());
    EXPECT_EQ(portrait(), once);
    EXPECT_EQ(state().worldConfig.worldmapTime, times);
    EXPECT_EQ(state().cdCostCurve, costs);
}

TEST_F(InitDataTest, TheDevicesAdvertisingIdGoesToAServerThatHasNone) {
    // Held by a Ref because the four rounds below parse the same dictionary again with nothing but
    // the id changed.
    Ref<Dictionary> sentData = data();
    auto report = [] { java::callNative(Java_org_vantor_ext_Native_nativeSetGaid, "device"); };
    // The device may report its id before or after the data are read, and the result must not
    // depend on it. An id the server knows wins in both orders; where it has none, the device's is
    // kept.
    for (bool isReportedFirst : {false, true}) {
        for (auto [known, kept] : {std::pair("known", "known"), std::pair("", "device")}) {
            logOut();
            sentData->set("gaid", known);
            if (isReportedFirst) report();
            CCCommonUtils::parseData(sentData);
            if (!isReportedFirst) report();
            EXPECT_EQ(state().gaid, kept);
        }
    }
    // The last round left the device's own id in the state, so this is a later report that differs
    // from it, and it replaces the old one.
    java::callNative(Java_org_vantor_ext_Native_nativeSetGaid, "another");
    EXPECT_EQ(state().gaid, "another") << "the player has changed it";
}

TEST_F(InitDataTest, TheShieldThatEndsLastProtectsTheCity) {
    constexpr int stepOfEffectState = 6;
    auto* ends = Dictionary::create();
    // Of the first three the latest end counts, whatever their order: 9000 beats 4000 and 1000.
    // The status 500010 is no shield of this kind, so its 99000 must not be taken.
    for (auto [status, end] : {std::pair("500000", 9000), {"500001", 4000}, {"500003", 1000}, {"500010", 99000}})
        ends->set(status, end);
    CCCommonUtils::initOperation(stepOfEffectState, recordOf({{"effectState", ends}}));
    EXPECT_EQ(player().protectEndTime, 9000);
}

TEST_F(InitDataTest, LogsInWithoutAnyData) {
    // With nothing to read, the log-in still has to finish and announce itself, and the settings
    // must fall back to usable values instead of zeros.
    CCCommonUtils::parseData(Dictionary::create());
    EXPECT_TRUE(state().isInitFinish);
    EXPECT_GT(posted.count(News::firstDataRead), 0);
    EXPECT_EQ(state().monsterMaxLevel, 30);
    EXPECT_EQ(state().monsterMaxLevel2, 8);
    EXPECT_EQ(state().playerMaxK1, 99999);
    EXPECT_EQ(state().mixedInfoValue, 7);
    EXPECT_EQ(troops().m_maxGenerals, 1);
    EXPECT_FALSE(HomeWatch::isCityLost()) << "nobody has said so";
}

TEST_F(InitDataTest, AReconnectionLeavesThePlayerWhereHeIs) {
    constexpr int stepThatLetsTheGameBegin = 43;
    // A scene that is already the city is what sets a reconnection apart from a first log-in here.
    // The step then has to refresh the resources without the news that the first data were read.
    scenes().currentSceneId = SceneController::City;
    posted.clear();
    CCCommonUtils::initOperation(stepThatLetsTheGameBegin, data());
    EXPECT_EQ(posted.count(News::resourcesChanged), 1);
    EXPECT_EQ(posted.count(News::firstDataRead), 0);
}

TEST_F(InitDataTest, SurvivesBrokenDataAndKeepsNothingOfThem) {
    CCCommonUtils::parseData(data());
    auto whole = portrait();
    for (unsigned seed = 1; seed <= 60; ++seed) {
        // Puts the seed into the message of a failure, so that the same damage can be produced
        // again.
        SCOPED_TRACE(seed);
        logOut();
        CCSafeObject<Dictionary> broken = data();
        Vandal(seed).spoil(broken, 40);
        CCCommonUtils::parseData(broken);
        EXPECT_TRUE(state().isInitFinish);
        // Lets the game run on with the damaged state for a moment, as values that parse without
        // complaint can still fail when they are used.
        pass(0.05f);
    }
    logOut();
    // Sound data after sixty damaged rounds must give the very portrait from before them; a
    // leftover of one round would show as a difference.
    CCCommonUtils::parseData(data());
    EXPECT_EQ(portrait(), whole);
}

}  // namespace
