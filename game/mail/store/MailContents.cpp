/*
 * Lays the server's reply for a mail into the fields of its record, and works out from battle
 * reports which side was the player's. takeReadContent finds the stored mail, has loadContent fill
 * it and then posts the news; loadContent picks one helper by the mail's type. Conversations go on
 * to MailConversations, and worded mails to MailWording. Some helpers build texts from fields they
 * have just read, so their reads must come first. isAttacker settles the player's side both for
 * battle titles and for the count of kills and losses.
 */
#include "game/mail/store/MailContents.h"

#include "game/alliance/economy/AllianceLevelText.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/common/PlayerPictures.h"
#include "game/mail/News.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/MailWording.h"
#include "game/models/Fields.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/models/world/MonsterSearchResultInfo.h"
#include "game/texts/mail/Mail.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

/// Who has fought whom, as the player has seen it.
std::string opponentsIn(const MailInfo& report) {
    BattleSide attacker(report, BattleSide::Attacker), defender(report, BattleSide::Defender);
    // isAttacker also holds for the attacker's helpers, so a helper too reads of himself as "you"
    // against the defender. Otherwise the attacker is named first and the player's own place in
    // the report second.
    if (MailContents::isAttacker(report)) return textFor(Text::reportOpponents, textFor(Text::reportYou), defender.plainName());
    return textFor(Text::reportOpponents, attacker.plainName(), BattleReport::ownPlaceIn(report));
}

void refreshBattleContent(MailInfo& mail, const Dictionary* detail) {
    mail.readBattle(detail);
    readAll(detail, {{"pointId", mail.contentPointId}, {"defProtectActivate", mail.defProtectActivate}});
    readPresent(detail, {{"atkReport", mail.atkReport},
                         {"defReport", mail.defReport},
                         {"atkUser", mail.atkUser},
                         {"defUser", mail.defUser},
                         {"userKill", mail.userKill},
                         {"allKill", mail.allKill},
                         {"msReport", mail.msReport},
                         {"failTimes", mail.failTimes},
                         {"winPercent", mail.winPercent},
                         {"userScore", mail.userScore},
                         {"killRound", mail.killRound},
                         {"monsterLevel", mail.monsterLevel}});
    // Must follow the reads above, since opponentsIn works from the record and not from `detail`.
    // The two folder types that share this method don't get such a title.
    if (mail.type == MailType::Battle) mail.title = opponentsIn(mail);
}

void refreshOcupyContnet(MailInfo& mail, const Dictionary* detail) {
    mail.occupyArms = detail->as<Array>("arms");  // null without a list, which tells of no troops
    mail.occupyUser = detail->dictionary("user");
    readAll(detail, {{"pointId", mail.contentPointId}, {"isTreasureMap", mail.isTreasureMap}});
    readPresent(detail, {{"ckf", mail.ckf}, {"pointType", mail.pointType}});
}

void readAlliance(MailInfo& mail, const Dictionary* detail) {
    // Keys are matched letter by letter, so "learderName" has to stay spelled as the reply has it.
    readPresent(detail, {{"deal", mail.deal},
                         {"curMember", mail.curMember},
                         {"maxMember", mail.maxMember},
                         {"fightpower", mail.fightPower},
                         {"learderName", mail.leaderName},
                         {"alliancename", mail.allianceName},
                         {"iconAlliance", mail.allianceIcon},
                         {"allianceId", mail.allianceId},
                         {"allianceLang", mail.allianceLang}});
}

/// Words the mail of an alliance that has sent the player away, or would not have him.
void refreshRejectionContent(MailInfo& mail, const Dictionary* detail, const std::string& alliance) {
    // The part before the first "|" is a text key, worded with the alliance's name: "key|x" gives
    // the wording of "key", and "x" is not used. Contents without a "|" become the title as they
    // are.
    auto parts = CCCommonUtils::splitString(detail->text("contents"), "|");
    mail.title = parts.size() >= 2 ? textFor(parts[0], alliance) : detail->text("contents");
    readAlliance(mail, detail);
    readPresent(detail, {{"kickerName", mail.oldName}, {"kickerPic", mail.pic}, {"kickerPicVer", mail.picVer}});
    // Runs whether or not the reply brought a picture, so the one already in the record goes
    // through it too.
    mail.pic = CCCommonUtils::picOrStandard(mail.pic);
    // The name must have been read into oldName by now, because the text is worded with it.
    mail.showContent = textFor(detail->text("dialog"), mail.oldName);
}

void refreshAllianceInviteContnet(MailInfo& mail, const Dictionary* detail) {
    MailWording::word(mail, detail->text("contents"));
    readAlliance(mail, detail);
}

void refreshAllianceApplyContnet(MailInfo& mail, const Dictionary* detail) {
    MailWording::word(mail, detail->text("contents"));
    readPresent(detail, {{"deal", mail.deal},
                         {"allianceId", mail.allianceId},
                         {"applicantName", mail.applicantName},
                         {"applicantPic", mail.applicantPic},
                         {"applicantPower", mail.applicantPower},
                         {"applicantId", mail.applicantId}});
}

void refreshInviteTeleportContent(MailInfo& mail, const Dictionary* detail) {
    // "deal" goes to teleportDeal here, while alliance mails keep the same key in `deal`.
    readPresent(detail, {{"deal", mail.teleportDeal},
                         {"inviteeUid", mail.inviteeUid},
                         {"inviterUid", mail.inviterUid},
                         {"inviteeName", mail.inviteeName},
                         {"inviterName", mail.inviterName},
                         {"message", mail.inviteMessage},
                         {"targetPoint", mail.targetPoint},
                         {"picVer", mail.picVer}});
    // Without a "pic" in the reply the record keeps the picture it has.
    if (detail->has("pic")) mail.pic = CCCommonUtils::picOrStandard(detail->text("pic"));
}

void refreshExploreContnet(MailInfo& mail, const Dictionary* detail) {
    // Any result from 1 upwards is a victory: 1 and 2 are, 0 is not.
    mail.exploreWon = detail->integer("fightResult") >= 1;
    readPresent(detail, {{"point", mail.explorePoint}, {"exploredTime", mail.exploredTime}, {"reward", mail.exploreReward}});
    if (auto* trap = detail->as<Dictionary>("trap")) mail.exploreTrap = trap;
}

void refreshDiGongContnet(MailInfo& mail, const Dictionary* detail) {
    // An empty list leaves the record's earlier steps as they were.
    if (detail->array("explore")->empty()) return;
    // A new array for each reply, so that loading the same mail twice doesn't list its steps
    // twice.
    mail.palaceExplore = Array::create();
    for (auto* entry : recordsOf(detail->array("explore"))) {
        auto* step = MonsterSearchResultInfo::create();
        readPresent(entry, {{"t", step->type},
                            {"time", step->time},
                            {"fr", step->fr},
                            {"exp", step->exp},
                            {"itemId", step->itemId},
                            {"npcId", step->npcId},
                            {"fid", step->fid},
                            {"resType", step->resType},
                            {"resValue", step->resValue},
                            {"dead", step->dead}});
        mail.palaceExplore->add(step);
    }
}

void refreshDetectContent(MailInfo& mail, Dictionary* detail) {
    constexpr auto scoutsStopped = Text::scoutsWereStopped;
    // The whole reply stays with the mail instead of being copied field by field, which is why
    // `detail` is not const here.
    mail.detectContent = detail;
    readPresent(detail, {{"pointType", mail.pointType}});
    // The contents are compared with the text key itself, not with its wording, so the player's
    // language doesn't matter.
    if (detail->text("contents") != scoutsStopped) return;
    // Set after the reply's "pointType" has been read, which would otherwise overwrite this mark.
    mail.pointType = stoppedScouts;
    mail.oldName = mail.title = textFor(Text::scoutingFailed);
    mail.contents = mail.showContent = textFor(scoutsStopped);
}

void refreshGeneralTrainConten(MailInfo& mail, const Dictionary* detail) {
    // Both lists are replaced by one entry each, so the general at index 0 goes with the
    // experience at index 0.
    mail.trainGenerals = {make<GeneralInfo>(detail->dictionary("genneral"))};
    mail.trainExp = {detail->integer64("expAdd")};
}

void refreshWords(MailInfo& mail, const Dictionary* detail, const std::string& contents) {
    MailWording::word(mail, contents);
    readPresent(detail, {{"like", mail.like}});
}

void refreshWorldBossConten(MailInfo& mail, Dictionary* detail, const std::string& contents) {
    mail.bossContent = detail;
    mail.oldName = textFor(Text::bossReport);
    refreshWords(mail, detail, contents);
}

}  // namespace

// `contents` is used only for the world boss and in the default case; the other helpers take what
// they need from `detail`. A type without a case of its own is treated as a worded mail.
void MailContents::loadContent(MailInfo& mail, Dictionary* detail, const std::string& contents) {
    switch (mail.type) {
        case MailType::Conversation:
        case MailType::Conversation2: return MailConversations::refreshMailDialogContent(mail, detail);
        case MailType::Battle:
        case MailType::ResourceFolder:
        case MailType::MonsterFolder: return refreshBattleContent(mail, detail);
        case MailType::GeneralTraining: return refreshGeneralTrainConten(mail, detail);
        case MailType::ScoutReport: return refreshDetectContent(mail, detail);
        case MailType::Occupation: return refreshOcupyContnet(mail, detail);
        case MailType::PalaceExploration: return refreshDiGongContnet(mail, detail);
        case MailType::Exploration: return refreshExploreContnet(mail, detail);
        case MailType::AllianceInvitation: return refreshAllianceInviteContnet(mail, detail);
        case MailType::AllianceApplication: return refreshAllianceApplyContnet(mail, detail);
        case MailType::TeleportInvitation: return refreshInviteTeleportContent(mail, detail);
        case MailType::AllianceRemoval: return refreshRejectionContent(mail, detail, mail.alliance);
        // After a removal the alliance's name is already in the record; after a refusal it comes
        // with the reply.
        case MailType::AllianceRefusal: return refreshRejectionContent(mail, detail, detail->text("alliancename"));
        case MailType::ResourceHelpFolder: return;
        case MailType::WorldBoss: return refreshWorldBossConten(mail, detail, contents);
        default: return refreshWords(mail, detail, contents);
    }
}

void MailContents::takeReadContent(Dictionary* entry) {
    // Holds a reference, so that the record outlives the whole method even if the store lets go of
    // it meanwhile.
    CCSafeObject<MailInfo> mail = MailStore::findMail(entry->text("u"));
    if (!mail) return;
    // Set before loading, so that whatever the loading sets off already finds the mail marked.
    mail->isReadContent = true;
    loadContent(*mail, entry, entry->text("contents"));
    // Comes last, so that listeners who look the mail up by its uid find its contents in place.
    post(News::mailContentCame, TextValue::create(entry->text("u")));
}

void MailContents::refreshMailContent(const std::string& uid, const Dictionary* detail) {
    // Reads the detail as a battle whatever the mail's type is, and unlike takeReadContent neither
    // marks the mail as read nor posts news.
    if (auto* mail = MailStore::findMail(uid)) refreshBattleContent(*mail, detail);
}

bool MailContents::isAttacker(const MailInfo& report) {
    BattleSide attacker(report, BattleSide::Attacker);
    // Everyone else counts as being on the defender's side, and callers rely on that two-way
    // split.
    return attacker.isHelpedBy(player().uid) || attacker.uid() == player().uid;
}

KillsAndLosses MailContents::calculateKillandLoss(const MailInfo& report) {
    BattleSide own(report, isAttacker(report) ? BattleSide::Attacker : BattleSide::Defender);
    // An npcId on the leader of the player's side means that the figures are summed over
    // `defReport` instead of being taken from that side.
    bool isLedByBoss = !own.leader().text("npcId").empty();
    auto figures = isLedByBoss ? TroopFigures::sumOf(report.defReport) : own.figures();
    // The wounded count as losses too: 30 dead and 50 hurt make 80.
    return {figures.kills, figures.dead + figures.hurt};
}

std::string MailContents::getPointByOccupyIdx(int index) {
    auto tile = world().getPointIn(nativeKingdom(), index);
    // The coordinates are floating-point numbers, printed without decimals: x 512 and y 87 give
    // "512_87".
    return fmt::format("{:.0f}_{:.0f}", tile.x, tile.y);
}

std::string MailContents::getAllianceName(const std::string& rank) { return allianceTitle(integerOf(rank)); }

// Nothing in the game calls these.

void MailContents::refreshMailContent(const std::string& uid, const std::string& contents) {
    if (auto* mail = MailStore::findMail(uid)) MailWording::word(*mail, contents);
}
