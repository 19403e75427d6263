#include "game/mail/reports/BattleReport.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/lord/GeneralManager.h"
#include "game/mail/MailTips.h"
#include "game/models/GlobalData.h"
#include "game/world/WorldCityType.h"

using namespace engine;
using CCCommonUtils::getNameById;
using enum WorldCityType;

namespace {

/// A side that no lord leads.
struct Monster {
    const char *uid, *name, *nameKey, *picture;
};
constexpr Monster monsters[] = {{"MonsterUid", "Monster", "rp500097", "qishi_rukou.png"},
                                {"WelfareUid", "welfareMonster", "X000296", "town_fuli3.png"}};

const Monster* monsterOf(const Dictionary& leader) {
    for (auto& monster : monsters)
        if (leader.text("uid") == monster.uid || (leader.text("name") == monster.name && leader.text("alliance").empty()))
            return &monster;
    return nullptr;
}

/// The keys for an attacker who has won, one who has not, and the same for a defender.
using Captions = std::array<const char*, 4>;
constexpr Captions commonCaptions{"105578", "105582", "105579", "105580"};
const std::map<WorldCityType, Captions> warCaptions{{ZodiacBuilding, {"S000184", "S000185", "S000186", "S000187"}},
                                                    {Trebuchet, {"105704", "105705", "105706", "105707"}},
                                                    {Throne, {"105700", "105701", "105702", "105703"}}};
const std::map<WorldCityType, Captions> territoryCaptions{{AllianceFortress, {"115337", "115338", "115339", "115340"}},
                                                          {AllianceBanner, {"115540", "115541", "115542", "115543"}}};

using EffectValues = std::map<int64_t, double>;

EffectValues valuesOf(const Array* lists) {
    EffectValues values;
    for (size_t i = 0; lists && i < lists->size(); ++i)
        for (auto& [id, entry] : *lists->dictionary(i))
            if (double value = lists->dictionary(i)->number(id); value > 0) values[integerOf(id)] = std::floor(value);
    return values;
}

/// `effects` reads "1010|1011;…".
double sumOfEffects(const std::string& effects, const EffectValues& values) {
    double sum = 0;
    for (auto& piece : CCCommonUtils::splitString(effects, "|")) {
        auto id = piece.substr(0, piece.find(';'));
        if (id.find_first_not_of("0123456789") != id.npos) logDebug("effect is string, not integer!");
        else if (auto value = values.find(integerOf(id)); value != values.end()) sum += value->second;
    }
    return sum;
}

bool sortByUseOder(const BattleReportWarEffect& one, const BattleReportWarEffect& other) { return one.order > other.order; }

std::vector<BattleReportWarEffect> initBattleReportWarEffect(const EffectValues& values, bool isAttacker) {
    std::vector<BattleReportWarEffect> effects;
    for (auto& [id, attribute] : GeneralManager::getInstance()->attributes) {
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

TroopFigures TroopFigures::of(const Dictionary* line) {
    if (!line) return {};
    return {line->integer("kill"), line->integer("dead"), line->integer("hurt"), line->integer("num")};
}

TroopFigures TroopFigures::sumOf(const Array* lines) {
    TroopFigures sum;
    for (size_t i = 0; lines && i < lines->size(); ++i) {
        auto line = of(lines->dictionary(i));
        sum = {sum.kills + line.kills, sum.dead + line.dead, sum.hurt + line.hurt, sum.left + line.left};
    }
    return sum;
}

const Dictionary& BattleSide::leader() const {
    auto& leader = isAttacker() ? m_mail->atkUser : m_mail->defUser;
    return leader ? *leader : *Dictionary::create();
}

bool BattleSide::isHelpedBy(const std::string& uid) const {
    auto& uids = isAttacker() ? m_mail->atkHelper : m_mail->defHelper;
    for (size_t i = 0; uids && i < uids->size(); ++i)
        if (uids->text(i) == uid) return true;
    return false;
}

std::string BattleSide::name() const {
    return nameWithAlliance(monsterOf(leader()) ? "" : leader().text("alliance"), plainName());
}

std::string BattleSide::plainName() const {
    auto* monster = monsterOf(leader());
    return monster ? textFor(monster->nameKey) : leader().text("name");
}

std::string BattleSide::monsterPicture() const {
    auto* monster = monsterOf(leader());
    return monster ? monster->picture : "";
}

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
    : m_mail(mail), m_ownerUid(mail->isBattleContent ? mail->chatReportKey : GlobalData::shared()->playerInfo.uid) {}

bool BattleReport::isAttackerSide() const {
    return attacker().isHelpedBy(m_ownerUid) || attacker().uid() == m_ownerUid || isUntold();
}

BattleReport::Result BattleReport::getReportResult() const {
    auto& winner = m_mail->winner;
    if (winner.empty()) return Draw;
    return winner == m_ownerUid || winner == (isAttackerSide() ? attacker() : defender()).uid() ? Won : Lost;
}

std::string BattleReport::title() const {
    constexpr const char* keys[] = {"105117", "105549", "105118"};
    if (m_mail->isBattleContent) return textFor("115281");
    return textFor(isSiegeSummary() ? "133053" : keys[getReportResult()]);
}

std::string BattleReport::whoFoughtWhom() const { return textFor("105547", attackerName(), defenderName()); }

std::string BattleReport::attackerName() const {
    auto side = attacker();
    if (side.leader().flag("monster")) return side.monsterPicture().empty() ? getNameById(side.uid()) : side.name();
    if (side.isTeam()) return textFor("105595", side.name());
    return side.uid() == m_ownerUid ? textFor("102187") : side.name();
}

std::string BattleReport::defenderName() const {
    auto side = defender();
    if (auto boss = side.leader().text("npcId"); !boss.empty()) return getNameById(boss);
    if (side.isTeam()) return textFor("105595", side.name());
    if (side.uid() != m_ownerUid || m_mail->battleType == AgainstMonsters) return side.name();
    return textFor(m_mail->battleType == ForPlace ? "108678" : "102187");
}

BattleReport::Headline BattleReport::headline() const {
    bool isWon = getReportResult() == Won;
    auto pictureOr = [&](const char* ofVictory) { return isWon ? ofVictory : "Mail_gongcheng_Failure.png"; };
    auto siege = pictureOr("Mail_gongcheng_succeed.png");
    auto outcome = textFor(isWon ? "105117" : "105118");
    switch (m_mail->battleType) {
        case ForResources: return {pictureOr("Mail_caiji.png"), outcome};
        case Scouting: return {pictureOr("Mail_zhencha_succeed.png"), outcome};
        case AgainstMonsters: return {"Mail_monster.png", textFor("133053")};
        case ForTerritory: return {siege, placeCaption()};
        case ForPlace:
            return {warCaptions.contains(WorldCityType(m_mail->pointType)) ? "Mail_darksoil.png" : siege, placeCaption()};
        default: return isSiegeSummary() ? Headline{"Mail_monster.png", textFor("133083")} : Headline{siege, outcome};
    }
}

std::string BattleReport::placeCaption() const {
    auto result = getReportResult();
    bool isWon = result == Won || (result == Draw && !isAttackerSide());  // a draw leaves the place to its defender
    bool isOrdinaryPlace = m_mail->battleType == ForPlace && !warCaptions.contains(WorldCityType(m_mail->pointType));
    if (isOrdinaryPlace && isUntold() && !isWon) return textFor("105583");
    return captionOfPlace(*m_mail, isAttackerSide(), isWon);
}

std::string BattleReport::captionOfPlace(const MailInfo& report, bool isAttacker, bool isWon) {
    auto place = WorldCityType(report.pointType);
    size_t column = (isAttacker ? 0 : 2) + (isWon ? 0 : 1);
    if (report.battleType == ForTerritory)
        return territoryCaptions.contains(place) ? textFor(territoryCaptions.at(place)[column]) : "";
    if (!warCaptions.contains(place)) return textFor(commonCaptions[column]);
    auto* key = warCaptions.at(place)[column];
    return place == ZodiacBuilding ? textAboutPalace(key, report.pointId) : textFor(key);
}

std::string BattleReport::streakText() const {
    auto& streak = *m_mail->ckfWarInfo;
    if (getReportResult() != Won) return streak.integer("winNum") > 0 ? textFor("138120", streak.text("winNum")) : "";
    if (defender().uid() == m_mail->winner) return textFor("138154");
    return textFor("138119", streak.text("winNum"), streak.text("addScore"));
}

std::pair<std::string, std::string> BattleReport::shareLine() const {
    constexpr const char *ofAttack[] = {"115277", "115283", "115278"}, *ofDefence[] = {"115279", "115284", "115280"};
    auto result = getReportResult();
    bool hasDefended = result == Lost ? defender().isHelpedBy(m_ownerUid) || defender().uid() == m_ownerUid : !isAttackerSide();
    if (hasDefended) return {ofDefence[result], attacker().name()};
    return {ofAttack[result], defender().name()};
}

std::string BattleReport::getEffectDescByID(int id) {
    static const std::map<int, const char*> keys{
        {56, "113923"},   {1011, "113927"}, {1013, "113930"}, {1015, "113933"}, {1017, "113936"},
        {1031, "113928"}, {1033, "113931"}, {1035, "121068"}, {1037, "113937"}, {1041, "113929"},
        {1043, "113932"}, {1045, "113935"}, {1047, "113938"}, {1065, "130025"}, {1071, "130020"},
        {1152, "113948"}, {1153, "113949"}, {1207, "130026"}, {1220, "113946"}, {1230, "121052"},
        {1591, "113943"}, {1593, "113944"}, {1595, "113945"}, {1597, "113940"}, {101010, "130024"}};
    return keys.contains(id) ? textFor(keys.at(id)) : "";
}

int64_t sumOfKills(const Array* counts) {
    int64_t sum = 0;
    for (size_t i = 0; counts && i < counts->size(); ++i) sum += counts->integer(i);
    return sum;
}
