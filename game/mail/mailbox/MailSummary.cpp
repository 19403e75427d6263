/*
 * Boils a mail down to the short texts that its row shows. MailSummary::of() has ofKind() choose
 * by the mail's type how name and line are composed, and then brings both to one line of limited
 * length. The composers for reports take their wording from the report helpers and fall back on
 * the sender or title where there is little to tell. Nothing is stored, so the same mail can be
 * summed up again at any time.
 */
#include "game/mail/mailbox/MailSummary.h"

#include "engine/base/Unicode.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/Utf8Utils.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/mail/reports/BattleReport.h"
#include "game/mail/reports/ReportWording.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/WorldNews.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

// Counted in characters. Composed lines are cut at 40, while 120 is the outer limit for every
// line.
constexpr int longestRoomName = 20, longestName = 60, longestComposedLine = 40, longestLine = 120;

std::string senderOf(const MailInfo& mail) {
    switch (mail.type) {
        case MailType::AllianceInvitation: return textFor(Text::mailAllianceInvitation);
        case MailType::AllianceRemoval: return textFor(Text::mailAllianceRemoval);
        case MailType::AllianceRefusal: return textFor(Text::mailApplicationRefused);
        case MailType::ResourceHelpFolder:
        case MailType::FormattedNotice: return mail.oldName;
        // Only the room's name is shortened, before the alliance is added, so the alliance stays
        // whole.
        case MailType::ChatRoom: return nameWithAlliance(mail.alliance, shortened(mail.oldName, longestRoomName));
        // The parentheses are needed: without them the name would be joined to the empty text
        // alone, and a moderator's mail would show nothing but the prefix.
        default: return (MailType::isModerators(mail.type) ? "[MOD]" : "") + nameWithAlliance(mail.alliance, mail.oldName);
    }
}

std::string cut(std::string_view line) { return resizeString(line, longestComposedLine); }

MailSummary ofBattle(const MailInfo& report) {
    auto [headline, outcome] = ReportHeadline::ofBattleInMailbox(report);
    bool isPlain = report.battleType == BattleReport::ForResources || report.battleType == BattleReport::Scouting;
    // Reports of these two kinds, or without an outcome, show sender and title as an ordinary mail
    // does.
    if (isPlain || outcome.empty()) return {senderOf(report), report.title};
    // A headline that merely equals the title gives way to the sender.
    return {headline == report.title ? senderOf(report) : headline, cut(outcome)};
}

MailSummary ofGathering(const MailInfo& mail) {
    auto* group = dynamic_cast<const MailResourceCellInfo*>(&mail);
    // The cast gives null for a mail of another class, which is then treated like a group without
    // a reward.
    if (!group || !group->hasReward) return {senderOf(mail), textFor(Text::targetAlreadyTaken)};
    return {.name = senderOf(mail),
            .line = "+ " + CC_CMDITOA(group->firstRewardValue),
            .picture = rewardKeeper().getPicByType(group->firstRewardType, group->firstRewardValue)};
}

MailSummary ofScouting(const MailInfo& report) {
    // Such a report brings its own text and needs no composed headline.
    if (report.pointType == stoppedScouts) return {report.title, report.contents};
    auto headline = ReportHeadline::ofScouting(report);
    return {headline.title, report.detectContent ? cut(headline.description) : report.title};
}

MailSummary ofOccupation(const MailInfo& report) {
    auto headline = ReportHeadline::ofOccupation(report);
    return {headline.title, cut(headline.description)};
}

MailSummary ofExploration(const MailInfo& report) {
    std::string line;
    // Takes the first reward of experience and passes over all others.
    for (auto* reward : recordsOf(report.exploreReward))
        if (line.empty() && reward->integer("type") == Resource::Experience)
            line = "EXP +" + CC_CMDITOA(reward->integer64("value"));

    if (auto* trap = castDict(report.exploreTrap); !trap->empty()) {
        // Summed in 64 bits, as several counts together may exceed an int. Losses of 300 and 200
        // under two keys show as 500, two spaces after the experience if there is any.
        int64_t lost = 0;
        for (auto& soldiers : trap->keys()) lost += trap->integer(soldiers);
        line += (line.empty() ? "" : "  ") + textFor(Text::reportLostBeforeNumber) + CC_CMDITOA(lost);
    }
    return {textFor(Text::explorationTitle), line.empty() ? textFor(Text::ruinsToExplore) : line};
}

MailSummary ofKind(const MailInfo& mail) {
    switch (mail.type) {
        case MailType::Battle: return ofBattle(mail);
        case MailType::ResourceFolder: return ofGathering(mail);
        case MailType::Scout: return {mail.title, cut(mail.showContent)};
        case MailType::ScoutReport: return ofScouting(mail);
        case MailType::Occupation: return ofOccupation(mail);
        case MailType::Exploration: return ofExploration(mail);
        case MailType::MonsterFolder: {
            // The one kind that fills the text at the right of the row.
            auto [monster, result] = MonsterFight::newestIn(mail);
            return {senderOf(mail), monster, result};
        }
        case MailType::Gift:
        case MailType::WorldBoss: return {senderOf(mail), cut(mail.showContent)};
        case MailType::FormattedNotice: return {senderOf(mail), cut(mail.title)};
        default: return {senderOf(mail), resizeString(mail.title, longestLine)};
    }
}

std::string inOneLine(std::string_view text, int length) {
    auto line = resizeString(text, length);
    // Replacing bytes does not harm UTF-8, where a line break is never part of a longer character.
    std::ranges::replace(line, '\n', ' ');
    return line;
}

}  // namespace

MailSummary MailSummary::of(const MailInfo& mail) {
    auto summary = ofKind(mail);
    summary.name = inOneLine(summary.name, longestName);
    // Lines that were cut before pass unchanged: 40 characters and the dots make 43, and even 120
    // with dots make 123, which resizeString() still lets through.
    summary.line = inOneLine(summary.line, longestLine);
    return summary;
}

std::string resizeString(std::string_view text, int length) {
    constexpr int dots = 3;
    // Takes three characters more than allowed, because dots in their place would save nothing.
    // With a length of 40, a text of 43 characters stays whole, and one of 44 becomes 40 and the
    // dots. Equal sizes in bytes mean that nothing was left out.
    auto head = Utf8Utils::utf8sub(text, 0, length + dots);
    return head.size() == text.size() ? head : engine::beginningOf(head, size_t(length)) + "...";
}
