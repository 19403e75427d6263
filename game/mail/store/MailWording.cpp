/*
 * Words a mail in two stages, which `word` runs in turn. `wordByType` handles the forms that
 * belong to one type of mail, and `wordByKey` handles the general ones, by key and number of
 * parts. The mail's `itemIdFlag` links them: the second stage runs only while it is 1, and a type
 * whose text is finished sets it to 0. On the way the mail's title, `oldName` and `displayKey` may
 * change as well, so the record has to be filled before it is worded.
 */
#include "game/mail/store/MailWording.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/RomanNumerals.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/VipUtil.h"
#include "game/mail/store/MailContents.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/ServerText.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/mail/Mail.h"
#include "game/world/TileTexts.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

using Parts = std::vector<std::string>;

/// An empty argument keeps its place; a "|" at the end begins none.
Parts partsOf(const std::string& contents) {
    auto parts = CCCommonUtils::split(contents, "|");
    // Just one empty part is dropped: "k|a||b|" gives four parts and "k|a||" gives three. The
    // count matters, as it selects the wording later on.
    if (!parts.empty() && parts.back().empty()) parts.pop_back();
    return parts;
}

std::string rank(const std::string& number) { return MailContents::getAllianceName(number); }
std::string dateOf(const std::string& milliseconds) { return CCCommonUtils::timeStampToDate(wholeNumberIn(milliseconds) / 1000); }

std::string pointText(const std::string& index) { return " (" + placeText(intOf(index), nativeKingdom()) + ") "; }

/// From 1 to 29; any other number stays as it is.
std::string roman(const std::string& text) {
    auto number = integerOf(text);
    // "4" becomes "IV", while "30" stays "30".
    return number >= 1 && number <= 29 ? romanNumeral(number) : text;
}

// What only some types of mail say

std::string wordScouting(const std::string& contents, const Parts& parts) {
    if (parts.size() == 1) return textFor(Text::scoutedByPlayer, contents);
    // Of three parts the first is the name and the second tells what was scouted: "Ann|2|x" gives
    // `gatherersScoutedBy` with Ann. The third only has to be there. An unknown second part falls
    // back to the general text.
    if (parts.size() != 3) return contents;
    return textFor(parts[1] == "1"   ? Text::cityScoutedBy
                   : parts[1] == "2" ? Text::gatherersScoutedBy
                   : parts[1] == "3" ? Text::campScoutedBy
                                     : Text::scoutedByPlayer,
                   parts[0]);
}

std::string wordPurchasedGift(MailInfo& mail, const std::string& contents, const Parts& parts) {
    // Sender and flag are set before the parts are counted, so contents with fewer than five parts
    // are shown unchanged and skip `wordByKey`.
    mail.oldName = textFor(Text::senderKingdom);
    mail.itemIdFlag = 0;
    if (parts.size() < 5) return contents;
    auto name = nameWithAlliance(parts[2], parts[1]);
    mail.title = textFor(Text::newsFromPlayer, name);
    // For "k|Ann|ABC|n|5" the key is k, the name is made of Ann and ABC, the text of n comes next
    // and " $5" is the last argument.
    return textFor(parts[0], name, textFor(parts[3]), " $" + parts[4]);
}

std::string wordBossFight(const MailInfo& mail, const std::string& contents) {
    auto* report = CCCommonUtils::castDict(mail.bossContent);
    // The list of attackers decides, not whether a leader is found in it.
    return report->as<Array>("attList") ? textFor(Text::bossFightLedBy, MailWording::leaderOfRally(*report)) : contents;
}

/// Of two to five parts.
std::string wordKeyedNotice(const Parts& parts) {
    auto& key = parts[0];
    // The caller has to make sure of two to five parts, since the default case reads up to
    // `parts[4]`.
    switch (parts.size()) {
        case 2: return textFor(key, parts[1]);
        case 3: return textFor(key, parts[1], parts[2]);
        case 4:
            if (key == Text::noticeItemSent) return textFor(key, parts[1], parts[2], parts[3]);
            return textFor(key, parts[1], rank(parts[2]), rank(parts[3]));
        default:
            if (key == Text::noticeAllianceRose) return textFor(key, parts[1], parts[2], rank(parts[3]), rank(parts[4]));
            // The alliance stands in brackets only beside a name: "k|ABC|Ann|120|4" passes "(ABC)"
            // and "Ann", but with an empty second argument the first becomes empty, too.
            return textFor(key, parts[2].empty() ? "" : "(" + parts[1] + ")", parts[2], pointText(parts[3]), rank(parts[4]));
    }
}

/// Clears the mail's `itemIdFlag` where nothing is left to do.
std::string wordByType(MailInfo& mail, const std::string& contents) {
    auto parts = partsOf(contents);
    switch (mail.type) {
        // With the flag at 1 the contents are a key with arguments, so they are left to
        // `wordByKey`.
        case MailType::Scout: return mail.itemIdFlag == 1 ? contents : wordScouting(contents, parts);
        case MailType::System:
            // This type joins its two values by "," instead of "|"; further values are ignored.
            parts = splitString(contents, ",");
            return parts.size() >= 2 ? textFor(Text::newsBringYou, parts[0], parts[1]) : contents;
        case MailType::FormattedNotice: return wordPurchasedGift(mail, contents, parts);
        case MailType::WorldBoss: return wordBossFight(mail, contents);
        case MailType::TimedNotice:
            // Any other number of parts leaves the flag alone, so `wordByKey` may still word the
            // contents. `VipNotice` below does the same.
            if (parts.size() != 5) return contents;
            mail.itemIdFlag = 0;
            return textFor(parts[0], parts[1], pointText(parts[2]), CC_SECTOA(integerOf(parts[3])), dateOf(parts[4]));
        case MailType::VipNotice:
            if (parts.size() != 2) return contents;
            mail.itemIdFlag = 0;
            return textFor(parts[0], VipUtil::getVipName(intOf(parts[1])));
        case MailType::KeyedNotice:
            // Sets the flag either way, whatever it was before. One part, or more than five, goes
            // on to `wordByKey`; two to five are worded here.
            mail.itemIdFlag = parts.size() < 2 || parts.size() > 5;
            return mail.itemIdFlag == 1 ? contents : wordKeyedNotice(parts);
        default: return contents;
    }
}

// What any mail may say

/// A line for each entry of a list such as "1010,5;8,-2".
std::string effectLines(const std::string& effects) {
    std::string lines;
    bool lastWasTold = false;
    for (auto& entry : splitString(effects, ";")) {
        auto pair = splitString(entry, ",");
        auto key = pair.size() == 2 ? MailWording::getAddDlgByNum(pair[0]) : std::string();
        // Remembers only the latest entry, so the closing line break is left out when the list
        // ends with an effect that has no text.
        lastWasTold = !key.empty();
        // A value without a minus gets a plus: "1010,5;8,-2" gives a line with "+5" and one with
        // "-2".
        if (lastWasTold) lines += "\n" + textFor(key, pair[1].find('-') == std::string::npos ? "+" + pair[1] : pair[1]);
    }
    return lastWasTold ? lines + "\n" : lines;
}

/// A key, perhaps with "@item@effects". What has blanks is no key but words.
std::string wordSingle(const std::string& text) {
    // This also lets a sentence pass that `wordByType` has already made while the flag stayed 1;
    // looking it up as a key would lose it.
    if (text.find(' ') != text.npos) return text;
    auto parts = splitString(text, "@");
    // "k@200@8,3" gives the text of k with the name of item 200 and one effect line with "+3".
    // With any other number of parts the whole text is taken as the key.
    return parts.size() == 3 ? textFor(parts[0], CCCommonUtils::getNameById(parts[1]), effectLines(parts[2])) : textFor(text);
}

std::string wordInColours(const Parts& parts) {
    constexpr const char* colours[] = {"ffA22200", "ff865200", "ff0D6B1A", "ff008082"};
    // Argument i takes colour i - 1, because `parts[0]` is the key. With three parts the first two
    // arguments are coloured and the last two are empty.
    auto coloured = [&](size_t i) {
        return i < parts.size() ? fmt::format("[color={}]{}[/color]", colours[i - 1], parts[i]) : "";
    };
    return textFor(parts[0], coloured(1), coloured(2), coloured(3), coloured(4));
}

/// Names the mail after the attacked building. Where the notice tells only its place, a mail without a title is named after the
/// alliance's territory.
void nameAfter(MailInfo& mail, const std::string& building) {
    auto territory = textFor(Text::allianceTerritoryName), name = textFor(building, territory);
    // The building's name replaces a title that is already there, whereas the territory's name
    // only fills an empty one.
    if (!name.empty()) mail.title = name;
    else if (mail.title.empty()) mail.title = territory;
}

std::string wordByKey(MailInfo& mail, const std::string& contents) {
    auto parts = partsOf(contents);
    if (parts.empty()) return contents;
    auto& key = parts[0];
    // Checked before the switch, as these two take up to four coloured arguments in whatever
    // number they come. `displayKey` keeps the raw contents, since `showContent` will hold only
    // the finished sentence.
    if (key == Text::noticeBattleWon || key == Text::noticeBattleLost) {
        mail.displayKey = contents;
        return wordInColours(parts);
    }
    // The key counts as a part, so case 3 has two arguments. Keys are singled out where an
    // argument is a date, a number, a place or another key and has to be turned into words first.
    switch (parts.size()) {
        case 1: return wordSingle(key);
        case 2:
            return textFor(key, key == Text::noticeProtectionEnds  ? dateOf(parts[1])
                                : key == Text::noticeWaveWithstood ? roman(parts[1])
                                                                   : parts[1]);
        case 3:
            // Here the first argument is itself a key: a stage of "3" is worded with "III", and
            // that text becomes the only argument of the outer one.
            return parts[1] == Text::monsterSiegeStage ? textFor(key, textFor(parts[1], roman(parts[2])))
                                                       : textFor(key, parts[1], parts[2]);
        case 4: return key == Text::noticeAllianceRenamed ? wordKeyedNotice(parts) : textFor(key, parts[1], parts[2], parts[3]);
        case 5:
            if (key == Text::noticeTerritoryAttack) return textFor(key, parts[1], parts[2], pointText(parts[3]));
            return key == Text::noticeAllianceRose ? wordKeyedNotice(parts) : textFor(key, parts[1], parts[2], parts[3]);
        case 6:
            // The whole contents are looked up as one key. If that finds no text, `word` shows the
            // title instead.
            if (key != Text::noticeTerritoryAttack) return textFor(contents);
            nameAfter(mail, parts[3]);
            return textFor(key, parts[1], parts[2], pointText(parts[3]));
        case 7:
            return key == Text::noticeResourcesBrought ? textFor(key, parts[1], parts[2], parts[3], parts[4], parts[5], parts[6])
                                                       : textFor(contents);
        default: return contents;
    }
}

}  // namespace

void MailWording::word(MailInfo& mail, const std::string& contents) {
    mail.showContent = wordByType(mail, contents);
    // The second stage works on what the first has returned, which is the raw contents where the
    // type had nothing to say.
    if (mail.itemIdFlag == 1) mail.showContent = wordByKey(mail, mail.showContent);
    if (mail.showContent.empty() && !contents.empty()) mail.showContent = mail.title;  // its key has no text
}

std::string MailWording::leaderOfRally(const Dictionary& report) {
    for (auto* attacker : recordsOf(report.array("attList")))
        if (attacker->integer("leader") == 1) return attacker->text("name");
    return "";
}

std::string MailWording::getAddDlgByNum(const std::string& effect) {
    // The views point to literals, which outlive the map. Effects are compared as text, so "8" is
    // found but "08" is not.
    static const std::map<std::string_view, const char*> keys = {
        {"1010", Text::percentTroopAttack},
        {"1030", Text::percentTroopDefence},
        {"1040", Text::percentTroopHealth},
        {"1011", Text::percentInfantryAttack},
        {"1031", Text::percentInfantryDefence},
        {"1012", Text::percentCavalryAttack},
        {"1032", Text::percentCavalryDefence},
        {"1013", Text::percentArcherAttack},
        {"1033", Text::percentArcherDefence},
        {"1014", Text::percentSiegeEngineAttack},
        {"1034", Text::percentSiegeEngineDefence},
        {"1015", Text::percentTrapAttack},
        {"1035", Text::percentTrapDefence},
        {"8", Text::percentMarchSize},
        {"132", Text::percentStorage},
        {"68", Text::percentBuildingSpeed},
        {"69", Text::percentResearchSpeed},
        {"60", Text::percentMarchSpeed},
        {"1166", Text::percentVillageRoom},
        {"78", Text::percentTroopLoad},
        {"59", Text::percentGatheringSpeed},
        {"57", Text::percentHospitalBeds},
        {"121", Text::percentHealingSpeed},
        {"1220", Text::percentSiegeAttack},
        {"1230", Text::percentSiegeDefence},
    };
    auto* found = findIn(keys, effect);
    return found ? *found : "";
}
