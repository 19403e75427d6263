/*
 * Lists the player's allies by rank, lets him tick some, and hands the choice back as news. The
 * choice lives in two lists: `m_chooseUsers` follows the ticks, while `m_receivers` holds what is
 * handed back. Members are fetched after opening, and `onMembers` turns the reply into `m_groups`.
 * Taps on rows call back into the view, which changes its state and lists the rows anew through
 * `showGroups`. Both buttons end in `goBack`; OK differs by first copying the ticks into
 * `m_receivers`.
 */
#include "game/mail/letters/ChooseUserView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/members/RankTitles.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/mail/News.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

#include <ranges>
#include <set>

using namespace engine;

namespace {

/// The heading of a rank, which folds its members away.
class ChooseUserNode : public ListRow {
public:
    ChooseUserNode() { setLayout("ChooseUserNode"); }
    void setData(int rank, const std::string& title, ChooseUserView* view) {
        m_rank = rank;
        m_view = view;
        m_titleText->setString(title);
    }
    void onTapped() override { m_view->toggleGroup(m_rank); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_titleText)); }

    int m_rank = 0;
    ChooseUserView* m_view = nullptr;
    CCSafeObject<Label> m_titleText;
};

// A member's row. It keeps no tick of its own but asks the view, so `m_chooseUsers` remains the
// one record of who is chosen.
class ChooseUserCell : public ListRow {
public:
    ChooseUserCell() { setLayout("ChooseUserCell"); }
    void setData(const ChooseUserMember& member, bool isFirst, ChooseUserView* view) {
        constexpr float portraitSize = 58;
        m_uid = member.uid;
        m_view = view;
        showPortrait(m_headNode, member.uid, member.pic, member.picVer, portraitSize);
        showFitted(m_nameText, member.name);
        m_line->setVisible(!isFirst);
        m_checkMark->setVisible(view->isInChooseList(m_uid));
    }
    // The check mark is not touched here, as both calls end in `showGroups`.
    void onTapped() override {
        if (m_view->isInChooseList(m_uid)) m_view->removeFromChooseUsers(m_uid);
        else m_view->addToChooseUsers(m_uid);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_line, m_headNode, m_nameText, m_checkMark)); }

    std::string m_uid;
    ChooseUserView* m_view = nullptr;
    CCSafeObject<NineSlice> m_line;
    CCSafeObject<Node> m_headNode;
    CCSafeObject<Label> m_nameText;
    CCSafeObject<Sprite> m_checkMark;
};

// Sorts the members of a reply into ranks. A reply without "rankName" gives an empty map, which
// the view reads as members unknown: OK stays disabled, and closing posts nothing.
std::map<int, ChooseUserNodeItem> groupsIn(const Dictionary* reply) {
    std::map<int, ChooseUserNodeItem> groups;
    if (!reply->has("rankName")) return groups;
    // Ranks get their groups before the members are read, so a rank without members still has a
    // heading, and a member whose rank lies outside this range finds no group and is skipped.
    for (int rank = AllianceRank::Lowest; rank <= AllianceRank::Leader; ++rank)
        groups[rank].title = rankTitle(rank, reply->dictionary("rankName")->text(CC_ITOA(rank)));
    for (auto* lord : recordsOf(reply->array("list"))) {
        auto* group = findIn(groups, lord->integer("rank"));
        if (!group || lord->text("uid") == player().uid) continue;
        // The values must stand in the order of the fields of `ChooseUserMember`.
        group->members.push_back({lord->text("uid"), lord->text("name"), lord->text("pic"), lord->integer("picVer"),
                                  lord->flag("online"), lord->number("power")});
    }
    // Pairs compare by their first value, then by the second, here in descending order. An ally
    // online with power 200 therefore comes before one offline with 900. Equal pairs keep the
    // order of the reply.
    for (auto& [rank, group] : groups)
        std::ranges::stable_sort(group.members, std::greater(),
                                 [](auto& member) { return std::pair(member.isOnline, member.power); });
    return groups;
}

}  // namespace

bool ChooseUserView::init(USER_SOURCE source, int maxCount, const std::string& maxDialog, const std::string& chosen) {
    if (!setLayout("ChooseUserView")) return false;
    setTitleName(textFor(Text::alliesTitle));
    m_maxCount = maxCount;
    m_maxDialog = maxDialog;
    // Both lists start with the earlier choice, so that cancelling after some ticks still has the
    // old receivers to return.
    m_receivers = m_chooseUsers = CCCommonUtils::splitString(chosen, ",");
    m_list = ListView::create(m_infoList);
    // The groups are still empty here, so this shows an empty list and disables OK until the
    // members arrive. It needs `m_list`, which is why the list is created first.
    showGroups();
    alliances().closeWithMembership(this);
    if (source == USER_SOURCE::Alliance) fillBy(&ChooseUserView::fetchMembers);
    return true;
}

void ChooseUserView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList, m_btnOK));
    layout.handler("onOKClick", this, &ChooseUserView::onOKClick);
    layout.handler("onCancelClick", this, &ChooseUserView::onCancelClick);
}

bool ChooseUserView::isInChooseList(const std::string& uid) const { return std::ranges::count(m_chooseUsers, uid) > 0; }

void ChooseUserView::addToChooseUsers(const std::string& uid) {
    // With a limit of 3 and three ticked, a fourth tap brings the dialog and leaves the choice as
    // it was. A limit of 0 or less lets the choice grow freely.
    if (m_maxCount > 0 && std::ssize(m_chooseUsers) >= m_maxCount) YesNoDialog::showYesDialog(textFor(m_maxDialog));
    else m_chooseUsers.push_back(uid);
    showGroups();
}

void ChooseUserView::removeFromChooseUsers(const std::string& uid) {
    std::erase(m_chooseUsers, uid);
    showGroups();
}

void ChooseUserView::toggleGroup(int rank) {
    // The rank comes from a heading that `showGroups` made out of `m_groups`, so the entry exists.
    m_groups[rank].isOpen = !m_groups[rank].isOpen;
    showGroups();
}

void ChooseUserView::fetchMembers() {
    if (!player().isInAlliance()) return;
    sendAndWait(new GetAllianceMembersCommand(player().getAllianceId()), m_infoList, this, &ChooseUserView::onMembers);
}

void ChooseUserView::onMembers(NetResult* result) {
    // The new groups replace the old ones, which lend them nothing but whether they were open: a
    // rank that the player has folded stays folded.
    auto before = std::exchange(m_groups, groupsIn(result->getParams()));
    for (auto& [rank, group] : before)
        if (auto* found = findIn(m_groups, rank)) found->isOpen = group.isOpen;
    // Goes before `showGroups`, which enables OK by the number of ticks that are left.
    forgetThoseWhoLeft();
    showGroups();
}

/// Forgets those who have left the alliance: they have no row any more in which the player could untick them.
void ChooseUserView::forgetThoseWhoLeft() {
    std::set<std::string> listed;
    for (auto& [rank, group] : m_groups)
        for (auto& member : group.members) listed.insert(member.uid);
    // Without groups nobody is known to have left; going on would empty both lists.
    if (m_groups.empty()) return;
    for (auto* uids : {&m_receivers, &m_chooseUsers}) std::erase_if(*uids, [&](auto& uid) { return !listed.contains(uid); });
}

void ChooseUserView::showGroups() {
    ListRows rows;
    // The map is in ascending order of rank, so it is walked backwards to put the highest on top.
    for (auto& [rank, group] : m_groups | std::views::reverse) {
        rows.add<ChooseUserNode>(rank, group.title, this);
        if (!group.isOpen) continue;
        // Comparing addresses tells the first member of a rank, whose row has no line above it.
        for (auto& member : group.members) rows.add<ChooseUserCell>(member, &member == &group.members.front(), this);
    }
    m_list->show(std::move(rows));
    m_btnOK->setEnabled(!m_chooseUsers.empty() && !m_groups.empty());  // with the members come their names
}

void ChooseUserView::onOKClick() {
    m_receivers = m_chooseUsers;
    onCancelClick();
}

void ChooseUserView::onCancelClick() {
    playSoundEffect("cancel");
    goBack();
}

/// Returns to the writer with the choice. Who chooses nobody anew keeps the receivers, but for those who have left the alliance.
void ChooseUserView::goBack() {
    // Null while no groups are there: the names could not be told, so no news is posted.
    auto* choice = m_groups.empty() ? nullptr : choiceOfReceivers();
    leaveView(this);  // first, for the writer hears no news until it is back
    if (choice) post(News::receiversChosen, choice);
}

// Looks the names up in the groups, folded ones included, since the receivers are kept as uids.
// The uids come in the order of choice, the names in that of the groups, so the two texts must not
// be matched by position: uids "b,a" may go with names "Ann;Bob", where Ann is "a".
Array* ChooseUserView::choiceOfReceivers() const {
    std::vector<std::string> names;
    for (auto& [rank, group] : m_groups)
        for (auto& member : group.members)
            if (std::ranges::count(m_receivers, member.uid) > 0) names.push_back(member.name);
    auto* choice = Array::create();
    choice->add(joined(m_receivers, ","));
    choice->add(joined(names, ";"));
    choice->add(int(m_receivers.size()));
    return choice;
}
