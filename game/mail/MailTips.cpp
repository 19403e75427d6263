#include "game/mail/MailTips.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/mail/reading/MailReadingView.h"
#include "game/mail/store/MailContents.h"
#include "game/models/GlobalData.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldCityType.h"

using namespace engine;

namespace {

namespace BattleType {
enum : int { ForPlace = 3, MonsterSiege = 6, ForTerritory = 7 };
}

/// The keys of a battle's titles.
struct Titles {
    const char *wonAttack, *wonDefence, *lostAttack, *lostDefence;
};

const std::map<WorldCityType, Titles> placeTitles = {
    {WorldCityType::ZodiacBuilding, {"S000184", "S000186", "S000185", "S000187"}},
    {WorldCityType::Trebuchet, {"105704", "105706", "105705", "105707"}},
    {WorldCityType::Throne, {"105700", "105702", "105701", "105703"}},
};
constexpr Titles cityTitles{"105578", "105579", "105582", "105580"};
const std::map<WorldCityType, Titles> territoryTitles = {
    {WorldCityType::AllianceFortress, {"115337", "115339", "115338", "115340"}},
    {WorldCityType::AllianceBanner, {"115540", "115542", "115541", "115543"}},
};

/// A battle as the player has seen it.
struct BattleOutcome {
    const char* among(const Titles& titles) const {
        return won ? (attacked ? titles.wonAttack : titles.wonDefence) : (attacked ? titles.lostAttack : titles.lostDefence);
    }

    bool attacked, won;
    KillsAndLosses figures;
};

std::string textOf(const Dictionary* side, const char* key) { return side ? side->text(key) : std::string(); }

std::string nameOf(const Dictionary* side) {
    auto uid = textOf(side, "uid");
    return uid == "MonsterUid" ? textFor("rp500097") : uid == "WelfareUid" ? textFor("X000296") : textOf(side, "name");
}

std::string titleOfPlace(const MailInfo& report, const BattleOutcome& outcome) {
    auto place = WorldCityType(report.pointType);
    auto* key = outcome.among(placeTitles.contains(place) ? placeTitles.at(place) : cityTitles);
    if (place != WorldCityType::ZodiacBuilding) return textFor(key);

    auto title = textAboutPalace(key, report.contentPointId);
    return title.empty() ? report.title : title;
}

MailTip tipOfPlace(const MailInfo& report, const BattleOutcome& outcome) {
    if (!outcome.won && !report.hasGeneralLists) return {report.oldName, textFor("105535")};
    auto [kills, losses] = outcome.figures;
    return {titleOfPlace(report, outcome),
            textFor("108554") + CC_CMDITOA(kills) + " " + textFor("105019") + CC_CMDITOA(losses) + " ..."};
}

MailTip tipOfTerritory(const MailInfo& report, const BattleOutcome& outcome) {
    auto titles = territoryTitles.find(WorldCityType(report.pointType));
    return {titles == territoryTitles.end() ? report.title : textFor(outcome.among(titles->second)),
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
    bool attacked = MailContents::isAttacker(report);
    bool attackerWon = report.winner == textOf(report.atkUser, "uid");
    BattleOutcome outcome{attacked, attackerWon == attacked,
                          report.hasGeneralLists ? MailContents::calculateKillandLoss(report) : KillsAndLosses{}};

    auto* defender = report.battleType == BattleType::ForPlace ? "108678" : "102187";
    report.title = attacked ? textFor("105547", textFor("102187"), nameOf(report.defUser))
                            : textFor("105547", nameOf(report.atkUser), textFor(defender));

    switch (report.battleType) {
        case BattleType::ForPlace: return tipOfPlace(report, outcome);
        case BattleType::MonsterSiege: return {textFor("133053"), textFor(outcome.won ? "105579" : "105580")};
        case BattleType::ForTerritory: return tipOfTerritory(report, outcome);
        default: return report.msReport == 1 ? MailTip{textFor("133053"), textFor("133083")} : MailTip{};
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
    constexpr float seconds = 3, heightRatio = 0.7f;
    auto [title, description] = mail.type == MailType::MonsterFolder ? MailTip::ofMonsters(mail) : MailTip::ofBattle(mail);
    if (title.empty() || description.empty()) return;
    logDebug("title:{},   description:{}", title, description);
    CCCommonUtils::flyHint("icon_suxing.png", title, description, seconds, 0, false, heightRatio, mail.uid);
}
