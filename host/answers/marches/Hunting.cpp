/*
 * Runs the hunts on monsters and the boss, along with the stamina that they cost. The price is
 * taken when a march is accepted, and a rally that is called off gets it back, except against the
 * boss. On arrival the troops fight an army scaled to the life that the monster has left, and a
 * survivor keeps its wounds for the next attack. The player gets mail and rewards if his own
 * troops took part; the fights of others change just the monster. Stamina recovers by periods
 * counted from "lastStaminaTime", as long as it is below its maximum.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/common/Bonuses.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/server/Luck.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"

using namespace engine;
using enum WorldCityType;

namespace Refusal {
constexpr auto NoStamina = "march_no_stamina";
}

namespace {

constexpr int experiencePerLevel = 40;

int64_t mostStamina(PracticeServer& server) { return server.settings().integer64("monster_count"); }

/// How much stamina comes at a time, and after how many milliseconds.
std::pair<int64_t, int64_t> recoveryOf(PracticeServer& server) {
    // The setting holds an amount and seconds, parted by a semicolon. If it can't be read, both
    // are 0: nothing is gained then, and the minimum of one second below still keeps the interval
    // from becoming zero.
    auto rule = fieldsIn<int64_t, double>(server.settings().text("monster_interval"), ";", rows::OrMore);
    auto [amount, seconds] = rule.value_or(std::tuple(0, 0));
    return {amount, std::max<int64_t>(secondsWithBonus(server, seconds, Effect::StaminaGrowth), 1) * ServerTime::second};
}

int64_t nextRecovery(PracticeServer& server) {
    auto& forces = worldOf(server);
    // With full stamina there is nothing to wait for, so no time is due until some is spent.
    bool isFull = forces.integer64("stamina") >= mostStamina(server);
    return isFull ? ServerTime::never : endOfPeriod(forces, "lastStaminaTime", recoveryOf(server).second);
}

void recover(PracticeServer& server) {
    auto& forces = worldOf(server);
    auto [amount, interval] = recoveryOf(server);
    // Several periods may have passed at once: 3 periods of 2 points on 97 give 103, which a
    // maximum of 100 cuts to 100.
    int64_t gained = takePeriods(forces, "lastStaminaTime", interval) * amount;
    forces.set("stamina", std::min(forces.integer64("stamina") + gained, mostStamina(server)));
}

void tellStamina(PracticeServer& server) {
    server.push("push.stamina.rollback", copyOf(worldOf(server), {"stamina", "lastStaminaTime"}));
}

bool takeStamina(PracticeServer& server, int64_t amount) {
    auto& forces = worldOf(server);
    if (forces.integer64("stamina") < amount) return false;
    // While stamina is full its clock has no meaning, so it starts when the first points are
    // spent. Otherwise the time spent at the maximum would count as recovery. This has to be asked
    // before the amount is taken off.
    if (forces.integer64("stamina") >= mostStamina(server)) forces.set("lastStaminaTime", ServerTime::now());
    addTo(forces, "stamina", -amount);
    tellStamina(server);
    return true;
}

/// Gives stamina back: as much as there would be if it had never been taken.
void returnStamina(PracticeServer& server, int64_t amount) {
    auto& forces = worldOf(server);
    int64_t present = forces.integer64("stamina"), most = mostStamina(server);
    // With a maximum of 100, 95 and 10 returned make 100. A stock of 120, already above the
    // maximum, stays at 120 and is not cut.
    forces.set("stamina", std::max(present, std::min(present + amount, most)));
    tellStamina(server);
}

bool isGoblin(int id) { return id > Monster::goblins && id < Monster::bosses; }

void accept(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    auto& server = march.server;
    int id = tile.integer("t1");
    int64_t price = typeOf(tile) == ActivityBoss ? server.settings().integer64("boss_decr") : rowFor(id)->integer64("usePower");
    // The day's limit is asked before stamina is taken, and the attack is counted after it has
    // been paid, so a refused march costs neither.
    if (isGoblin(id) && !mayAttackToday(server, "attm", reply)) return;
    if (!takeStamina(server, price)) return reply.refuse(Refusal::NoStamina);
    if (isGoblin(id)) addTo(server.kept("attacks"), "attm", 1);
    // Kept in the march because callOff and miss need the monster's row when they have no tile to
    // read it from.
    march->set("monsterId", id);
}

/// Gives back the stamina for a rally, and takes one against goblins from the day's attacks. The stamina for the boss is lost, as
/// the game has warned the player.
void callOff(March& leader) {
    int id = leader->integer("monsterId");
    if (leader.targetType() == ActivityBoss) return;
    returnStamina(leader.server, rowFor(id)->integer64("usePower"));
    // "tct" is when the rally was called. If that was before today, its attack was counted on an
    // earlier day, and taking one off now would give the player an extra attack.
    bool countsToday = isGoblin(id) && leader->integer64("tct") >= beginningOf(Span::Today);
    if (countsToday) addTo(leader.server.kept("attacks"), "attm", -1);
}

Dictionary* newReport(const March& march, int monsterId) {
    return recordOf({{"type", +MailType::MonsterFolder},
                     {"createTime", ServerTime::now()},
                     {"xy", march.targetIndex()},
                     {"def", recordOf({{"id", std::to_string(monsterId)}})}});
}

// Just writes the mail. March::act turns the march back after this.
void miss(March& march) {
    if (!march.isOwn()) return;
    auto* report = newReport(march, march->integer("monsterId"));
    report->set("stat", 1);
    sendMail(march.server, report);
}

int drawPrize(PracticeServer& server, int monsterId) {
    auto prizes = CCCommonUtils::split(rowFor(monsterId)->text("reward"), ",");
    return intOf(drawAnyOf(server, prizes));
}

/// Notes the highest level that the player has beaten; false when it is none higher than before. The alliances' monsters count
/// with the goblins, as they do in the game.
bool noteKill(PracticeServer& server, int monsterId) {
    auto& lord = lordRecordOf(server);
    int level = rowFor(monsterId)->integer("level");
    // Ids below the goblins have a record of their own; all from there on share the other. The
    // deed is told before the comparison, so a kill that beats no record counts as well.
    const char* best = monsterId < Monster::goblins ? "pveLevel" : "pvGblLevel";
    tellDeed(server, {Deed::MonsterBeaten, level});
    if (level <= lord.integer(best)) return false;
    lord.set(best, level);
    return true;
}

/// Reports the player's hunt to him and gives him his rewards. Returns these as the game applies them.
Array* settleHunt(const March& march, const Battle& battle, const Dictionary& monster) {
    // Needs a battle in which the player took part, since his attackers are read without a check;
    // arrive sees to that.
    auto& server = march.server;
    int id = monster.integer("t1");
    auto* report = newReport(march, id);
    update(*report, *battle.troopLists());
    report->set("reportUid", server.newId("report"));
    report->set("att", battle.ownAttackers()->totals());
    update(*report->dictionary("def"), *battle.defenders().front().totals());
    update(*report->dictionary("def"), *copyOf(monster, {"mmhp", "mchp"}));

    auto* rewards = Array::create();
    if (battle.isWon()) {
        int experience = experiencePerLevel * rowFor(id)->integer("level");
        rewards = grant(server, *listOf({rewardOf(Resource::Item, 1, drawPrize(server, id))}));
        // The report gets a copy now, because experience is added to the list further down. The
        // mail thus shows the prize here and the experience under "exp", while the returned list
        // has both.
        report->set("rateReward", rewards->clone());
        report->set("firstKill", int(noteKill(server, id)));
        report->dictionary("att")->set("exp", experience);
        for (auto& granted : *grant(server, *listOf({rewardOf(Resource::Experience, experience)}))) rewards->add(granted.get());
    }
    sendMail(server, report);
    return rewards;
}

/// Mails the player his prize for fighting the boss. An attacker's "kill" is his share of the life that it has lost.
void reportOnBoss(const March& march, const Battle& battle, const Dictionary& boss, double lifeLost) {
    auto& server = march.server;
    auto* detail = recordOf({{"xy", march.targetIndex()}, {"def", copyOf(boss, {"mmhp", "mchp"})}});
    int id = boss.integer("t1");
    update(*detail->dictionary("def"), *recordOf({{"id", id}, {"mLevel", rowFor(id)->integer("level")}}));
    double allKills = 0;
    // All kills must be summed before the first share can be worked out.
    for (auto& band : battle.attackers()) allKills += band.totals()->number("kill");
    for (auto& band : battle.attackers()) {
        auto* result = band.totals();
        // If the boss lost 5000 life and two bands have 300 and 100 kills, they are shown 3750 and
        // 1250. The minimum of 1 avoids a division by zero when nobody killed anything.
        result->set("kill", int64_t(lifeLost * result->number("kill") / std::max(allKills, 1.0)));
        auto* attacker = copyOf(*describeLord(server, band.march->owner()), {"uid", "name", "pic", "picVer"});
        update(*attacker, *recordOf({{"leader", int(band.march->uuid() == march.uuid())}, {"att", result}}));
        listAt(*detail, "attList").add(attacker);
    }
    battle.addToBulletin(AllianceFightInfo::Boss, boss.text("t1"));
    tellDeed(server, {Deed::BossAttacked});
    sendMail(server, recordOf({{"type", +MailType::WorldBoss},
                               {"createTime", ServerTime::now()},
                               {"rewardId", fmt::format("goods,{},{}", drawPrize(server, id), battle.isWon() ? 3 : 1)},
                               {"detail", detail}}));
}

/// Fights a monster, which is as strong as it is whole, and keeps its wounds.
void arrive(March& march, Dictionary& monster) {
    double life = monster.number("mchp");
    // A monster with 600 of 1000 life fights with 0.6 of the army in its row.
    Battle battle(march, monster,
                  armyOf(rowFor(monster.integer("t1"))->text("arm"), life / std::max(monster.number("mmhp"), 1.0)));
    // At odds of 0.25 a monster with 600 life keeps 450. It keeps at least 1 after a fight it has
    // not lost, so rounding can't leave a dead monster on the map.
    monster.set("mchp", battle.isWon() ? 0 : std::max(int(life * (1 - battle.odds())), 1));
    Realm realm(march.server);
    if (battle.isWon()) realm.remove(march.targetIndex());
    else realm.put(march.targetIndex(), monster);

    auto* news = copyOf(monster, {"mchp"});
    // The life lost is what it had before the battle less what has just been stored, so "mchp"
    // must be set by now.
    if (battle.ownAttackers() && typeOf(monster) == ActivityBoss)
        reportOnBoss(march, battle, monster, life - monster.number("mchp"));
    if (battle.ownAttackers() && typeOf(monster) == WildMonster) {
        news->set("rateReward", settleHunt(march, battle, monster));
        news->set("mId", monster.text("t1"));
    }
    battle.withdraw(news);
}

const Answers answers([](PracticeServer& server) {
    server.onDue(nextRecovery, recover);
    defineErrand(server, {WildMonster, ActivityBoss},
                 {.accept = accept, .arrive = arrive, .miss = miss, .callOff = callOff, .takesRallies = true});
});

}  // namespace
