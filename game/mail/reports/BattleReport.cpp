/*
 * Reads a battle out of a `MailInfo` and words it from the point of view of one owner: the player
 * or, for a report shared in the chat, whoever `chatReportKey` names. `BattleSide` reads the
 * leader, helpers and figures of the attacker or the defender. `BattleReport` finds out on which
 * side the owner stands and derives victory, draw or defeat from that; titles, the winner's line,
 * the streak and the share line build on these two answers. The owner is settled in the
 * constructor, while the results are worked out from the mail at each call.
 */
#include "game/mail/reports/BattleReport.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/lord/GeneralManager.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/events/Events.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Mail.h"

using namespace engine;
using CCCommonUtils::getNameById;

namespace {

/// A side that no lord leads.
struct Monster {
    // `uid` and `name` are compared with what the report holds; `nameKey` is the key of the text
    // that is shown instead.
    const char *uid, *name, *nameKey, *picture;
};
constexpr Monster monsters[] = {{"MonsterUid", "Monster", Text::unnamedMonster, "qishi_rukou.png"},
                                {"WelfareUid", "welfareMonster", Text::worldEventDragonHunt, "town_fuli3.png"}};

// Either the uid matches or the name does, the latter for a leader without an alliance. A lord of
// an alliance who bears such a name is therefore not taken for a monster by it. Null means that
// none of the table's monsters leads.
const Monster* monsterOf(const Dictionary& leader) {
    for (auto& monster : monsters)
        if (leader.text("uid") == monster.uid || (leader.text("name") == monster.name && leader.text("alliance").empty()))
            return &monster;
    return nullptr;
}

using EffectValues = std::map<int64_t, double>;

// Merges all records into one map from effect id to value. Values are rounded down, 12.7 to 12,
// and those that are not above zero are left out. If an id occurs in several records, the last one
// counts; they are not added up.
EffectValues valuesOf(const Array* lists) {
    EffectValues values;
    for (auto* list : recordsOf(lists))
        for (auto& [id, entry] : *list)
            if (double value = list->number(id); value > 0) values[integerOf(id)] = std::floor(value);
    return values;
}

/// `effects` reads "1010|1011;…".
double sumOfEffects(const std::string& effects, const EffectValues& values) {
    double sum = 0;
    for (auto& piece : CCCommonUtils::splitString(effects, "|")) {
        auto id = piece.substr(0, piece.find(';'));
        if (id.find_first_not_of("0123456789") != id.npos) logDebug("effect is string, not integer!");
        else if (auto* value = findIn(values, integerOf(id))) sum += *value;
    }
    return sum;
}

// The higher order comes first. As the sort is stable, effects of equal order stay in the sequence
// in which `attributes` lists them.
bool sortByUseOder(const BattleReportWarEffect& one, const BattleReportWarEffect& other) { return one.order > other.order; }

std::vector<BattleReportWarEffect> initBattleReportWarEffect(const EffectValues& values, bool isAttacker) {
    std::vector<BattleReportWarEffect> effects;
    for (auto& [id, attribute] : generals().attributes) {
        // An attribute has to be meant for mails and for this side; one that is marked for both
        // attack and defence appears on either.
        if (!attribute.showInMail || !(isAttacker ? attribute.isAttack : attribute.isDefend)) continue;
        double sum = sumOfEffects(attribute.effect, values);
        if (sum <= 0) continue;
        if (auto name = textFor(attribute.name); name.empty()) logDebug("effect name is empty!");
        else effects.push_back({name, float(sum), attribute.show != 0, attribute.mailOrder});
    }
    std::ranges::stable_sort(effects, sortByUseOder);
    return effects;
}

}  // namespace

// Without a line all figures are zero, so a report that lacks its totals can still be shown.
TroopFigures TroopFigures::of(const Dictionary* line) {
    if (!line) return {};
    return {line->integer64("kill"), line->integer64("dead"), line->integer64("hurt"), line->integer64("num")};
}

TroopFigures TroopFigures::sumOf(const Array* lines) {
    TroopFigures sum;
    for (auto* record : recordsOf(lines)) {
        auto line = of(record);
        sum = {sum.kills + line.kills, sum.dead + line.dead, sum.hurt + line.hurt, sum.left + line.left};
    }
    return sum;
}

// A side without a leader reads as an empty dictionary, which spares the callers a check for null.
const Dictionary& BattleSide::leader() const {
    auto& leader = isAttacker() ? m_mail->atkUser : m_mail->defUser;
    return leader ? *leader : *Dictionary::create();
}

bool BattleSide::isHelpedBy(const std::string& uid) const {
    auto& uids = isAttacker() ? m_mail->atkHelper : m_mail->defHelper;
    // A missing list is tested in the loop's condition and means that nobody helped.
    for (size_t i = 0; uids && i < uids->size(); ++i)
        if (uids->text(i) == uid) return true;
    return false;
}

std::string BattleSide::name() const {
    return nameWithAlliance(monsterOf(leader()) ? "" : leader().text("alliance"), plainName());
}

// The order of the cases matters. The table's monsters come first; then a leader flagged as a
// monster, whose uid serves as the id of its name; then one with an `npcId`. What remains is a
// lord with a name of his own.
std::string BattleSide::plainName() const {
    auto& leader = this->leader();
    if (auto* monster = monsterOf(leader)) return textFor(monster->nameKey);
    if (leader.flag("monster")) return getNameById(uid());
    auto boss = leader.text("npcId");
    return boss.empty() ? leader.text("name") : getNameById(boss);
}

std::string BattleSide::monsterPicture() const {
    auto* monster = monsterOf(leader());
    return monster ? monster->picture : "";
}

// The army's total does not hold all kills: those of the generals are added, and for the defender
// those of towers and forts. With 100 in the total, 20 by generals, 5 by towers and 3 by forts, a
// defender has 128. The dead, hurt and left stay as the total gives them.
TroopFigures BattleSide::figures() const {
    auto figures = TroopFigures::of(isAttacker() ? m_mail->atkArmyTotal : m_mail->defArmyTotal);
    figures.kills += sumOfKills(generalKills());
    if (!isAttacker())
        figures.kills += TroopFigures::sumOf(m_mail->defTowerKill).kills + TroopFigures::sumOf(m_mail->defFortLost).kills;
    return figures;
}

std::vector<BattleReportWarEffect> BattleSide::generateWarEff() const {
    return initBattleReportWarEffect(valuesOf(isAttacker() ? m_mail->atkWarEffect : m_mail->dfWarEffect), isAttacker());
}

BattleReport::BattleReport(MailInfo* mail)
    : m_mail(mail), m_ownerUid(mail->isBattleContent ? mail->chatReportKey : player().uid) {}

// An empty owner, as in a shared report without a key, does not count as somebody else.
bool BattleReport::isOfAnother() const { return !m_ownerUid.empty() && m_ownerUid != player().uid; }

// Helpers stand on the side they help. A report for which `isUntold` holds is told from the
// attacker's side.
bool BattleReport::isAttackerSide() const {
    return attacker().isHelpedBy(m_ownerUid) || attacker().uid() == m_ownerUid || isUntold();
}

BattleReport::Result BattleReport::getReportResult() const {
    auto& winner = m_mail->winner;
    if (winner.empty()) return Draw;
    // `winner` may name the owner or the leader of his side, so a helper has won when his leader
    // is the winner.
    return winner == m_ownerUid || winner == (isAttackerSide() ? attacker() : defender()).uid() ? Won : Lost;
}

std::string BattleReport::title() const {
    if (m_mail->isBattleContent) return textFor(Text::sharedReport);
    return isSiegeSummary() ? textFor(Text::reportMonsterSiege) : outcome();
}

std::string BattleReport::outcome() const {
    // Indexed by `Result`, so the order must follow that enum; the two lists in `shareLine` depend
    // on it as well.
    constexpr const char* keys[] = {Text::reportVictory, Text::reportDraw, Text::reportDefeat};
    return textFor(keys[getReportResult()]);
}

std::string BattleReport::whoFoughtWhom() const { return textFor(Text::reportOpponents, attackerName(), defenderName()); }

std::string BattleReport::attackerName() const {
    auto side = attacker();
    // The monster flag is asked before the team, so a group of monsters keeps its plain name.
    if (side.leader().flag("monster")) return side.plainName();
    if (side.isTeam()) return textFor(Text::battleTeamOf, side.name());
    // Compared with the player, not with the report's owner: in a report that somebody else has
    // shared, that person appears by name.
    return side.uid() == player().uid ? textFor(Text::reportYou) : side.name();
}

std::string BattleReport::defenderName() const {
    auto side = defender();
    if (side.isTeam()) return textFor(Text::battleTeamOf, side.name());
    // Against monsters the player is shown by name even when he defends; in other battles the
    // place he defended stands for him.
    if (side.uid() != player().uid || m_mail->battleType == AgainstMonsters) return side.name();
    return ownPlaceIn(*m_mail);
}

std::string BattleReport::winnerLine() const {
    auto result = getReportResult();
    if (result == Draw) return textFor(Text::reportDraw);
    // The attacker has won if the owner attacked and won, or if he defended and lost: then both
    // comparisons are false and therefore equal.
    bool hasAttackerWon = (result == Won) == isAttackerSide();
    auto winner = hasAttackerWon ? attacker() : defender();
    if (winner.uid() == player().uid) return textFor(Text::battleWinner, textFor(Text::reportYou));
    return textFor(Text::battleWinner, hasAttackerWon ? attackerName() : defenderName());
}

std::string BattleReport::ownPlaceIn(const MailInfo& report) {
    // `pointType` is read for battles over a place alone. Any other battle counts as an occupied
    // tile, which leads to the default "you".
    auto place = report.battleType == ForPlace ? WorldCityType(report.pointType) : WorldCityType::OccupiedTile;
    switch (place) {
        case WorldCityType::Ground:  // an older report tells of no place
        case WorldCityType::PlayerCity: return textFor(Text::myCity);
        case WorldCityType::Village: return textFor(Text::myVillage);
        default: return textFor(Text::reportYou);
    }
}

std::string BattleReport::streakText() const {
    // Needs a report with `ckfWarInfo`, as it is dereferenced at once.
    auto& streak = *m_mail->ckfWarInfo;
    if (getReportResult() != Won) return streak.integer("winNum") > 0 ? textFor(Text::streakHasEnded, streak.text("winNum")) : "";
    // Asked after the defeat or draw has been dealt with: here the owner's side has won, and a
    // victory that went to the defender brings the text without points.
    if (defender().uid() == m_mail->winner) return textFor(Text::streakNotByDefence);
    return textFor(Text::streakExtraPoints, streak.text("winNum"), streak.text("addScore"));
}

// Adds up the dead among the player's own troops, both as the leader of his side and in each
// helper's entry that bears his name. If he helps with entries of 30 and 12 dead, the result is
// 42. The report of another gives 0.
int64_t BattleReport::ownDead() const {
    if (isOfAnother()) return 0;
    auto side = isAttackerSide() ? attacker() : defender();
    bool isWatch = !side.isAttacker() && m_mail->pointType == int(WorldCityType::Village);  // a village's own men need no bed
    int64_t dead = side.uid() == player().uid && !isWatch ? TroopFigures::sumOf(side.troops()).dead : 0;
    for (auto* helper : recordsOf(side.helpers()))
        if (helper->text("name") == player().name) dead += TroopFigures::sumOf(helper->array("armyInfo")).dead;
    return dead;
}

// Returns the key of a text and the name of the opposing side. For a victory or draw
// `isAttackerSide` decides the role; for a defeat the defender's side is asked directly, because
// `!isAttackerSide()` would also hold for an owner who is found nowhere.
std::pair<std::string, std::string> BattleReport::shareLine() const {
    constexpr const char *ofAttack[] = {Text::sharedAttackWon, Text::sharedAttackDrawn, Text::sharedAttackLost},
                         *ofDefence[] = {Text::sharedDefenceWon, Text::sharedDefenceDrawn, Text::sharedDefenceLost};
    auto result = getReportResult();
    // A loser who is named on neither side counts as the attacker.
    bool hasDefended = result == Lost ? defender().isHelpedBy(m_ownerUid) || defender().uid() == m_ownerUid : !isAttackerSide();
    if (hasDefended) return {ofDefence[result], attacker().name()};
    return {ofAttack[result], defender().name()};
}

int64_t sumOfKills(const Array* counts) {
    int64_t sum = 0;
    // A missing list adds up to zero, as `figures` may ask for generals' kills that the report
    // does not have.
    for (size_t i = 0; counts && i < counts->size(); ++i) sum += counts->integer64(i);
    return sum;
}

// Nothing in the game calls these.

std::string BattleReport::getEffectDescByID(int id) {
    // Built at the first call and kept for later ones. An id that is not listed, such as 1012,
    // gives an empty text; `contains` is asked first because `at` would throw.
    static const std::map<int, const char*> keys{
        {56, Text::warMarchSize},           {1011, Text::warInfantryAttack},    {1013, Text::warCavalryAttack},
        {1015, Text::warArcherAttack},      {1017, Text::warSiegeEngineAttack}, {1031, Text::warInfantryDefence},
        {1033, Text::warCavalryDefence},    {1035, Text::warArcherDefence},     {1037, Text::warSiegeEngineDefence},
        {1041, Text::warInfantryHealth},    {1043, Text::warCavalryHealth},     {1045, Text::warArcherHealth},
        {1047, Text::warSiegeEngineHealth}, {1065, Text::warDamageDealt},       {1071, Text::warDamageReduction},
        {1152, Text::warSiegeAttack},       {1153, Text::warSiegeDefence},      {1207, Text::warTowerAttack},
        {1220, Text::warTrapAttack},        {1230, Text::warTrapDefence},       {1591, Text::warInfantryDamage},
        {1593, Text::warCavalryDamage},     {1595, Text::warArcherDamage},      {1597, Text::warSiegeEngineDamage},
        {101010, Text::warRallyAttack}};
    return keys.contains(id) ? textFor(keys.at(id)) : "";
}
