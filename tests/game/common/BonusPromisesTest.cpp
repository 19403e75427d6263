/*
 * Checks that a bonus granted by the game's tables changes a number on the server and, where the
 * game has a measure too, in the game. The fixture logs a player in and offers measures: methods
 * that put server records into a known state, run a command or a server rule, and return the
 * result as a double. The main test measures before and after granting 20 of one effect. Measures
 * share one server, so none may leave behind what would alter the next. Two smaller tests cover
 * producer boosts and the VIP table.
 */
#include "game/alliance/economy/Caravan.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/troops/TroopsController.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/WorldController.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/equipment/Pieces.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Gathering.h"
#include "host/answers/marches/Neighbours.h"
#include "host/answers/marches/Ways.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Strength.h"
#include "host/server/world/Settlements.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/world/Places.h"

#include <set>

using namespace engine;
using namespace Tiles;
using CCCommonUtils::splitString;

namespace {

/// Rowena with all that a bonus could change, and the server asked behind the game's back.
struct BonusPromises : RunningGame {
    BonusPromises() {
        own(server, BuildingType::Stone, 18, 5);
        own(server, BuildingType::Iron, 19, 5);
        own(server, BuildingType::Forts, 7, 5);
        own(server, BuildingType::WarHall, 8, 5);
        stock(server, 100'000'000);
        stopDeliveries(server);
        // Reads both fields at each call, so a test switches the bonus by setting them, with
        // nothing to register again. Effects other than grantedEffect get 0.
        addBonusSource(server, [this](auto&, int effect) { return effect == grantedEffect ? granted : 0; });
        for (auto& queue : recordsIn(*server.player()->array("queue"))) rest(*queue);
        logInWithoutScene();
        Wars::quietWorld(server);
    }

    // An empty item and zero times mark the queue as idle, so that the next order finds it free.
    static void rest(Dictionary& queue) { update(queue, *recordOf({{"itemObj", ""}, {"startTime", 0}, {"updateTime", 0}})); }
    Dictionary& worldRecord() { return recordAt(*server.player(), "world"); }
    int64_t owned(const char* resource) { return ServerCity(server).resources()->integer64(resource); }
    // Builds the march directly on the server's side, for measures that call its rules without
    // sending a command.
    March march(MarchMethodType kind, int place, const Army& army) {
        return {server, ownLord(server), kind, *targetOn(Realm(server), Realm(server).place(place)), army};
    }

    /// How long the server takes for what a command begins.
    double secondsOf(CommandBase* command, int queueType) {
        deliver(command);
        auto& queue = *ServerCity(server).queueOf(queueType);
        // The cast comes before the division, so fractions of a second survive and a small change
        // in time still shows. A span of 90 * ServerTime::second gives 90.
        auto seconds = double(queue.integer64("updateTime") - queue.integer64("startTime")) / ServerTime::second;
        // Without this the same measure could not be taken twice in a row, as the main test does.
        rest(queue);
        return seconds;
    }
    /// What a building delivers that was emptied so many hours ago.
    double harvest(int type, const char* resource, int hours = 1) {
        auto& building = *ServerCity(server).bestBuilding(type);
        // Dating the last emptying back replaces waiting. The yield is then read as growth of the
        // stock, so a limit on what the building holds shows in it as well.
        building.set("refreshTime", ServerTime::now() - hours * ServerTime::hour);
        int64_t before = owned(resource);
        emptyProducer(server, building);
        return double(owned(resource) - before);
    }
    /// Leaves so many wounded, or none.
    Array& hospitalWith(int riders) {
        // The old records go first, whatever is asked for, so the result doesn't depend on earlier
        // battles or treatments.
        auto& hospital = listAt(*server.player(), "hospital");
        while (!hospital.empty()) hospital.removeAt(0);
        if (riders > 0) hospital.add(recordOf({{"id", "107101"}, {"dead", riders}, {"heal", 0}}));
        return hospital;
    }
    /// How many of those who fall in a lost battle find a bed.
    double bedsTaken() {
        auto& hospital = hospitalWith(0);
        // 100,000 against 10,000,000 makes defeat certain and the fallen many, so the beds set the
        // limit. The temporary Battle does its work on construction; the outcome is read from the
        // hospital.
        auto attack = march(MethodMonster, wolf, {{107001, 100'000}});
        Battle(attack, *attack.target(), Army{{107001, 10'000'000}});
        return hospital.empty() ? 0 : hospital.dictionary(0)->number("dead");
    }
    double priceOfHealing() {
        // Fresh wounded at each call, so there are 100 to treat however often the measure is
        // taken.
        hospitalWith(500);
        int64_t before = owned("food");
        // Called to deliver the order and free the queue; the seconds are dropped, and the price
        // is the drop in food.
        secondsOf(new TreatStartCommand({{"107101", 100}}, false), QueueType::Healing);
        return double(before - owned("food"));
    }
    double timeOfHealing() {
        hospitalWith(500);
        return secondsOf(new TreatStartCommand({{"107101", 100}}, false), QueueType::Healing);
    }
    double trapsThatFit() {
        int fitting = 0;
        // Gives 0, 30 or 50, the largest order that made the queue busy. The result therefore
        // changes only if a bonus carries the capacity past one of these sizes: room for 45 reads
        // as 30, room for 65 as 50.
        for (int count : {30, 50}) {
            deliver(new FortStartCommand("107411", count, false));
            auto& queue = *ServerCity(server).queueOf(QueueType::Fort);
            if (ServerCity(server).isBusy(queue)) fitting = count;
            rest(queue);
        }
        return fitting;
    }
    double marchesAtOnce() {
        // Four tries with one soldier each; those beyond the limit don't become marches. The limit
        // without a bonus has to be below four, or a higher one would not show.
        for (int tries = 0; tries < 4; ++tries)
            deliver(new WorldMarchCommand({.point = wood, .soldiers = recordOf({{"107001", 1}})}));
        // Count before the world is quieted, which clears the marches away for the next measure.
        auto count = March::ofPlayer(server).size();
        Wars::quietWorld(server);
        return double(count);
    }
    double marchesInRally() {
        auto rally = march(MethodRallyStart, wolf, {{107001, 10}});
        errandOf(rally).depart(rally);
        // The rally's own march bears the team too, so it is part of the count.
        auto count = March::where(server, [&](auto& other) { return other->text("team") == rally->text("team"); }).size();
        Wars::quietWorld(server);
        return double(count);
    }
    double arrivingGift() {
        auto& home = *Realm(server).at(ownLord(server).point);
        auto caravan = marchOf(server, nearestAllies(server, 1).front(), MethodResourceHelp, home);
        // Sent by the ally as 10,000 food; what is missing from the growth of the stock afterwards
        // is the tax.
        caravan->set("res", listResources({{Resource::Food, 10'000}}));
        int64_t before = owned("food");
        errandOf(caravan).arrive(caravan, home);
        Wars::quietWorld(server);
        return double(owned("food") - before);
    }
    double takesOneMoreThanItsLoad() {
        auto& ally = *Realm(server).at(nearestAllies(server, 1).front().point);
        auto caravan = march(MethodResourceHelp, ally.integer("i"), {});
        // para1 is the load without a bonus. One more than that is refused at first and accepted
        // once the bonus applies, so the measure moves from 0 to 1.
        int64_t load = ServerCity(server).bestBuilding(BuildingType::TradingPost)->integer64("para1");
        Reply reply(Dictionary::create());
        errandOf(caravan).accept(caravan, ally, *recordOf({{"res", listResources({{Resource::Food, load + 1}})}}), reply);
        return !reply.isRefusal();
    }
    double militiaAtACall() {
        // Clearing the time of the last call as well as the number lets the militia be collected
        // again at once.
        update(worldRecord(), *recordOf({{"lastMilitiaManTime", 0}, {"militia_man", 0}}));
        deliver(new CommandBase("world.militiaMan.collect"));
        return worldRecord().number("militia_man");
    }
    double staminaOfAnHour() {
        // Starts from 0 stamina an hour ago, so what the record holds after the command is the
        // gain of that hour.
        update(worldRecord(), *recordOf({{"lastStaminaTime", ServerTime::now() - ServerTime::hour}, {"stamina", 0}}));
        deliver(new CommandBase("world.user.march"));
        return worldRecord().number("stamina");
    }
    /// Only its own research makes an alliance larger.
    double membersOfAlliance() {
        constexpr auto largerAlliance = "750007";
        auto& research = recordAt(recordAt(*ownAlliance(server), "science"), largerAlliance);
        // Follows grantedEffect but not the size of granted: level 5 while this effect is being
        // tested, otherwise 0, which also takes the research back for later measures.
        update(research, *recordOf({{"scienceId", largerAlliance}, {"level", grantedEffect == Effect::AllianceMembers ? 5 : 0}}));
        return roomIn(*ownAlliance(server));
    }

    // The two work as a pair. With grantedEffect at 0 none of the promised effects is granted,
    // even if granted still holds 20.
    int grantedEffect = 0;
    double granted = 0;
};

/// All effects that rows of the tables grant.
std::set<int> grantedEffects() {
    std::set<int> effects;
    auto add = [&](const std::string& numbers) {
        for (auto& number : splitString(numbers, ";|")) effects.insert(intOf(number));
    };
    // Research rows with "opens" are left out: their para1 is not read as an effect.
    for (auto& row : recordsIn(*groupFor("science")))
        if (!row->has("opens")) add(row->text("para1"));
    for (auto [group, column] : {std::pair("alliancescience", "para1"), {"territory_effect", "k1"}, {"office", "para1"}})
        for (auto& row : recordsIn(*groupFor(group))) add(row->text(column));
    // Entries are split at "|" and the number stands before the first ";": "50;10|68;5" adds 50
    // and 68.
    for (auto& row : recordsIn(*groupFor("vip")))
        for (auto& entry : splitString(row->text("effect"), "|")) add(splitString(entry, ";").front());
    // A tree names its skills by id, and each is looked up in its own row. Those of a type other
    // than 0 add nothing.
    for (auto& tree : recordsIn(*groupFor("ability")))
        for (auto& skill : splitString(tree->text("skill"), "|"))
            if (rowFor(skill)->integer("type") == 0) add(rowFor(skill)->text("para1"));
    for (auto& status : recordsIn(*groupFor("status")))
        if (status->integer("effNum") > 0) add(status->text("effNum"));
    // Equipment is asked through the game's own reading of a piece rather than by column. The sums
    // don't matter here, just which effects occur.
    std::map<int, float> worn;
    for (auto& id : groupFor("equipment")->keys()) equipmentKind(intOf(id)).addEffectsTo(worn);
    for (auto [effect, value] : worn) effects.insert(effect);
    return effects;
}

TEST_F(BonusPromises, EachGrantedBonusChangesTheNumberThatItNames) {
    auto& sawmill = city().getFunbuildById(city().getMaxLvBuildByType(BuildingType::Wood));
    // Makes a measure for one member of CityOutput. The outputs are worked out anew at each call,
    // because the test changes scienceEffect directly and a stored value would not follow.
    auto output = [&](double CityOutput::*resource) {
        return [resource] {
            city().updateAllOutPut();
            return city().getOutputPerSecond().*resource;
        };
    };
    auto strength = [&] { return strengthOf(server, {.uid = server.uid(), .soldiers = {{107001, 100}}}, {}); };
    auto pace = [&] {
        auto hunters = march(MethodMonster, wolf, {{107001, 1}});
        return double(legsOf(hunters, Realm(server).home(), Realm(server).place(wolf)).front());
    };
    auto huntingTime = [] { return MarchRoutes::getMarchTime(100, WorldCityType::WildMonster, MethodMonster); };

    using Measure = std::function<double()>;
    // How one effect is observed on each side. onServer is required, while an empty inGame is
    // skipped.
    struct Promise {
        Measure inGame;  // none where a screen or a report reads the bonus itself
        Measure onServer;
    };
    // Keyed by effect number. An effect that a table newly grants needs an entry here, or the test
    // stops at it. The lambdas hold references to locals of this test and may not outlive it.
    const std::map<int, Promise> promises = {
        {8, {[] { return troops().getMaxSoilder(); }, [&] { return largestMarch(server); }}},
        {50, {output(&CityOutput::wood), [&] { return harvest(BuildingType::Wood, "wood"); }}},
        {51, {output(&CityOutput::stone), [&] { return harvest(BuildingType::Stone, "stone"); }}},
        {52, {output(&CityOutput::iron), [&] { return harvest(BuildingType::Iron, "iron"); }}},
        {53, {output(&CityOutput::food), [&] { return harvest(BuildingType::Food, "food"); }}},
        {55, {[] { return WorldController::getMaxMarchCount(); }, [&] { return marchesAtOnce(); }}},
        {56, {[] { return troops().getMaxSoilder(); }, [&] { return largestMarch(server); }}},
        {57, {[&] { return army().getMaxNumByType(Capacity::Wounded); }, [&] { return bedsTaken(); }}},
        {59, {huntingTime, pace}},
        {60, {huntingTime, pace}},
        {65,
         {{},
          [&] {
              return planGathering(march(MethodNormal, wood, {{107001, 10}}), Resource::Wood, 1000, 1)->number("spd");
          }}},
        {67,
         {[&] { return army().getTrainTime(10, *army().findForts("107411")); },
          [&] { return secondsOf(new FortStartCommand("107411", 10, false), QueueType::Fort); }}},
        {68,
         {[&] { return sawmill.secondsOfWork(); },
          [&] { return secondsOf(new BuildUpgradeCommand(sawmill.uuid, GoldMode::None, 0), QueueType::Building); }}},
        {69,
         {[&] { return ScienceController::getResearchTime(state().scienceInfo.infos.at(700100)); },
          [&] { return secondsOf(new ScienceResearchCommand(700100, 0), QueueType::Research); }}},
        {78,
         {[&] { return army().getLoad(*army().findSoldiers("107001"), true, 1000); },
          [&] {
              // The same 1000 soldiers as in the game's measure above, though the two results are
              // not compared with each other.
              return march(MethodNormal, wood, {{107001, 1000}}).load();
          }}},
        {88, {[&] { return army().getMaxNumByType(Capacity::Forts); }, [&] { return trapsThatFit(); }}},
        {106, {[] { return WorldController::getStatmineIntervalTime(); }, [&] { return staminaOfAnHour(); }}},
        {107, {{}, [&] { return militiaAtACall(); }}},
        {108, {[&] { return army().getTreatFood(100, *army().findWounded("107101")); }, [&] { return priceOfHealing(); }}},
        {121, {[&] { return army().getTreatTime(100, *army().findWounded("107101")); }, [&] { return timeOfHealing(); }}},
        {125, {[] { return CityFire::defenceOfWall(); }, [&] { return mostDefence(server); }}},
        {132, {[&] { return city().getMaxOutPut(sawmill.itemId); }, [&] { return harvest(BuildingType::Wood, "wood", 100); }}},
        {139, {[] { return Caravan().getTaxPercent(); }, [&] { return arrivingGift(); }}},
        {140, {[] { return Caravan().getCapacity(); }, [&] { return takesOneMoreThanItsLoad(); }}},
        {141, {{}, [&] { return roomForHelp(server, ownLord(server)); }}},
        {143, {[] { return War::rallyLimit(); }, [&] { return marchesInRally(); }}},
        {500, {[] { return ownAlliance().getSelfAllianceNum(); }, [&] { return membersOfAlliance(); }}},
        {1010, {{}, strength}},
        {1030, {{}, strength}},
        {1040, {{}, strength}},
    };

    // The rest of the current day plus 8.2 hours: at 20:00 this skips 4 + 8.2 = 12.2 hours and
    // lands at 08:12 the next day.
    skip(double(ServerTime::day - ServerTime::now() % ServerTime::day) / ServerTime::second + 8.2 * 3600);  // when militia come
    for (int effect : grantedEffects()) {
        SCOPED_TRACE(effect);
        // An assertion, not an expectation, since at() below would throw for a missing effect. It
        // ends the whole loop, so later effects go unchecked until this one is known.
        ASSERT_TRUE(promises.contains(effect)) << "does nothing that is known here";
        auto& [inGame, onServer] = promises.at(effect);
        double shown = inGame ? inGame() : 0, real = onServer();
        // Measured twice without a bonus. If the value drifted by itself, the difference found
        // below would prove nothing.
        EXPECT_EQ(onServer(), real) << "changes by itself";

        // The server learns of the bonus through the fixture's source, the game through its own
        // table of effects; both get the same 20.
        grantedEffect = effect;
        granted = 20;
        state().scienceEffect[effect] += 20;
        // Only a difference is asked for, as some bonuses raise a number and others lower a time
        // or a price.
        EXPECT_NE(onServer(), real);
        if (inGame) EXPECT_NE(inGame(), shown);
        // Taken back by subtraction, so whatever the player had of this effect before remains.
        state().scienceEffect[effect] -= 20;
        grantedEffect = 0;
    }
}

TEST_F(BonusPromises, ABoostDoublesTheHoursInWhichItLasts) {
    double plain = harvest(BuildingType::Iron, "iron", 4);
    EXPECT_GT(plain, 0);
    auto& mine = *ServerCity(server).bestBuilding(BuildingType::Iron);
    mine.set("effectTime", ServerTime::now() - 3 * ServerTime::hour);
    // The boost ended three hours ago, so it covers one of the four hours: 2 + 1 + 1 + 1 = 5
    // hours' worth instead of 4. The margin of 1 allows for rounding.
    EXPECT_NEAR(harvest(BuildingType::Iron, "iron", 4), plain * 5 / 4, 1);
    mine.set("effectTime", ServerTime::now() + ServerTime::day);
    // With the end still a day ahead all four hours count double.
    EXPECT_NEAR(harvest(BuildingType::Iron, "iron", 4), plain * 2, 1);
}

TEST_F(BonusPromises, AVipLevelGrantsWhatItsPageLists) {
    // Pairs a column that the page shows with the effect that must grant the same amount.
    constexpr std::pair<const char*, int> benefits[] = {
        {"wood", 50},     {"resource", 53}, {"march", 60},      {"monster", 59},  {"attack", 1010},   {"defense", 1030},
        {"health", 1040}, {"body", 106},    {"treaspeed", 121}, {"capacity", 56}, {"warehouse", 132}, {"building", 68}};
    for (auto& level : recordsIn(*groupFor("vip"))) {
        for (auto [column, effect] : benefits)
            EXPECT_EQ(bonusIn(level->text("effect"), effect), level->integer(column)) << column << " " << level->text("level");
        // These would be benefits without a matching effect in the list above, so the table must
        // not have them.
        for (auto* column : {"hurt", "troop", "aggregation", "resurrection"}) EXPECT_FALSE(level->has(column)) << column;
    }
}

}  // namespace
