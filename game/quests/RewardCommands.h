#pragma once

#include "game/net/CommandBase.h"

#include <array>

/// Claims a reward that came with a notice on the device.
class GCMRewardCommand : public CommandBase {
public:
    explicit GCMRewardCommand(const std::string& activityId) : CommandBase("activity.accept.reward") {
        putParam("actId", activityId);
    }

    /// The server may answer under the name of a post's reward.
    bool handleRecieve(engine::Dictionary* reply) override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Claims what a friend's post or invitation has promised.
class FeedRewardCommand : public CommandBase {
public:
    enum Source : int { Post = 0, Invitation = 1 };

    FeedRewardCommand(const std::string& key, Source source) : CommandBase("feedReward") {
        putParam("key", key);
        putParam("type", int(source));
    }
};

// Nothing in the game uses this class.
/// What the first days of logging in bring, as the server has last told it.
struct LoginAwards : engine::Object {
    struct Day {
        int kind = 0;  // -1 for none
        std::array<int, 5> amounts{};
    };

    static LoginAwards* shared();

    std::array<Day, 4> days;
};

// Nothing in the game uses this class.
/// Claims the reward for logging in.
class LoginRewardCommand : public CommandBase {
public:
    LoginRewardCommand() : CommandBase("loginAward.receive") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
