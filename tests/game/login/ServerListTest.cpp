/*
 * Checks how the game asks for its list of kingdoms and what it makes of the answer.
 * ServerList::address builds a signed request from the account known, read takes in the JSON
 * answer, and find, refusal, stateOf, characterOn and choose work on what was read. One list may
 * read several answers in a row, so the tests also settle what a later answer replaces and what it
 * leaves alone.
 */
#include "engine/system/Clock.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/text/Strings.h"
#include "game/login/ServerAccount.h"
#include "game/login/ServerList.h"
#include "game/login/ServerListView.h"
#include "game/models/State.h"
#include "game/texts/Login.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::HasSubstr;
using testing::Not;

namespace {

struct ServerListTest : RunningGame {
    ServerList list;
};

TEST_F(ServerListTest, AskingNamesTheBestKnownAccountAndIsSigned) {
    auto address = ServerList::address("");
    // The signature is the MD5 of the uuid directly followed by the time in whole seconds. The
    // uuid is cut out of the address: 6 skips "&uuid=" and 32 is its length.
    auto time = std::to_string(Clock::shared().wallTime() / 1000);
    auto uuid = address.substr(address.find("&uuid=") + 6, 32);
    EXPECT_THAT(address, HasSubstr("&t=" + time + "&sig=" + CCCommonUtils::md5(uuid + time)));
    EXPECT_THAT(address, Not(HasSubstr("fbid")));
    EXPECT_THAT(ServerList::address("a&b"), HasSubstr("&fbid=a%26b&"));

    // Once a platform's uid is known it takes the place of the fbid, even though "17" is still
    // passed in.
    state().platformUID = "anna";
    state().platform = "store";
    state().platformToken = "to ken";
    EXPECT_THAT(ServerList::address("17"), HasSubstr("&pfId=anna&pf=store&token=to%20ken&"));
    EXPECT_THAT(ServerList::address("17"), Not(HasSubstr("fbid")));
}

TEST_F(ServerListTest, TellsWhoMayEnterWhere) {
    const char* servers =
        R"("serverList": [{"id": "1", "state": "free"}, {"id": "2", "state": "busy"}, {"id": "3", "state": "hot"},
                             {"id": "4", "state": "repair"}, {"id": "5"},
                             {"id": "7", "state": "free", "repairMessage": "Back at ten."}])";
    struct Case {
        const char* characters;
        std::map<std::string, std::string> refusals;
    };
    // An empty text means that he may enter. Without a character there, "hot" refuses and "busy"
    // does not, a missing state counts as open, and 6 is not listed at all. A repairMessage closes
    // 7 although its state is "free". A character on 3 opens 3, while 4 stays closed.
    const Case cases[] = {
        {R"([])",
         {{"1", ""},
          {"2", ""},
          {"3", Text::onlyResidentsMayEnter},
          {"4", "kingdom_is_closed"},
          {"5", ""},
          {"6", Text::kingdomCannotBeEntered},
          {"7", "kingdom_is_closed"}}},
        {R"([{"server": "1"}])", {{"3", Text::onlyResidentsMayEnter}}},
        {R"([{"server": "3"}])", {{"3", ""}, {"4", "kingdom_is_closed"}}},
    };
    for (auto& [characters, refusals] : cases) {
        ASSERT_TRUE(list.read(fmt::format(R"({{"lastLoggedServer": "1", "playerList": {}, {}}})", characters, servers)));
        for (auto& [id, refusal] : refusals) EXPECT_EQ(list.refusal(id), refusal) << id << characters;
    }
}

TEST_F(ServerListTest, WhatIsNoListChangesNothingButTheLastServer) {
    list.read(R"({"lastLoggedServer": "1", "serverList": [{"id": "1", "ip": "a"}]})");
    EXPECT_EQ(list.find("1")->ipv6, "a");
    // None of these is a JSON object: read fails and the last server is forgotten, but kingdom 1
    // must outlive them all.
    for (auto* answer : {"", "<html>", "[1]", "7"}) {
        EXPECT_FALSE(list.read(answer)) << answer;
        EXPECT_EQ(list.lastServer, "");
    }
    EXPECT_TRUE(list.read(R"({"serverList": "x", "playerList": [3, {"server": 7}]})"));
    EXPECT_TRUE(list.find("1"));
}

TEST_F(ServerListTest, AnotherAccountHasItsOwnCharacters) {
    list.read(R"({"serverList": [{"id": "1"}], "playerList": [{"server": "1", "uuid": "guest"}]})");
    list.read(R"({"playerList": []})");
    list.choose("1");
    EXPECT_EQ(KeyValueStore::shared().text("account_uuid"), "");
}

TEST_F(ServerListTest, ALordWhomTheListDoesntNameIsFoundByHisKingdom) {
    list.read(R"({"lastLoggedServer": "1", "playerList": [{"server": "1", "gameUid": "7"}],
                  "serverList": [{"id": "1", "zone": "a"}, {"id": "2", "zone": "b", "state": "hot"}]})");
    // An unknown zone leaves the last server as it was. Zone "b" leads to kingdom 2, which gets a
    // character with gameUid 8, and that lifts the refusal of a "hot" kingdom.
    list.goOnWith({.zone = "nowhere", .gameUid = "8"});
    EXPECT_EQ(list.lastServer, "1");
    list.goOnWith({.zone = "b", .gameUid = "8"});
    EXPECT_EQ(list.lastServer, "2");
    EXPECT_EQ(list.characterOn("2")->gameUid, "8");
    EXPECT_EQ(list.refusal("2"), "") << "he lives there";
    EXPECT_EQ(list.stateOf(*list.find("2")), "busy") << "nor does he read that it is full";
}

TEST_F(ServerListTest, APlaceIsDescribedByWhatTheServerTellsOfTheLord) {
    const std::pair<logoPlayerListInfo, const char*> cases[] = {
        {{.name = "Rowena", .level = "14"}, "Kingdom 1 – Rowena Level 14"},
        {{.level = "14"}, "Kingdom 1 – Level 14"},
        {{}, "Kingdom 1"},
    };
    for (auto& [lord, text] : cases) EXPECT_EQ(describePlace({.id = "1"}, &lord), text);
}

TEST_F(ServerListTest, TheNewestKingdomStandsFirst) {
    list.read(R"({"serverList": [{"id": "2"}, {"id": "10"}, {"id": "9"}], "playerList": [{"server": "10"}, {"server": "9"}]})");
    auto* view = ServerListView::create(list.characters, list.choice(), "");
    Director::shared().getRunningScene()->addChild(view);
    pass(0.1f);
    auto texts = textsOn(view);
    std::erase_if(texts, [](auto& text) { return !text.starts_with("Kingdom "); });
    // The first two are the kingdoms with characters. The last three are the whole list, sorted by
    // number: 10, 9, 2. Sorted as text, 9 would stand before 10.
    EXPECT_THAT(texts, testing::ElementsAre("Kingdom 9", "Kingdom 10", "Kingdom 10", "Kingdom 9", "Kingdom 2"));
}

}  // namespace
