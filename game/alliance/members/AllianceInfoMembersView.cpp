/*
 * Shows the members of an alliance in groups by rank, with the applicants as rank 0 for the
 * officers of the player's own alliance. The same screen serves to look at another alliance and,
 * depending on its `MembersErrand`, to invite a member to move to a tile. `fetchMembers` fills
 * `m_members` and `m_applicants`; news of changes edit these lists in place or fetch them again.
 * `generalData` then rebuilds the rows from the lists and `m_groups`, so whatever changes either
 * must call it.
 */
#include "game/alliance/members/AllianceInfoMembersView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/members/AllianceManagerFunView.h"
#include "game/alliance/members/AllianceRankAttrView.h"
#include "game/alliance/members/MemberCard.h"
#include "game/alliance/members/MemberListRows.h"
#include "game/alliance/members/RankTitles.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/Unasked.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr auto openStatesKey = "alliance_member_btn_status";
constexpr size_t groupCount = AllianceRank::Leader + 1;  // one for each rank, and the applicants

/// Which groups the player keeps open, from the leader down to the applicants.
std::array<bool, groupCount> keptStates() {
    auto stored = deviceStore().text(openStatesKey);
    auto states = numbersIn<int>(stored.empty() ? "1,0,0,0,0,0" : stored, ",");
    std::array<bool, groupCount> kept{};
    for (size_t i = 0; i < std::min(states.size(), kept.size()); ++i) kept[i] = states[i] != 0;
    return kept;
}

// Reads all states, changes one and writes them all back. The index runs against the rank: the
// leader has 0, and the rank two below him has 2. `at` throws for a rank outside the groups.
void keepState(int rank, bool isOpen) {
    auto kept = keptStates();
    kept.at(size_t(AllianceRank::Leader - rank)) = isOpen;
    deviceStore().set(openStatesKey, joined(std::vector<int>(kept.begin(), kept.end()), ","));
}

// Puts those online first, and the more powerful first among equals. The comparison has to stay
// strict, as sorting requires it.
bool compareMember2(const CCSafeObject<AllianceInfoMember>& first, const CCSafeObject<AllianceInfoMember>& second) {
    return std::tie(first->online, first->power) > std::tie(second->online, second->power);
}

// One member's row. The errand decides what a tap does: with a tile it asks whether to invite the
// member there, without one it opens the menu for him.
class AllianceOneMembersCell : public MemberCard {
public:
    // The layout is a parameter so that `LeaderCell` can choose its own before the card is built.
    explicit AllianceOneMembersCell(std::string_view layout = "NewAllianceMemberCell") { setCardLayout(layout); }

    void setData(AllianceInfoMember* member, MembersErrand errand) {
        m_errand = errand;
        showMember(member);
    }

    void onTapped() override {
        playSoundEffect("currency");
        if (m_errand.tileToMoveTo != 0) askToInvite();
        else openPopup(AllianceManagerFunView::create(m_member, m_headIcon->toWorld({}), m_errand.palaceToGuard));
    }

private:
    void askToInvite() {
        if (m_member->uid == player().uid) return CCCommonUtils::flyWarning(textFor(Text::cannotInviteYourself));
        // The question holds the member and the tile itself, not the row, because the list may be
        // rebuilt and the row gone before the player answers.
        YesNoDialog::show(textFor(Text::askMemberToMove), [member = m_member, tile = m_errand.tileToMoveTo] {
            playSoundEffect("currency");
            alliances().startInviteTeleport(member->uid, member->allianceId, tile);
        });
    }

    MembersErrand m_errand;
};

class LeaderCell : public AllianceOneMembersCell {
public:
    LeaderCell() : AllianceOneMembersCell("AllianceLeaderCell") {}
};

}  // namespace

bool AllianceInfoMembersView::init(const std::string& allianceId, MembersErrand errand) {
    if (!setLayout("AllianceInfoMembersView")) return false;
    m_allianceId = allianceId;
    // An empty id stands for the player's own alliance, just as its real id does.
    m_isOther = !allianceId.empty() && !isOwnAlliance(allianceId);
    m_errand = errand;
    // A title given by the errand goes before the usual ones.
    auto* usualTitle = invitesToMove() ? Text::inviteToMove : Text::allianceMembers;
    m_titleTxt->setString(textFor(errand.titleKey ? errand.titleKey : usualTitle));
    m_helpBtn->setVisible(!m_isOther);

    m_list = ListView::create(m_listContainer);
    // The groups must exist before their states are set, and both before anything is fetched,
    // since the answers fill in titles and build rows from them.
    makeGroups();
    openGroups();

    fillBy(&AllianceInfoMembersView::fetchMembers);
    // This news is also posted by `onGetAllianceMembers` here, after the rows are in place.
    observe(News::membersCame, [this] { m_list->refresh(); });
    observe(News::rankHeadingTapped, &AllianceInfoMembersView::updateShowData);
    observe(News::memberChanged, &AllianceInfoMembersView::refresh);
    observe(News::leaderChanged, &AllianceInfoMembersView::changeAllianceLeader);
    observe(News::applicantAccepted, &AllianceInfoMembersView::acceptOnePlayer);
    observe(News::allianceEventCame, &AllianceInfoMembersView::followComingAndGoing);
    observe(News::invitedToMove, &AllianceInfoMembersView::onInvitationSent);
    return true;
}

void AllianceInfoMembersView::bindLayout(LayoutBinder& layout) {
    MembersOnlyView::bindLayout(layout);
    layout.members(BY_NAME(m_titleTxt, m_helpBtn, m_listContainer));
    layout.handler("onHelpClick", this, &AllianceInfoMembersView::onHelpClick);
}

/// Asks for the applicants first: the list stays empty until the members come, and should then show both.
void AllianceInfoMembersView::fetchMembers() {
    // Another alliance may be looked at by anybody; the own one only by its members, who see the
    // invitation to join otherwise.
    if (!admit(m_isOther || player().isInAlliance())) return;
    // Read afresh each time, as the view may have been opened with an empty id or before the
    // player had an alliance.
    if (!m_isOther) m_allianceId = player().getAllianceId();
    // With members already on show this is a reload that the player did not ask for.
    Unasked unasked(!m_members.empty());
    auto ask = [this](CommandBase* command, void (AllianceInfoMembersView::*take)(NetResult*)) {
        if (m_members.empty()) command->waitOver(m_listContainer);  // else the list stays in use meanwhile
        sendAndThen(command, this, take);
    };
    if (showsApplicants()) ask(new AllianceApplylistCommand(1), &AllianceInfoMembersView::onGetAppAllianceMembers);
    ask(new GetAllianceMembersCommand(m_allianceId), &AllianceInfoMembersView::onGetAllianceMembers);
}

/// Fetches the members when one has come or gone: the alliance's history names him, but does not say who exactly he is.
void AllianceInfoMembersView::followComingAndGoing(AllianceEventInfo& event) {
    // Other events in the history do not change who is a member. The events concern the player's
    // own alliance, so a view of another one ignores them.
    bool isOfMembers = event.type == AllianceEventType::Joined || event.type == AllianceEventType::Left;
    if (isOfMembers && !m_isOther) fetchMembers();
}

// Applicants are of no use when a member is to be invited to a tile, and only officers of the own
// alliance get to see them.
bool AllianceInfoMembersView::showsApplicants() const { return !m_isOther && isAllianceOfficer() && !invitesToMove(); }

// Runs from the leader down to 0, the order in which the states are stored, so `openGroups` can
// match both by index. Only the own alliance's ranks get their own names here; for another
// alliance they can come later, with its members.
void AllianceInfoMembersView::makeGroups() {
    for (int rank = AllianceRank::Leader; rank >= 0; --rank)
        m_groups.push_back({rank, rankTitle(rank, m_isOther || rank == 0 ? "" : ownRankName(rank))});
}

/// Opens the groups as the player keeps them, or only the applicants while there are any: they come first.
void AllianceInfoMembersView::openGroups() {
    // Opening only the applicants is not stored. The states that the player chose return the next
    // time nobody waits.
    bool awaitsAnswer = showsApplicants() && ownAlliance().applyCount > 0;
    auto kept = keptStates();
    for (size_t i = 0; i < m_groups.size(); ++i) m_groups[i].isOpen = awaitsAnswer ? m_groups[i].rank == 0 : kept[i];
}

void AllianceInfoMembersView::onGetAllianceMembers(NetResult* result) {
    auto* params = result->getParams();
    // The names are optional. When they come, they replace the titles from `makeGroups`.
    if (auto* names = params->as<Dictionary>("rankName"))
        for (auto& group : m_groups) group.title = rankTitle(group.rank, names->text(CC_ITOA(group.rank)));

    // Members who were there before keep their objects, which are only parsed anew, so whoever
    // still holds one, such as a question to the player, sees the current data. The old list is
    // emptied at the same time; whoever the answer does not name drops out.
    std::map<std::string, CCSafeObject<AllianceInfoMember>> known;
    for (auto& member : std::exchange(m_members, {})) known.emplace(member->uid, member);
    for (auto* entry : recordsOf(params->array("list"))) {
        auto* same = findObjectIn(known, entry->text("uid"));
        auto& member = *m_members.emplace_back(same ? same : make<AllianceInfoMember>());
        member.parseInfo(entry);
        member.allianceId = m_allianceId;
        // Set before sorting, so that in another alliance all count as online and only their power
        // decides the order.
        if (m_isOther) member.online = true;  // when others are away is their secret
    }
    std::ranges::stable_sort(m_members, compareMember2);
    generalData();
    post(News::membersCame);
}

void AllianceInfoMembersView::onGetAppAllianceMembers(NetResult* result) {
    // The applicants are built anew with each answer, unlike the members, whose objects are
    // reused.
    m_applicants.clear();
    for (auto* entry : recordsOf(result->getParams()->array("list"))) {
        auto& applicant = *m_applicants.emplace_back(make<AllianceInfoMember>());
        applicant.parseInfo(entry);
        // `generalData` picks the entries of a group by rank, so an applicant must have 0 to be
        // listed.
        applicant.rank = 0;
        // An application names its sender under keys of its own. They are read after `parseInfo`,
        // so that they prevail.
        applicant.uid = entry->text("playerId");
        applicant.name = entry->text("playerName");
        applicant.applyMessage = entry->text("message");
    }
    // Shows nothing yet if the members are still to come; their answer then lists both.
    generalData();
}

/// Lists the members by rank. Each alliance has some: while there are none, the server has not named them yet.
void AllianceInfoMembersView::generalData() {
    if (m_members.empty()) return;
    ListRows rows;
    for (auto& group : m_groups) {
        if (group.rank == 0 && !showsApplicants()) continue;
        // A copy of the list, so that filtering it leaves the members of the other ranks in place.
        // The objects themselves are shared.
        auto members = group.rank == 0 ? m_applicants : m_members;
        std::erase_if(members, [&](auto& member) { return member->rank != group.rank; });
        // The heading is added for a closed or empty group too, with the number of its members, so
        // that it can be tapped and opened.
        rows.add<AllianceInfoMembersCell>(group.rank, group.title, int(members.size()), group.isOpen);
        if (!group.isOpen) continue;
        if (group.rank == AllianceRank::Leader) rows.addAll<LeaderCell>(members, m_errand);
        else rows.addAll<AllianceOneMembersCell>(members, m_errand);
    }
    m_list->show(std::move(rows));
}

// Turns the tapped group over and rebuilds the rows without asking the server. The choice is
// stored only for the own alliance; in another one it lasts as long as the view.
void AllianceInfoMembersView::updateShowData(Dictionary& click) {
    for (auto& group : m_groups) {
        if (group.rank != click.integer("rank")) continue;
        group.isOpen = !group.isOpen;
        if (!m_isOther) keepState(group.rank, group.isOpen);
    }
    generalData();
}

/// Follows a change: a uid tells who has gone; a dictionary, who has another rank.
void AllianceInfoMembersView::refresh(Object* change) {
    if (auto* gone = dynamic_cast<TextValue*>(change)) {
        for (auto* list : {&m_members, &m_applicants})
            std::erase_if(*list, [&](auto& member) { return member->uid == gone->text(); });
    } else if (auto* ranked = dynamic_cast<Dictionary*>(change)) {
        setRank(ranked->text("playerId"), ranked->integer("rank"));
    }
    generalData();
}

// Two people change rank at once. The one whom `ownAlliance` names as leader is raised here, and
// the one named in the change gets his rank in `refresh`, which also rebuilds the rows, so the
// order of the two calls lets the news have the last word.
void AllianceInfoMembersView::changeAllianceLeader(Dictionary& change) {
    setRank(ownAlliance().leaderUid, AllianceRank::Leader);
    refresh(&change);
}

// Moves an applicant over to the members without fetching them. A uid that is not among the
// applicants changes nothing, so the same news may come twice.
void AllianceInfoMembersView::acceptOnePlayer(const std::string& uid) {
    auto found = std::ranges::find_if(m_applicants, [&](auto& applicant) { return applicant->uid == uid; });
    if (found == m_applicants.end()) return;
    // The reference is to the shared object, not to the list's element, so it stays valid when the
    // applicant is erased below. Being put in front, he leads his group until the next fetch sorts
    // the members.
    auto& member = **m_members.insert(m_members.begin(), *found);
    m_applicants.erase(found);
    // Replaces the applicant's 0; without it he would match no group of members and vanish from
    // the list.
    member.rank = AllianceRank::Lowest;
    member.allianceId = m_allianceId;
    generalData();
}

// Changes the members only and does not rebuild the rows, which is left to the caller. An unknown
// uid is ignored.
void AllianceInfoMembersView::setRank(const std::string& uid, int rank) {
    for (auto& member : m_members)
        if (member->uid == uid) member->rank = rank;
}

// An invitation finishes the errand, so the view closes. If it was opened only to look at members,
// it stays.
void AllianceInfoMembersView::onInvitationSent() {
    if (!invitesToMove()) return;
    playSoundEffect("cancel");
    leaveView(this);
}

void AllianceInfoMembersView::onHelpClick() { openFullView(AllianceRankAttrView::create()); }
