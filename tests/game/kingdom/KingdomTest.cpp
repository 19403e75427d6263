/*
 * These tests send the kingdom's commands directly, without views, and compare the refusals, the
 * game's state and the news with what the server holds. They cover offices and their holders, what
 * a ruler may do and how often, guardians of palaces, the favoured resource and the leaderboards.
 * Offices reach the game in two steps: a command fetches them, and the reply is then handed to the
 * fixture's own KingdomOffices.
 */
#include "game/buildings/FunBuildController.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/KingdomOffices.h"
#include "game/kingdom/News.h"
#include "game/kingdom/RankCommands.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/texts/lord/Kingdom.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/world/Rulers.h"
#include "host/server/Delivery.h"
#include "host/server/people/Offices.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"
#include "tests/game/alliance/AllianceGame.h"
#include "tests/game/app/Lords.h"

using namespace engine;

namespace {

constexpr int chancellor = 216001, masterBuilder = 216005, jester = 216009;

class KingdomTest : public AllianceGame {
protected:
    // The command doesn't fill offices by itself. The reply is read right after sending, before
    // another command can bring a newer one.
    void fetchOffices() {
        send(new KingdomOfficersCommand);
        offices.takeHolders(&reply());
    }

    KingdomOffices offices;
};

TEST_F(KingdomTest, TheOfficesAreThoseOfTheTableWithTheServersHolders) {
    logInWithoutScene();
    fetchOffices();
    // The eight officers end with 216008. The jester, 216009, is outside that list, and the king
    // is reached separately.
    EXPECT_EQ(offices.officers().size(), 8u);
    EXPECT_EQ(offices.officers().back()->id, 216008);
    EXPECT_EQ(offices.servants().size(), 8u);
    EXPECT_EQ(offices.king()->abbr, "SUN");
    EXPECT_EQ(offices.king()->kingdomName, "Ashmoor");
    EXPECT_EQ(offices.find(masterBuilder)->playerName, "Osmund");

    // A reply that names no king has to clear the one from the reply before, not leave him in
    // place.
    answerWith("kingdom.officers", R"({"officers": [{"positionId": 5, "uid": "7"}]})");
    fetchOffices();
    EXPECT_EQ(offices.king()->uid, "");
}

TEST_F(KingdomTest, AKingIsOneInHisOwnKingdomWhateverHeLooksAt) {
    logInWithoutScene();
    EXPECT_FALSE(KingdomOffices::isPlayerKingOf(1));
    player().officer = std::to_string(OfficeInfo::king);
    // This is the kingdom she looks at, while 1 stays her own. The king's office counts for 1
    // only.
    player().currentServerId = 2;
    EXPECT_TRUE(KingdomOffices::isPlayerKingOf(1));
    EXPECT_FALSE(KingdomOffices::isPlayerKingOf(2));
}

TEST_F(KingdomTest, TheWinnersLeaderCrownsHerselfAndRules) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Leader);
    // Leading an alliance isn't enough: both requests are refused until the throne is awarded. It
    // goes to Osmund, and as leader of his alliance Rowena may then choose herself.
    EXPECT_EQ(send(KingdomExecCommand::rename("Ravenland")), Refusal::NotAllowed);
    EXPECT_EQ(send(new KingdomKingChooseCommand(rowena)), Refusal::NotAllowed);
    award(server, Seat(Seat::throne), *lordOf(server, osmund), ServerTime::now());
    EXPECT_EQ(send(new KingdomKingChooseCommand(rowena)), "");

    // Osmund was master builder until now, so this appointment has to empty that office, which is
    // checked below.
    EXPECT_EQ(send(KingdomExecCommand::appoint(osmund, chancellor)), "");
    EXPECT_TRUE(sent.has("kingdom.king.exec", R"({"type": 0, "uid": "100000102", "posId": "216001"})"));
    EXPECT_EQ(send(KingdomExecCommand::remove(baldur, jester)), "");
    EXPECT_EQ(send(KingdomExecCommand::rename("Ravenland")), "");
    // The second name is refused for good and the second resource only for now, so the two
    // refusals differ.
    EXPECT_EQ(send(KingdomExecCommand::rename("Crowland")), Refusal::AlreadyDone);
    EXPECT_EQ(send(KingdomExecCommand::favourResource(2)), "");
    EXPECT_EQ(send(KingdomExecCommand::favourResource(1)), Refusal::NotYet);
    fetchOffices();
    EXPECT_EQ(offices.king()->uid, rowena);
    EXPECT_EQ(offices.king()->kingdomName, "Ravenland");
    EXPECT_TRUE(offices.king()->chNameFlag);
    EXPECT_EQ(offices.find(chancellor)->uid, osmund);
    EXPECT_EQ(offices.find(masterBuilder)->uid, "") << "nobody holds two offices";
    EXPECT_EQ(offices.find(jester)->uid, "");

    EXPECT_EQ(send(new KingsGiftPostCommand(osmund, 1, "Osmund")), "");
    // Osmund is refused because he has a present, even of another kind. Baldur has none, but the
    // one present of the first kind is gone. Neither refusal may add to the history, which lists
    // one present.
    EXPECT_EQ(send(new KingsGiftPostCommand(osmund, 2, "Osmund")), Text::lordHasKingsPresent);
    EXPECT_EQ(send(new KingsGiftPostCommand(baldur, 1, "Baldur")), Refusal::LimitReached);
    send(new GetKingsGiftHistoryCommand);
    ASSERT_EQ(reply().array("list")->size(), 1u);
    EXPECT_EQ(reply().array("list")->dictionary(0)->text("toUserName"), "Osmund");
}

TEST_F(KingdomTest, AGuardianIsAnnouncedOnceAndWearsTheSignOfThePalaceThatIsLeftToHim) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Leader);
    int announcements = 0;
    // Takes the place of the usual carrier, so it has to pass each message on itself or the game
    // would hear nothing. The comparison adds 1 for a guardian's announcement and 0 for other
    // messages.
    server.carrier = [&](auto& name, Dictionary* params, bool) {
        announcements += name == "push.zodiac.officer.add";
        ::deliver(name, params);
    };
    // Palace 7 comes twice, and each of the three choices must be announced exactly once.
    for (int palace : {3, 7, 7}) {
        award(server, Seat(palace), *lordOf(server, osmund), ServerTime::now());
        EXPECT_EQ(send(new ZodiacGuardianChooseCommand(rowena, palace)), "");
        EXPECT_EQ(player().guardian, std::to_string(palaceRows + palace));
    }
    EXPECT_EQ(announcements, 3);
    // Palace 7 goes to a lord outside, so the sign falls back from 90007 to that of palace 3,
    // 90003.
    award(server, Seat(7), *lordOf(server, loner), ServerTime::now());
    pass(0.1f);
    EXPECT_EQ(player().guardian, "90003");
    // The carrier refers to a counter that ends with this test, so it must not stay on the server.
    server.carrier = nullptr;
}

TEST_F(KingdomTest, AllCastlesYieldMoreOfWhatTheKingFavours) {
    logInWithoutScene();
    // Empties a sawmill that was last emptied an hour ago and returns by how much the server's
    // wood grew.
    auto woodOfAnHour = [&] {
        Ref<Dictionary> sawmill = recordOf({{"itemId", int(BuildingType::Wood)}, {"para1", 1000}, {"para2", 10'000}});
        sawmill->set("refreshTime", ServerTime::now() - ServerTime::hour);
        auto& wood = *server.player()->dictionary("resource");
        int64_t before = wood.integer64("wood");
        EXPECT_TRUE(emptyProducer(server, *sawmill));
        return wood.integer64("wood") - before;
    };
    // Divides the hourly output with bonuses by the one without to get the factor, then applies it
    // to 1000, the para1 of the sawmill above. The outputs are updated first, or an earlier factor
    // would be read.
    auto woodAsShown = [] {
        city().updateAllOutPut();
        double factor = city().getOutputPerSecond().wood * 3600 / city().getHourlyOutput().wood;
        return factor * 1000;
    };
    int64_t usual = woodOfAnHour();
    EXPECT_NEAR(woodAsShown(), usual, 1);
    appoint(server, OfficeInfo::king, server.uid());
    EXPECT_EQ(send(KingdomExecCommand::favourResource(Resource::Wood)), "");
    pass(1);
    // The gain is 100, a tenth of the basic 1000, whatever other bonuses are in the usual amount.
    // The shown value may be off by 1, as the server counts whole pieces of wood.
    EXPECT_EQ(woodOfAnHour(), usual + 100);
    EXPECT_NEAR(woodAsShown(), usual + 100, 1);
}

// Checks that a list has the given length and falls by the given member. Equal neighbours are
// fine: 9, 9, 4 passes and 4, 9 doesn't. A list of zeros would count as sorted too, so the first
// value must be above 0.
template <class List, class Value>
void expectRanked(const List& list, size_t places, Value value) {
    EXPECT_EQ(list.size(), places);
    EXPECT_TRUE(std::ranges::is_sorted(list, std::greater(), [&](auto& entry) { return (*entry).*value; }));
    EXPECT_GT((*list.at(0)).*value, 0);
}

TEST_F(KingdomTest, EachLeaderboardFillsItsListInOrder) {
    logInWithoutScene();
    send(new PlayerRankListCommand);
    expectRanked(state().playerRankList, 100, &PlayerRankInfo::power);
    // Her rank is the number of lords with more power plus one, so with nobody stronger she would
    // be first.
    auto stronger = std::ranges::count_if(allLords(server), [](auto& lord) { return lord.power > player().getTotalPower(); });
    EXPECT_EQ(state().playerRankSelf, stronger + 1);
    // This command fills the same list as the one before, so the first list has to be checked
    // before it is sent.
    send(new CarbonRankListCommand);
    expectRanked(state().playerRankList, 100, &PlayerRankInfo::cityMonsterChapter);
    EXPECT_EQ(posted.count(News::lordsRanked), 1);

    send(new AllianceTerritoryRankListCommand);
    expectRanked(state().allianceRankList, 6, &AllianceRankInfo::territoryNum);
    // Ranks count from 1 and the list from 0.
    EXPECT_EQ(state().allianceRankList.at(state().allianceRankSelf - 1)->abbr, "RVN");
    send(new AllianceKillRankWeekCommand);
    expectRanked(state().allianceKillRankWeek, 34, &AllianceWeekInfo::weekValue);
    send(new AllianceDeadRankWeekCommand);
    expectRanked(state().allianceDeadRankWeek, 34, &AllianceWeekInfo::weekValue);
    send(new AllianceEnemyKillRankWeekCommand);
    expectRanked(state().enemyKillRankWeek, 100, &AllianceWeekInfo::weekValue);
    send(new AllianceEnemyPlunderRankWeekCommand);
    expectRanked(state().enemyPlunderRankWeek, 100, &AllianceWeekInfo::weekValue);
    send(new ThroneDeadWeekCommand);
    expectRanked(state().throneRankWeek, 100, &AllianceWeekInfo::weekValue);
    EXPECT_EQ(posted.count(News::alliancesRanked), 1);
}

TEST_F(KingdomTest, WhatALeaderboardsReplyLacks) {
    logInWithoutScene();
    // Ranks from earlier replies. A reply without a rank has to set them to 0, not keep the 3.
    state().allianceRankSelf = state().allianceKillRankSelf = 3;
    answerWith("alliance.rank", "{}");
    send(new AllianceRankListCommand);
    EXPECT_EQ(state().allianceRankSelf, 0);
    // The time comes in thousandths of a second and is kept in seconds: 999 becomes 0.999.
    answerWith("al.kill.rank.week", R"({"refreshTime": 999, "rankArr": [{}]})");
    send(new AllianceKillRankWeekCommand);
    EXPECT_EQ(state().allianceKillRankSelf, 0);

    // A refusal must leave the list of the last good reply alone, so its entry and time can still
    // be read.
    refuse("al.kill.rank.week", Refusal::NotYet);
    send(new AllianceKillRankWeekCommand);
    EXPECT_DOUBLE_EQ(state().allianceKillRankWeek.at(0)->refreshTime, 0.999);
    EXPECT_EQ(posted.count(News::alliancesRanked), 0);
}

}  // namespace
