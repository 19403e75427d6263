#include "game/mail/store/MailGroups.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/items/MergeRecords.h"
#include "game/models/mail/MailFolderInfo.h"

using namespace engine;

namespace {

/// Acts on a group as what it is; on any other mail not at all.
template <class Action>
void withGroup(MailInfo& mail, Action act) {
    if (auto* gathering = dynamic_cast<MailResourceCellInfo*>(&mail)) act(*gathering);
    else if (auto* monsters = dynamic_cast<MailMonsterCellInfo*>(&mail)) act(*monsters);
    else if (auto* help = dynamic_cast<MailResourceHelpCellInfo*>(&mail)) act(*help);
}

/// False when the group has it already.
template <class Group>
bool appendReport(Group& group, const Dictionary* report) {
    size_t held = group.folderList.size();
    mergeRecords(group.folderList, listOfOne(report->clone()));
    return group.folderList.size() > held;
}

NewsName newsOf(int type) {
    return type == MailType::MonsterFolder ? News::monsterReportsChanged : News::gatheringReportsChanged;
}

/// Whether the server has forgotten a group, as it does with its last report: the next begins another.
bool isForgotten(const MailInfo& group) { return group.isEmpty() && group.totalNum == 0 && group.deletedEntries.empty(); }

/// Begins a group with its first report. The server may have older ones, and has then counted the group already.
void beginGroup(const Dictionary* push) {
    auto* group = MailStore::parseMail(push);
    if (auto* forgotten = MailStore::firstMailOfType(group->type)) MailStore::takeMail(forgotten->key());
    group->unread = std::max(group->unread, int(group->status == 0));
    group->totalNum = std::max(group->totalNum, 1);
    MailStore::storeMail(group);
    if (group->status != 0) return;
    MailCounters::add(*group, 1, group->totalNum == 1);
    post(newsOf(group->type));
    post(News::mailsChanged);
}

template <class Group>
void addNewest(Group& group, const Dictionary* report) {
    if (!report || !appendReport(group, report)) return;
    auto& reports = group.folderList;
    std::ranges::rotate(reports, reports.end() - 1);
    group.createTime = reports.front()->createTime;
    group.showNewestReport();
    MailCounters::change(group, [&] {
        ++group.unread;
        ++group.totalNum;
    });
}

}  // namespace

void MailGroups::addPushedReport(const Dictionary* push) {
    int type = push->integer("type");
    auto* stored = MailStore::firstMailOfType(type);
    if (!stored || isForgotten(*stored)) return beginGroup(push);
    withGroup(*stored,
              [&](auto& group) { addNewest(group, push->array(MailType::reportsKey(type))->template as<Dictionary>(0)); });
    post(News::mailsChanged);
    post(newsOf(type));
}

void MailGroups::addOlderReport(const Dictionary* report, MailInfo& mail) {
    withGroup(mail, [&](auto& group) { appendReport(group, report); });
}
