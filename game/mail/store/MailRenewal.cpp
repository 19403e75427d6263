/*
 * Merges the mails held before a load of fresh data into those that the data brought.
 * `keepFetched` looks up today's record for each earlier mail: one with entries hands its older
 * ones on, a plain one with `isReadContent` goes back into the store itself, and one without a
 * counterpart joins the doubted list if its tab has more mails on the server. `isDoubted` reads
 * that list, which each run of `keepFetched` begins anew.
 */
#include "game/mail/store/MailRenewal.h"

#include "game/base/PlayerObjects.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"

#include <set>

namespace {

template <class Entry>
using Entries = std::vector<CCSafeObject<Entry>>;  // the newest first

/// Adds the older entries to the newest. Where that makes more than the server has, some have been deleted meanwhile: the player
/// fetches the older ones anew.
template <class Entry>
void addOlder(Entries<Entry>& newest, const Entries<Entry>& earlier, int onServer) {
    if (newest.empty()) return;
    // The joint is the earlier copy of the oldest new entry. With 9 8 7 new and 8 7 6 5 held it is
    // 7, and 6 5 are added if the server has at least 5 in all. Without a joint there may be a gap
    // between the two, so nothing is added.
    auto joint = std::ranges::find(earlier, newest.back()->identity(), [](auto& entry) { return entry->identity(); });
    if (joint == earlier.end()) return;
    ++joint;
    if (std::ssize(newest) + (earlier.end() - joint) <= onServer) newest.insert(newest.end(), joint, earlier.end());
}

void addOlderMessages(MailInfo& mail, const MailInfo& earlier) {
    auto newestFirst = [](auto messages) {
        std::ranges::reverse(messages);
        return messages;
    };
    // `dialogs` runs oldest first, so reversed copies are joined and the result is turned back.
    auto messages = newestFirst(mail.dialogs);
    addOlder(messages, newestFirst(earlier.dialogs), mail.totalNum);
    mail.dialogs = newestFirst(messages);
}

template <class Group>
void addOlderReports(MailInfo& mail, const MailInfo& earlier) {
    auto* group = dynamic_cast<Group*>(&mail);
    auto* known = dynamic_cast<const Group*>(&earlier);
    if (group && known) addOlder(group->folderList, known->folderList, group->totalNum);
}

/// Keeps a mail's content, which says the same for ever. Only what the player has done with it may have changed.
void keepContent(MailInfo& earlier, const MailInfo& ofToday) {
    // The earlier record itself returns to the store, so it takes over the changeable fields
    // first.
    earlier.status = ofToday.status;
    earlier.rewardStatus = ofToday.rewardStatus;
    earlier.save = ofToday.save;
    earlier.isOnLaterPage = false;
    MailStore::storeMail(&earlier);
}

/// The tabs of which the server has more mails than it has sent.
std::set<int> tabsWithMore() {
    std::set<int> tabs;
    for (int tab = MailTab::Personal; tab <= MailTab::Moderator; ++tab) {
        auto isOfTab = [tab](auto& entry) { return entry.second->tabType == tab && entry.second->type != MailType::ChatRoom; };
        // With 20 mails held and a total of 45 the tab is included; chat rooms don't count as
        // held.
        if (std::ranges::count_if(state().mailList, isOfTab) < MailCounters::ofTab(tab).second) tabs.insert(tab);
    }
    return tabs;
}

}  // namespace

MailRenewal* MailRenewal::getInstance() { return PlayerObjects::get<MailRenewal>(); }

void MailRenewal::keepFetched(const std::map<std::string, CCSafeObject<MailInfo>>& earlier) {
    m_doubted.clear();
    // Counted before the loop stores anything, so that the totals are compared with what the data
    // brought.
    auto longTabs = tabsWithMore();
    for (auto& [key, mail] : earlier) {
        MailConversations::keepBegun(*mail);
        auto* ofToday = MailStore::findToday(*mail);
        if (ofToday == mail) continue;
        if (ofToday && mail->hasEntries()) keepOlderEntries(*ofToday, *mail);
        else if (ofToday && mail->isReadContent) keepContent(*mail, *ofToday);
        else if (!ofToday && longTabs.contains(mail->tabType)) m_doubted.emplace_back(&MailStore::keepInUse(*mail));
    }
}

bool MailRenewal::isDoubted(const MailInfo& mail) const {
    // Another record under the same key ends the doubt, though the list still holds this one.
    bool isStored = MailStore::findMail(mail.key()) == &mail;
    return mail.isOnLaterPage && isStored &&
           std::ranges::find(m_doubted, &mail, [](auto& each) { return each.get(); }) != m_doubted.end();
}

void MailRenewal::keepOlderEntries(MailInfo& mail, const MailInfo& earlier) {
    addOlderMessages(mail, earlier);
    addOlderReports<MailResourceCellInfo>(mail, earlier);
    addOlderReports<MailMonsterCellInfo>(mail, earlier);
    addOlderReports<MailResourceHelpCellInfo>(mail, earlier);
}
