/*
 * Chooses the titles, captions and pictures that sum up a report. A battle's caption is reached in
 * two ways: a MailInfo goes through seenBattleOf, which works out the player's side and result,
 * and a BattleReport goes through isGoodFor. Both ways end in captionOfPlace and its tables, so
 * the mailbox and the battle's page draw on the same wording. Monsters, occupations and scouting
 * have paths of their own. An empty text means that there is nothing to tell, and callers test for
 * it.
 */
#include "game/mail/reports/ReportWording.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/world/model/Palaces.h"
#include "game/world/model/WorldTiles.h"

using namespace engine;
using enum WorldCityType;

namespace {

// How a fight for a place or for territory has ended

/// The keys for an attacker who has won, one who has not, and the same for a defender.
using Captions = std::array<const char*, 4>;
constexpr Captions commonCaptions{Text::reportAttackSucceeded, Text::reportAttackFailed, Text::reportDefenceHeld,
                                  Text::reportDefenceFallen};
/// The captions of a battle from which nobody came back to tell of it.
constexpr Captions untoldCaptions{Text::reportAttackSucceeded, Text::reportArmyWipedOut, Text::reportDefenceHeld,
                                  Text::reportDefendersWipedOut};
// The keys of this table also decide what isPlaceOfWar answers, so a type added here changes the
// picture that BattleBanner::of picks as well.
const std::map<WorldCityType, Captions> warCaptions{
    {ZodiacBuilding, {Text::reportPalaceTaken, Text::reportPalaceAttackFailed, Text::reportPalaceHeld, Text::reportPalaceLost}},
    {Trebuchet,
     {Text::reportTrebuchetTaken, Text::reportTrebuchetAttackFailed, Text::reportTrebuchetHeld, Text::reportTrebuchetLost}},
    {Throne, {Text::reportThroneTaken, Text::reportThroneAttackFailed, Text::reportThroneHeld, Text::reportThroneLost}}};
// Used for battles of type ForTerritory alone. In a fight ForPlace a fortress or a banner gets the
// common captions.
const std::map<WorldCityType, Captions> territoryCaptions{
    {AllianceFortress,
     {Text::reportFortressGuardBeaten, Text::reportFortressAttackFailed, Text::reportFortressHeld,
      Text::reportFortressGuardLost}},
    {AllianceBanner,
     {Text::reportBannerGuardBeaten, Text::reportBannerAttackFailed, Text::reportBannerHeld, Text::reportBannerGuardLost}}};

bool isPlaceOfWar(const MailInfo& report) { return warCaptions.contains(WorldCityType(report.pointType)); }

/// A text with the name of the palace at a point; empty where none stands.
std::string textAboutPalace(std::string_view key, int point) {
    auto name = nameOfPalaceAt(point);
    // The empty name is handed back instead of a sentence with a hole in it, and captionOf can
    // tell from it that it needs another title.
    return name.empty() ? name : textFor(key, name);
}

/// How a fight for a place has ended; empty for a place without a caption.
std::string captionOfPlace(const MailInfo& report, bool isAttacker, bool isWon) {
    auto place = WorldCityType(report.pointType);
    // The column follows the order of Captions: a victorious attacker has 0, a beaten one 1, a
    // defender who held 2, and one who lost 2 + 1 = 3.
    size_t column = (isAttacker ? 0 : 2) + (isWon ? 0 : 1);
    if (report.battleType == BattleReport::ForTerritory)
        return territoryCaptions.contains(place) ? textFor(territoryCaptions.at(place)[column]) : "";
    // The two tables differ only in the columns of defeat, 1 and 3, so missing general lists
    // change nothing in the caption of a victory.
    if (!isPlaceOfWar(report)) return textFor((report.hasGeneralLists ? commonCaptions : untoldCaptions)[column]);
    // The test above has shown that the key is in the table, so at() cannot throw.
    auto* key = warCaptions.at(place)[column];
    return place == ZodiacBuilding ? textAboutPalace(key, report.pointId) : textFor(key);
}

/// Whether a battle for a place has ended well for the side that its report is for: a draw is the defender's.
bool isGoodFor(const BattleReport& battle) {
    auto result = battle.getReportResult();
    return result == BattleReport::Won || (result == BattleReport::Draw && !battle.isAttackerSide());
}

/// The caption above a battle's page.
std::string captionOfPlace(const BattleReport& battle) {
    // The table's captions speak from the view of one side, so a battle of others gets the line
    // about its winner instead.
    if (battle.isOfAnother()) return battle.winnerLine();
    auto& report = battle.mail();
    return captionOfPlace(report, battle.isAttackerSide(), isGoodFor(battle));
}

/// A battle as the player has seen it.
struct SeenBattle {
    bool attacked, won;
    KillsAndLosses figures;

    std::string captionOf(const MailInfo& report) const {
        auto caption = captionOfPlace(report, attacked, won);
        // The caption is empty for a palace without a name and for territory that has no captions;
        // the report's own title then stands in.
        return caption.empty() ? report.title : caption;
    }
};

SeenBattle seenBattleOf(const MailInfo& report) {
    bool attacked = MailContents::isAttacker(report);
    bool attackerWon = report.winner == BattleSide(report, BattleSide::Attacker).uid();
    // The player has won if both answers agree: he attacked and the attacker won, or he defended
    // and the attacker did not. Any winner other than the attacker's uid thus counts for the
    // defender. Without general lists the figures keep their defaults.
    return {attacked, attackerWon == attacked,
            report.hasGeneralLists ? MailContents::calculateKillandLoss(report) : KillsAndLosses{}};
}

ReportHeadline headlineOfPlace(const MailInfo& report, const SeenBattle& seen) {
    // Only a defeat without general lists ends here, with the old name as title. ofBattleInMailbox
    // relies on this and puts the caption back in its place.
    if (!seen.won && !report.hasGeneralLists) return {report.oldName, textFor(Text::reportNobodyCameBack)};
    auto [kills, losses] = seen.figures;
    return {seen.captionOf(report), textFor(Text::reportKilledBeforeNumber) + CC_CMDITOA(kills) + " " +
                                        textFor(Text::reportLostBeforeNumber) + CC_CMDITOA(losses)};
}

ReportHeadline headlineOf(const MailInfo& report, const SeenBattle& seen) {
    auto [kills, losses] = seen.figures;
    switch (report.battleType) {
        case BattleReport::ForPlace: return headlineOfPlace(report, seen);
        case BattleReport::AgainstMonsters:
            return {textFor(Text::reportMonsterSiege), textFor(seen.won ? Text::reportDefenceHeld : Text::reportDefenceFallen)};
        case BattleReport::ForTerritory:
            return {seen.captionOf(report), textFor(Text::reportKilledAndLost, CC_CMDITOA(kills), CC_CMDITOA(losses))};
        default:
            // Other types of battle have no headline, except that an msReport of 1 tells of the
            // end of a siege.
            if (report.msReport != 1) return {};
            return {textFor(Text::reportMonsterSiege), textFor(Text::reportSiegeEnded)};
    }
}

const char* resultKeyOf(const MailMonsterInfo& report) {
    switch (report.state) {
        case MailMonsterInfo::FirstKill: return Text::reportFirstVictory;
        case MailMonsterInfo::MonsterSurvived: return Text::reportDefeat;
        case MailMonsterInfo::Counted: return Text::reportNoFight;
        // Any state not listed reads as a victory, so a new state with another meaning needs a
        // case of its own.
        default: return Text::reportVictory;
    }
}

std::string titleOfFindings(const MailInfo& report) {
    switch (WorldCityType(report.pointType)) {
        case Throne: return textFor(Text::scoutFindingsThrone);
        case Trebuchet: return textFor(Text::scoutFindingsTrebuchet);
        case AllianceFortress: return textFor(Text::scoutFindingsFortress);
        case AllianceBanner: return textFor(Text::scoutFindingsBanner);
        case ZodiacBuilding: {
            // The point of the report itself goes first; a pointId of 0 counts as not given, and
            // the one told in the contents is used.
            int told = CCCommonUtils::castDict(report.detectContent)->integer("pointId");
            return textAboutPalace(Text::scoutFindingsPalace, report.pointId != 0 ? report.pointId : told);
        }
        default: return textFor(Text::scoutFindings);
    }
}

}  // namespace

ReportHeadline ReportHeadline::ofBattle(const MailInfo& report) {
    return report.isReadContent ? headlineOf(report, seenBattleOf(report)) : ReportHeadline{};
}

bool isLostBattle(const MailInfo& report) {
    bool hasWinner = isAmong(report.battleType,
                             {BattleReport::ForPlace, BattleReport::AgainstMonsters, BattleReport::ForTerritory});
    // The order matters: seenBattleOf is asked only after the contents have come and for types
    // that have a winner. Reports of other types are not counted as lost, however they ended.
    return report.isReadContent && hasWinner && !seenBattleOf(report).won;
}

ReportHeadline ReportHeadline::ofBattleInMailbox(const MailInfo& report) {
    auto headline = ofBattle(report);
    bool isUntold = report.isReadContent && report.battleType == BattleReport::ForPlace && !report.hasGeneralLists;
    // For a defeat this replaces the old name that headlineOfPlace has set. For a victory the
    // title was this caption already. The description stays as it was.
    if (isUntold) headline.title = seenBattleOf(report).captionOf(report);
    return headline;
}

ReportHeadline ReportHeadline::ofMonsters(const MailInfo& group) {
    constexpr size_t gap = 4;
    auto [monster, result] = MonsterFight::newestIn(group);
    // The name of a real fight contains at least the space that MonsterFight::of puts in. An empty
    // one therefore means a group without reports, or a mail that is no monsters' group.
    if (monster.empty()) return {};
    return {textFor(Text::battleReports), monster + std::string(gap, ' ') + result};
}

ReportHeadline ReportHeadline::ofOccupation(const MailInfo& report) {
    // Contents that have come bring a point of their own, which is used from then on.
    int index = report.isReadContent ? report.contentPointId : report.pointId;
    switch (WorldCityType(report.pointType)) {
        case Throne: return {textFor(Text::troopsTookThrone), textFor(Text::troopsHoldThrone)};
        case Trebuchet: return {textFor(Text::troopsTookTrebuchet), textFor(Text::troopsHoldTrebuchet)};
        case ZodiacBuilding:
            return {textAboutPalace(Text::troopsTookPalace, index), textAboutPalace(Text::troopsHoldPalace, index)};
        default: break;
    }
    auto [x, y] = ReportedPlace::of(report, index).point();
    // The text for the place has its first argument left empty; the coordinates are the second and
    // the third.
    return {textFor(report.isTreasureMap ? Text::troopsFoundTreasure : Text::troopsTookGround),
            textFor(report.isTreasureMap ? Text::reportDiggingAt : Text::reportCampAt, "", CC_ITOA(int(x)), CC_ITOA(int(y)))};
}

ReportHeadline ReportHeadline::ofScouting(const MailInfo& report) {
    auto* user = CCCommonUtils::castDict(report.detectContent)->dictionary("user");
    return {titleOfFindings(report), textFor(Text::reportScouted, scoutedHolder(*user, WorldCityType(report.pointType)))};
}

BattleBanner BattleBanner::of(const BattleReport& battle) {
    bool isWon = battle.getReportResult() == BattleReport::Won;
    auto pictureOr = [&](const char* ofVictory) { return isWon ? ofVictory : "Mail_gongcheng_Failure.png"; };
    // There are two measures of success. Gathering and scouting show their own picture only for a
    // clear victory, while the siege picture follows isGoodFor, so a defender's draw shows success
    // here and failure there.
    auto siege = isGoodFor(battle) ? "Mail_gongcheng_succeed.png" : "Mail_gongcheng_Failure.png";
    auto outcome = battle.isOfAnother() ? battle.winnerLine() : battle.outcome();
    switch (battle.mail().battleType) {
        case BattleReport::ForResources: return {pictureOr("Mail_caiji.png"), outcome};
        case BattleReport::Scouting: return {pictureOr("Mail_zhencha_succeed.png"), outcome};
        case BattleReport::AgainstMonsters: return {"Mail_monster.png", textFor(Text::reportMonsterSiege)};
        case BattleReport::ForTerritory: return {siege, captionOfPlace(battle)};
        case BattleReport::ForPlace: return {isPlaceOfWar(battle.mail()) ? "Mail_darksoil.png" : siege, captionOfPlace(battle)};
        default:
            // A siege's summary is looked for only among types without a case above; a type that
            // gets a case no longer reaches this test.
            if (battle.isSiegeSummary()) return {"Mail_monster.png", textFor(Text::reportSiegeEnded)};
            return {siege, outcome};
    }
}

MonsterFight MonsterFight::of(const MailMonsterInfo& report) {
    auto name = CCCommonUtils::getNameById(report.monsterId) + " " + levelText(rowFor(report.monsterId)->text("level"));
    return {name, textFor(resultKeyOf(report))};
}

MonsterFight MonsterFight::newestIn(const MailInfo& mail) {
    auto* group = dynamic_cast<const MailMonsterCellInfo*>(&mail);
    // For a mail of another class the cast gives null, and the result is an empty fight. The front
    // of the list is taken as the newest report.
    return group && !group->folderList.empty() ? of(*group->folderList.front()) : MonsterFight{};
}

std::string scoutedHolder(const Dictionary& user, WorldCityType place) {
    auto name = user.text("name");
    // The place lends its name only if nobody is named and noDef is 1. A fortress without a count
    // is called number 1; other places are named by type and point.
    if (name.empty() && user.integer("noDef") == 1)
        name = place == AllianceFortress ? textFor(Text::numberedFortress, user.has("count") ? user.text("count") : "1")
                                         : WorldTiles::getWorldNameByType(place, user.integer("pointId"));
    return nameWithAlliance(user.text("abbr"), name);
}
