#pragma once

#include "game/net/CommandBase.h"
#include "game/net/Query.h"

/// The "updateType" of the answer: whether there is a newer app, and whether this one still lets the player in.
namespace AppUpdate {
enum : int { None = 0, Offered = 1, Required = 2 };
}

/// Logs the player in: the first request on every connection. It tells the server of the device, the app and the account, and its
/// answer says whether newer ones are to be had. `News::loggedIn` is posted once the server has let the player in.
class LoginCommand : public CommandBase, public Query {
public:
    LoginCommand();

    const std::string& getUsername() const { return m_username; }
    void setUsername(std::string_view name) { m_username = name; }
    const std::string& getPassword() const { return m_password; }
    /// Names the player who was last here.
    void setDefaultUserName();

    bool handleRecieve(engine::Dictionary* reply) override;

    // Nothing in the game calls these.
    void setPassword(std::string_view password) { m_password = password; }

protected:
    std::string refusalIn(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    void putDevice();
    void putAccount();
    /// Reads whether there is a newer app, where, and whether this one still lets the player in.
    static void readUpdate(const engine::Dictionary* params);
    void handleError(const std::string& error);
    /// Tells a banned player where to complain. After that there is nothing left for him but to leave.
    void feedBack();

    std::string m_username;
    std::string m_password;
};
