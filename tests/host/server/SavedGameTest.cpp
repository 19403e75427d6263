/*
 * Checks that a game survives from one run of the program to the next, through late returns,
 * clocks set wrongly, older forms, damaged files and a full disk. A Program is one run: it loads
 * the saved game when it is built and saves when it goes, so the tests close a scope or use a
 * temporary before they touch the file or start the next run. Clock and folder belong to the
 * fixture and outlast the runs. Log messages are gathered, so that a test can ask what was
 * complained about.
 */
#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "host/answers/marches/March.h"
#include "host/server/Characters.h"
#include "host/server/EarlierSaves.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/SavedGame.h"
#include "host/server/ServerCity.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace engine;
using testing::HasSubstr;

namespace {

// Messages follow one another without a break, so tests look for a part of it or for nothing at
// all.
std::string complaints;

/// A folder in which one run of the program follows the other.
struct SavedGameTest : testing::Test {
    struct Program {
        PracticeServer server;
        // Declared after the server, so that it goes first and can still save the server's state.
        SavedGame saved{server, Files::shared().getWritablePath() + "saved"};

        int64_t gold() { return ServerCity(server).gold(); }
        void setGold(int gold) { server.player()->dictionary("user")->set("gold", gold); }
    };

    SavedGameTest() {
        std::filesystem::create_directories(folder);
        Clock::shared().setWallTime(1'700'000'000'000);
        complaints.clear();
        setLogListener([](LogLevel, std::string_view message) { complaints += message; });
    }
    ~SavedGameTest() override {
        // The listener goes first, so that later messages no longer reach the gathered text.
        setLogListener(nullptr);
        Clock::shared().followSystem();
        std::filesystem::remove_all(folder);
    }

    /// Has the saved game say that it is of another form.
    void setForm(int form) {
        auto saved = *readFile(file);
        auto present = fmt::format(R"("format":{},)", EarlierSaves::presentForm);
        ASSERT_THAT(saved, HasSubstr(present));
        writeFile(file, saved.replace(saved.find(present), present.size(), fmt::format(R"("format":{},)", form)));
    }

    // The same folder that Program uses. The file's name is built from it, so the order of the two
    // counts.
    const std::string folder = Files::shared().getWritablePath() + "saved", file = folder + "/server.json";
};

TEST_F(SavedGameTest, KeepsPlayersAndWorldAndCatchesUp) {
    constexpr int wall = 402000;
    std::string lastId, stranger;
    {
        Program first;
        EXPECT_EQ(first.saved.savedAt(), 0);
        EXPECT_EQ(ServerCity(first.server).levelOf(wall), 7);
        first.setGold(17);
        // What is taken from the player must stay gone, while a changed rule in dataConfig must
        // not last: the second run has 300 again and not 1.
        first.server.player()->remove("storage");
        first.server.player()->dictionary("dataConfig")->set("freeSpdT", 1);
        first.server.kept("daily").set("points", 40);
        first.server.world("tiles").set(1201, recordOf({{"owner", "Baldur"}}));
        lastId = first.server.newId("march");
        Characters characters(first.server);
        characters.offer(characters.add("3"));
        stranger = characters.find("server", "3")->text("gameUid");
    }
    // Passes between the runs, so the second has thirty days to catch up with.
    Clock::shared().step(30 * 86400);

    Program second;
    auto& server = second.server;
    EXPECT_EQ(second.saved.savedAt(), 1'700'000'000'000);
    // The log in does the catching up. The wall stood at 7 with its builders at work, and is at 8
    // after it.
    auto* data = server.logInData();
    EXPECT_EQ(ServerCity(server).levelOf(wall), 8) << "its builders have finished meanwhile";
    EXPECT_EQ(second.gold(), 17);
    EXPECT_FALSE(data->has("storage")) << "what he has lost does not come back from the files";
    EXPECT_EQ(server.settings().integer("freeSpdT"), 300) << "the rules do";
    EXPECT_EQ(server.kept("daily").integer("points"), 40);
    EXPECT_EQ(server.world("tiles").dictionary(1201)->text("owner"), "Baldur");
    // The counter for ids is saved too, or a new march could get the name of an old one.
    EXPECT_NE(server.newId("march"), lastId);
    EXPECT_EQ(server.world("characters").text("lastLoggedServer"), "3");

    // The character made in the first run is a player of his own, with 200 gold and without the
    // other's daily points.
    ASSERT_TRUE(server.changePlayer(stranger));
    EXPECT_EQ(server.uid(), stranger);
    EXPECT_EQ(second.gold(), 200);
    EXPECT_TRUE(server.kept("daily").empty());
    EXPECT_EQ(complaints, "");
}

TEST_F(SavedGameTest, GoesOnWhenTheDevicesClockHasBeenTwoYearsAhead) {
    auto& clock = Clock::shared();
    int64_t today = clock.wallTime(), ahead = today + 730 * ServerTime::day;
    clock.setWallTime(ahead);
    Program().setGold(17);

    clock.setWallTime(today);
    {
        Program corrected;
        // The server's time does not go back with the device's: it stays at the latest moment it
        // has reached, here 730 days ahead.
        EXPECT_EQ(ServerTime::now(), ahead) << "else all that is under way would stand still for two years";
        // Set back by another hour while the game runs. The scheduler's step gives the open game a
        // turn in which to take notice.
        clock.setWallTime(today - ServerTime::hour);
        Scheduler::shared().step(1);
        EXPECT_EQ(ServerTime::now(), ahead) << "also when it is set while the game is open";
    }
    // Eight hours from the corrected clock count as eight hours of the game. The lead has
    // therefore grown to 730 days and one hour: the device shows today plus seven hours, the
    // server ahead plus eight.
    clock.step(8 * 3600);
    Program nextMorning;
    EXPECT_EQ(ServerTime::now(), ahead + 8 * ServerTime::hour) << "the night counts";
}

TEST_F(SavedGameTest, ACavalryCampOfOldGivesItsRoomToTheTrapWorkshop) {
    constexpr int camp = 424000, trapWorkshop = 416000, room = 7;
    {
        Program first;
        auto& player = *first.server.player();
        findRecord(*player.array("building"), "pos", room)->set("itemId", camp);
        // The camp stands in the list of buildings and also in the work under way, which will
        // raise it to 6 within the hour. Both must be changed, or the finished work would bring
        // back the camp.
        update(*findRecord(*player.array("queue"), "uuid", "queue_build_2"),
               *recordOf({{"itemObj", recordOf({{"itemId", camp}, {"pos", room}, {"level", 6}})},
                          {"updateTime", ServerTime::now() + ServerTime::hour}}));
    }
    setForm(1);
    // Past the end of the work, so that it is finished on the first log in after the change of
    // form.
    Clock::shared().step(2 * 3600);

    Program second;
    second.server.logInData();
    EXPECT_EQ(ServerCity(second.server).levelOf(trapWorkshop), 6) << "which the builders at the camp have raised";
    EXPECT_EQ(ServerCity(second.server).levelOf(camp), 0);
}

TEST_F(SavedGameTest, OldCampsGiveTheirRoomsToWhatTheCastleLacks) {
    constexpr int infantryCamp = 423000, archeryCamp = 425000, warHall = 407000, ironMine = 414000, workshop = 430000,
                  quarry = 412000;
    {
        Program first;
        auto& buildings = *first.server.player()->array("building");
        // Only the type is changed; room and level stay as they were.
        for (auto [room, type] : {std::pair(6, infantryCamp), {8, archeryCamp}})
            findRecord(buildings, "pos", room)->set("itemId", type);
        // These two stand already when the old game is loaded. They must stay, while the camps'
        // rooms go to the war hall and the iron mine.
        for (auto [room, type] : {std::pair(19, workshop), {18, quarry}})
            buildings.add(recordOf({{"itemId", type}, {"pos", room}, {"level", 1}}));
    }
    setForm(1);
    Program second;
    second.server.logInData();
    for (int type : {warHall, ironMine, workshop, quarry}) EXPECT_GT(ServerCity(second.server).levelOf(type), 0) << type;
}

TEST_F(SavedGameTest, GoodsWithoutAPlaceLieAtHomeAndKnownPlacesStay) {
    for (bool isKnown : {true, false}) {
        int known = 0;
        {
            Program first;
            auto& stored = first.server.kept("warehouse");
            known = stored.integer("point");
            // Without a place, the second run must fall back on the city's own. The known place
            // differs from it, so the two outcomes cannot be mixed up.
            if (!isKnown) stored.remove("point");
        }
        setForm(1);
        Program second;
        int home = second.server.player()->dictionary("world")->integer("point");
        EXPECT_NE(known, home);
        EXPECT_EQ(second.server.kept("warehouse").integer("point"), isKnown ? known : home);
        // Each turn begins with a new game.
        std::filesystem::remove(file);
    }
}

TEST_F(SavedGameTest, ASiegeAndARallyOfOldGoOnAsTheirAlliances) {
    constexpr int64_t begun = 1'699'999'000'000;
    auto rally = [](const char* uuid, MarchMethodType kind) {
        return recordOf({{"uuid", uuid}, {"team", "team_9"}, {"mType", int(kind)}, {"sType", +MarchState::Staying}});
    };
    {
        Program first;
        auto& server = first.server;
        // One march is kept by the world and one by the player, so both lists have to be brought
        // up to date. Their old team "team_9" becomes "march_901", the uuid of the march that
        // started the rally.
        listAt(worldOf(server), "m").add(rally("march_901", MethodRallyStart));
        listAt(server.kept("marches"), "m").add(rally("march_902", MethodRallyJoin));
        ASSERT_TRUE(ownAlliance(server));
        // The siege moves from the player to the alliance: event and begin are carried over, and
        // isOwnCall turns into the caller's uid. The round stays with the player.
        update(server.kept("siege"), *recordOf({{"event", 5}, {"siegeST", begun}, {"isOwnCall", true}, {"round", 3}}));
    }
    setForm(1);
    Program second;
    auto& server = second.server;
    for (auto* uuid : {"march_901", "march_902"}) EXPECT_EQ(March::find(server, uuid).value()->text("team"), "march_901") << uuid;
    auto& siege = *ownAlliance(server)->dictionary("siege");
    EXPECT_EQ(siege.integer("event"), 5);
    EXPECT_EQ(siege.integer64("siegeST"), begun);
    EXPECT_EQ(siege.text("caller"), server.uid());
    EXPECT_EQ(server.kept("siege").integer("round"), 3);
}

TEST_F(SavedGameTest, SetsEveryDamagedFileAside) {
    Program().setGold(17);
    auto whole = *readFile(file);
    // Replaces the first place where the part occurs. It must occur, as replacing at a position
    // not found throws.
    auto spoilt = [&](std::string_view part, std::string_view by) {
        return std::string(whole).replace(whole.find(part), part.size(), by);
    };
    // Cut in half, empty, a negative form, a player that is a list, and a player without his user.
    // The endings are numbered in the order in which damaged files turn up, so the rows must stay
    // in this order.
    const std::pair<const char*, std::string> cases[] = {
        {".damaged", whole.substr(0, whole.size() / 2)},        {".damaged2", ""},
        {".damaged3", spoilt(R"("format":)", R"("format":-)")}, {".damaged4", spoilt(R"("players":{)", R"("players":{"7":[],)")},
        {".damaged5", spoilt(R"("user":)", R"("usex":)")},
    };
    for (auto& [ending, text] : cases) {
        writeFile(file, text);
        // The gold of a new game instead of the 17. This Program saves as it goes, and the next
        // row writes over that file.
        EXPECT_EQ(Program().gold(), 3450) << "a new game begins after " << ending;
        EXPECT_THAT(complaints, HasSubstr("It is kept as " + file + ending));
    }
    // Looked at after all the rows, so that a later damaged file written over an earlier one would
    // show.
    for (auto& [ending, text] : cases) EXPECT_EQ(readFile(file + ending), text);
}

TEST_F(SavedGameTest, ANumberBeyondAllThatIsCountedIsTakenForNone) {
    {
        Program first;
        first.setGold(17);
        first.server.player()->dictionary("user")->set("name", "99999999999999999999");
        // Logs in before the numbers are spoilt, so that the log in does not replace them.
        first.server.logInData();
        first.server.world("calendar").set("begins", INT64_MAX);
        first.server.world("wars").set("throneEnds", INT64_MAX);
        first.server.kept("neighbours").set("nextVisit", INT64_MIN);
        // A number far beyond 64 bits, which cannot be turned into a whole number as it is.
        first.server.kept("score").set("start", 1e300);
    }
    Program second;
    auto* data = second.server.logInData();
    // The calendar begins anew at the start of the present hour: 1'700'000'000'000 becomes
    // 1'699'999'200'000, which is 800 seconds earlier.
    EXPECT_EQ(second.server.world("calendar").integer64("begins"), ServerTime::now() / ServerTime::hour * ServerTime::hour);
    EXPECT_FALSE(data->array("activity")->empty());
    EXPECT_FALSE(second.server.world("wars").has("throneSettled")) << "no war since 1970 is made up for";
    EXPECT_EQ(second.gold(), 17);
    EXPECT_EQ(data->dictionary("user")->text("name"), "99999999999999999999") << "this is a text";
}

TEST_F(SavedGameTest, AGameOfANewerVersionIsLeftToIt) {
    Program().setGold(17);
    setForm(EarlierSaves::presentForm + 1);
    auto text = readFile(file);
    // This Program is gone by the end of the line, so the comparison after it also shows that
    // nothing was saved on leaving.
    EXPECT_THAT(Program().saved.obstacle(), HasSubstr("newer version"));
    EXPECT_EQ(readFile(file), text);
}

TEST_F(SavedGameTest, AFullDiskLosesNothingThatWasSaved) {
    Program().setGold(17);
    // On Linux every write to /dev/full fails for want of space. A save goes to the ".new" file
    // first and takes the old one's place only when complete, so the 17 outlasts the failed 18.
    std::filesystem::create_symlink("/dev/full", file + ".new");
    Program().setGold(18);
    EXPECT_THAT(complaints, HasSubstr("No space left"));
    EXPECT_EQ(Program().gold(), 17);
}

TEST_F(SavedGameTest, ASecondGameLeavesTheFolderAlone) {
    Program first;
    PracticeServer other;
    // The first game holds the folder as long as it runs. The second is turned away and must not
    // write even when it goes, so there is still no file.
    EXPECT_THAT(SavedGame(other, folder).obstacle(), HasSubstr("running already"));
    EXPECT_FALSE(std::filesystem::exists(file));
}

}  // namespace
