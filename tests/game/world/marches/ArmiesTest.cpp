/*
 * Sends real game commands through an in-process server and checks that the game and the server
 * agree at the important moments of a march. A typical test sends an order, moves the clock to the
 * march's next event, compares what the game shows with what the server holds, and then brings the
 * army home. The fixture carries this cycle: send returns the refusal, advance and goTo drive the
 * clock, and bringHome finishes what is under way and compares both sides. Time passes only when a
 * test asks for it, and events happen when the server catches up afterwards. Tests may also change
 * the server's records directly to create a situation, so the order of such changes and of the
 * clock steps matters.
 */
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/login/InitCommand.h"
#include "game/mail/store/MailStore.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/world/EnemyInfo.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/world/Marches.h"
#include "game/troops/TroopsController.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/commands/MarchRequests.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/model/MarchRoutes.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Neighbours.h"
#include "host/server/Delivery.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Goods.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/Lords.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/world/AskingServer.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using enum WorldCityType;
using testing::IsEmpty;

namespace {

// Key in the player's effectState; the value stored under it is the time in milliseconds at which
// the protection ends.
constexpr auto shield = "500000";
constexpr int spurs = 200211;  // hasten a march

/// The game against the practice server's marches, as Rowena with all her soldiers at home.
struct ArmiesTest : AskingServer {
    // The member initialisers run before this body, so began is already taken when the world is
    // quietened and the first exchange settles.
    ArmiesTest() {
        gameListensIn = true;
        Wars::quietWorld(server);
        settle();
    }

    // The record maps the soldiers' id to their number: footmen(200) is {"107001": 200}. Several
    // tests rely on her starting with 1240 of them at home.
    static Dictionary* footmen(int count) { return recordOf({{"107001", count}}); }
    static Array* someWood(int amount) { return listOf({recordOf({{"t", 0}, {"v", amount}})}); }

    /// Returns the refusal, if any.
    std::string send(const MarchOrder& order) {
        // An accepted order carries no errorCode, so success reads as the empty string. The tests
        // therefore compare with "" when a march must really leave.
        deliver(new WorldMarchCommand(order));
        return told.at("world.march")->text("errorCode");
    }
    // Asks the server anew at each call. An index such as at(0) is therefore valid only until the
    // next march starts or ends, while a March that was kept in a variable goes on naming the same
    // one.
    std::vector<March> ownMarches() { return March::ofPlayer(server); }
    // This is the game's own picture of the march, to be held against the server's record. The
    // lookup throws if the game has not heard of the march.
    static MarchInfo& shown(const March& march) { return world().marches.at(march.uuid()); }
    // Takes milliseconds, while wait takes seconds: a time 2500 ms ahead gives a wait of 2.51 s.
    // The extra hundredth puts the clock just past the event. A time already gone by, such as 0,
    // still lets that hundredth pass, so that whatever is due now happens. The server must catch
    // up before settle, as it is the catching up that produces the news for the game.
    void goTo(int64_t time) {
        wait(std::max(double(time - ServerTime::now()) / 1000, 0.0) + 0.01);
        server.catchUp();
        settle();
    }
    /// Lets the next thing happen to a march.
    void advance(const March& march) {
        // A staying march changes at due, a travelling one at et. A returning one gets 2.5 seconds
        // more than its arrival time, so that it is really gone afterwards.
        goTo(march->integer64(march.isStaying() ? "due" : "et") + (march.isReturning() ? 2500 : 0));
    }
    /// Until the player's marches are home; those that would stay for ever are recalled.
    void bringHome() {
        // The list is read again in every round, because one step can end a march or turn it
        // round. The limit of 20 steps makes a march that never ends fail the expectation below
        // instead of hanging the test.
        for (int step = 0; step < 20 && !ownMarches().empty(); ++step) {
            auto march = ownMarches().front();
            // Without a due time no clock step would move such a march on, so it is recalled.
            // Rally marches are left out of this, as they carry a team and depend on their leader.
            if (march.isStaying() && !march->has("due") && !march->has("team"))
                deliver(new WorldMarchCancelCommand(march.uuid(), ""));
            else advance(march);
        }
        EXPECT_THAT(ownMarches(), IsEmpty());
        // An empty list on the server is not enough: the game must have dropped its own marches
        // too, and soldiers, goods and the rest must agree again.
        EXPECT_TRUE(std::ranges::none_of(world().marches, [](auto& entry) { return entry.second.isOwn(); }));
        EXPECT_THAT(differences(), IsEmpty());
    }
    /// Without the buildings, whose work only the city's scene completes, and what the wall holds by its level.
    std::vector<std::string> differences() {
        auto isOfTheCity = [](auto& line) {
            return line.find("building") != line.npos || line.starts_with("the wall's defence");
        };
        // Used twice, since a first difference may come merely from the clocks. What still differs
        // after half a second is reported.
        auto find = [&] {
            auto lines = Agreement::differences(server);
            std::erase_if(lines, isOfTheCity);
            return lines;
        };
        if (find().empty()) return {};
        pass(0.5f);  // the game's clock is a moment behind the server's: what grows by itself follows
        return find();
    }
    Dictionary* newestMail(int type) {
        // Returns the first match in the mailbox's order, or null when nothing of that type has
        // come since began. Tests that go through several events set began again so that an
        // earlier mail of the same type cannot pass for the new one.
        for (auto& mail : Mailbox(server).all())
            if (mail->integer("type") == type && mail->integer64("createTime") >= began) return mail;
        return nullptr;
    }
    /// What the neighbours do, in turn.
    enum Visit { Scouts, RaidAndHelp, Gift, AllysRally, RaidOnVillage };
    // The visit goes to the server as its number in the enum, 0 for Scouts up to 4 for
    // RaidOnVillage, so the order of the enumerators must not change. The next visit is made due
    // now, and goTo(0) lets the server act on it.
    void receive(Visit visit) {
        update(server.kept("neighbours"), *recordOf({{"visits", int(visit)}, {"nextVisit", ServerTime::now()}}));
        goTo(0);
    }
    // Looks through the marches of all players, her own included, and throws if there is none of
    // this kind. Where an older march of the same kind could still be under way, it has to end
    // first.
    March firstOf(MarchMethodType kind) {
        return March::where(server, [=](auto& march) { return march.kind() == kind; }).at(0);
    }
    ArmyInfo& footmenShown() { return state().armyList.at("107001"); }

    int64_t began = ServerTime::now();  // earlier mails do not count
    ServerCity serverCity{server};
};

TEST_F(ArmiesTest, GatherAndComeHome) {
    int64_t woodBefore = state().resourceInfo.wood;
    ASSERT_EQ(send({.point = wood, .soldiers = footmen(200)}), "");
    auto march = ownMarches().at(0);
    // 200 of the 1240 are on the march, which leaves 1040.
    EXPECT_EQ(footmenShown().free, 1040);
    EXPECT_EQ(shown(march).soldiers.at(107001).total, 200);

    // The first step leads to the arrival at the wood, the second below to the due time, when the
    // load is complete and the way home begins.
    advance(march);
    EXPECT_EQ(shown(march).stateType, MarchState::Staying);
    int load = shown(march).digQuantity;
    EXPECT_GE(load, 2000);
    // The game works out the end of the gathering for itself; it may be at most 100 ms away from
    // the server's time.
    EXPECT_NEAR(shown(march).getDigEndTime(), march->number("due"), 100);
    advance(march);
    EXPECT_EQ(shown(march).stateType, MarchState::Returning);
    EXPECT_EQ(state().resourceInfo.wood, woodBefore) << "not before it is home";

    bringHome();
    EXPECT_EQ(state().resourceInfo.wood, woodBefore + load);
    EXPECT_EQ(footmenShown().free, 1240);
    // The field held 24000, and exactly what the army brought home is missing from it.
    EXPECT_EQ(Realm(server).at(wood)->integer("v"), 24000 - load);
    auto* reports = dynamic_cast<MailResourceCellInfo*>(MailStore::firstMailOfType(MailType::ResourceFolder));
    ASSERT_TRUE(reports);
    EXPECT_EQ(reports->firstRewardValue, load);
}

TEST_F(ArmiesTest, BeatAMonsterAndGetTheReport) {
    addTile(wolf, R"("t": 9, "t1": "9651", "mchp": 100, "mmhp": 100)");
    // Reads the game's own mail store, not the server's mailbox, so it also shows that the report
    // arrived and was parsed. It is asked again after each fight, since the front of the folder
    // changes.
    auto newestReport = [] {
        return dynamic_cast<MailMonsterCellInfo&>(*MailStore::firstMailOfType(MailType::MonsterFolder)).folderList.front();
    };

    // Six footmen are too few on purpose: the monster has to survive so that its remaining life
    // can be compared with the report.
    ASSERT_EQ(send({.point = wolf, .type = MethodMonster, .soldiers = footmen(6)}), "");
    bringHome();
    EXPECT_EQ(newestReport()->state, MailMonsterInfo::MonsterSurvived);
    EXPECT_EQ(newestReport()->hurt, 3);
    // 84 were already waiting for treatment, and the 3 hurt here make 87.
    EXPECT_EQ(state().treatList.at("107001").dead, 84 + 3);
    EXPECT_EQ(world().tiles.at(wolf).monster.currentHp, Realm(server).at(wolf)->integer("mchp"));
    EXPECT_LT(world().tiles.at(wolf).monster.currentHp, 100);
    auto* wolves = newestReport()->defReport->dictionary(0);
    double left = wolves->number("num"), all = left + wolves->number("dead");
    // The report counts heads and the tile counts life, and both must tell the same share. With 40
    // wolves and a life of 75 out of 100, about 30 should be left; one head of tolerance covers
    // rounding.
    EXPECT_NEAR(all * world().tiles.at(wolf).monster.currentHp / 100, left, 1) << "as many of them as of their life";

    ASSERT_EQ(send({.point = wolf, .type = MethodMonster, .soldiers = footmen(300)}), "");
    bringHome();
    auto report = newestReport();
    EXPECT_EQ(report->state, MailMonsterInfo::MonsterKilled);
    EXPECT_EQ(report->monsterId, "9651");
    EXPECT_EQ(report->rateReward->size(), 2u) << "an item and experience";
    EXPECT_EQ(report->atkReport->dictionary(0)->integer("num"), 300);
    EXPECT_EQ(report->defReport->dictionary(0)->integer("num"), 0);
    // The two attacks together took 10 of the 72; the refused one below comes after this check.
    EXPECT_EQ(server.player()->dictionary("world")->integer("stamina"), 72 - 10);
    EXPECT_EQ(send({.point = wolf, .type = MethodMonster, .soldiers = footmen(300)}), Text::targetIsGone);
}

TEST_F(ArmiesTest, AReportComesAfterTheArrivalThatItTellsOf) {
    std::vector<std::string> order;
    // The previous carrier is captured by value because server.carrier is being overwritten here;
    // calling it through the server would make the lambda call itself.
    server.carrier = [&, carry = server.carrier](const std::string& name, Dictionary* params, bool isReply) {
        // Other messages are passed on unrecorded, so the exact comparison below sees just the
        // outcome of the march and the mail.
        if (name == March::won || name == March::lost || name == "push.mail") order.push_back(name);
        carry(name, params, isReply);
    };
    for (auto [point, kind] : {std::pair(wolf, MethodMonster), {strangersCamp, MethodNormal}, {strangersVillage, MethodNormal}}) {
        order.clear();
        ASSERT_EQ(send({.point = point, .type = kind, .soldiers = footmen(300)}), "");
        advance(ownMarches().at(0));
        // Exactly two entries are allowed, the march's news first. A report that overtook it would
        // tell of a fight that the game has not yet seen happen.
        EXPECT_THAT(order, testing::ElementsAre(testing::StartsWith("push.world.march"), "push.mail")) << point;
        bringHome();
    }
}

TEST_F(ArmiesTest, EveryErrandEndsAtHomeWithItsReport) {
    auto ally = nearestAllies(server, 1).at(0);
    Realm realm(server);
    // Chosen before any march leaves, so that the camp has a place where nothing stands yet and
    // its disappearance can be checked at the end.
    auto open = realm.freePlaceNear({1, 556, 646})->index();
    // A case with 0 soldiers sends no soldiers record at all, and a mail of 0 means that no report
    // is expected.
    struct Case {
        const char* name;
        int point;
        MarchMethodType kind;
        int soldiers, mail;
    };
    // The cases run in this order in one and the same world, so each must leave the armies at home
    // for the next. The losses in the fights add up over the table.
    for (auto [name, point, kind, soldiers, mail] : {
             Case{"scouts", lordOf(server, alruna)->point, MethodScout, 0, MailType::ScoutReport},
             {"a camp", open, MethodNormal, 10, 0},
             {"an enemy's camp", strangersCamp, MethodNormal, 100, MailType::Battle},
             {"an enemy's village", strangersVillage, MethodNormal, 100, MailType::Battle},
             {"a welfare town", welfareTown, MethodNormal, 500, MailType::Battle},
             {"a relic", relic, MethodNormal, 300, MailType::Exploration},
             {"the boss", lairOfBoss(1).index(), MethodMonster, 20, MailType::WorldBoss},
             {"a pond", pond, MethodFishing, 0, MailType::KeyedNotice},
             {"the mine", mine, MethodNormal, 50, MailType::ResourceFolder},
             {"the fortress", fortress, MethodNormal, 50, 0},
             {"guards", ownVillage, MethodType11, 50, 0},
             {"a cart", ownVillage, MethodVillageCollect, 0, 0},
             {"help", ally.point, MethodReinforce, 50, 0},
             {"a caravan", ally.point, MethodResourceHelp, 0, 0},
         }) {
        SCOPED_TRACE(name);
        // Three cases expect a battle report, so began moves on each time; otherwise the report of
        // the enemy's camp would also satisfy the village and the town.
        began = ServerTime::now();
        auto* cargo = kind == MethodResourceHelp ? someWood(1000) : nullptr;
        ASSERT_EQ(send({.point = point, .type = kind, .soldiers = soldiers ? footmen(soldiers) : nullptr, .resources = cargo}),
                  "");
        // Both sides are compared three times for each errand: on the way, after the arrival, and
        // at home inside bringHome.
        EXPECT_THAT(differences(), IsEmpty());
        advance(ownMarches().at(0));
        EXPECT_THAT(differences(), IsEmpty());
        bringHome();
        EXPECT_TRUE(mail == 0 || newestMail(mail));
    }
    EXPECT_FALSE(Realm(server).at(open)) << "the camp is struck";
    EXPECT_FALSE(Realm(server).at(relic));
    // The fortress outlasts the errand, unlike the camp and the relic, and goes back to the empty
    // state once her guards have left.
    EXPECT_EQ(Territory(server, 1).on(fortress)->integer("stat"), Territory::Empty);
    EXPECT_LT(Territory(server, 1).on(mine)->integer("tq"), 3'200'000);
    EXPECT_EQ(footmenShown().march, 0);
}

TEST_F(ArmiesTest, OnlyArmiesKeepTheCityFromMovingAtRandom) {
    // The item is looked up at each call, as a move that succeeds uses one up.
    auto move = [&] {
        deliver(new WorldCityMoveCommand(0, toolOf(ItemId::RandomMove).uuid));
        return told.at("world.mv")->text("errorCode");
    };
    send({.point = wood, .soldiers = footmen(10)});
    EXPECT_EQ(world().getCurrentMarchCount(), 1);
    EXPECT_EQ(move(), Refusal::MarchesOut);
    bringHome();
    send({.point = ownVillage, .type = MethodType11, .soldiers = footmen(50)});
    // Guards at her own village are out but do not count as an army, so the same move that was
    // refused before is now granted. bringHome afterwards shows that they find the city at its new
    // place.
    EXPECT_EQ(world().getCurrentMarchCount(), 0);
    EXPECT_EQ(move(), "");
    bringHome();
    EXPECT_THAT(differences(), IsEmpty());
}

TEST_F(ArmiesTest, RefusesWhatMayNotBe) {
    auto* forged = new WorldMarchCommand({.point = wood, .soldiers = footmen(10)});
    // Eleven footmen would be allowed by number, as she has 1240. The refusal therefore comes from
    // changing the parameter after the command was built for ten.
    forged->putParam("soldiers", footmen(11));
    deliver(forged);
    EXPECT_EQ(told.at("world.march")->text("errorCode"), Refusal::BadRequest);

    auto ally = nearestAllies(server, 1).at(0);
    // Needed for the case further down that marches against this lord; the others do not depend on
    // it.
    changesOf(server, alruna).set("shieldEnds", ServerTime::now() + ServerTime::hour);
    // 1200 footmen alone would be within her 1240, but with 900 of the other kind the march has
    // 2100 soldiers and is refused for its size.
    auto* crowd = recordOf({{"107001", 1200}, {"107101", 900}});
    // Each pair breaks one rule. 1241 is one more than she has, and -5 is refused although a valid
    // number stands beside it, so the counts are judged one by one. A missing soldiers record is
    // treated like too few soldiers.
    const std::pair<MarchOrder, const char*> cases[] = {
        {{.point = wood, .soldiers = footmen(1241)}, "march_no_soldiers"},
        {{.point = wood, .soldiers = recordOf({{"107001", 20}, {"107101", -5}})}, "march_no_soldiers"},
        {{.point = wood}, "march_no_soldiers"},
        {{.point = wood, .soldiers = crowd}, "march_too_large"},
        {{.point = 0, .soldiers = footmen(5)}, Text::targetIsGone},
        {{.point = wood, .type = MethodType8, .soldiers = footmen(5)}, Text::targetIsGone},
        {{.point = ally.point, .soldiers = footmen(5)}, Refusal::WrongTarget},
        {{.point = lordOf(server, alruna)->point, .soldiers = footmen(5)}, "march_shielded"},
        {{.point = Place::middleOf(1).index(), .soldiers = footmen(5)}, "march_no_war"},
        {{.point = relic, .soldiers = footmen(5), .ept = 3}, "march_shallow_first"},
        {{.point = wood, .type = MethodRallyStart, .soldiers = footmen(5), .wtIndex = 1}, Refusal::WrongTarget},
        {{.point = wood, .type = MethodRallyJoin, .soldiers = footmen(5), .team = "none"}, "march_rally_gone"},
        {{.point = ally.point, .type = MethodResourceHelp, .resources = someWood(100'000)}, "march_overloaded"},
        {{.point = warehouse, .type = MethodWarehouse, .resources = someWood(1), .resourceMode = MarchOrder::Retrieve},
         Text::notEnoughResources},
    };
    std::vector<Ref<Object>> kept;  // beyond the frame
    // The orders are built all at once but sent one after another, so the records of the later
    // ones have to outlive the earlier sends.
    for (auto& [order, refusal] : cases) kept.insert(kept.end(), {order.soldiers, order.resources});
    for (auto& [order, refusal] : cases) EXPECT_EQ(send(order), refusal) << order.point.index << " of kind " << order.type;
    // A refused order must leave no march behind, else the count up to the limit below would start
    // too high.
    EXPECT_THAT(ownMarches(), IsEmpty());

    // Takes the limit from the game and fills it exactly. The next order is refused by the server,
    // which shows that both use the same number. Several marches may head for the same wood as
    // long as none has settled there.
    for (int i = 0; i < int(world().getMaxMarchCount()); ++i) EXPECT_EQ(send({.point = wood, .soldiers = footmen(5)}), "");
    EXPECT_EQ(send({.point = wood, .soldiers = footmen(5)}), "march_all_out");
    EXPECT_THAT(differences(), IsEmpty());
}

TEST_F(ArmiesTest, TakesAsLongAsTheGameSaysAndHeedsItems) {
    auto far = Realm(server).freePlaceNear({1, 650, 570})->index();
    // The game's own estimate below is to be for footmen, so the slowest speed is set to theirs.
    troops().m_minSpeed = int(footmenShown().speed);
    ASSERT_EQ(send({.point = far, .soldiers = footmen(10)}), "");
    auto march = ownMarches().at(0);
    double way = shown(march).marchTime;
    // Both values are in milliseconds, so the server's route and the game's may differ by no more
    // than 5 ms.
    EXPECT_NEAR(way, MarchRoutes::getMarchTime(world().getOwnCityIndex(), far, Ground, MethodNormal), 5);
    EXPECT_EQ(shown(march).timeSegments.size(), 3u) << "over the ground around the throne";

    goTo(march->integer64("st") + int64_t(way / 4));
    deliver(new WorldMarchCancelCommand(march.uuid(), ""));
    EXPECT_TRUE(march.isOutbound()) << "a recall on the way takes an item";
    // This is a reference to the server's own record, so its count can be read again after the
    // recall. The comparison is relative, since she may already own some.
    auto& recall = serverCity.addItem(ItemId::Recall, 1);
    int recalls = recall.integer("count");
    deliver(new WorldMarchCancelCommand(march.uuid(), recall.text("uuid")));
    EXPECT_EQ(recall.integer("count"), recalls - 1);
    // The way back takes as long as the army has been travelling: on a way of 400 s, a recall
    // after 100 s brings it home in another 100 s. Two seconds are allowed for what passes between
    // the commands.
    EXPECT_NEAR(shown(march).endTime - now(), way / 4, 2000);

    deliver(new WorldMarchSpeedUpCommand(march.uuid(), serverCity.addItem(200201, 1).text("uuid")));
    EXPECT_EQ(told.at("world.march.spd")->text("errorCode"), Refusal::NoItems) << "that one is for queues";
    deliver(new WorldMarchSpeedUpCommand(march.uuid(), serverCity.addItem(spurs, 1).text("uuid")));
    // Half a second would not be enough for a quarter of the way without the spurs.
    goTo(ServerTime::now() + 500);
    EXPECT_THAT(ownMarches(), IsEmpty());
    EXPECT_EQ(footmenShown().free, 1240);
}

TEST_F(ArmiesTest, ARecallThatComesAfterTheArrivalCostsNoItem) {
    giveItem(server, ItemId::Recall, 1);
    send({.point = wood, .soldiers = footmen(10)});
    advance(ownMarches().at(0));
    // Counted only after the march has reached the wood, where a recall is free.
    int owned = toolOf(ItemId::Recall).getCNT();
    // Calls the game's own request instead of using deliver, so that the moment between the
    // request and the answer can be seen. The game takes the item at once, and settle then brings
    // the answer that gives it back.
    MarchRequests::afterMarchCancel(ownMarches().at(0).uuid(), ItemId::Recall);
    EXPECT_EQ(toolOf(ItemId::Recall).getCNT(), owned - 1) << "taken ahead of the answer";
    settle();
    EXPECT_TRUE(ownMarches().at(0).isReturning());
    EXPECT_EQ(toolOf(ItemId::Recall).getCNT(), owned);
}

TEST_F(ArmiesTest, AllThatWasDueHappensDuringAnAbsence) {
    int64_t woodBefore = serverCity.resources()->integer64("wood");
    send({.point = wood, .soldiers = footmen(100)});
    // Arrival, gathering and return all fall into these three hours and are worked off in one
    // catch-up, as when the player has been away.
    wait(3 * 3600);
    server.catchUp();
    EXPECT_THAT(ownMarches(), IsEmpty());
    EXPECT_GE(serverCity.resources()->integer64("wood"), woodBefore + 1000);
    // The mail must bear the time at which the event happened, within ten minutes of the start,
    // and not the time of the catch-up three hours later.
    EXPECT_LT(newestMail(MailType::ResourceFolder)->integer64("createTime"), began + 10 * ServerTime::minute);
}

TEST_F(ArmiesTest, BuildersWorkFromTheirArrivalAlsoDuringAnAbsence) {
    int site = Realm(server).freePlaceNear({1, 553, 640})->index();
    // Founding gives only a building site, which soldiers then raise.
    Territory(server, 1).found(*recordOf({{"type", int(AllianceTower)}, {"pointId", site}, {"allianceId", "al_ravens"}}));
    send({.point = site, .soldiers = footmen(1000)});
    int64_t arrival = ownMarches().at(0)->integer64("et");
    goTo(arrival + 500 * ServerTime::second);
    // 1000 footmen add 20 a second, so 500 seconds give 10000. The tolerance of 20 is one second's
    // work. The clock jumps past the arrival in a single step, so the work has to be counted from
    // the arrival and not from the catch-up.
    EXPECT_NEAR(Territory::durabilityNow(*Territory(server, 1).on(site)), 500 * 20, 20);
}

TEST_F(ArmiesTest, SacksACityAndLosesTheShield) {
    auto lords = allLords(server);
    // A lord without an alliance and with a low castle, so that 1000 footmen win.
    auto victim = *std::ranges::find_if(
        lords, [](auto& lord) { return lord.isMadeUp && lord.allianceId.empty() && lord.castleLevel == 4; });
    server.player()->dictionary("effectState")->set(shield, ServerTime::now() + ServerTime::day);
    // The question asked before the march only warns; the shield is still there until the order
    // itself is accepted.
    EXPECT_TRUE(ask("world.march.check", fmt::format(R"("point": {}, "cityType": 1)", victim.point))->flag("needBreakShield"));
    int64_t foodBefore = state().resourceInfo.food;
    ASSERT_EQ(send({.point = victim.point, .soldiers = footmen(1000)}), "");
    // Checked before any time has passed: the shield goes at the departure, not at the arrival.
    EXPECT_EQ(shieldEndOf(server, server.uid()), 0);
    bringHome();

    auto* report = MailStore::findMail(newestMail(MailType::Battle)->text("uid"));
    ASSERT_TRUE(report);
    EXPECT_EQ(report->winner, server.uid());
    EXPECT_EQ(report->defUser->text("name"), victim.name);
    auto *own = report->atkArmyTotal.get(), *enemy = report->defArmyTotal.get();
    // Each of the 1000 is counted once, as fit, hurt or dead.
    EXPECT_EQ(own->integer("num") + own->integer("hurt") + own->integer("dead"), 1000);
    EXPECT_EQ(own->integer("kill"), enemy->integer("hurt") + enemy->integer("dead"));
    // 240 stayed at home, and only the fit ones join them. The hurt do not return to the free
    // soldiers.
    EXPECT_EQ(footmenShown().free, 240 + own->integer("num"));
    EXPECT_EQ(state().resourceInfo.food, foodBefore + findRecord(*report->reward, "t", 3)->integer("v"));
    EXPECT_GT(changesOf(server, victim.uid).integer64("fireEnds"), ServerTime::now());
    EXPECT_EQ(ask("al.fight.bulletin", R"("start": 0, "end": 20)")->array("result")->size(), 1u);
}

TEST_F(ArmiesTest, WhoActsAgainstAnotherAllianceLosesTheShieldAlsoWhereNobodyIsOnGuard) {
    constexpr int grovesFortress = 649183;
    // Puts a new shield in place for each attempt and reloads the game's state so that it knows of
    // it. The result is read before the marches are turned back. All marches are then sent home,
    // the allies' too, so that no fight takes place and the next attempt finds nobody on the way.
    auto losesShield = [&](int point, MarchMethodType kind, int soldiers, const std::string& team = "") {
        server.player()->dictionary("effectState")->set(shield, ServerTime::now() + ServerTime::day);
        deliver(new InitCommand);
        EXPECT_EQ(send({.point = point, .type = kind, .soldiers = soldiers ? footmen(soldiers) : nullptr, .team = team}), "");
        bool isLost = shieldEndOf(server, server.uid()) == 0;
        for (auto& march : March::all(server)) march.turnBack();
        bringHome();
        return isLost;
    };
    // Sets up an ally's rally that waits for ten minutes, then lets her join it. She marches to
    // the leader's starting place, so the shield has to be judged by the rally's target and not by
    // where her own army goes.
    auto losesShieldInRallyAgainst = [&](int target) {
        auto leader = marchOf(server, nearestAllies(server, 1).at(0), MethodRallyStart, *Realm(server).at(target));
        leader->set("wait", 10 * ServerTime::minute);
        errandOf(leader).depart(leader);
        return losesShield(leader->integer("sp"), MethodRallyJoin, 10, leader->text("team"));
    };
    // The first case proves its point only if nobody holds this fortress.
    ASSERT_FALSE(Realm(server).at(grovesFortress)->has("oid"));
    EXPECT_TRUE(losesShield(grovesFortress, MethodNormal, 10));
    EXPECT_TRUE(losesShield(wolvesFortress, MethodScout, 0));
    EXPECT_TRUE(losesShieldInRallyAgainst(wolvesFortress));
    // The last three cost nothing: a rally against a monster, the fortress where her guards stood
    // in the errands above, and the merchants' town belong to no other alliance.
    EXPECT_FALSE(losesShieldInRallyAgainst(giant));
    EXPECT_FALSE(losesShield(fortress, MethodNormal, 10));
    EXPECT_FALSE(losesShield(welfareTown, MethodNormal, 500));
}

TEST_F(ArmiesTest, AMineGoesWithTheLastThatItHas) {
    // 500 is less than 300 footmen can carry, so a single army empties the mine.
    Territory(server, 1).on(mine)->set("tq", 500);
    int64_t foodBefore = state().resourceInfo.food;
    ASSERT_EQ(send({.point = mine, .soldiers = footmen(300)}), "");
    advance(ownMarches().at(0));
    // Refused at the departure already, although the mine still stands: the load of the first army
    // is reckoned in advance.
    EXPECT_EQ(send({.point = mine, .soldiers = footmen(300)}), Refusal::TargetTaken) << "the first will carry all of it";
    bringHome();
    EXPECT_EQ(state().resourceInfo.food, foodBefore + 500);
    EXPECT_FALSE(Territory(server, 1).on(mine));
    EXPECT_FALSE(Realm(server).at(mine));
}

TEST_F(ArmiesTest, WhoMinesWhenTheMineIsRemovedKeepsWhatHeHas) {
    int64_t foodBefore = state().resourceInfo.food;
    ASSERT_EQ(send({.point = mine, .soldiers = footmen(300)}), "");
    advance(ownMarches().at(0));
    // One minute of digging gives a load that is more than nothing but far from full when the mine
    // goes.
    goTo(ServerTime::now() + ServerTime::minute);
    Territory(server, 1).demolish(*Territory(server, 1).on(mine));
    bringHome();
    EXPECT_GT(state().resourceInfo.food, foodBefore);
}

TEST_F(ArmiesTest, WhoseMineWasReplacedWhileHeWasAwayHarmsNothingThere) {
    int64_t foodBefore = state().resourceInfo.food;
    ASSERT_EQ(send({.point = mine, .soldiers = footmen(300)}), "");
    advance(ownMarches().at(0));
    // While another player is served, the mine gives way to a tower on the same point. Her army's
    // record still names that point, so its end must be handled by what stands there now;
    // otherwise it would take from the tower or remove it.
    server.changePlayer(newcomer);
    Territory(server, 1).demolish(*Territory(server, 1).on(mine));
    Territory(server, 1).found(*recordOf({{"type", int(AllianceTower)}, {"pointId", mine}, {"allianceId", "al_ravens"}}));
    server.changePlayer(rowena);
    bringHome();
    EXPECT_GT(state().resourceInfo.food, foodBefore);
    EXPECT_TRUE(Territory(server, 1).on(mine));
}

TEST_F(ArmiesTest, WhoseArmyMeetsAShieldIsToldWhyItComesHome) {
    ASSERT_EQ(send({.point = strangersVillage, .soldiers = footmen(100)}), "");
    auto holder = Realm(server).at(strangersVillage)->text("oid");
    // The shield is raised after the departure. Had it been there before, the order would have
    // been refused at once and no army would have needed an explanation.
    changesOf(server, holder).set("shieldEnds", ServerTime::now() + ServerTime::day);
    ASSERT_GT(shieldEndOf(server, holder), 0);
    bringHome();
    EXPECT_FALSE(newestMail(MailType::Battle));
    EXPECT_TRUE(newestMail(MailType::KeyedNotice));
}

TEST_F(ArmiesTest, AShieldsLordIsToldWhomItHasKeptAway) {
    receive(RaidAndHelp);
    auto raid = firstOf(MethodNormal);
    // Raised after the raiders have left, so they meet it at their arrival. The notice must then
    // name them.
    changesOf(server, rowena).set("shieldEnds", ServerTime::now() + ServerTime::day);
    advance(raid);
    EXPECT_FALSE(newestMail(MailType::Battle));
    auto* notice = newestMail(MailType::KeyedNotice);
    ASSERT_TRUE(notice);
    EXPECT_THAT(notice->text("contents"), testing::HasSubstr(raid->text("o")));
}

TEST_F(ArmiesTest, WhoseMarchWasInVainIsToldSo) {
    // Unlike bringHome, this neither recalls a march nor compares the two sides; it just follows
    // the marches to their end.
    auto awaitReturn = [this] {
        while (!ownMarches().empty()) advance(ownMarches().front());
    };
    auto ally = nearestAllies(server, 1).at(0);
    ASSERT_EQ(send({.point = ally.point, .type = MethodResourceHelp, .resources = someWood(1000)}), "");
    // Changed while the caravan is on its way, so the goods find no ally at their goal.
    changesOf(server, ally.uid).set("allianceId", "");
    awaitReturn();
    EXPECT_TRUE(newestMail(MailType::KeyedNotice)) << "the ally has left his alliance";

    receive(AllysRally);
    auto leader = firstOf(MethodRallyStart);
    ASSERT_EQ(
        send({.point = leader->integer("sp"), .type = MethodRallyJoin, .soldiers = footmen(100), .team = leader->text("team")}),
        "");
    // The leader becomes due at once, long before her army can reach him. The same assignment
    // moves began, so the notice about the caravan does not count for this second part.
    leader->set("due", began = ServerTime::now());
    awaitReturn();
    EXPECT_TRUE(newestMail(MailType::KeyedNotice)) << "the rally has left without him";
}

TEST_F(ArmiesTest, ARallyGathersFightsAndParts) {
    own(server, BuildingType::WarHall, 18, 5);
    // The hall was put into the server's records directly, so the game has to load its state again
    // to know of it.
    deliver(new InitCommand);
    ASSERT_EQ(send({.point = giant, .type = MethodRallyStart, .soldiers = footmen(1000), .wtIndex = 2}), "");
    auto leader = ownMarches().at(0);
    AllianceTeamInfo war;
    war.parseInfo(ask("alliance.team.ls")->array("list")->dictionary(0));
    EXPECT_EQ(war.battleType, AllianceTeamInfo::OwnRally);
    // She and two allies. The same three appear in the march's members below, while the report
    // lists just the two helpers beside the leader.
    ASSERT_EQ(war.member.size(), 3u);
    EXPECT_TRUE(war.member.front()->isLeader);
    EXPECT_EQ(ownAlliance().militaryNum, 1);

    advance(leader);
    EXPECT_EQ(ask("world.get.march", fmt::format(R"("uuid": "{}")", leader.uuid()))->array("members")->size(), 3u);
    bringHome();
    EXPECT_EQ(newestMail(MailType::MonsterFolder)->array("monster")->dictionary(0)->array("atkHelpReport")->size(), 2u);
    // Her own march is home already, but the allies travel back to their cities on their own and
    // need longer.
    goTo(ServerTime::now() + ServerTime::hour);
    EXPECT_THAT(March::all(server), IsEmpty());
    EXPECT_EQ(ownAlliance().militaryNum, 0);

    // Taken from the server before the order. The game shows less as soon as the rally is called
    // and the full amount again after it is cancelled.
    int64_t stamina = server.player()->dictionary("world")->integer64("stamina");
    send({.point = wolf, .type = MethodRallyStart, .soldiers = footmen(10), .wtIndex = 1});
    EXPECT_LT(world().stamina, stamina);
    ask("alliance.team.cancel", fmt::format(R"("teamUid": "{}")", ownMarches().at(0)->text("team")));
    EXPECT_TRUE(std::ranges::all_of(March::all(server), &March::isReturning));
    EXPECT_EQ(world().stamina, stamina) << "it has never left";
    bringHome();
}

TEST_F(ArmiesTest, ARallyPlundersAMerchantsTown) {
    own(server, BuildingType::WarHall, 18, 5);
    deliver(new InitCommand);
    ASSERT_EQ(send({.point = welfareTown, .type = MethodRallyStart, .soldiers = footmen(1000), .wtIndex = 1}), "");
    // Noted after the departure, so that the rise below comes from what happened on the march.
    int64_t silver = state().resourceInfo.silver;
    bringHome();
    auto* report = newestMail(MailType::Battle);
    ASSERT_TRUE(report);
    EXPECT_EQ(report->dictionary("detail")->array("atkHelpReport")->size(), 2u);
    EXPECT_GT(serverCity.resources()->integer64("silver"), silver);
}

TEST_F(ArmiesTest, ARallyAgainstGoblinsThatNeverLeftGivesBackAnAttackOfTodayOnly) {
    // The tile is copied and put back with another monster, whose rallies are counted under attm.
    auto* goblins = copyOf(*Realm(server).at(wolf));
    goblins->set("t1", "9701");
    Realm(server).put(wolf, *goblins);
    auto& attacks = server.kept("attacks");
    // The count starts at 2 and becomes 3 with the call. Cancelled on the same day it goes back to
    // 2. With the rally's time moved back by a day it stays 3, since that attack belongs to a day
    // whose count is no longer running.
    for (auto [age, countAfterwards] : {std::pair(int64_t(0), 2), {ServerTime::day, 3}}) {
        attacks.set("attm", 2);
        ASSERT_EQ(send({.point = wolf, .type = MethodRallyStart, .soldiers = footmen(10), .wtIndex = 1}), "");
        auto rally = ownMarches().at(0);
        EXPECT_EQ(attacks.integer("attm"), 3);
        addTo(*rally, "tct", -age);
        ask("alliance.team.cancel", fmt::format(R"("teamUid": "{}")", rally->text("team")));
        EXPECT_EQ(attacks.integer("attm"), countAfterwards);
        bringHome();
    }
}

TEST_F(ArmiesTest, JoinsTheRallyOfAnAlly) {
    receive(AllysRally);
    auto leader = firstOf(MethodRallyStart);
    ASSERT_EQ(
        send({.point = leader->integer("sp"), .type = MethodRallyJoin, .soldiers = footmen(100), .team = leader->text("team")}),
        "");
    auto member = ownMarches().at(0);
    advance(member);
    // Having arrived, her march takes over the leader's times, and once he departs also his
    // target.
    EXPECT_EQ(shown(member).startTime, leader->number("st")) << "it waits with the leader";
    advance(leader);
    EXPECT_EQ(shown(member).targetIndex, leader.targetIndex());
    auto arrival = leader->number("et");
    // The item is used on her own march but hastens the leader too, as a rally travels as one.
    // Both must show the leader's new arrival.
    deliver(new WorldMarchSpeedUpCommand(member.uuid(), serverCity.addItem(spurs, 1).text("uuid")));
    EXPECT_LT(leader->number("et"), arrival);
    for (auto& march : {member, leader}) EXPECT_EQ(shown(march).endTime, leader->number("et"));
    bringHome();
    EXPECT_TRUE(newestMail(MailType::MonsterFolder));
}

TEST_F(ArmiesTest, ScoutsLearnALordsSkills) {
    ASSERT_EQ(send({.point = lordOf(server, alruna)->point, .type = MethodScout}), "");
    advance(ownMarches().at(0));
    // The report is read with the game's own class, so the skills must be in the form that it
    // expects.
    auto* general = make<GeneralInfo>(newestMail(MailType::ScoutReport)->dictionary("detail"));
    EXPECT_GT(general->getSkill("50000", "620001")->totalPoint, 0);
}

TEST_F(ArmiesTest, NeighboursScoutRaidAndHelp) {
    receive(Scouts);
    advance(firstOf(MethodScout));
    EXPECT_TRUE(newestMail(MailType::Scout));

    // Leaves a twentieth of each kind at home, 62 of 1240 footmen, so that the raiders win.
    for (auto& type : recordsIn(*server.player()->array("army"))) type->set("free", type->integer("free") / 20);
    int64_t woodBefore = state().resourceInfo.wood;
    // The watchtower must stand before the visit, because the report made then is expected to tell
    // of science and ability.
    own(server, BuildingType::Watchtower, 13, 10);
    receive(RaidAndHelp);
    auto raid = firstOf(MethodNormal), help = firstOf(MethodReinforce);
    EXPECT_EQ(told.at("push.enemy.report")->text("uuid"), help.uuid());
    EnemyInfo sighted(told.at("push.enemy.report"));
    EXPECT_THAT(sighted.science, testing::Not(IsEmpty()));
    EXPECT_THAT(sighted.ability, testing::ElementsAre(50000));
    EXPECT_EQ(ask("al.ref.list")->integer64("forces"), sizeOf(help.army()));
    // The helpers are sent home before the raid arrives; otherwise they would take part in the
    // defence that she is meant to lose.
    ask("al.ref.return", fmt::format(R"("uuid": "{}")", help.uuid()));
    EXPECT_TRUE(help.isReturning());
    advance(raid);
    EXPECT_EQ(newestMail(MailType::Battle)->dictionary("detail")->text("winner"), raid->text("ouid"));
    EXPECT_LT(state().resourceInfo.wood, woodBefore);
    EXPECT_GT(state().cityDefFireTime, now());
    EXPECT_THAT(differences(), IsEmpty());

    receive(Gift);
    advance(firstOf(MethodResourceHelp));
    EXPECT_TRUE(newestMail(MailType::ResourceHelpFolder));
    // Gives the earlier raiders time to get home, so that firstOf finds the new raid and not the
    // old one.
    goTo(ServerTime::now() + ServerTime::hour);
    receive(RaidOnVillage);
    advance(firstOf(MethodNormal));
    EXPECT_GT(villagesOf(*server.player()).at(0)->integer64("stopFireTime"), ServerTime::now());
    // The village is held by a watch of its own: its losses are all dead, none hurt, and cost her
    // no power.
    auto *report = newestMail(MailType::Battle)->dictionary("detail"), *watch = report->dictionary("defArmyTotal");
    EXPECT_GT(watch->integer("dead"), 0);
    EXPECT_EQ(watch->integer("hurt"), 0);
    EXPECT_EQ(report->integer64("defPowerLost"), 0) << "they are none of her soldiers";
}

TEST_F(ArmiesTest, FogHidesTheCityFromScouts) {
    ask("item.use", fmt::format(R"("uuid": "{}", "num": 1)", serverCity.addItem(200631, 1).text("uuid")));
    receive(Scouts);
    auto scouts = firstOf(MethodScout);
    // The scouts arrive within the hour, while the fog lasts, but the server works this off nine
    // hours later. It must judge by the time of their arrival.
    ASSERT_LT(scouts->integer64("et"), ServerTime::now() + ServerTime::hour);
    goTo(ServerTime::now() + 9 * ServerTime::hour);  // the fog has lifted when the player hears of them
    EXPECT_FALSE(newestMail(MailType::Scout));
}

TEST_F(ArmiesTest, AFeastLetsVillagesYieldHalfAsMuchAgain) {
    // The first trip empties the village, so that the yield is measured over a known span of 20
    // minutes. What the game shows is read just before the second trip, and the load is read from
    // the march as soon as it has been sent.
    auto harvest = [&] {
        send({.point = ownVillage, .type = MethodVillageCollect});
        bringHome();
        int64_t emptied = villagesOf(*server.player()).at(0)->integer64("startOccupyTime");
        goTo(emptied + 20 * ServerTime::minute);
        int shown = city().getOutPut(city().getVillageByWorldPoint(ownVillage)->itemId);
        send({.point = ownVillage, .type = MethodVillageCollect});
        auto brought = ownMarches().at(0)->array("loot")->dictionary(0)->integer("value");
        bringHome();
        EXPECT_NEAR(shown, brought, 2);
        return brought;
    };
    int usual = harvest();
    // The item was added on the server alone, so the game has to be told before it can use it.
    server.push("push.item.add", copyOf(serverCity.addItem(ItemId::VillageBoost, 1)));
    settle();
    ASSERT_TRUE(tools().useTool(ItemId::VillageBoost));
    settle();
    // Half as much again: a usual 200 would become 300, with 2 allowed for rounding.
    EXPECT_NEAR(harvest(), usual * 1.5, 2);
}

TEST_F(ArmiesTest, OthersMarchWhereThePlayerLooks) {
    auto look = [&] { return ask("world.get", R"("x": 575, "y": 655)")->array("m")->size(); };
    EXPECT_EQ(look(), 0u);
    // The server is made to catch up every 41 seconds, so that the others get several occasions to
    // send someone.
    for (int i = 0; i < 4; ++i) goTo(ServerTime::now() + 41 * ServerTime::second);
    EXPECT_GT(look(), 0u);
    goTo(ServerTime::now() + ServerTime::day);
    EXPECT_THAT(March::all(server), IsEmpty());
}

TEST_F(ArmiesTest, WorksForTheAllianceAndAgainstAnother) {
    send({.point = warehouse, .type = MethodWarehouse, .resources = someWood(5000)});
    bringHome();
    int64_t woodBefore = state().resourceInfo.wood;
    // Works because of the 5000 brought before; an order to take from the store without having
    // anything there is refused in the test above.
    ASSERT_EQ(
        send({.point = warehouse, .type = MethodWarehouse, .resources = someWood(3000), .resourceMode = MarchOrder::Retrieve}),
        "");
    bringHome();
    EXPECT_EQ(state().resourceInfo.wood, woodBefore + 3000);
    // The first number stays at the 5000 brought in, even after 3000 were taken out. The total
    // falls by what she took: 12000 + 5000 - 3000 = 14000.
    EXPECT_EQ(std::tie(state().territoryStorage, state().territoryStorageTotal), std::make_tuple(5000, 12000 + 2000));

    int site = Realm(server).freePlaceNear({1, 553, 640})->index();
    Territory(server, 1).found(*recordOf({{"type", int(AllianceTower)}, {"pointId", site}, {"allianceId", "al_ravens"}}));
    // The same order builds at her own alliance's site and destroys at the enemy's fortress. The
    // game shows the end of the work in both cases, and the final checks tell the two results
    // apart.
    for (int target : {site, wolvesFortress}) {
        ASSERT_EQ(send({.point = target, .soldiers = footmen(1000)}), "");
        auto march = ownMarches().at(0);
        advance(march);
        EXPECT_EQ(shown(march).territoryUpdateTime, march->number("due"));
        bringHome();
    }
    EXPECT_EQ(Territory(server, 1).on(site)->integer("stat"), Territory::Empty);
    EXPECT_FALSE(Territory(server, 1).on(wolvesFortress));
}

TEST_F(ArmiesTest, TakesVillageTreasureAndThrone) {
    EXPECT_EQ(send({.point = wildVillage, .soldiers = footmen(300)}), Text::noFurtherVillageYet);
    // Raises what the server's settings allow, so the order that was just refused now passes.
    server.settings().dictionary("village_count")->set("k2", 1);
    ASSERT_EQ(send({.point = wildVillage, .soldiers = footmen(300)}), "");
    bringHome();
    EXPECT_EQ(Realm(server).at(wildVillage)->text("oid"), server.uid());
    EXPECT_TRUE(city().getVillageByWorldPoint(wildVillage));

    constexpr int mapId = 200043;
    server.push("push.item.add", copyOf(serverCity.addItem(mapId, 2)));
    settle();
    WorldController::sendGetTreasureCMD(mapId);
    settle();
    // Tells the game of the used map before the message with the treasure's place. The game must
    // then not take a map off a second time. ::deliver hands a message to the game, while the
    // fixture's deliver sends a command.
    server.carrier = [this](const std::string& name, Dictionary* params, bool) {
        if (params->has("treasureMap")) ::deliver("push.item.del", copyOf(*serverCity.item(mapId)));
        ::deliver(name, params);
    };
    int hiding = server.player()->array("treasureMap")->dictionary(0)->integer("targetId");
    int64_t silverBefore = serverCity.resources()->integer64("silver");
    send({.point = hiding, .soldiers = footmen(10)});
    advance(ownMarches().at(0));
    EXPECT_GT(shown(ownMarches().at(0)).treasureMapFinishTime, now());
    settle();
    // The digging has just begun, so the bar in the march queue has to be near its start. A wrong
    // start or end time would show here.
    EXPECT_LT(QueueProgress(queues().findQueue(queues().getMarchQueueQid(ownMarches().at(0).uuid()))).percent, 10);
    EXPECT_EQ(toolOf(mapId).getCNT(), serverCity.item(mapId)->integer("count")) << "told already";
    server.carrier = nullptr;
    WorldController::speedupTreasureMap(ownMarches().at(0).uuid());
    settle();
    bringHome();
    EXPECT_GT(serverCity.resources()->integer64("silver"), silverBefore);
    auto* notice = newestMail(MailType::KeyedNotice);
    ASSERT_TRUE(notice) << "he reads what it was";
    EXPECT_THAT(notice->text("contents"), testing::HasSubstr("Silver x"));

    int throne = Place::middleOf(1).index();
    // The war's times are in seconds and the clock in milliseconds, hence the division. The added
    // second makes sure that the war has begun.
    wait(double(warTimesOf(server, Throne)->integer64("st") - ServerTime::now() / 1000) + 1);
    ASSERT_EQ(send({.point = throne, .soldiers = footmen(500)}), "");
    advance(ownMarches().at(0));
    EXPECT_EQ(Realm(server).at(throne)->text("oid"), server.uid());
    // Holding the throne depends on the army being there: with the recall its owner is gone at
    // once.
    deliver(new WorldMarchCancelCommand(ownMarches().at(0).uuid(), ""));
    EXPECT_FALSE(Realm(server).at(throne)->has("oid"));
}

TEST_F(ArmiesTest, WhoHoldsAPalaceAtTheEndIsRankedAndWinsAPrize) {
    // Held by a Ref, since the end time is still needed after a long wait.
    Ref<Dictionary> war = warTimesOf(server, ZodiacBuilding);
    wait(double(war->integer64("st") - ServerTime::now() / 1000) + 1);
    ASSERT_EQ(send({.point = placeOfPalace(1, 3).index(), .soldiers = footmen(500)}), "");
    advance(ownMarches().at(0));
    began = ServerTime::now();
    // One second past the end of the war, while her army still holds the palace. began was set
    // after the arrival, so the notice must come from the end of the war.
    goTo(war->integer64("et") * 1000 + 1000);
    auto* prize = newestMail(MailType::KeyedNotice);
    ASSERT_TRUE(prize);
    EXPECT_THAT(prize->text("contents"), testing::HasSubstr("Palace War"));
    auto* winners = ask("ptf.get.user.top.history")->array("rankTopHistory")->dictionary(0)->array("roundList");
    EXPECT_NE(findRecord(*winners, "uid", server.uid()), nullptr);
}

TEST_F(ArmiesTest, AKingsArmyBearsHisSign) {
    appoint(server, OfficeInfo::king, server.uid());
    ASSERT_EQ(send({.point = wood, .soldiers = footmen(10)}), "");
    EXPECT_EQ(shown(ownMarches().at(0)).officer, "216000");
}

TEST_F(ArmiesTest, MarchesFindACityThatHasMoved) {
    send({.point = wood, .soldiers = footmen(100)});
    receive(RaidAndHelp);
    // Chosen while all the marches are out: her own to the wood, the raiders and the helpers on
    // their way to her old place.
    auto place = *Realm(server).freePlaceNear({1, 540, 700}, 2);
    moveCity(server, place);
    settle();
    // The two must differ for each march: her own goes on outwards, and the strangers' turn back
    // because the city is no longer there.
    EXPECT_TRUE(std::ranges::all_of(March::all(server), [](auto& march) { return march.isOwn() != march.isReturning(); }));
    // One step to the wood and one to the full load; only then does the march have her city as its
    // target, and it must be the new place.
    advance(ownMarches().at(0));
    advance(ownMarches().at(0));
    EXPECT_EQ(shown(ownMarches().at(0)).targetIndex, place.index());
    bringHome();
}

TEST_F(ArmiesTest, TheBestSoldiersGetTheLastBedsAndEveryKillIsCounted) {
    // Replaces the army by two kinds of equal number, so the beds are shared out by the kind of
    // soldier and not by a difference in numbers.
    server.player()->array("army")->clear();
    for (auto* id : {"107001", "107003"})
        server.player()->array("army")->add(recordOf({{"id", id}, {"free", 1000}, {"march", 0}}));
    auto& fort = *findRecord(*server.player()->array("fort"), "id", "107411");
    fort.set("free", 77);
    auto attack = marchOf(server, *lordOf(server, baldur), MethodNormal, *Realm(server).at(ownLord(server).point));
    // 1013 attackers do not divide evenly among the defending lines, so a rounding mistake would
    // show as a kill too many or too few in the sum.
    attack.setArmy({{107003, 1013}});
    Battle battle(attack, *attack.target());
    auto& own = battle.defenders().front();
    int64_t kills = 0;
    for (auto* lines : {own.linesOf(own.soldiers), own.linesOf(own.forts)})
        for (auto& line : recordsIn(*lines)) kills += line->integer64("kill");
    EXPECT_EQ(kills, battle.attackers().front().fallen(107003));

    // There are fewer beds than wounded. The better soldiers, 107003, all get one, and those left
    // over from 107001 die.
    EXPECT_GT(own.dead.at(107001), 0);
    EXPECT_EQ(own.dead.at(107003), 0) << "while beds are taken by levies";

    userOf(server).set("crossFightSrcServerId", 1);
    Battle abroad(attack, *attack.target());
    EXPECT_EQ(abroad.defenders().front().dead.at(107001), 0) << "the War of Kingdoms has a bed for everybody";
}

TEST_F(ArmiesTest, EachKindOfSoldierIsStrongAgainstAnother) {
    constexpr int infantry = 107001, cavalry = 107101, archers = 107201, ram = 107301, rocks = 107411;
    // Attack, defence and health of a single soldier added up, as a plain measure of strength
    // without regard to the enemy.
    auto virtuesOf = [](int id) { return sumOf({{id, 1}}, "attack") + sumOf({{id, 1}}, "defen") + sumOf({{id, 1}}, "health"); };
    auto advantageOf = [&](int kind, int enemy) {
        auto& tile = *Realm(server).at(wolf);
        auto attack = marchOf(server, *lordOf(server, baldur), MethodMonster, tile);
        attack.setArmy({{kind, 100}});
        // Dividing by the strengths leaves just the advantage of the kind. With strengths of 30
        // and 20, plain odds of 1.5 become 1.5 * 20 / 30 = 1, so anything above 1 comes from the
        // pairing. A kind against itself must give 1.
        return Battle(attack, tile, Army{{enemy, 100}}).odds() * virtuesOf(enemy) / virtuesOf(kind);
    };
    for (auto [strong, weak] : {std::pair{infantry, cavalry}, {cavalry, archers}, {archers, infantry}, {ram, rocks}}) {
        EXPECT_GT(advantageOf(strong, weak), 1.2) << strong;
        EXPECT_NEAR(advantageOf(strong, strong), 1, 0.01);
    }
}

TEST_F(ArmiesTest, TowersShootAtWhoComesAgainstTheirAlliance) {
    auto raiseTower = [&](const char* alliance, Place nearby) {
        int index = Realm(server).freePlaceNear(nearby)->index();
        Territory territory(server, 1);
        territory.found(*recordOf({{"type", int(AllianceTower)}, {"pointId", index}, {"allianceId", alliance}}));
        // Skips the building work: a tower that has merely been founded is still a site.
        territory.setState(*territory.on(index), Territory::Empty, ServerTime::now());
        return index;
    };
    // Right beside the enemy's fortress, so that the march has to come within its reach.
    raiseTower("al_wolves", Realm(server).place(wolvesFortress).moved(-1, -1));
    ASSERT_EQ(send({.point = wolvesFortress, .soldiers = footmen(1000)}), "");
    advance(ownMarches().at(0));
    // 50 of the 1000 are lost to the tower, and the notice names the alliance that it belongs to.
    EXPECT_EQ(sizeOf(ownMarches().at(0).army()), 950);
    auto* notice = newestMail(MailType::KeyedNotice);
    ASSERT_TRUE(notice);
    EXPECT_THAT(notice->text("contents"), testing::HasSubstr("Iron Wolves"));

    int own = raiseTower("al_ravens", Realm(server).home().moved(2, 2));
    receive(RaidAndHelp);
    // The raid is found by its foe and by not being her own, as the visit sends helpers too.
    auto raid = March::where(server, [](auto& march) { return march->has("foe") && !march.isOwn(); }).at(0);
    advance(raid);
    // The tower's own record must list the raider among its victims, which shows that her side
    // shoots as well.
    auto* victims = ask("territory.detail", fmt::format(R"("point": {})", own))->array("kill");
    EXPECT_TRUE(findRecord(*victims, "uid", raid->text("ouid")));
}

}  // namespace
