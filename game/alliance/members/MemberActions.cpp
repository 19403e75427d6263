/*
 * Decides which actions are offered on a player, and where each stands around the portrait.
 * `actionsOn` first sorts out invitations, applicants and strangers, who get short fixed lists.
 * For the player's own alliance it gathers help, managing and orders, then adds an appointment if
 * one is due. Nothing is kept between calls: the lists come from the ranks, the rights, the state
 * and the map time of the moment, so they must be asked for again after a change.
 */
#include "game/alliance/members/MemberActions.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/Switches.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/TileMenus.h"
#include "game/world/model/Palaces.h"

using enum AllianceButtonState;

namespace {

using Actions = std::vector<MemberAction>;

// The last place serves both the invitation and the orders. They never meet, because an invitation
// is offered alone.
constexpr int appointmentSlot = 9, lastSlot = 11;

int ownRank() { return ownAlliance().rank; }
// An end time of 0 counts as over, which is how a choice already made is marked.
bool liesAhead(double time) { return time > mapTime(); }

Actions onApplicant() {
    return {{ButtonInfo, "guanli_xinxi.png", textFor(Text::tileAlliedLord), 1},
            {ButtonMail, "guanli_youjian.png", textFor(Text::mailMember), 2},
            {ButtonAccept, "guanli_tongyi.png", textFor(Text::acceptApplication), 3},
            {ButtonRefuse, "guanli_jujue.png", textFor(Text::refuseApplication), 4},
            {ButtonApplyMessage, "guanli_shenqing.png", textFor(Text::applicantMessage), 7}};
}

/// Adds what the player may order. Everybody manages only those below him, and raises nobody to his own rank. Each action keeps
/// its place while others come and go with the member's rank: the finger that has promoted him is not to meet another one.
void addManaging(Actions& actions, int rank) {
    auto addButton = [&](RankType right, MemberAction action) {
        if (hasRight(right, ownRank())) actions.push_back(std::move(action));
    };
    // Place 7 is also that of the demotion, but the two exclude each other: this one needs a
    // member above the player, the other a member below him. With ranks 1 to 5, players of rank 2
    // to 4 are offered the lead and those of rank 1 are not.
    if (rank == AllianceRank::Leader && ownRank() > AllianceRank::Lowest && ownRank() < rank)
        actions.push_back({ButtonReplaceLeader, "guanli_zhuanrang.png", textFor(Text::takeTheLead), 7});
    // From here on the member stands below the player, and the conditions that follow rely on it.
    if (rank >= ownRank()) return;
    if (ownRank() == AllianceRank::Leader)
        actions.push_back({ButtonTransfer, "guanli_zhuanrang.png", textFor(Text::makeLeader), 5});
    // A player of rank 4 can raise a member from 2 to 3 but not from 3 to 4. Even the leader stops
    // one short of his own rank; giving away the lead is a separate action.
    if (rank + 1 < ownRank()) addButton(RankType::RankUp, {ButtonRankUp, "guanli_tisheng.png", textFor(Text::promoteMember), 6});
    // A step below the lowest rank would give 0, which stands for an applicant.
    if (rank > AllianceRank::Lowest)
        addButton(RankType::RankDown, {ButtonRankDown, "guanli_jiangjie.png", textFor(Text::demoteMember), 7});
    addButton(RankType::Kick, {ButtonKick, "guanli_tichu.png", textFor(Text::removeMember), 8});
}

// Only a leader appoints. A palace that is passed in is taken as still open, so the caller must
// pass 0 once its time is over; the time is checked here only for the king. During a cross fight
// the leader can make only himself king.
void addAppointment(Actions& actions, bool isSelf, int palace) {
    if (ownRank() != AllianceRank::Leader) return;
    if (palace != 0) {
        actions.push_back({ButtonAppoint, palaceRow(palace)->text("pic") + ".png",
                           textFor(Text::guardianOfPalace, nameOfPalace(palace)), appointmentSlot});
    } else if ((isSelf || !state().isCrossFight) && liesAhead(player().relinquishEndTime)) {
        actions.push_back({ButtonAppoint, "guanli_guowang.png", textFor(Text::makeKing), appointmentSlot});
    }
}

/// Adds the ways to help an ally. None reaches him from another kingdom. An ally who fights there is helped from his city's menu.
void addHelp(Actions& actions) {
    if (state().isCrossFight) return;
    actions.push_back({ButtonTrade, "guanli_caravan.png", textFor(Text::sendResources), 3});
    actions.push_back({ButtonReinforce, "guanli_yuanzhu.png", textFor(Text::reinforceAlly), 4});
    if (ownRank() >= AllianceManager::lowestRankToInviteMove)
        actions.push_back({ButtonInviteTeleport, "guanli_qiancheng.png", textFor(Text::inviteToMove), 1});
}

Actions onAlly(int rank) {
    Actions actions{{ButtonMail, "guanli_youjian.png", textFor(Text::mailMember), 2}};
    addHelp(actions);
    addManaging(actions, rank);
    if (CCCommonUtils::isTestPlatformAndServer("al_order") && isAllianceOfficer() && rank < AllianceRank::Leader)
        actions.push_back({ButtonOrder, "al_order_icon.png", textFor(Text::allianceOrder), lastSlot});
    return actions;
}

}  // namespace

std::vector<MemberAction> actionsOn(const AllianceInfoMember& member, bool toInvite, int palace) {
    // The order of the checks matters. An applicant has rank 0 and must be caught before the
    // alliances are compared, or he could be taken for a stranger with nothing but mail. The
    // player himself gets at most an appointment, so his list can be empty.
    if (toInvite) return {{ButtonInvite, "icon_person_invite.png", textFor(Text::invitePlayer), lastSlot}};
    if (member.rank == 0) return onApplicant();
    if (!player().isInAlliance() || member.allianceId != ownAlliance().uid)
        return {{ButtonMail, "guanli_youjian.png", textFor(Text::mailMember), 3}};
    bool isSelf = member.uid == player().uid;
    auto actions = isSelf ? Actions() : onAlly(member.rank);
    addAppointment(actions, isSelf, palace);
    return actions;
}

bool mayChooseGuardianOf(int palace) {
    // A palace without an entry gives a null pointer, and the answer is then no.
    auto* end = findIn(player().palaceTimes, palace);
    return end && liesAhead(*end);
}
