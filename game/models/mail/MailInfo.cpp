/*
 * Turns a mail record into what the mail list shows: sender name, title, text, box and number
 * unread. parse works in steps that build on each other: raw fields, wording by type, text keys,
 * messages, alliance mails. The steps share oldName, title and contents, and a later one may
 * replace what an earlier one wrote. The last step drops the details of a report, which
 * parseBattleMail fills from a record of its own, so that one has to run after parse.
 */
#include "game/models/mail/MailInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/common/PlayerPictures.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/Fields.h"
#include "game/models/items/MergeRecords.h"
#include "game/models/lord/Generals.h"
#include "game/models/mail/ChatInfo.h"
#include "game/models/State.h"
#include "game/models/world/WorldCityType.h"
#include "game/texts/mail/Mail.h"
#include "game/world/WorldController.h"

using namespace engine;

// The order matters. describe words a mail by its type and may set itemIdFlag to 0, so the flag is
// tested only afterwards. describeAllianceMail follows readMessages, which in the personal and
// moderator boxes would put contents in place of its title.
void MailInfo::parse(const Dictionary* data) {
    readLine(data);
    describe(data);
    if (itemIdFlag == 1) translate(data);
    // Stands after translate, which may take oldName from fromName.
    if (type == MailType::Notice) oldName = textFor(Text::senderRoyalCourt);
    readMessages(data);
    describeAllianceMail(data);
    forgetContent();
}

int MailInfo::unreadCount() const {
    if (type == MailType::ChatRoom) return unread;  // only a few of its lines are held, and none are counted
    // With 5 unread of 3 in all, a mail with entries counts 3. A mail without entries counts 1
    // while its status is 0, otherwise 0.
    return hasEntries() ? std::min(unread, totalNum) : status == 0;
}

void MailInfo::readLine(const Dictionary* data) {
    readAll(data, {{"pic", pic},
                   {"picVer", picVer},
                   {"share", share},
                   {"type", type},
                   {"uid", uid},
                   {"createTime", seconds(createTime)},
                   {"rewardId", rewardId},
                   {"status", status},
                   {"oldName", oldName},
                   {"fromName", fromName},
                   {"modLanguage", modLanguage},
                   {"fromUser", fromUid},
                   {"reply", reply},
                   {"alliance", alliance},
                   {"version", version},
                   {"rewardStatus", rewardStatus},
                   {"battleType", battleType},
                   {"title", title},
                   {"itemIdFlag", itemIdFlag},
                   {"unread", unread},
                   {"totalNum", totalNum},
                   {"userKill", userKill},
                   {"allKill", allKill},
                   {"msReport", msReport},
                   {"failTimes", failTimes},
                   {"winPercent", winPercent},
                   {"killRound", killRound},
                   {"userScore", userScore},
                   {"monsterLevel", monsterLevel},
                   {"like", like},
                   {"save", save},
                   {"ckf", ckf}});
    // "fromUid" goes into the same field as "fromUser" above and wins where both are sent.
    readPresent(data, {{"pointId", pointId}, {"fromUid", fromUid}, {"donate", donate}, {"contents", contents}});
    attArmy = data->array("attArmy");
    defArmy = data->array("defArmy");

    // Needs the type read above, and decides in readMessages whether messages are kept.
    tabType = MailTab::of(type, player().gmFlag);
    if (oldName.empty()) oldName = fromName;
    showContent.clear();
    isMarked = false;
}

void MailInfo::describe(const Dictionary* data) {
    if (type <= MailType::Conversation) return;
    // The cases judge by the text as sent, because contents may still hold words from an earlier
    // reading.
    auto sent = data->text("contents");
    switch (type) {
        case MailType::Conversation2:
        case MailType::Moderator:
        case MailType::Moderator2:
        case MailType::ChatRoom:
        case MailType::Gift: break;
        case MailType::Battle:
            if (data->has("contents")) describeBattle(data->dictionary("contents"));
            break;
        case MailType::ResourceFolder: describeGathering(); break;
        case MailType::Scout: describeScouting(sent); break;
        case MailType::ScoutReport: describeStoppableScouting(sent); break;
        case MailType::Occupation: describeOccupation(); break;
        case MailType::PalaceExploration:
        case MailType::Exploration: title = textFor(Text::explorationTitle); break;
        case MailType::MonsterFolder: oldName = textFor(Text::monsterReports); break;
        case MailType::ResourceHelpFolder: oldName = textFor(Text::helpFromAllies); break;
        case MailType::FormattedNotice: describeNotice(sent); break;
        // System gets a title of its own, then shares the sender name of the types not listed
        // here.
        case MailType::System: title = textFor(Text::kingdomNews); [[fallthrough]];
        default: oldName = textFor(Text::senderKingdom);
    }
}

// At most one side is reworded. For a player called Ana, Ana against Bo gets the word for "you" as
// attacker and keeps Bo; Bo against Ana keeps Bo and gets "my city" as defender.
void MailInfo::describeBattle(const Dictionary* battle) {
    auto npc = battle->text("npcId"), attacker = battle->text("atkName");
    auto defender = npc.empty() ? battle->text("defName") : CCCommonUtils::getNameById(npc);
    // Between two other names the player has helped an ally, or fought while he was called otherwise.
    if (attacker == player().name) attacker = textFor(Text::reportYou);
    else if (defender == player().name || defender.empty()) defender = textFor(Text::myCity);
    title = textFor(Text::reportOpponents, attacker, defender);

    // A result that is neither victory nor defeat reads as a draw.
    int outcome = battle->integer("win");
    oldName = textFor(outcome == BattleOutcome::Victory  ? Text::reportVictory
                      : outcome == BattleOutcome::Defeat ? Text::reportDefeat
                                                         : Text::reportDraw);
    contents = textFor(Text::reportOutcome, oldName);
}

void MailInfo::describeScouting(const std::string& sent) {
    if (itemIdFlag == 1) {
        constexpr size_t keySize = 6;  // two text keys stand in a row
        // "123456105554" passes, since "105554" is left after six characters. "123456" is too
        // short and returns with title and contents untouched, so that translate looks them up.
        if (sent.size() <= keySize || sent.substr(keySize) != "105554") return;
        oldName = textFor(Text::cityWasScouted);
        title = textFor(sent);
        if (title.empty()) title = oldName;
        return;
    }
    oldName = textFor(Text::scoutReport);
    // The title arrives as the number of a WorldCityType and has to be read before words replace
    // it.
    switch (WorldCityType(integerOf(title))) {
        case WorldCityType::PlayerCity: title = textFor(Text::cityWasScouted); break;
        case WorldCityType::AllianceBanner: title = textFor(Text::bannerWasScouted); break;
        case WorldCityType::ZodiacBuilding: title = textFor(Text::palaceWasScouted); break;
        default: title = textFor(Text::troopsWereScouted);
    }
}

void MailInfo::describeStoppableScouting(const std::string& sent) {
    oldName = textFor(Text::scoutReport);
    if (sent == Text::scoutsWereStopped) {
        // Marks the mail as one of stopped scouts; the place plays no part in its wording.
        pointType = stoppedScouts;
        title = textFor(Text::scoutingFailed);
        contents = textFor(sent);
        return;
    }
    switch (WorldCityType(pointType)) {
        case WorldCityType::Throne: contents = textFor(Text::scoutFindingsThrone); break;
        case WorldCityType::Trebuchet: contents = textFor(Text::scoutFindingsTrebuchet); break;
        default: contents = textFor(Text::scoutFindings);
    }
}

void MailInfo::describeOccupation() {
    oldName = textFor(Text::fieldReport);
    switch (WorldCityType(pointType)) {
        case WorldCityType::Throne: title = textFor(Text::troopsTookThrone); break;
        case WorldCityType::Trebuchet: title = textFor(Text::troopsTookTrebuchet); break;
        default:
            title = textFor(isTreasureMap ? Text::troopsFoundTreasure : Text::troopsTookGround);
            if (isTreasureMap) oldName = title;
    }
}

void MailInfo::describeGathering() {
    oldName = textFor(Text::gatheringReports);
    // The title arrives as level and resource: "3,2" is level 3 of resource 2. An empty one is
    // read as "1,1", and one that cannot be split gives 0 for both.
    auto [level, resource] = fieldsIn<int, int>(title.empty() ? "1,1" : title, ",", rows::OrMore).value_or(std::tuple(0, 0));
    title = levelText(level) + " " + CCCommonUtils::getResourceProductByType(resource);
    contents = textFor(Text::troopsBackFrom, title);
}

void MailInfo::describeNotice(const std::string& sent) {
    oldName = textFor(Text::senderKingdom);
    // Keeps parse from calling translate. It is set before the parts are counted, so it holds for
    // a text with too few of them too.
    itemIdFlag = 0;
    auto parts = CCCommonUtils::split(sent, "|");  // text key, name, alliance, and two more for the text
    // With fewer than five parts only the sender name is set. "k|Ana|ABC|x|y" looks up the text k
    // with Ana's name and alliance, x and y.
    if (parts.size() < 5) return;
    auto name = nameWithAlliance(parts[2], parts[1]);
    title = textFor(Text::newsFromPlayer, name);
    contents = showContent = textFor(parts[0], name, parts[3], parts[4]);
}

void MailInfo::translate(const Dictionary* data) {
    // What has been worded since, or by an earlier reading, is no text key any more.
    if (title == data->text("title")) title = textFor(title);
    if (contents == data->text("contents")) contents = textFor(contents);
    // The sender name may be a text key as well; without a text for it, oldName stays.
    if (auto name = textFor(fromName); !name.empty()) oldName = name;
}

void MailInfo::readMessages(const Dictionary* data) {
    // Only these two boxes hold conversations. A mail of another box gives up its messages.
    if (tabType != MailTab::Personal && tabType != MailTab::Moderator) {
        dialogs.clear();
        return;
    }
    // Runs after translate, so contents is already worded. The title serves as a preview: the last
    // message that mergeRecords returns, or contents if it returns none.
    title = showContent = contents;
    auto listed = mergeRecords(dialogs, data->array("chats"));
    if (!listed.empty()) title = listed.back()->contents;
}

// Puts the real sender back where describe has named the kingdom.
void MailInfo::describeAllianceMail(const Dictionary* data) {
    switch (type) {
        case MailType::AllianceInvitation: title = textFor(Text::invitationToJoinAlliance, alliance); [[fallthrough]];
        case MailType::AllianceApplication: oldName = fromName; break;
        case MailType::TeleportInvitation:
            oldName = fromName;
            pic = CCCommonUtils::picOrStandard(pic);
            // Here fromName is a text key and not a player's name, so it is looked up, and the
            // picture is dropped.
            if (oldName == systemSender) {
                oldName = textFor(systemSender);
                pic.clear();
            }
            break;
        case MailType::AllianceRemoval:
        case MailType::AllianceRefusal:
            oldName = fromName;
            pic = CCCommonUtils::picOrStandard(pic);
            // Looked up from data, because translate may already have turned title into words,
            // which are no key.
            title = textFor(data->text("title"));
            break;
        default: break;
    }
}

void MailInfo::forgetContent() {
    // A braced list takes pointers of one type only, hence a loop for each kind of field. A new
    // detail field belongs in the loop of its type, or it would outlive the next parse.
    for (auto* part :
         {&atkUser, &defUser, &atkAlliance, &defAlliance, &atkArmyTotal, &defArmyTotal, &detectContent, &ckfWarInfo}) {
        *part = nullptr;
    }
    for (auto* list : {&atkWarEffect, &dfWarEffect, &reward, &atkReport, &defReport, &atkHelpReport, &defHelpReport, &atkHelper,
                       &defHelper, &occupyArms, &exploreReward, &palaceExplore}) {
        *list = nullptr;
    }
    exploreTrap = nullptr;
    bossContent = nullptr;
    for (auto* generals : {&atkGen, &defGen, &trainGenerals}) generals->clear();
    trainExp.clear();
    for (auto* text : {&winner, &chatReportKey, &displayKey, &allianceLang}) text->clear();
    level = 0;
    shareEndTime = 0;
    deal = -1;
    isReadContent = isBattleContent = defProtectActivate = isBossReward = hasGeneralLists = false;
}

// Fills what forgetContent has cleared; a later parse of the mail drops most of it again.
void MailInfo::parseBattleMail(const Dictionary* data) {
    isBattleContent = true;
    readAll(data, {{"createTime", seconds(createTime)}});
    readBattle(data);
    if (data->has("defGen")) readPresent(data, {{"atkReport", atkReport}, {"defReport", defReport}});
    atkUser = data->dictionary("atkUser");
    defUser = data->dictionary("defUser");
}

void MailInfo::readBattle(const Dictionary* data) {
    readAll(data, {{"isResourceShieldState", isResourceShieldState}});
    readPresent(data, {{"atkArmyTotal", atkArmyTotal},
                       {"defArmyTotal", defArmyTotal},
                       {"atkAlliance", atkAlliance},
                       {"defAlliance", defAlliance},
                       {"atkHelpReport", atkHelpReport},
                       {"defHelpReport", defHelpReport},
                       {"atkHelper", atkHelper},
                       {"defHelper", defHelper},
                       {"atkWarEffect", atkWarEffect},
                       {"dfWarEffect", dfWarEffect},
                       {"defFortLost", defFortLost},
                       {"atkPowerLost", atkPowerLost},
                       {"defPowerLost", defPowerLost},
                       {"winner", winner},
                       {"level", level},
                       {"pointId", pointId},
                       {"battleType", battleType},
                       {"reportUid", reportUid},
                       {"defTowerKill", defTowerKill},
                       {"atkGenKill", atkGenKill},
                       {"defGenKill", defGenKill},
                       {"pointType", pointType},
                       {"ckfWarInfo", ckfWarInfo},
                       {"ckf", ckf}});
    // "defGen" alone decides whether the generals of both sides are read.
    if (data->has("defGen")) {
        defGen = generalsIn(data->array("defGen"));
        atkGen = generalsIn(data->array("atkGen"));
        hasGeneralLists = true;
    }
    // Follows the reading of ckf, which picks the map for the point.
    if (data->has("warPoint")) warPoint = world().getPointByMapTypeAndIndex(data->integer("warPoint"), MapType::ofReport(ckf));

    // The reward comes either as a list or as a text from which getBossReward makes one. If
    // neither gives a list and none is held, an empty one is set, so reward is not null after
    // this.
    if (auto* list = data->as<Array>("reward")) reward = list;
    else if (auto text = data->text("reward"); !text.empty()) reward = rewardKeeper().getBossReward(text);
    if (!reward) reward = Array::create();
}
