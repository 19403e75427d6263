#pragma once

#include "game/net/CommandBase.h"

/// Asks for the lord's next level: he has the experience for it.
class UserLevelCommand : public CommandBase {
public:
    UserLevelCommand() : CommandBase("user.lv") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Tells the server that the player's fallen city stands again.
class UserFallUpdate : public CommandBase {
public:
    explicit UserFallUpdate(const std::string& playerUid) : CommandBase("user.fall.timeout") {
        putParam("uid", playerUid);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

/// Gives the player another name, for an item.
class ChangeNickNameCommand : public CommandBase {
public:
    ChangeNickNameCommand(const std::string& name, const std::string& itemUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_nickName;
};

/// Gives the player another portrait.
class ChangePicCommand : public CommandBase {
public:
    explicit ChangePicCommand(const std::string& picture) : CommandBase("pic.change"), m_picture(picture) {
        putParam("pic", picture);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_picture;
};

/// Asks for what anybody may know of a player.
class GetUserInfoCommand : public CommandBase {
public:
    explicit GetUserInfoCommand(const std::string& uid) : CommandBase("get.user.info") {
        putParam("uid", uid);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};
