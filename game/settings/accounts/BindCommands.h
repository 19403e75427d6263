#pragma once

#include "game/login/ServerAccount.h"
#include "game/net/BannerCommand.h"

/// An account of another platform, as the player has logged in there.
struct PlatformAccount {
    std::string googlePlayId{}, googlePlayName{};
    std::string facebookId{}, facebookName{};
    std::string deviceId{};
    std::string mail{}, password{};
    std::string platform{}, id{}, name{};  // of one of the platforms in `PlayerInfo::bindInfo`
};

enum class BindAction : int {
    Bind = 1,    // from now on the player also finds his character through that account
    Switch = 2,  // go on with the character that the account has already
};

/// Binds the player's character to an account of another platform, or changes to the character that the account has. What comes
/// of it is news for all: "UserBindOK", or "UserBindCancel" with the platform's short name.
class UserBindCommand : public CommandBase {
public:
    UserBindCommand(const PlatformAccount& account, BindAction action);

protected:
    std::string refusalIn(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    void handleOther(const engine::Dictionary* params);
    void askWhetherToChange(const std::string& question, engine::Callback* onYes);
    void handleBound();
    void rememberPlatform() const;
    std::string platformName() const;
    void changeAccountOKCallback();
    void changeAccountSecondOKCallback();
    void changeAccountCancelCallback();

    PlatformAccount m_account;
    BindAction m_action;
    ServerAccount m_other;  // where the account has a character already
};

/// What `UserBindCancelCommand` can let go.
enum class BindType : int { Device = 0, Facebook = 1, GooglePlay = 2, Mail = 3, GooglePlayToo = 4, Weibo = 7, VK = 9 };

/// Unbinds an account of another platform.
class UserBindCancelCommand : public BannerCommand {
public:
    explicit UserBindCancelCommand(BindType type);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string letGo() const;

    BindType m_type;
};

/// Has the server forget where this device's notices go: somebody else plays here now.
class UserCleanPostCommand : public CommandBase {
public:
    UserCleanPostCommand() : CommandBase("user.clean.post") {}
};

/// Begins anew with a fresh character on this device.
class NewACCCommand : public CommandBase {
public:
    /// `onOldServer`: where the last one was. `step` is 2 when the player has seen the warning.
    NewACCCommand(bool onOldServer, int step);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Moves a moderator to another server.
class GMCommand : public BannerCommand {
public:
    GMCommand(int server, const ServerAccount& account);
    /// Logs out, and in again as a tester with that account.
    static void switchTo(const ServerAccount& account);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    ServerAccount m_account;
};
