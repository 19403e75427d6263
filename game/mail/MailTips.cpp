/*
 * Words the headlines and short descriptions of reports, for banners and lists. A battle is first
 * turned to the player's side, as a `BattleOutcome`, and then worded by its battle type; monster
 * fights are worded from the first entry of their group. An empty `MailTip` stands for nothing to
 * tell, and `showMailTips` then shows no banner. `MailTip::ofBattle` also writes the new title
 * into the report, so it needs a mail it may change.
 */
#include "game/mail/MailTips.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/mail/reading/MailReadingView.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldCityType.h"

using namespace engine;

namespace {

/// A battle as the player has seen it.
struct BattleOutcome {
    // `won` is the player's own result and not the attacker's: a defence that held is a victory.
    bool attacked, won;
    KillsAndLosses figures;
};

MailTip tipOfPlace(const MailInfo& report, const BattleOutcome& outcome) {
    // A lost battle without lists of generals has no figures worth showing, so the sender's name
    // and a fixed sentence stand in their place. A victory without lists goes on with the default
    // figures.
    if (!outcome.won && !report.hasGeneralLists) return {report.oldName, textFor(Text::reportNobodyCameBack)};
    auto caption = BattleReport::captionOfPlace(report, outcome.attacked, outcome.won);
    auto [kills, losses] = outcome.figures;
    // The title is the fallback for a place without a caption. `ofBattle` has just rewritten it as
    // the two opponents.
    return {caption.empty() ? report.title : caption, textFor(Text::reportKilledBeforeNumber) + CC_CMDITOA(kills) + " " +
                                                          textFor(Text::reportLostBeforeNumber) + CC_CMDITOA(losses) + " ..."};
}

// Unlike `tipOfPlace`, this gives figures even for a defeat without lists.
MailTip tipOfTerritory(const MailInfo& report, const BattleOutcome& outcome) {
    auto caption = BattleReport::captionOfPlace(report, outcome.attacked, outcome.won);
    return {caption.empty() ? report.title : caption,
            textFor(Text::reportKilledAndLost, CC_CMDITOA(outcome.figures.kills), CC_CMDITOA(outcome.figures.losses))};
}

const char* resultKeyOf(const MailMonsterInfo& report) {
    switch (report.state) {
        case MailMonsterInfo::FirstKill: return Text::reportFirstVictory;
        case MailMonsterInfo::MonsterSurvived: return Text::reportDefeat;
        case MailMonsterInfo::Counted: return Text::reportNoFight;
        // Every state not named above counts as a victory, so a new state must be listed if it
        // means something else.
        default: return Text::reportVictory;
    }
}

}  // namespace

std::string textAboutPalace(std::string_view key, int point) {
    auto name = state().getZodiacSprByPos(point, "name");
    // An unknown palace yields an empty text and not a sentence with a gap. The name found is
    // itself a key and is translated before it goes into the sentence.
    return name.empty() ? name : textFor(key, textFor(name));
}

MonsterFight MonsterFight::of(const MailMonsterInfo& report) {
    // The blank between name and level keeps this from ever being empty, so an empty monster can
    // only mean that no fight was found.
    auto name = CCCommonUtils::getNameById(report.monsterId) + " " +
                levelText(CCCommonUtils::getPropById(report.monsterId, "level"));
    return {name, textFor(resultKeyOf(report))};
}

MonsterFight MonsterFight::newestIn(const MailInfo& mail) {
    auto* group = dynamic_cast<const MailMonsterCellInfo*>(&mail);
    // Takes the front of the list as the newest. A mail of another class or an empty group gives
    // an empty fight, which `ofMonsters` turns into an empty tip.
    return group && !group->folderList.empty() ? of(*group->folderList.front()) : MonsterFight{};
}

MailTip MailTip::ofMonsters(const MailInfo& group) {
    constexpr size_t gap = 4;
    auto [monster, result] = MonsterFight::newestIn(group);
    return monster.empty() ? MailTip{} : MailTip{textFor(Text::battleReports), monster + std::string(gap, ' ') + result};
}

MailTip MailTip::ofBattle(MailInfo& report) {
    if (!report.isReadContent) return {};  // its title tells who has fought, and its sender who has won
    BattleSide attacker(&report, BattleSide::Attacker), defender(&report, BattleSide::Defender);
    // Whoever the winner is, if he is not the attacker, the defender's side counts as having won.
    bool attacked = MailContents::isAttacker(report), attackerWon = report.winner == attacker.uid();
    // The comparison turns the result to the player's side: a defender whose attacker lost has
    // false == false and has won; an attacker who lost has false == true and has not.
    BattleOutcome outcome{attacked, attackerWon == attacked,
                          report.hasGeneralLists ? MailContents::calculateKillandLoss(report) : KillsAndLosses{}};

    auto* ownPlace = report.battleType == BattleReport::ForPlace ? Text::myCity : Text::reportYou;
    // The player is named by a fixed word, as the city or as himself, and only the opponent by
    // name. This must come before the switch, whose cases may fall back on the title.
    report.title = attacked ? textFor(Text::reportOpponents, textFor(Text::reportYou), defender.plainName())
                            : textFor(Text::reportOpponents, attacker.plainName(), textFor(ownPlace));

    switch (report.battleType) {
        case BattleReport::ForPlace: return tipOfPlace(report, outcome);
        case BattleReport::AgainstMonsters:
            return {textFor(Text::reportMonsterSiege),
                    textFor(outcome.won ? Text::reportDefenceHeld : Text::reportDefenceFallen)};
        case BattleReport::ForTerritory: return tipOfTerritory(report, outcome);
        default:
            // Other battle types are told only when `msReport` is 1, as the end of a siege; the
            // rest stay silent.
            return report.msReport == 1 ? MailTip{textFor(Text::reportMonsterSiege), textFor(Text::reportSiegeEnded)} : MailTip{};
    }
}

std::string MailTip::ofScoutedPlace(const MailInfo& report) {
    switch (WorldCityType(report.pointType)) {
        case WorldCityType::Throne: return textFor(Text::scoutFindingsThrone);
        case WorldCityType::Trebuchet: return textFor(Text::scoutFindingsTrebuchet);
        case WorldCityType::AllianceFortress: return textFor(Text::scoutFindingsFortress);
        case WorldCityType::AllianceBanner: return textFor(Text::scoutFindingsBanner);
        case WorldCityType::ZodiacBuilding: {
            int told = CCCommonUtils::castDict(report.detectContent)->integer("pointId");
            // The report's own point comes first, and the one in the scouts' findings serves only
            // when that is 0: with 0 and 512, the palace at 512 is named.
            return textAboutPalace(Text::scoutFindingsPalace, report.pointId != 0 ? report.pointId : told);
        }
        default: return textFor(Text::scoutFindings);
    }
}

MailTip MailTip::ofOccupation(const MailInfo& report) {
    // Once the contents have been read, the point comes from them and no longer from the mail's
    // head.
    int point = report.isReadContent ? report.contentPointId : report.pointId;
    switch (WorldCityType(report.pointType)) {
        case WorldCityType::Throne: return {textFor(Text::troopsTookThrone), textFor(Text::troopsHoldThrone)};
        case WorldCityType::Trebuchet: return {textFor(Text::troopsTookTrebuchet), textFor(Text::troopsHoldTrebuchet)};
        case WorldCityType::ZodiacBuilding:
            return {textAboutPalace(Text::troopsTookPalace, point), textAboutPalace(Text::troopsHoldPalace, point)};
        default: break;
    }
    // Reached only by ordinary ground: the special buildings have returned above and need no
    // coordinates.
    auto tile = reportedPoint(point, report.ckf);
    // Treasure maps share this path and differ only in their two texts. The coordinates are cut to
    // whole numbers.
    return {textFor(report.isTreasureMap ? Text::troopsFoundTreasure : Text::troopsTookGround),
            textFor(report.isTreasureMap ? Text::reportDiggingAt : Text::reportCampAt, "", CC_ITOA(int(tile.x)),
                    CC_ITOA(int(tile.y)))};
}

void showMailTips(MailInfo& mail) {
    constexpr float heightRatio = 0.7f;
    // Any type but `MonsterFolder` is treated as a battle, so callers should pass only reports of
    // fights.
    auto [title, description] = mail.type == MailType::MonsterFolder ? MailTip::ofMonsters(mail) : MailTip::ofBattle(mail);
    // Also stops a battle whose contents have not been read, for which `ofBattle` gives an empty
    // tip.
    if (title.empty() || description.empty()) return;
    logDebug("title:{},   description:{}", title, description);
    CCCommonUtils::flyHint("icon_suxing.png", title, description, 0, false, heightRatio, mail.uid);
}
