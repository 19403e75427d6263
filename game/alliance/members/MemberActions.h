#pragma once

#include <string>
#include <vector>

class AllianceInfoMember;

/// What can be done with a player of an alliance's list.
enum class AllianceButtonState {
    ButtonMail,
    ButtonTrade,
    ButtonReinforce,
    ButtonTransfer,
    ButtonRankUp,
    ButtonRankDown,
    ButtonKick,
    ButtonAccept,
    ButtonRefuse,
    ButtonReplaceLeader,
    ButtonAppoint,
    ButtonInvite,
    ButtonInviteTeleport,
    ButtonGift,  // nobody is offered it
    ButtonInfo,
    ButtonApplyMessage,
    ButtonOrder,
};

/// Something that can be done with a player, as it is offered.
struct MemberAction {
    AllianceButtonState state;
    std::string picture, label;
    int slot = 0;  // its place around the portrait, from 1
};

/// What the player may do with somebody, by the ranks of both. A leader makes him guardian of the palace, if there is one, else
/// king. With `toInvite`, for which nothing in the game asks, only the invitation is offered.
std::vector<MemberAction> actionsOn(const AllianceInfoMember& member, bool toInvite = false, int palace = 0);

/// Whether the player's alliance has won the palace, and the time to choose is not over.
bool mayChooseGuardianOf(int palace);
