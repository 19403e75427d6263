#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

// Players who bring their friends along are rewarded.

/// Whoever has a higher castle when he follows an invitation earns his friend nothing.
inline constexpr int highestCastleOfInvited = 5;

/// Asks how many friends have come, and what that is worth.
class InviteInfoCommand : public CommandBase, public Query {
public:
    InviteInfoCommand() : CommandBase("invite.info") {}
};

/// Fetches the reward for a number of friends.
class InviteRewardCommand : public BannerCommand {
public:
    explicit InviteRewardCommand(int count) : BannerCommand("invite.reward") { putParam("count", count); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Says whose invitation the player follows. The sender has words of his own for a refusal.
class FollowInvitationCommand : public BannerCommand {
protected:
    using BannerCommand::BannerCommand;
    void handleRefusal(engine::Dictionary*) override { setRefusalNotice(RefusalNotice::None); }
};

/// Follows an invitation that is named by its code.
class InviteAcceptCommand : public FollowInvitationCommand {
public:
    explicit InviteAcceptCommand(std::string_view code) : FollowInvitationCommand("invite.accept") { putParam("code", code); }
};

/// Follows an invitation that is named by the friend's account of the social network.
class InviteFBIdAcceptCommand : public FollowInvitationCommand {
public:
    explicit InviteFBIdAcceptCommand(std::string_view friendId) : FollowInvitationCommand("invite.fbId.accept") {
        putParam("fbId", friendId);
    }
};
