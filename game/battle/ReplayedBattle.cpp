/*
 * Brings two kinds of source, the result of a campaign fight and a mailed report, into one form:
 * merged troops, names, winner, loot and seed. `find` picks the source, and an overload of
 * `generateData` reads it. Both lead to `addTroops`, which merges the lines and adds up each
 * side's numbers. The winner has to be known before the beaten side is made to fall, and the names
 * before it is decided whether the viewer has won.
 */
#include "game/battle/ReplayedBattle.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/mail/reports/BattleReport.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/texts/army/Battle.h"

using namespace engine;

namespace {

// Null when the report is no folder, or when the folder has no fight of this uid.
const MailMonsterInfo* findFight(const MailInfo& report, const std::string& uid) {
    auto* folder = dynamic_cast<const MailMonsterCellInfo*>(&report);
    if (!folder) return nullptr;
    auto found = std::ranges::find_if(folder->folderList, [&](auto& fight) { return fight->uid == uid; });
    return found == folder->folderList.end() ? nullptr : found->get();
}

}  // namespace

// A name that was not set and one that is empty are treated alike.
std::string ReplayedBattle::Side::shownName() const { return name && !name->empty() ? *name : textFor(Text::namelessEnemy); }

std::optional<ReplayedBattle> ReplayedBattle::find(const std::string& reportUid) {
    ReplayedBattle battle;
    // A campaign result takes precedence: while one is held, `reportUid` is not looked at.
    if (roleConfig().pveResult) battle.generateData(*roleConfig().pveResult->getParams());
    else if (auto* report = roleConfig().findReport(reportUid)) battle.generateData(*report);
    else return std::nullopt;
    // Has to come last, as it needs both the winner and the fully merged troops.
    battle.letBeatenFall();
    return battle;
}

/// Lets the whole beaten side fall: in the show none of them stays on his feet.
void ReplayedBattle::letBeatenFall() {
    // Changes the troops only: one with 100 soldiers and 60 fallen now has 100 fallen, while its
    // side's `numTotal` and `lost` stay as reported.
    for (auto& troop : troops)
        if (troop.isAttacker != attackerWon) troop.fall = troop.total;
}

void ReplayedBattle::generateData(const Dictionary& result) {
    seed = unsigned(roleConfig().copyId);
    // Here 0 stands for victory, so the key must be present too: a result without it counts as a
    // defeat.
    isVictory = attackerWon = result.has("result") && result.integer("result") == 0;
    addTroops(result.array("atkReport"), true);
    addTroops(result.array("defReport"), false);
    attacker.name = player().name;
    defender.name = roleConfig().defenderName;
    // Only who has no name wears the enemy's colours: a defender with a name is a lord like the player.
    for (auto* side : {&attacker, &defender}) side->usesArtB = side->name->empty();
}

void ReplayedBattle::generateData(MailInfo& report) {
    seed = unsigned(report.createTime);
    if (report.type == MailType::MonsterFolder) return readMonsterFight(report);
    BattleReport sides(&report);
    // An empty winner is ruled out first, or it would match an attacker whose uid is empty.
    // Without a winner the defender counts as the victor.
    attackerWon = !report.winner.empty() && sides.attacker().uid() == report.winner;
    addArmies(report);
    if (report.atkReport) attacker.name = sides.attacker().plainName();
    if (report.defReport) defender.name = sides.defender().plainName();
    // Must follow the names and `attackerWon`, which it compares.
    isVictory = hasViewerWon(report);
    if (sides.isOfAnother()) winnerLine = sides.winnerLine();
    if (!isVictory) return;
    for (auto* gain : recordsOf(report.reward))
        loot.push_back({.type = gain->integer("t"), .id = gain->integer("id"), .amount = gain->integer64("v")});
}

void ReplayedBattle::readMonsterFight(const MailInfo& report) {
    auto* fight = findFight(report, roleConfig().memberUid);
    // Without the fight this is a defeat, and the armies are read from the report itself. Any
    // state except `MonsterSurvived` is a victory.
    isVictory = attackerWon = fight && fight->state != MailMonsterInfo::MonsterSurvived;
    if (fight) addArmies(*fight);
    else addArmies(report);
    attacker.name = player().name;
    defender.name = roleConfig().defenderName;
    // This also protects the loop below: a victory implies that `fight` is not null.
    if (!isVictory) return;
    for (auto& gains : {fight->rateReward, fight->monthReward})
        for (auto& gain : Reward::allPromised(gains)) loot.push_back(gain);
}

// A template because a whole report and a single fight in a folder have the same four army fields
// without being handled as one type. Reinforcements lie one level deeper: each army among them has
// its own "armyInfo" list.
template <class Report>
void ReplayedBattle::addArmies(const Report& report) {
    auto addSide = [this](const Array* main, const Array* reinforcements, bool isAttacker) {
        addTroops(main, isAttacker);
        for (auto* army : recordsOf(reinforcements)) addTroops(army->array("armyInfo"), isAttacker);
    };
    addSide(report.atkReport, report.atkHelpReport, true);
    addSide(report.defReport, report.defHelpReport, false);
}

void ReplayedBattle::addTroops(const Array* lines, bool isAttacker) {
    for (auto* line : recordsOf(lines)) {
        // Negative numbers count as 0, and the sums are made in 64 bits.
        auto countOf = [=](const char* key) { return int64_t(std::max(line->integer(key), 0)); };
        int armyId = line->integer("armId");
        auto troop = std::ranges::find_if(troops,
                                          [=](auto& known) { return known.armyId == armyId && known.isAttacker == isAttacker; });
        // Inserting may move the vector's contents, so the iterator is taken anew from `insert`.
        if (troop == troops.end()) troop = troops.insert(troop, {.armyId = armyId, .isAttacker = isAttacker});

        // The total is rebuilt from what is left and lost: 70 left, 10 dead and 20 hurt make 100,
        // of whom 30 fall. An ally's 50 unhurt soldiers of the same type raise this entry to 150.
        int64_t left = countOf("num"), lost = countOf("dead") + countOf("hurt");
        troop->total += left + lost;
        troop->fall += lost;
        troop->hurt += countOf("hurt");
        troop->kill += countOf("kill");
        auto& side = isAttacker ? attacker : defender;
        side.numTotal += left;
        side.lost += lost;
    }
}

// Looks for the viewer by name first, then by uid among those who fought or helped. The uid is
// that of `chatReportKey` if the mail has one, otherwise the player's.
bool ReplayedBattle::hasViewerWon(MailInfo& mail) const {
    if (attacker.name == player().name) return attackerWon;
    if (defender.name == player().name) return !attackerWon;
    BattleReport report(&mail);
    auto& viewer = mail.chatReportKey.empty() ? player().uid : mail.chatReportKey;
    // The comparison serves both sides: for a defender `isAttacker()` is false, which equals
    // `attackerWon` just when the attacker has lost.
    for (auto& side : {report.attacker(), report.defender()})
        if (side.uid() == viewer || side.isHelpedBy(viewer)) return side.isAttacker() == attackerWon;
    return mail.winner == viewer;
}
