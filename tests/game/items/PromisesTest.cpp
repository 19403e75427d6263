/*
 * Uses the items a player can come by and checks that the server agrees, that something changes
 * and that the item is spent. `itemsOnOffer` collects the ids, `useOf` finds the row of `uses`
 * that tells how an item is used, and `lookUp` reads the place named there before and after the
 * command. The items go through one server in turn, so `makeReady` has to undo what the last one
 * left before the next is given. The smaller tests at the end cover speed-ups that don't fit, a
 * boost without a village, and fireworks.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/items/ItemId.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/troops/campaign/Campaign.h"
#include "game/world/commands/MarchCommands.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Errand.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"
#include "tests/game/world/AskingServer.h"

#include <set>

using namespace engine;

namespace {

/// What the player begins with, all that the store, the alliance's shop and the merchant sell, and what monsters, quests and
/// events bring.
std::set<int> itemsOnOffer(PracticeServer& server) {
    std::set<int> ids;
    for (auto& item : recordsIn(*server.player()->array("items"))) ids.insert(item->integer("itemId"));
    // Takes ids out of mixed text: of "200207;2" the id is kept, while the 2 is dropped unless the
    // goods have a row of that number.
    auto note = [&](const std::string& text) {
        for (auto& word : CCCommonUtils::splitString(text, ",;|"))
            if (groupFor("goods")->has(word)) ids.insert(intOf(word));
    };
    for (auto& item : recordsIn(*groupFor("goods"))) {
        // A price alone doesn't put an item in the store; it needs a page as well. Items that fail
        // this can still come in by the other two columns, the merchant or a reward.
        bool isInStore = item->integer("price") > 0 && item->integer("pages") > 0;
        if (isInStore || item->integer("price_all") > 0 || item->integer("pagehot") > 0) note(item->text("id"));
    }
    for (auto& offer : recordsIn(*groupFor("merchant"))) note(offer->text("itemId"));
    for (auto* group : {"field_monster", "quest", "questReward", "dailyChest", "achievement", "activity", "siege_goal",
                        "siege_player_rank", "siege_alliance_rank", "vip"})
        for (auto& row : recordsIn(*groupFor(group)))
            for (auto* key : {"reward", "prize"}) note(row->text(key));
    return ids;
}

/// Rowena uses what can be had, past the game's own checks.
struct PromisesTest : AskingServer {
    /// The error with which the server refuses a command; empty when it agrees.
    std::string refusalOf(const std::string& command, const std::string& keys = "") {
        // Most commands go out as bare keys. A march is sent as a real command object instead, and
        // of the keys just `point` is used; the rest is fixed to fishing, so another kind of march
        // can't be tested through here.
        if (command != "world.march") return ask(command, keys)->text("errorCode");
        int pond = json("{" + keys + "}")->integer("point");  // a march must be signed
        return answerTo(new WorldMarchCommand({.point = pond, .type = MethodFishing}))->text("errorCode");
    }

    /// What stands at a place of Rowena's data such as "world.point" or in a push, how many of an item she has, or the bonuses on
    /// an effect.
    std::string lookUp(const std::string& place) {
        // The order of these cases matters, because item ids and effects are both numbers.
        // "200204" has a row among the goods and gives a count, "1010" falls through to the
        // bonuses, and "resource.wood" is no number and ends up as a path. Adding 0 of an item
        // gives its record without changing the count.
        if (groupFor("goods")->has(place)) return std::to_string(city.addItem(intOf(place), 0).integer("count"));
        if (int effect = intOf(place)) return std::to_string(bonusOf(server, effect));
        // A push that hasn't come reads as empty text, so its arrival shows as a change.
        if (place.starts_with("push.")) return told.contains(place) ? writeJson(told[place].get()) : "";
        Object* found = server.player();
        // Goes one key deeper at a time, so "world.stamina" is the `stamina` of the player's
        // `world`. What it finds is compared as JSON, so a path to a whole list such as "building"
        // notices a change in any entry.
        for (auto& key : CCCommonUtils::splitString(place, "."))
            if (auto* record = dynamic_cast<Dictionary*>(found)) found = record->object(key);
        return writeJson(found);
    }

    /// Gives Rowena enough to pay with, and a need for all that items help with.
    void makeReady() {
        auto& player = *server.player();
        for (auto* resource : {"wood", "food", "iron", "stone"}) player.dictionary("resource")->set(resource, 10'000'000);
        for (int type : {BuildingType::Main, BuildingType::Barracks}) city.bestBuilding(type)->set("level", 30);
        // The item that leads to another kingdom leaves her there, and the items after it are
        // meant to be used at home.
        if (player.dictionary("user")->integer("serverId") != homeKingdom) ask("ckf.leave");
        recordAt(server.kept("quests"), "claimed").set(CampaignStage{1, 1}.questId(), 1);
        // Effects still running from an earlier item could hide what the next one does, so they
        // are cleared.
        for (auto* running : {"effectState", "status"}) player.remove(running);
        for (auto& march : March::ofPlayer(server)) march.comeHome();
        // Low values leave room to rise: with stamina already full, a draught would change nothing
        // and the comparison would fail.
        update(*player.dictionary("world"), *recordOf({{"cityDefValue", 10},
                                                       {"stamina", 0},
                                                       {"sweepAccount", 1},
                                                       {"imposeCount", 0},
                                                       {"lastImposeTime", ServerTime::now()}}));
    }

    Ref<Dictionary> village() { return villagesOf(*server.player()).at(0); }
    std::string uuidOf(int type) {
        // A building she lacks is put up on the spot, so that the lookup below has something to
        // find.
        if (!city.bestBuilding(type))
            listAt(*server.player(), "building")
                .add(recordOf({{"itemId", type}, {"level", 5}, {"pos", 40}, {"uuid", server.newId("building")}}));
        return city.bestBuilding(type)->text("uuid");
    }
    std::string buildForDays() {
        // Puts the work into the queue directly, without a command that could be refused. Two days
        // leave plenty of time to hasten.
        auto& queue = city.openQueue(QueueType::Building);
        city.start(queue, recordOf({{"itemId", int(BuildingType::Wall)}, {"pos", 3}, {"level", 8}}), 2 * 86400);
        return queue.text("uuid");
    }
    /// The type of an offer in the exchange that asks for a token. Rowena gets all that it asks for.
    std::string offerFor(const std::string& token) {
        auto& stall = keptDuring(server, runOf(server, EventId::Exchange));
        for (int times = 0; times < 200; ++times) {
            // Without its kept offers the stall is filled anew by the next `act.exchange`, so the
            // loop draws until the token turns up.
            stall.remove("offers");
            ask("act.exchange");
            for (auto& offer : recordsIn(*stall.array("offers"))) {
                std::set<std::string> tokens;
                for (size_t slot = 0; slot < offer->array("id")->size(); ++slot) tokens.insert(offer->array("id")->text(slot));
                if (!tokens.contains(token)) continue;
                // The set holds a token once even if several slots ask for it, so 20 of it have to
                // cover them together.
                for (auto& id : tokens) city.addItem(intOf(id), 20);
                return offer->text("type");
            }
        }
        return "0";
    }
    std::string freePlace() { return std::to_string(Realm(server).freePlaceNear(Realm(server).home().moved(9, 9), 2)->index()); }
    std::string marchTo(WorldCityType type, MarchMethodType kind) {
        Realm realm(server);
        // Takes a thing of the wanted type within 60 of home that has no `oid`. There must be one,
        // as the place is used without a check.
        auto place = findNear(realm.home(), 60, [&](Place tile) {
            auto* thing = realm.standingOn(tile);
            return thing && typeOf(*thing) == type && !thing->has("oid");
        });
        March march(server, ownLord(server), kind, *realm.at(*place), {{107001, 10}});
        auto& errand = errandOf(march);
        // Some errands have their own way of departing; the others simply set out.
        if (errand.depart) errand.depart(march);
        else march.setOut();
        return march.uuid();
    }

    ServerCity city{server};
};

/// How items are used, and what that changes: a place for `lookUp`. In the keys "{0}" is the item's uuid, "{1}" its target, and
/// "{2}" its id.
struct Use {
    std::set<std::string> items;  // ids, or "type;type2"
    const char* changed;
    // The outer braces are left out of the keys, since the formatting would take them for
    // placeholders.
    const char *command = "item.use", *keys = R"("uuid": "{0}", "num": 1)";
    // Prepares what the item is used on and gives the text for "{1}". It runs before the first
    // look at `changed`, so what it sets up doesn't count as the item's doing.
    std::string (*target)(PromisesTest&) = [](PromisesTest&) { return std::string(); };
};

template <int queueType>
std::string workAfter(PromisesTest& test, const char* command, const char* keys) {
    // Several items share a row, so this is called again while the work of the last call goes on;
    // it starts new work just when the queue is idle.
    if (!test.city.isBusy(test.city.openQueue(queueType))) test.refusalOf(command, keys);
    return test.city.queueOf(queueType)->text("uuid");
}

// These patterns differ in how they name the item (`itemUUID`, `itemUUid`, `goods`), and the
// spelling has to stay as the command expects it.
constexpr auto speedUpWork = R"("qUUID": "{1}", "itemUUID": "{0}", "itemCount": 1)";
constexpr auto onMarch = R"("uuid": "{1}", "itemUUid": "{0}")";
constexpr auto toPlace = R"("itemUUid": "{0}", "point": {1})";
constexpr auto onBuilding = R"("uuid": "{1}", "goods": "{0}")";

using Test = PromisesTest;
// The first row that fits an item is taken, so a row for a single id must stand above a row for
// its whole kind. The second column is a place for `lookUp`: "201010" is a count of items, "65" an
// effect.
const Use uses[] = {
    {{"2;1", "2;7"}, "queue", "queue.ccd", speedUpWork, [](Test& t) { return t.buildForDays(); }},
    {{"2;4"},
     "queue",
     "queue.ccd",
     speedUpWork,
     [](Test& t) { return workAfter<QueueType::Healing>(t, "hospital.cure", R"("107001": 20, "isBuyRes": 1)"); }},
    {{"2;6"},
     "queue",
     "queue.ccd",
     speedUpWork,
     [](Test& t) { return workAfter<QueueType::Research>(t, "science.research", R"("itemId": 700200)"); }},
    {{"2;5"},
     "queue",
     "queue.ccd",
     speedUpWork,
     [](Test& t) { return workAfter<QueueType::Fort>(t, "fort.build", R"("id": 107411, "num": 10)"); }},
    {{"2;2"},
     "world.m",
     "world.march.spd",
     onMarch,
     [](Test& t) { return t.marchTo(WorldCityType::ResourcePoint, MethodNormal); }},
    {{"2;12"}, "vip.vipEndTime"},
    {{"3;0"}, "resource.wood"},
    {{"3;1"}, "resource.stone"},
    {{"3;2"}, "resource.iron"},
    {{"3;3"}, "resource.food"},
    {{"3;11"}, "vip.score"},
    {{"3;13"}, "world.stamina"},
    {{"3;17"}, "world.militia_man"},
    {{"4;1", "4;4"}, "effectState"},  // what these keep away, `ArmiesTest` tells
    {{"4;2"}, "1010"},
    {{"4;3"}, "1030"},
    {{"4;8"}, "65"},
    {{"4;14"}, "8"},
    {{"200501", "200590"}, "resource.wood"},
    {{"200502", "200603"}, "201010"},
    {{"200503"}, "200204"},
    {{"200504"}, "200206"},
    {{"200001"}, "world.point", "world.mv", R"("itemUUid": "{0}", "point": 0)"},
    {{"200002"}, "world.point", "world.mv", toPlace, [](Test& t) { return t.freePlace(); }},
    {{"200007"}, "building", "world.mv", R"("itemUUid": "{0}", "index": 1, "point": {1})", [](Test& t) { return t.freePlace(); }},
    {{"200008"},
     "world.point",
     "world.mv",
     R"("itemUUid": "{0}", "alMove": 1, "point": {1})",
     [](Test& t) { return t.freePlace(); }},
    {{"200003"},
     "building",
     "world.village.outfire",
     R"("villageId": {1})",
     [](Test& t) {
         // Sets the village on fire for another hour, so that there is something to put out. The
         // command names no item, so the server has to find and spend it by itself.
         t.village()->set("stopFireTime", ServerTime::now() + ServerTime::hour);
         return t.village()->text("worldPointId");
     }},
    {{"200004"},
     "world.m",
     "world.march.retreat",
     onMarch,
     [](Test& t) { return t.marchTo(WorldCityType::ResourcePoint, MethodNormal); }},
    {{"200006"},
     "world.m",
     "world.march.retreat",
     onMarch,
     [](Test& t) { return t.marchTo(WorldCityType::WildMonster, MethodRallyStart); }},
    {{"200010", "200013"}, "200201", "mail.gift.send", R"("consum_item": {2}, "gift_item": 200201, "name": "Osmund")"},
    {{"200014"}, "200201", "mail.gift.send", R"("consum_item": {2}, "gift_item": 200201, "uids": "100000102,100000103")"},
    {{"200011"}, "push.chat", "chat.notice", R"("msg": "Hear me!", "itemId": {2})"},
    {{"200021"}, "user.name", "user.modify.nickName", R"("nickName": "Rowan")"},
    {{"200026"}, "user.pic", "pic.change", R"("pic": "g015")"},
    {{"200027"}, "building", "building.addOutPut", onBuilding, [](Test& t) { return t.uuidOf(BuildingType::Wood); }},
    {{"200028"}, "building", "building.addOutPut", onBuilding, [](Test& t) { return t.uuidOf(BuildingType::Food); }},
    {{"200029"}, "building", "building.addOutPut", onBuilding, [](Test& t) { return t.uuidOf(BuildingType::Iron); }},
    {{"200030"}, "building", "building.addOutPut", onBuilding, [](Test& t) { return t.uuidOf(BuildingType::Stone); }},
    {{"200033"}, "world.cityDefValue"},
    {{"200040"}, "userGenerals", "skill.clear", R"("gUid": "general_417", "itemUUid": "{0}")"},
    {{"200042", "200043", "200044", "200045", "200046"}, "treasureMap", "treasuremap.get", R"("itemid": {2})"},
    {{"200319"}, "queue", "sweep.start", ""},
    {{"200321"},
     "world.m",
     "world.march",
     R"("point": {1})",
     [](Test&) {
         // This row is what the march branch of `refusalOf` is for: the point is read back out of
         // the keys there.
         constexpr Place pond{1, 567, 627};
         return std::to_string(pond.index());
     }},
    {{"200322"}, "resource.silver", "world.impose", ""},
    {{"200511"}, "200504", "item.compose", R"("itemId": {2})"},
    {{"200663"}, "army", "army.cd", R"("id": "107008", "num": 1)"},
    {{"200680", "200681"}, "push.world.firework"},
    {{"200701"}, "items", "act.ex.reward", R"("id": 57005, "type": {1})", [](Test& t) { return t.offerFor("200701"); }},
    {{"200711", "200712"}, "items", "world.use", toPlace, [](Test& t) { return t.freePlace(); }},
    {{"209310"},
     "user.serverId",
     "ckf.access",
     R"("itemUUid": "{0}")",
     [](Test& t) {
         // The calendar is moved back before the event's run is looked up, so that the run marked
         // as entered belongs to the new calendar.
         t.server.world("calendar").set("begins", ServerTime::now() - 100 * ServerTime::hour);
         keptDuring(t.server, runOf(t.server, EventId::KingdomFight)).set("hasEntered", true);
         return std::string();
     }},
    {{"209605"}, "world.villageAddOutPutEndTime"},
    {{"20;0"}, "building", "building.addOutPut", onBuilding, [](Test& t) { return t.village()->text("uuid"); }},
};

const Use* useOf(const Dictionary& item) {
    auto kind = item.text("type") + ";" + item.text("type2");
    // An item of type 2 and type2 1 has the kind "2;1"; a row may name that or the item's own id.
    auto* use = std::ranges::find_if(uses,
                                     [&](auto& use) { return use.items.contains(item.text("id")) || use.items.contains(kind); });
    return use == std::end(uses) ? nullptr : use;
}

TEST_F(PromisesTest, WhatCanBeBoughtOrWonIsUsedAndDoesSomething) {
    for (int id : itemsOnOffer(server)) {
        auto& item = *rowFor(id);
        if (item.integer("type") == ToolType::Equipment) continue;  // materials are for the forge
        SCOPED_TRACE(fmt::format("{} {}", id, textFor(item.text("name"))));
        auto* use = useOf(item);
        if (!use) {
            ADD_FAILURE() << "nothing uses it";
            continue;
        }
        makeReady();
        auto uuid = city.addItem(id, 20).text("uuid");
        auto keys = fmt::format(fmt::runtime(use->keys), uuid, use->target(*this), id);
        // Comes after the target is made, because the commands sent for it may have brought pushes
        // that would pass for the item's own.
        told.clear();
        auto before = lookUp(use->changed);
        // Counted after the target too, since `offerFor` hands out more of the same token. The
        // check below asks for fewer and not for one less, as a use may take several.
        int had = city.item(id)->integer("count");
        EXPECT_EQ(refusalOf(use->command, keys), "");
        EXPECT_NE(lookUp(use->changed), before) << use->changed;
        bool isSpentLater = id >= ItemId::FirstTreasureMap && id <= ItemId::LastTreasureMap;  // when the digging begins
        if (!isSpentLater) EXPECT_LT(city.item(id)->integer("count"), had);
    }
}

TEST_F(PromisesTest, WorkTakesOnlySpeedUpsThatAreMadeForIt) {
    constexpr int forAll = 200201, forMarches = 200211, forResearch = 200241;
    auto work = buildForDays();
    // Both misfits get the same refusal as a missing item, although she holds one. The fitting
    // item comes last, so the work is still untouched when the others are tried.
    for (auto [id, answer] : {std::pair(forMarches, Refusal::NoItems), {forResearch, Refusal::NoItems}, {forAll, ""}}) {
        auto keys = fmt::format(fmt::runtime(speedUpWork), city.addItem(id, 1).text("uuid"), work);
        EXPECT_EQ(refusalOf("queue.ccd", keys), answer) << id;
    }
}

TEST_F(PromisesTest, AFeastIsKeptForWhoHasAVillage) {
    for (auto& village : villagesOf(*server.player())) server.player()->array("building")->remove(village);
    auto& feast = city.addItem(ItemId::VillageBoost, 1);
    EXPECT_EQ(refusalOf("item.use", fmt::format(R"("uuid": "{}", "num": 1)", feast.text("uuid"))), "item_no_use");
    // The refusal must come before the item is spent, or it would be lost for nothing.
    EXPECT_EQ(feast.integer("count"), 1);
}

TEST_F(PromisesTest, FireworksAreStillSeenByWhoStepsOutOfHisCastle) {
    // Looks at the map around a place and tells whether the firework came with it. This needs
    // `told` to hold the pushes of the last request alone: the look from afar expects none right
    // after a near one brought it.
    auto areSeen = [this](int x, int kingdom = 1) {
        ask("world.get", fmt::format(R"("x": {}, "y": 640, "serverId": {})", x, kingdom));
        return told.contains("push.world.firework");
    };
    // Leaves the map of kingdom 2 open, so that the firework lit next isn't shown at once and has
    // to be delivered when she opens her own map.
    EXPECT_FALSE(areSeen(560, 2));
    ask("item.use", fmt::format(R"("uuid": "{}", "num": 1)", city.addItem(ItemId::Fireworks, 1).text("uuid")));
    EXPECT_FALSE(told.contains("push.world.firework")) << "another kingdom's map is open";
    EXPECT_TRUE(areSeen(560));
    EXPECT_FALSE(areSeen(200)) << "from afar";
    // Five minutes later the firework has burnt out, and the same look that showed it before
    // brings nothing.
    wait(300);
    EXPECT_FALSE(areSeen(560));
}

}  // namespace
