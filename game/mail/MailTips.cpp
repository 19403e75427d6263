#include "game/mail/MailTips.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/mail/reading/MailReadingView.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/store/MailContents.h"
#include "game/models/GlobalData.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldCityType.h"

using namespace engine;

namespace {

/// A battle as the player has seen it.
struct BattleOutcome {
    bool attacked, won;
    KillsAndLosses figures;
};

MailTip tipOfPlace(const MailInfo& report, const BattleOutcome& outcome) {
    if (!outcome.won && !report.hasGeneralLists) return {report.oldName, textFor("105535")};
    auto caption = BattleReport::captionOfPlace(report, outcome.attacked, outcome.won);
    auto [kills, losses] = outcome.figures;
    return {caption.empty() ? report.title : caption,
            textFor("108554") + CC_CMDITOA(kills) + " " + textFor("105019") + CC_CMDITOA(losses) + " ..."};
}

MailTip tipOfTerritory(const MailInfo& report, const BattleOutcome& outcome) {
    auto caption = BattleReport::captionOfPlace(report, outcome.attacked, outcome.won);
    return {caption.empty() ? report.title : caption,
            textFor("115341", CC_CMDITOA(outcome.figures.kills), CC_CMDITOA(outcome.figures.losses))};
}

const char* resultKeyOf(const MailMonsterInfo& report) {
    switch (report.state) {
        case MailMonsterInfo::FirstKill: return "103758";
        case MailMonsterInfo::MonsterSurvived: return "105118";
        case MailMonsterInfo::Counted: return "103786";
        default: return "105117";
    }
}

}  // namespace

std::string textAboutPalace(std::string_view key, int point) {
    auto name = GlobalData::shared()->getZodiacSprByPos(point, "name");
    return name.empty() ? name : textFor(key, textFor(name));
}

MonsterFight MonsterFight::of(const MailMonsterInfo& report) {
    auto name = CCCommonUtils::getNameById(report.monsterId) + " " +
                levelText(CCCommonUtils::getPropById(report.monsterId, "level"));
    return {name, textFor(resultKeyOf(report))};
}

MonsterFight MonsterFight::newestIn(const MailInfo& mail) {
    auto* group = dynamic_cast<const MailMonsterCellInfo*>(&mail);
    return group && !group->folderList.empty() ? of(*group->folderList.front()) : MonsterFight{};
}

MailTip MailTip::ofMonsters(const MailInfo& group) {
    constexpr size_t gap = 4;
    auto [monster, result] = MonsterFight::newestIn(group);
    return monster.empty() ? MailTip{} : MailTip{textFor("105519"), monster + std::string(gap, ' ') + result};
}

MailTip MailTip::ofBattle(MailInfo& report) {
    if (!report.isReadContent) return {};  // its title tells who has fought, and its sender who has won
    BattleSide attacker(&report, BattleSide::Attacker), defender(&report, BattleSide::Defender);
    bool attacked = MailContents::isAttacker(report), attackerWon = report.winner == attacker.uid();
    BattleOutcome outcome{attacked, attackerWon == attacked,
                          report.hasGeneralLists ? MailContents::calculateKillandLoss(report) : KillsAndLosses{}};

    auto* ownPlace = report.battleType == BattleReport::ForPlace ? "108678" : "102187";
    report.title = attacked ? textFor("105547", textFor("102187"), defender.plainName())
                            : textFor("105547", attacker.plainName(), textFor(ownPlace));

    switch (report.battleType) {
        case BattleReport::ForPlace: return tipOfPlace(report, outcome);
        case BattleReport::AgainstMonsters: return {textFor("133053"), textFor(outcome.won ? "105579" : "105580")};
        case BattleReport::ForTerritory: return tipOfTerritory(report, outcome);
        default: return report.msReport == 1 ? MailTip{textFor("133053"), textFor("133083")} : MailTip{};
    }
}

std::string MailTip::ofScoutedPlace(const MailInfo& report) {
    switch (WorldCityType(report.pointType)) {
        case WorldCityType::Throne: return textFor("105708");
        case WorldCityType::Trebuchet: return textFor("105709");
        case WorldCityType::AllianceFortress: return textFor("115356");
        case WorldCityType::AllianceBanner: return textFor("115539");
        case WorldCityType::ZodiacBuilding: {
            int told = CCCommonUtils::castDict(report.detectContent)->integer("pointId");
            return textAboutPalace("S000188", report.pointId != 0 ? report.pointId : told);
        }
        default: return textFor("105527");
    }
}

MailTip MailTip::ofOccupation(const MailInfo& report) {
    int point = report.isReadContent ? report.contentPointId : report.pointId;
    switch (WorldCityType(report.pointType)) {
        case WorldCityType::Throne: return {textFor("105710"), textFor("105712")};
        case WorldCityType::Trebuchet: return {textFor("105711"), textFor("105713")};
        case WorldCityType::ZodiacBuilding: return {textAboutPalace("S000189", point), textAboutPalace("S000190", point)};
        default: break;
    }
    auto tile = reportedPoint(point, report.ckf);
    return {textFor(report.isTreasureMap ? "111504" : "105537"),
            textFor(report.isTreasureMap ? "111506" : "105538", "", CC_ITOA(int(tile.x)), CC_ITOA(int(tile.y)))};
}

void showMailTips(MailInfo& mail) {
    constexpr float heightRatio = 0.7f;
    auto [title, description] = mail.type == MailType::MonsterFolder ? MailTip::ofMonsters(mail) : MailTip::ofBattle(mail);
    if (title.empty() || description.empty()) return;
    logDebug("title:{},   description:{}", title, description);
    CCCommonUtils::flyHint("icon_suxing.png", title, description, 0, false, heightRatio, mail.uid);
}
