#include "game/alliance/members/MemberActions.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/common/Switches.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/GlobalData.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"

using enum AllianceButtonState;

namespace {

using Actions = std::vector<MemberAction>;

constexpr int rowBeforePalaces = 90000;
constexpr int lowestRankToInviteMove = 3;
constexpr int appointmentSlot = 9, lastSlot = 11;

int ownRank() { return player().allianceInfo.rank; }
bool liesAhead(double time) { return time > WorldController::getInstance()->getTime(); }

Actions onApplicant() {
    return {{ButtonInfo, "guanli_xinxi.png", textFor("108552"), 1},
            {ButtonMail, "guanli_youjian.png", textFor("105513"), 2},
            {ButtonAccept, "guanli_tongyi.png", textFor("115044"), 3},
            {ButtonRefuse, "guanli_jujue.png", textFor("115045"), 4},
            {ButtonApplyMessage, "guanli_shenqing.png", textFor("115502"), 7}};
}

/// Everybody manages only those below him, and raises nobody to his own rank.
Actions managing(int rank) {
    Actions actions;
    auto addButton = [&](RankType right, MemberAction action) {
        if (AllianceManager::checkRight(right, ownRank())) actions.push_back(std::move(action));
    };
    if (rank == AllianceRank::Leader && ownRank() > AllianceRank::Lowest)
        actions.push_back({ButtonReplaceLeader, "guanli_zhuanrang.png", textFor("115251")});
    if (rank >= ownRank()) return actions;
    if (ownRank() == AllianceRank::Leader) actions.push_back({ButtonTransfer, "guanli_zhuanrang.png", textFor("115108")});
    if (rank + 1 < ownRank()) addButton(RankType::RankUp, {ButtonRankUp, "guanli_tisheng.png", textFor("115109")});
    if (rank > AllianceRank::Lowest) addButton(RankType::RankDown, {ButtonRankDown, "guanli_jiangjie.png", textFor("115110")});
    addButton(RankType::Kick, {ButtonKick, "guanli_tichu.png", textFor("115111")});
    return actions;
}

void addManaging(Actions& actions, int rank) {
    constexpr std::array firstSlots{0, 7, 6, 6, 5};  // by their number
    auto more = managing(rank);
    for (int slot = firstSlots[more.size()]; auto& action : more) actions.emplace_back(std::move(action)).slot = slot++;
}

void addAppointment(Actions& actions, bool isSelf) {
    if (ownRank() != AllianceRank::Leader) return;
    if (int palace = palaceToAppointFor()) {
        actions.push_back({ButtonAppoint, itemFor(rowBeforePalaces + palace)->text("pic") + ".png",
                           textFor("S000212", nameOfPalace(palace)), appointmentSlot});
    } else if ((isSelf || !GlobalData::shared()->isCrossFight) && liesAhead(player().relinquishEndTime)) {
        actions.push_back({ButtonAppoint, "guanli_guowang.png", textFor("110016"), appointmentSlot});
    }
}

Actions onAlly(int rank) {
    Actions actions{{ButtonMail, "guanli_youjian.png", textFor("115107"), 2},
                    {ButtonTrade, "guanli_caravan.png", textFor("108729"), 3},
                    {ButtonReinforce, "guanli_yuanzhu.png", textFor("115151"), 4}};
    if (ownRank() >= lowestRankToInviteMove)
        actions.push_back({ButtonInviteTeleport, "guanli_qiancheng.png", textFor("115285"), 1});
    addManaging(actions, rank);
    if (CCCommonUtils::isTestPlatformAndServer("al_order") && isAllianceOfficer() && rank < AllianceRank::Leader)
        actions.push_back({ButtonOrder, "al_order_icon.png", textFor("115429"), lastSlot});
    return actions;
}

}  // namespace

std::vector<MemberAction> actionsOn(const AllianceInfoMember& member, bool toInvite) {
    if (toInvite) return {{ButtonInvite, "icon_person_invite.png", textFor("115178"), lastSlot}};
    if (member.rank == 0) return onApplicant();
    if (!player().isInAlliance() || member.allianceId != player().allianceInfo.uid)
        return {{ButtonMail, "guanli_youjian.png", textFor("115107"), 3}};
    bool isSelf = member.uid == player().uid;
    auto actions = isSelf ? Actions() : onAlly(member.rank);
    addAppointment(actions, isSelf);
    return actions;
}

int palaceToAppointFor() {
    int palace = GlobalData::shared()->selectedPalaceId;
    auto end = player().palaceTimes.find(palace);
    return end != player().palaceTimes.end() && liesAhead(end->second) ? palace : 0;
}

std::string nameOfPalace(int palace) { return textFor(itemFor(rowBeforePalaces + palace)->text("name")); }
