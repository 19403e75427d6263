/*
 * Checks the world map's commands one by one, mostly without a server. A command is made, its name
 * and data are noted, and a written reply is handed straight to it; the code that its callback
 * hears tells whether it took the reply. Other tests look at what a reply changes in the game:
 * items, gold, times, bookmarks, villages, the account and the posted news. Where a command must
 * go the whole way, the test sets the answer first and then delivers it.
 */
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/TaxCommands.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/login/ServerAccount.h"
#include "game/mail/MailService.h"
#include "game/net/NetController.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/commands/PlacementCommands.h"
#include "game/world/commands/SearchCommands.h"
#include "game/world/commands/TreasureCommands.h"
#include "game/world/commands/VillageCommands.h"
#include "game/world/commands/WorldSearchUserCommand.h"
#include "game/world/News.h"
#include "tests/game/chat/SlowService.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/WorldGame.h"

using namespace engine;
using namespace Tiles;

namespace {

// Wraps the making of a command, so that a table can hold commands of different types. The
// arguments are copied into the function and a new command is made at each call, which matters
// because handing over a reply also releases the command.
template <class T, class... Arguments>
std::function<CommandBase*()> command(Arguments... arguments) {
    return [=] { return new T(arguments...); };
}

class WorldCommands : public WorldGame {
protected:
    /// Hands a command a reply, and returns the code that its sender hears; -1 when it does not take the reply.
    static int outcomeOf(CommandBase* command, std::string_view params) {
        // Shared with the callback, which may be kept by the command beyond this call.
        auto code = std::make_shared<int>(-1);
        command->setCallback(
            Callback::create(nullptr, [=](Object* result) { *code = static_cast<NetResult*>(result)->getErrorCode(); }));
        // The reply carries the command's own name, so it can only be turned down for its
        // contents.
        bool isTaken = command->handleRecieve(
            json(fmt::format(R"({{"cmd": "{}", "params": {}}})", command->getCommand(), params)));
        // The command was never sent, so its reference is given up here; the caller must not use
        // it afterwards.
        command->release();
        // A reply is taken exactly when the sender hears of it, so a command that takes one
        // silently fails here.
        EXPECT_EQ(isTaken, *code != -1);
        return *code;
    }

    // The village must exist, since the pointer is followed without a check.
    static FunBuildInfo& village() { return *city().getVillageByWorldPoint(ownVillage); }
};

TEST_F(WorldCommands, SayWhatTheyWantAndHearOfARefusal) {
    // The fetch of the map sends this id along as extendMarchUuid.
    world().troopInfoUuid = "m";
    // Each row gives a command, its name and the data of its request. Points lose their fractions,
    // so (5.9, 7.2) goes out as 5 and 7. The second argument for winpoints.use decides its key: a
    // number is sent as the point, a text as the uuid. Skill and task numbers are sent as text,
    // and the 5 for world.impose becomes a plain true.
    const std::tuple<std::function<CommandBase*()>, const char*, const char*> cases[] = {
        {command<WorldCommand>(Vec2{5.9f, 7.2f}, 99, FetchType::AroundPoint, 3), "world.get",
         R"({"x": 5, "y": 7, "timeStamp": 99, "type": 1, "serverId": 3, "extendMarchUuid": "m"})"},
        {command<WorldLeaveCommand>(), "world.leave", "{}"},
        {command<WorldDetailCommand>(8, 3), "world.get.detail", R"({"point": 8, "serverId": 3})"},
        {command<WorldMarchDetailCommand>(8), "world.user.army", R"({"point": 8})"},
        {command<WorldMarchDetailUpdateCommand>("m"), "world.get.march", R"({"uuid": "m"})"},
        {command<WorldMarchCheck>(8, WorldCityType::Village, MarchMode::FollowsOwn), "world.march.check",
         R"({"point": 8, "cityType": 24, "wantToFight": 1})"},
        {command<WorldMarchSpeedUpCommand>("m", "i"), "world.march.spd", R"({"uuid": "m", "itemUUid": "i"})"},
        {command<WorldMarchCancelCommand>("m", "i"), "world.march.retreat", R"({"uuid": "m", "itemUUid": "i"})"},
        {command<WorldCityMoveCommand>(8, "i", 2), "world.mv", R"({"point": 8, "itemUUid": "i", "index": 2})"},
        {command<WorldCityMoveGoldCommand>(8, 2), "world.mv.gold", R"({"point": 8, "index": 2})"},
        {command<WorldCrossCityMoveCommand>(8, "i", 3), "cross.world.mv", R"({"point": 8, "itemUUid": "i", "serverId": 3})"},
        {command<WorldAddItemCommand>(8, "i"), "world.use", R"({"point": 8, "itemUUid": "i"})"},
        {command<WinPointsUseCommand>(610002, 8), "winpoints.use", R"({"skillId": "610002", "point": 8})"},
        {command<WinPointsUseCommand>(610003, "q"), "winpoints.use", R"({"skillId": "610003", "uuid": "q"})"},
        {command<InviteTeleportCommand>("u", "a", 0), "al.invite.move",
         R"({"targetUid": "u", "allianceId": "a", "targetPoint": 0})"},
        {command<RefuseTeleportCommand>("l"), "al.invite.move.refuse", R"({"mailId": "l"})"},
        {command<GetNearestPointCommand>("l"), "point.nearest.find", "{}"},
        {command<GetAllianceMemberPointCommand>(), "world.al.leader.pt", "{}"},
        {command<WorldAllianceBossCreateCommand>(8, "i"), "boss.put", R"({"point": 8, "itemUUid": "i"})"},
        {command<WorldAllianceAreaCreateCommand>(8, "b"), "territory.create", R"({"point": 8, "uid": "b"})"},
        {command<WorldAllianceAreaCancelCommand>(8, "b"), "territory.cancel", R"({"point": 8, "uid": "b"})"},
        {command<WorldTowerCreateCommand>(8, "b"), "territory.turret.create", R"({"point": 8, "uid": "b"})"},
        {command<WorldTowerCancelCommand>(8, "b"), "territory.turret.cancel", R"({"point": 8, "uid": "b"})"},
        {command<WorldTerritoryResCreateCommand>(8, 2), "territory.resource.create", R"({"point": 8, "resType": 2})"},
        {command<WorldTerritoryResCancelCommand>(8, "b", 2), "territory.resource.cancel",
         R"({"point": 8, "uid": "b", "resType": 2})"},
        {command<WorldTerritoryWarehouseCreateCommand>(8), "territory.warehouse.create", R"({"point": 8})"},
        {command<WorldTerritoryWarehouseCancelCommand>(8, "b"), "territory.warehouse.cancel", R"({"point": 8, "uid": "b"})"},
        {command<WorldTerritoryBannerCreateCommand>(8, "", 50), "territory.flag.create",
         R"({"point": 8, "flag": "CN", "gold": 50})"},
        {command<WorldTerritoryBannerCancelCommand>(8, "b"), "territory.flag.cancel", R"({"point": 8, "uid": "b"})"},
        {command<WorldSearchPointCommand>(1, 4), "world.search.point", R"({"type": 1, "level": 4})"},
        {command<WorldSearchUserCommand>("Ed", 2), "world.search.user", R"({"name": "Ed", "page": 2})"},
        {command<WorldScoutDetailCommand>(8), "world.scout.detail", R"({"point": 8})"},
        {command<WorldDelFavoriteCommand>(8, 3), "world.favo.del", R"({"point": 8, "server": 3})"},
        {command<WorldFlushMonsterCommand>(), "world.flush.monster", "{}"},
        {command<WorldBuyPVECommand>(8), "world.pve.count.buy", R"({"point": 8})"},
        {command<WorldImposeCommand>(5), "world.impose", R"({"useGold": true})"},
        {command<WelfareCommand>(), "welfare.ls", "{}"},
        {command<WorldFishCommand>(2), "world.fish", R"({"type": 2})"},
        {command<CarbonCommand>(12, json(R"({"107000": 5})")), "task.battle.monster",
         R"({"taskid": "12", "soldiers": {"107000": 5}})"},
        {command<WorldTreasureMapDestroyCommand>("t"), "treasuremap.destroy", R"({"treasureuuid": "t"})"},
        {command<WorldVillageDetectCommand>(8), "world.village.detect", R"({"villageId": 8})"},
        {command<WorldVillageOUTFIRECommand>(8), "world.village.outfire", R"({"villageId": 8})"},
    };
    for (auto& [create, name, request] : cases) {
        auto* made = create();
        // Nothing goes over the network here; the request is noted by hand so that it can be
        // compared.
        sent.add(made->getCommand(), made->getData());
        EXPECT_TRUE(sent.has(name, request));
        // Comes last, because it releases the command. Each command must pass a refusal on to its
        // sender.
        EXPECT_EQ(outcomeOf(made, R"({"errorCode": "refusal_not_found"})"), NetResult::ServerError) << name;
    }
    // The refused fetch in the first row must not leave the world waiting for tiles.
    EXPECT_TRUE(world().getisAsyEnd());
}

TEST_F(WorldCommands, TakeOnlyTheirOwnReplies) {
    // A fetch knows its reply by the time stamp and both coordinates, whose numbers may also come
    // as text.
    auto fetch = command<WorldCommand>(Vec2{5, 7}, 99, FetchType::AroundPoint, 1);
    // The last value tells whether the reply is taken. An error with another time stamp belongs to
    // another fetch and is left alone. A move to point 0 accepts whatever place the server chose,
    // while one to point 8 turns down point 9. A search that found worldPoint 0 has found
    // something: it is the key that counts, not the value. Cancelling an area needs a pointId,
    // while cancelling a tower does with an empty reply.
    const std::tuple<std::function<CommandBase*()>, const char*, bool> cases[] = {
        {fetch, R"({"timeStamp": 99, "x": 5, "y": 7, "points": []})", true},
        {fetch, R"({"timeStamp": "99", "x": "5", "y": "7", "points": "{}"})", true},
        {fetch, R"({"timeStamp": 99, "x": 6, "y": 7, "points": []})", false},
        {fetch, R"({"timeStamp": 98, "x": 5, "y": 7, "errorCode": "E"})", false},
        {fetch, R"({"timeStamp": 99, "x": 5, "y": 7, "points": {}})", false},
        {command<WorldDetailCommand>(8, 1), R"({"point": 9})", false},
        {command<WorldDetailCommand>(8, 1), "{}", false},
        {command<WorldMarchDetailCommand>(8), R"({"point": 8})", false},
        {command<WorldMarchDetailCommand>(8), R"({"point": 8, "army": []})", true},
        {command<WorldMarchDetailUpdateCommand>("m"), R"({"uuid": "n"})", false},
        {command<WorldCityMoveCommand>(8, "i"), R"({"point": 9})", false},
        {command<WorldCityMoveCommand>(0, "i"), R"({"point": 9})", true},
        {command<WorldAddItemCommand>(8, "i"), R"({"pointId": 9})", false},
        {command<WorldAllianceAreaCancelCommand>(8, "b"), "{}", false},
        {command<WorldAllianceAreaCancelCommand>(8, "b"), R"({"pointId": 8})", true},
        {command<WorldTowerCancelCommand>(8, "b"), "{}", true},
        {command<WorldSearchPointCommand>(0, 1), "{}", false},
        {command<WorldSearchPointCommand>(0, 1), R"({"worldPoint": 0})", true},
    };
    // A reply that is taken gives code 0; one that is not leaves the -1.
    for (auto& [create, reply, isOwn] : cases) EXPECT_EQ(outcomeOf(create(), reply), isOwn ? 0 : -1) << reply;
}

TEST_F(WorldCommands, AFetchThatBringsNoTilesLetsTheNextGoOut) {
    auto* fetch = new WorldCommand({5, 7}, 99, FetchType::AroundPoint, 1);
    // A reply of another name is not taken, and the fetch is still counted as running.
    EXPECT_FALSE(fetch->handleRecieve(json(R"({"cmd": "another"})")));
    EXPECT_FALSE(world().getisAsyEnd());
    // Its own reply ends the fetch even without tiles; otherwise no later fetch could go out.
    outcomeOf(fetch, "{}");
    EXPECT_TRUE(world().getisAsyEnd());
}

TEST_F(WorldCommands, AMoveTakesOneItemOnce) {
    using namespace ItemId;
    // The place asked for, the village's index or 0 for the city, the kind of alliance move, the
    // free moves held, and the item that must be spent.
    struct Case {
        int point, village, allianceType, freeMoves, spent;
    };
    // Point 0 costs a random move. A chosen place costs a free move as long as there is one, and a
    // plain move after that. A village has an item of its own, and an alliance move goes before
    // the free moves even though three of them are held.
    for (auto [point, village, allianceType, freeMoves, spent] : {Case{0, 0, 0, 3, RandomMove},
                                                                  {5000, 0, 0, 3, FreeMove},
                                                                  {5000, 0, 0, 0, Move},
                                                                  {5000, 1, 0, 0, VillageMove},
                                                                  {5000, 0, 2, 3, AllianceMove}}) {
        std::map<int, int> held{{RandomMove, 3}, {Move, 3}, {FreeMove, freeMoves}, {VillageMove, 3}, {AllianceMove, 3}};
        // Set anew in each round, so that no round counts what an earlier one spent.
        for (auto [id, count] : held) toolOf(id).setCNT(count);
        world().ownCityPoint = {1, 1};
        // The server names 5000 as the place in each round, also when point 0 was asked for.
        answerWith("world.mv", fmt::format(R"({{"point": 5000, "index": {}, "cityDefValue": 77}})", village));
        auto* move = new WorldCityMoveCommand(point, "i", village);
        if (allianceType) move->setAlMovType(allianceType);
        deliver(move);

        // The comparison takes off 1 for the spent item alone: of three free moves two are left,
        // and the other items keep their counts.
        for (auto [id, count] : held) EXPECT_EQ(countOf(id), count - (id == spent)) << id << " when " << spent;
        // The move itself pays with the item, so no separate request may use up a second one.
        EXPECT_EQ(sent.count("item.use"), 0);
        // Moving a village leaves the city at (1, 1); otherwise the city now stands at 5000.
        EXPECT_EQ(world().getOwnCityIndex(), village ? indexOf(1, 1) : 5000);
        EXPECT_EQ(state().cityDefValue, 77);
    }
}

TEST_F(WorldCommands, AMoveToAnotherKingdomNeedsItsAddress) {
    auto home = ServerAccount::stored();
    // The first reply has no serverInfo, the second no uid and the third no port; none of them may
    // be followed.
    for (auto* reply :
         {R"({"uid": "7"})", R"({"serverInfo": {"ip": "far", "port": 9}})", R"({"uid": "7", "serverInfo": {"ip": "far"}})"})
        EXPECT_EQ(outcomeOf(new WorldCrossCityMoveCommand(8, "i", 2), reply), NetResult::ServerError);
    EXPECT_TRUE(shows("can't be reached"));
    // After the refusals the stored account is as before and the connection still stands, so the
    // player can go on at home.
    EXPECT_EQ(ServerAccount::stored().ip, home.ip);
    EXPECT_TRUE(transport().isConnected());

    outcomeOf(new WorldCrossCityMoveCommand(8, "i", 2), R"({"uid": "7", "serverInfo": {"ip": "far", "zone": "z2", "port": 9}})");
    auto away = ServerAccount::stored();
    // Address and game id are those of the new kingdom, while the account's uuid stays.
    EXPECT_EQ(std::tie(away.ip, away.zone, away.port, away.gameUid, away.uuid), std::make_tuple("far", "z2", 9, "7", home.uuid));
    EXPECT_EQ(transport().getIp(), "far");
    EXPECT_TRUE(transport().getIsLogout());
    EXPECT_TRUE(scenes().screenCapture);
}

TEST_F(WorldCommands, RepliesChangeTheGame) {
    world().stamina = 10;
    // A refused check costs no stamina.
    outcomeOf(new WorldMarchCheck(8, WorldCityType::Ground, MarchMode::ExpectsNobody), R"({"errorCode": "103730"})");
    EXPECT_EQ(world().stamina, 10);

    // The list of results holds a record and a bare number, and only the record is kept. The end
    // comes in milliseconds and is stored in seconds, 4102444800000 as 4102444800.
    outcomeOf(
        new WorldDetailCommand(8, 1),
        R"({"point": 8, "erp": [{"t": 1}, 4], "st": 5000, "et": 4102444800000, "mmhp": 9, "mchp": 4, "attm": 2, "attmmax": 6})");
    EXPECT_EQ(world().explorationResults.size(), 1);
    EXPECT_EQ(world().explorationEnd, 4102444800);
    EXPECT_EQ(player().attmmax, 6);
    EXPECT_TRUE(posted.has(News::tileDetailCame, R"({"mchp": 4})"));

    // Even a refusal can tell how much gold is left, and the game takes that over.
    outcomeOf(new WorldCityMoveGoldCommand(8), R"({"errorCode": "refusal_not_found", "gold": 12})");
    EXPECT_EQ(player().gold, 12);
    outcomeOf(new WorldTerritoryBannerCreateCommand(8, "DE", 5), R"({"pointId": 8, "remainGold": 7})");
    EXPECT_EQ(player().gold, 7);
    outcomeOf(new WorldAllianceBossCreateCommand(8, "i"), R"({"pointId": 8, "alliancepoint": 40})");
    EXPECT_EQ(ownAlliance().alliancepoint, 40);

    toolOf(ItemId::Move).setCNT(2);
    // The reply gives no count, so one of the two items is taken off.
    outcomeOf(new WorldAddItemCommand(8, "i"), R"({"pointId": 8, "itemid": 200002})");
    EXPECT_EQ(countOf(ItemId::Move), 1);

    // The points are cut to 30. The end of the protection is kept in milliseconds for the player,
    // while the list of states holds it in seconds, passed through changeTime.
    outcomeOf(new WinPointsUseCommand(610001),
              R"({"remainPoints": 30.7, "itemEffectObj": {"effectState": {"startTime": 1000, "500002": 4102444800000}}})");
    EXPECT_EQ(player().winPoint, 30);
    EXPECT_EQ(player().protectEndTime, 4102444800000);
    EXPECT_EQ(state().statusEndTime[500002], state().changeTime(4102444800));
    EXPECT_EQ(posted.count(News::winPointsChanged), 1);

    // The same point is marked in two kingdoms, so the point alone does not tell the bookmarks
    // apart.
    world().onFavoriteInfoCallback(json(R"({"l": [{"point": 8, "server": 1}, {"point": 8, "server": 2}]})")->array("l"));
    // The reply names only the point; the kingdom must come from the command.
    outcomeOf(new WorldDelFavoriteCommand(8, 2), R"({"point": 8})");
    EXPECT_TRUE(world().favorites.contains(Bookmarks::getFavoriteKey(8, 1)));
    EXPECT_FALSE(world().favorites.contains(Bookmarks::getFavoriteKey(8, 2)));

    world().initTreasureInfo(json(R"({"l": [{"uuid": "t"}]})")->array("l"));
    // The count is the new total and not a gain: one move was held, and there are 9 afterwards,
    // not 10.
    outcomeOf(new WorldTreasureMapDestroyCommand("t"), R"({"treasureuuid": "t", "uuid": "i", "itemId": 200002, "count": 9})");
    EXPECT_EQ(world().getTreasureInfoCount(), 0);
    EXPECT_EQ(countOf(ItemId::Move), 9);

    outcomeOf(new GetNearestPointCommand("l"), R"({"point": 3})");
    // The reply knows nothing of the letter, so the command adds the id it was made with.
    EXPECT_TRUE(posted.has(News::freePlaceSought, R"({"mailUid": "l", "params": {"point": 3}})"));
}

TEST_F(WorldCommands, VillagesAreInspectedAndPutOut) {
    village().stopFireTime = 5;
    outcomeOf(new WorldVillageDetectCommand(ownVillage), R"({"lastDetectTime": 123, "properDegree": 90})");
    // The reply says nothing of the fire, so the 5 set before must stand.
    EXPECT_EQ(std::tie(village().lastDetectTime, village().properDegree, village().stopFireTime), std::make_tuple(123, 90, 5));

    // With this item at hand the command pays with it and not with diamonds.
    tools().addTool(ItemId::VillageFireFighters, 1, "water");
    // A count of 0 means that the item is used up, which the second command below relies on.
    answerWith("world.village.outfire", R"({"stopFireTime": 777, "properDegree": 80, "itemId": 200003, "count": 0})");
    deliver(new WorldVillageOUTFIRECommand(ownVillage));
    EXPECT_TRUE(sent.has("world.village.outfire", R"({"itemUUid": "water", "useDiamond": false})"));
    EXPECT_EQ(village().stopFireTime, 777);
    // The time is kept twice, in the village's record and in the world's table, and both must
    // follow the reply.
    EXPECT_EQ(world().villageFireTimes[ownVillage], 777);
    deliver(new WorldVillageOUTFIRECommand(ownVillage));
    // No item is left now, so the same command offers diamonds.
    EXPECT_TRUE(sent.has("world.village.outfire", R"({"useDiamond": true})"));
}

TEST_F(WorldCommands, TheJavaChatGetsThePlayersThatItAskedFor) {
    // Beside one player the list holds a bare number, which must be passed over.
    constexpr auto found = R"({"list": [{"uid": "u", "name": "Ed", "vipEndTime": 1800000001}, 3]})";
    SlowService service;
    // The next free place among the batches handed to the chat; it is shared by the whole process,
    // so the test compares with it and not with 0.
    int index = ChatServiceVantor::m_curUserInfoIndex;
    mailService().setIsSearchUser(true);
    // The refusal ends the search of the chat, so the players found next are not handed on and the
    // index stays.
    outcomeOf(new WorldSearchUserCommand("Ed", 1), R"({"errorCode": "E000000"})");
    outcomeOf(new WorldSearchUserCommand("Ed", 1), found);
    EXPECT_EQ(ChatServiceVantor::m_curUserInfoIndex, index);

    // Asked for again, as the refusal above used up the first request.
    mailService().setIsSearchUser(true);
    outcomeOf(new WorldSearchUserCommand("Ed", 1), found);
    auto* users = chat().m_userInfoBatches->array(index);
    // Of the two entries only the record became a player.
    ASSERT_EQ(users->size(), 1);
    posted.add("user", users->object(0));
    // The name gets another key, and what the reply leaves out is filled in: the picture with
    // "g004" and the rank with -1.
    EXPECT_TRUE(posted.has("user", R"({"userName": "Ed", "headPic": "g004", "allianceRank": -1, "vipEndTime": 1800000001})"));
    EXPECT_EQ(ChatServiceVantor::m_curUserInfoIndex, index + 1);
    // The request is answered, so a later search by the game itself will not reach the chat.
    EXPECT_FALSE(mailService().getIsSearchUser());
}

}  // namespace
