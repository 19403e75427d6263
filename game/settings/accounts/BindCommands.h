#pragma once

#include "game/login/ServerAccount.h"
#include "game/net/BannerCommand.h"
#include "game/settings/accounts/PlatformAccount.h"

/// Binds the player's character to an account of another platform, or changes to the character that the account has. What comes
/// of it is news for all: `News::accountBound`, or `News::accountLeft` with the platform's short name.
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

/// Unbinds an account of another platform. The device forgets the account as soon as the command is sent: the answer may be lost,
/// or the game may end before it, and the next log-in must not bind the account anew. The data of that log-in tell what is so.
class UserBindCancelCommand : public BannerCommand {
public:
    explicit UserBindCancelCommand(BindType type);
    void send() override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string_view letGo();

    BindType m_type;
};
