/*
 * Plays two lords on one practice server and checks that what one does reaches the other. A test
 * acts as Rowena, switches with letPlay and then reads mail, items, resources or membership as the
 * newcomer. The helpers ask, wood, itemsOf and mailOf work on whoever plays at the moment, so the
 * place of each switch decides whose data a line sees. Where a test needs the other lord's data
 * without a switch, it goes through playerRecordOf or lordOf. The last tests are about the map:
 * cities and villages must not end up on the same ground.
 */
#include "game/alliance/economy/Caravan.h"
#include "game/items/ItemId.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/world/OfficeInfo.h"
#include "game/world/commands/MarchCommands.h"
#include "host/answers/alliance/Donations.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/events/Calendar.h"
#include "host/server/Characters.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/store/GoldPacks.h"
#include "host/server/store/Orders.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/world/AskingServer.h"

using namespace engine;

namespace {

/// Rowena plays. The newcomer, her ally, has played before on the same device.
struct LordsOfOneDevice : AskingServer {
    // The newcomer logs in once before Rowena does. The membership comes last because ownLord has
    // to mean Rowena by then: it is her alliance that he joins, at the lowest rank.
    LordsOfOneDevice() {
        server.changePlayer(newcomer);
        server.logInData();
        server.changePlayer(rowena);
        setMembership(server, newcomer, ownLord(server).allianceId, AllianceRank::Lowest);
    }

    // Changes the player and logs in on the server alone, so no scene is built. Records fetched
    // earlier for the other lord are still used after a switch in several tests.
    void letPlay(const char* lord) {
        server.changePlayer(lord);
        server.logInData();
    }
    /// The newest mail of a type that the one who plays has.
    Dictionary* mailOf(int type) {
        // The first match is taken, so the result rests on the order in which the mailbox lists
        // its mails.
        for (auto& mail : Mailbox(server).all())
            if (mail->integer("type") == type) return mail;
        // The failure is noted without ending the test. The empty dictionary lets callers that
        // read a field go on without a null pointer.
        ADD_FAILURE() << server.uid() << " has no mail of type " << type;
        return Dictionary::create();
    }
    // An item that the city has no record of counts as 0, so callers can compare amounts before
    // and after a first gift.
    int itemsOf(int itemId) {
        auto* item = ServerCity(server).item(itemId);
        return item ? item->integer("count") : 0;
    }
    // Asks in the name of whoever plays, so the receiver has to be switched to first.
    void collectFrom(const Dictionary& mail) { ask("mail.reward", fmt::format(R"("uid": "{}")", mail.text("uid"))); }
    int64_t wood() { return resourcesOf(server).integer64("wood"); }
};

TEST_F(LordsOfOneDevice, SendEachOtherResources) {
    stopDeliveries(server);
    for (bool waitsForArrival : {true, false}) {
        SCOPED_TRACE(waitsForArrival);
        letPlay(rowena);
        // Both amounts are read anew in each round, as the goods of the first round stay where
        // they went. His wood comes out of his record, because wood() would give that of Rowena,
        // who plays here.
        int64_t sendersWood = wood(), woodBefore = recordAt(*playerRecordOf(server, newcomer), "resource").integer64("wood");
        answerTo(new WorldMarchCommand({.point = lordOf(server, newcomer)->point,
                                        .type = MethodResourceHelp,
                                        .resources = listOf({recordOf({{"t", 0}, {"v", 1000}})})}));
        // In the second round the newcomer plays while the hour passes, so the march has to arrive
        // although its sender is away. In the first round she stays until it is over.
        if (!waitsForArrival) letPlay(newcomer);
        wait(3600);
        server.catchUp();
        // He is looked at twice, with her in between, so goods that were credited again at a later
        // log-in would show.
        for (auto* lord : {newcomer, rowena, newcomer}) {
            letPlay(lord);
            // She pays the full 1000 and the tax is taken from what he gets. One percent of 1000
            // is 10, so a tax of 5 percent would leave him 950.
            if (lord == rowena) EXPECT_EQ(wood(), sendersWood - 1000);
            else EXPECT_EQ(wood(), woodBefore + 1000 - 10 * Caravan().getTaxPercent()) << "as the sender was told";
        }
    }
    EXPECT_EQ(mailOf(MailType::ResourceHelpFolder)->array("collect")->dictionary(0)->text("fromName"), "Rowena");
}

TEST_F(LordsOfOneDevice, WriteToEachOther) {
    userOf(server).set("crossFightSrcServerId", 1);  // she is at war
    ask("mail.send", R"("name": "Lord900", "contents": "Come and see my walls!")");
    wait(3600);
    server.catchUp();
    // An hour has passed, and her side of the conversation still holds just her own letter:
    // nothing has answered in his place.
    EXPECT_EQ(Mailbox(server).conversationWith(newcomer, false)->array("chats")->size(), 1u) << "only he can answer";

    letPlay(newcomer);
    auto* conversation = Mailbox(server).conversationWith(rowena, false);
    ASSERT_TRUE(conversation);
    EXPECT_EQ(conversation->text("contents"), "Come and see my walls!");
    EXPECT_EQ(conversation->integer("unread"), 1);
    EXPECT_EQ(conversation->text("fromName"), "Rowena");
    // The war was set on Rowena's user above, and his copy of the letter must not take the mark
    // over from her.
    EXPECT_FALSE(conversation->has("ckf")) << "he is at home";
}

TEST_F(LordsOfOneDevice, WriteToAllTheirAllies) {
    takeRank(server, AllianceRank::Leader);
    // The letter is addressed by the id of the alliance and not by a lord's name, and yet it has
    // to lie in the newcomer's own mailbox.
    ask("mail.send", fmt::format(R"("name": "All", "contents": "To arms!", "allianceId": "{}")", ownLord(server).allianceId));
    letPlay(newcomer);
    EXPECT_EQ(mailOf(MailType::Conversation2)->text("contents"), "To arms!");
}

TEST_F(LordsOfOneDevice, HearNothingOfWhomTheyHaveBlocked) {
    // The block is written into his record while she plays, so it is the receiver's list that
    // counts. Her request is still made, but he gets no conversation at all, not even an empty
    // one.
    listAt(*playerRecordOf(server, newcomer), "chatShield").add(recordOf({{"other", rowena}}));
    ask("mail.send", R"("name": "Lord900", "contents": "Come and see my walls!")");
    letPlay(newcomer);
    EXPECT_FALSE(Mailbox(server).conversationWith(rowena, false));
}

TEST_F(LordsOfOneDevice, GiveEachOtherItems) {
    constexpr int gift = 200201;
    struct Case {
        int wrapping;
        const char* request;
        int received;
    };
    // Each wrapping names its receivers in its own way. The box carries a count, so 3 arrive,
    // while the alliance gift lists two uids and brings him one.
    for (auto [wrapping, request, received] :
         {Case{ItemId::Gift, R"("name": "Lord900")", 1}, Case{ItemId::GiftBox, R"("name": "Lord900", "gift_count": 3)", 3},
          Case{ItemId::AllianceGift, R"("uids": "100000900,100000102")", 1}}) {
        SCOPED_TRACE(wrapping);
        letPlay(rowena);
        ServerCity(server).addItem(wrapping, 1);
        // Five are added in each round, which covers the largest request of 3.
        ServerCity(server).addItem(gift, 5);
        ask("mail.gift.send",
            fmt::format(R"("consum_item": "{}", "gift_item": "{}", "contents": "For you", {})", wrapping, gift, request));
        letPlay(newcomer);
        // Counted after the gift was sent and before the mail is emptied, so the difference is
        // what collecting brings. Had the items come with the mail itself, the check below would
        // fail.
        int before = itemsOf(gift);
        auto* mail = mailOf(MailType::Gift);
        EXPECT_EQ(mail->text("fromName"), "Rowena");
        collectFrom(*mail);
        EXPECT_EQ(itemsOf(gift), before + received);
    }
}

TEST_F(LordsOfOneDevice, HaveTheKingsPresents) {
    // She is made king before she asks, since the present is the king's to give.
    appoint(server, OfficeInfo::king, rowena);
    ask("Send.King.Present", fmt::format(R"("toUserId": "{}", "presentId": 3)", newcomer));
    letPlay(newcomer);
    // Both amounts are read after the switch, because they belong to whoever plays. Collecting the
    // notice then has to add 5 of the item and 20,000 food.
    int before = itemsOf(200202);
    int64_t foodBefore = resourcesOf(server).integer64("food");
    collectFrom(*mailOf(MailType::KeyedNotice));
    EXPECT_EQ(itemsOf(200202), before + 5);
    EXPECT_EQ(resourcesOf(server).integer64("food"), foodBefore + 20'000);
}

TEST_F(LordsOfOneDevice, KnowWhoHasBoughtThemGold) {
    // The order names the newcomer as the one who receives, while Rowena is playing. The notice
    // therefore has to turn up in his mail with her name in it.
    ASSERT_TRUE(deliverOrder(server, {"G1", "9001", newcomer}));
    letPlay(newcomer);
    EXPECT_EQ(mailOf(MailType::FormattedNotice)->text("contents"), "mail_pack_from_ally|Rowena|RVN|gold_pack_1|4.99");
}

TEST_F(LordsOfOneDevice, InviteEachOtherByTheirCodes) {
    // The roles are swapped in the second round. Both codes are accepted and answer with the
    // host's uid, but Rowena as a guest adds 0 to the newcomer's count.
    for (auto [host, guest, counted] : {std::tuple(rowena, newcomer, 1), {newcomer, rowena, 0}}) {
        letPlay(host);
        auto code = userOf(server).text("inviCode");
        int friends = ask("invite.info")->integer("inviteCount");
        letPlay(guest);
        EXPECT_EQ(ask("invite.accept", fmt::format(R"("code": "{}")", code))->text("uid"), host) << code;
        // invite.info answers for whoever plays, so the host has to be back before the count is
        // read again.
        letPlay(host);
        EXPECT_EQ(ask("invite.info")->integer("inviteCount"), friends + counted) << "only guests with a low castle count";
    }
}

TEST_F(LordsOfOneDevice, HelpWithEachOthersWork) {
    // This is a reference into Rowena's own queue. It is kept over the switch below, so the check
    // at the end sees her work although the newcomer plays.
    auto& building = *findRecord(*server.player()->array("queue"), "type", int(QueueType::Building));
    // The work lasts 100 hours, or 360,000 seconds. One help takes a hundredth off, which is 3600
    // seconds, and updateTime has to move forward by just that.
    ServerCity(server).start(building, recordOf({{"itemId", int(BuildingType::Wall)}, {"level", 9}}), 100 * 3600);
    int64_t before = building.integer64("updateTime");
    ASSERT_FALSE(ask("al.callhelp", fmt::format(R"("queueId": "{}")", building.text("uuid")))->has("errorCode"));
    letPlay(newcomer);
    ask("al.helpall");
    EXPECT_EQ(building.integer64("updateTime"), before - 3600 * ServerTime::second) << "a hundredth";
}

TEST_F(LordsOfOneDevice, ReadWhatTheOtherHasGivenAndWon) {
    // Looks Rowena up by her uid in the donors' list, whoever is asking.
    auto given = [this](const char* period) {
        auto donors = ask(fmt::format("al.donate.rank.{}", period));
        return findRecord(*donors->array("donateRank"), "uid", rowena)->integer64("donation");
    };
    auto scored = [this](const EventRun& contest) -> int64_t {
        for (auto* entry : rankingOf(server, contest, 0))
            if (entry->text("uid") == rowena) return entry->integer64("num");
        // A lord who is not in the ranking has 0, which makes the check for a score above 0 fail
        // plainly.
        return 0;
    };
    countDonation(server, 50, 10);
    tellDeed(server, {Deed::MonsterBeaten, 5, 100});
    // The contest is looked up while Rowena plays and then used to read the ranking as the
    // newcomer.
    auto contest = runUnder(server, "scoreAct");
    letPlay(newcomer);
    EXPECT_EQ(given("today"), 50);
    // The 50 of today are part of this sum, so 840 were given before.
    EXPECT_EQ(given("all"), 890);
    EXPECT_GT(scored(contest), 0);
    // A day later she still stands in the list of today, but with 0.
    wait(86400);
    EXPECT_EQ(given("today"), 0);
}

TEST_F(LordsOfOneDevice, FoundAnAllianceThatHasWhatItsMembersGive) {
    // She has to leave her old alliance before she can found one.
    setMembership(server, rowena, "", 0);
    ask("al.create", R"("name": "Far Riders", "abbr": "FAR")");
    auto loners = allLords(server);
    // Keeps the made-up lords who have no alliance. The first two of them join below, so at least
    // two have to be left.
    std::erase_if(loners, [](auto& lord) { return !lord.isMadeUp || !lord.allianceId.empty(); });
    for (size_t i : {0, 1}) setMembership(server, loners[i].uid, ownAlliance(server)->text("uid"), AllianceRank::Lowest);
    // Lower than any sum of gifts, so the first round passes even if nothing has been given yet.
    int64_t before = -1;
    // The waits add up: the rounds look at the alliance after 0, 1 and 41 days.
    for (int daysAway : {0, 1, 40}) {
        wait(daysAway * 86400);
        int64_t given = 0;
        for (auto& donor : recordsIn(*ask("al.donate.rank.all")->array("donateRank"))) given += donor->integer64("donation");
        EXPECT_EQ(ownAlliance(server)->integer64("alliancepoint"), given);
        // The exchange hands out the sum of the last round and stores the new one, so the gifts
        // have to grow from round to round.
        EXPECT_GT(given, std::exchange(before, given));
    }
}

TEST_F(LordsOfOneDevice, ChangeNothingAboutTheirRivalsInAContest) {
    // The day gives the rivals time to score. The check for more than 10 of them keeps the
    // comparison below from passing on an almost empty list.
    wait(86400);
    auto rivals = [this] {
        std::map<std::string, int64_t> scores;
        for (auto* entry : rankingOf(server, runUnder(server, "scoreAct"), 0))
            scores[entry->text("uid")] = entry->integer64("num");
        return scores;
    };
    auto before = rivals();
    EXPECT_GT(before.size(), 10u);
    // One more lord comes into being here. As whole maps are compared, neither a changed score nor
    // an additional entry would pass.
    Characters(server).add("3");
    EXPECT_EQ(rivals(), before);
}

TEST_F(LordsOfOneDevice, InviteEachOtherIntoTheirAlliance) {
    takeRank(server, AllianceRank::Leader);
    auto alliance = ownLord(server).allianceId, toNewcomer = fmt::format(R"("playerId": "{}")", newcomer);
    setMembership(server, newcomer, "", 0);
    ask("al.invite", toNewcomer);
    // With his mails emptied, the invitations in the loop have to bring new ones. The first
    // invitation must not stand in the way of a second.
    playerRecordOf(server, newcomer)->array("mails")->clear();  // he has not even read it
    // The round with the withdrawal comes first because it leaves him without an alliance. After
    // the other round he is a member and could not show that a withdrawn invitation does nothing.
    for (bool isTakenBack : {true, false}) {
        ask("al.invite", toNewcomer);
        if (isTakenBack) ask("al.cancelinvite", toNewcomer);
        letPlay(newcomer);
        ask("al.acceptinvite", fmt::format(R"("mailId": "{}")", mailOf(MailType::AllianceInvitation)->text("uid")));
        EXPECT_EQ(ownLord(server).allianceId, isTakenBack ? "" : alliance);
        letPlay(rowena);
    }
}

TEST_F(LordsOfOneDevice, InviteEachOtherToMove) {
    Realm realm(server);
    int chosen = realm.freePlaceNear({homeKingdom, 600, 600}, 2)->index();
    // With 0 she names no place, and the mail has to offer one. The first target is a free place
    // that was looked up beforehand, and he lives there by the second round.
    for (int target : {chosen, 0}) {
        letPlay(rowena);
        takeRank(server, AllianceRank::Leader);
        ask("al.invite.move", fmt::format(R"("targetUid": "{}", "targetPoint": {})", newcomer, target));
        letPlay(newcomer);
        auto* mail = mailOf(MailType::TeleportInvitation);
        int offered = mail->dictionary("detail")->integer("targetPoint");
        EXPECT_TRUE(target == 0 || offered == target);
        // The move is paid with gold, so he gets enough of it in each round.
        ServerCity(server).giveGold(10'000);
        ask("world.mv.gold", fmt::format(R"("point": {}, "mailId": "{}")", offered, mail->text("uid")));
        EXPECT_EQ(ownLord(server).point, offered);
        // This is the mail that was fetched before the move, so the deal is marked in the record
        // itself and not in a new mail.
        EXPECT_EQ(mail->dictionary("detail")->integer("deal"), 1);
    }
    // The newcomer is still the one who plays, so it is his user that moves to the next kingdom.
    // Rowena's invitation then has to fail with an error instead of a mail.
    userOf(server).set("serverId", homeKingdom + 1);
    letPlay(rowena);
    EXPECT_EQ(ask("al.invite.move", fmt::format(R"("targetUid": "{}")", newcomer))->text("errorCode"), "world_ally_elsewhere");
}

TEST_F(LordsOfOneDevice, LearnWhyAnAllianceIsClosedToThem) {
    takeRank(server, AllianceRank::Leader);
    auto alliance = ownLord(server).allianceId, toNewcomer = fmt::format(R"("playerId": "{}")", newcomer);
    // Reads the newest mail of the type as the newcomer and then returns to Rowena, since the next
    // request has to be hers. The text in dialog tells apart the two removals, which share a mail
    // type.
    auto expectTold = [&](int type, const char* deed) {
        letPlay(newcomer);
        EXPECT_EQ(ownLord(server).allianceId, "");
        auto* detail = mailOf(type)->dictionary("detail");
        EXPECT_EQ(detail->text("kickerName"), "Rowena");
        EXPECT_EQ(detail->text("dialog"), deed);
        letPlay(rowena);
    };
    ask("al.kick", toNewcomer);
    expectTold(MailType::AllianceRemoval, "mail_sent_away_by");
    // His application is written straight into the alliance, so that she has something to turn
    // down.
    listAt(*allianceOf(server, alliance), "applicants").add(recordOf({{"uid", newcomer}}));
    ask("al.refuseapply", toNewcomer);
    expectTold(MailType::AllianceRefusal, "mail_turned_down_by");
    // He was sent away above and has to be a member again, or the end of the alliance would not
    // concern him.
    setMembership(server, newcomer, alliance, AllianceRank::Lowest);
    ask("al.dismiss");
    expectTold(MailType::AllianceRemoval, "mail_dissolved_by");
}

TEST_F(LordsOfOneDevice, OpenTheReportsThatTheyShareButNoLetters) {
    // Both uids are taken from Rowena's mailbox before the switch. The newcomer asks for mails
    // that are not his own: the report gives one result and the letter none.
    auto report = mailOf(MailType::Battle)->text("uid"), letter = mailOf(MailType::Conversation)->text("uid");
    letPlay(newcomer);
    for (auto& [uid, isOpened] : {std::pair(report, true), {letter, false}})
        EXPECT_EQ(ask("mail.read", fmt::format(R"("uid": "{}")", uid))->array("result")->size(), isOpened) << uid;
}

TEST_F(LordsOfOneDevice, HaveTheGoldForTheirFirstAllianceAlsoWhenTheyAreAcceptedLater) {
    takeRank(server, AllianceRank::Leader);
    setMembership(server, newcomer, "", 0);
    listAt(*ownAlliance(server), "applicants").add(recordOf({{"uid", newcomer}}));
    ask("al.acceptapply", fmt::format(R"("playerId": "{}")", newcomer));
    // Read after she has accepted him but before he comes back. The 50 gold therefore have to be
    // added at his next visit and not at the acceptance.
    int64_t before = playerRecordOf(server, newcomer)->dictionary("user")->integer64("gold");
    // The second visit has to find the same amount, so the gold is given once and not at each
    // log-in.
    for (int visits = 0; visits < 2; ++visits) {
        letPlay(newcomer);
        EXPECT_EQ(ServerCity(server).gold(), before + 50);
        letPlay(rowena);
    }
}

/// Whose city and whose village the map shows where they stand.
void expectApart(PracticeServer& server, const std::string& lord) {
    Realm realm(server, homeKingdom);
    EXPECT_EQ(realm.at(lordOf(server, lord)->point)->text("oid"), lord);
    // A city that was set down on a village would show here as another owner's uid.
    for (auto& village : villagesOf(*playerRecordOf(server, PlayedGame::rowena)))
        EXPECT_EQ(realm.at(village->integer("worldPointId"))->text("oid"), PlayedGame::rowena);
}

TEST_F(LordsOfOneDevice, BuildTheirCitiesWhereNobodyElseLives) {
    auto village = villagesOf(*server.player()).at(0);
    int beginning = lordOf(server, newcomer)->point;
    for (int tilesOn : {3, 6, 1}) {
        // Her village is put 3, 6 and then 1 beyond the newcomer's place before another lord is
        // added. The new city has to find room beside whatever stands there, and the village has
        // to stay hers.
        village->set("worldPointId", beginning + tilesOn);
        expectApart(server, Characters(server).add("3").text("gameUid"));
    }
}

/// A lord who is known from the beginning, but comes when others have long been there.
struct LateComer : RunningGame {};

TEST_F(LateComer, FindsGroundOfHisOwn) {
    auto village = villagesOf(*server.player()).at(0);
    server.logInData();
    int beginning = 841335;  // where the newcomer's data have his city
    // Her village takes his place before he has logged in for the first time. He is the one who
    // has to give way, so the village must still be there afterwards.
    village->set("worldPointId", beginning);
    logInWithoutScene(newcomer);
    expectApart(server, newcomer);
    EXPECT_EQ(village->integer("worldPointId"), beginning);

    // Now both share one place in the stored records, which no log-in of his has sorted out.
    // Rowena's log-in has to part them.
    village->set("worldPointId", lordOf(server, newcomer)->point);  // as games of old have it
    logInWithoutScene(rowena);
    expectApart(server, newcomer);
}

}  // namespace
