#pragma once

#include "game/net/CommandBase.h"

/// Logs the player in: the first request on every connection.
class LoginCommand : public CommandBase {
public:
    LoginCommand();

    const std::string& getUsername() const { return m_username; }
    void setUsername(std::string_view name) { m_username = name; }
    const std::string& getPassword() const { return m_password; }
    void setPassword(std::string_view password) { m_password = password; }
    /// The player who was last here.
    void setDefaultUserName();

protected:
    void handleReply(engine::Dictionary* params) override;

private:
    std::string m_username;
    std::string m_password;
};
