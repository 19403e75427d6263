#pragma once

#include "game/base/ProcessObject.h"
#include "game/channel/ChannelSdk.h"

/// What the channel says has become of the player's account.
namespace UserAction {
enum : int {
    InitSuccess = 0,
    InitFail = 1,
    LoginSuccess = 2,
    LoginNetworkError = 3,
    LoginNotNeeded = 4,
    LoginFail = 5,
    LoginCancel = 6,
    LogoutSuccess = 7,
    PlatformLeft = 10,
    ExitPage = 12,
    AccountSwitchSuccess = 15,
    AccountSwitchFail = 16,
};
}

/// What the channel says has become of a payment.
namespace ChannelPayResult {
enum : int { Success = 0, Fail = 1, Cancel = 2, NetworkError = 3, InfoIncomplete = 4 };
}

/// The software of the channel that the app was published on: its accounts and its payments.
class PluginChannel : public ProcessObject<PluginChannel> {
public:
    ~PluginChannel() override { unloadPlugins(); }

    void loadPlugins();
    void unloadPlugins();
    std::string getChannelId() const { return ChannelSdk::channelId(); }
    std::string getCustomParam() const { return ChannelSdk::customParam(); }

    /// Takes over the player's account at the channel, whichever part of the app tells it. Empty for none.
    static void takeAccount(const std::string& id);

    // The account. Nothing happens on a channel that has none.
    void login();
    void logout();
    void accountSwitch() { callByName("accountSwitch"); }
    /// Asks the channel to end the game.
    void Exit();
    /// The latest `UserAction`.
    int userActionCode() const { return m_userActionCode; }
    std::string getUserId() const { return ChannelSdk::user().call("getUserID"); }

    // The channel's own screens
    void showToolBar(int place);

    // Payments
    void payMode(const std::string& pluginId);
    /// The order of the payment that is under way; empty for none. The statistics hear of the payment as soon as it has one.
    std::string startToPay();
    /// Lets the next purchase begin.
    void resetPayState();

    // Nothing in the game calls these.
    std::string getResourceId(std::string_view name) const;
    std::string getPluginId() const { return ChannelSdk::user().call("getPluginId"); }
    bool isFunctionSupported(std::string_view name) const;
    void submitLoginGameRole(const std::string& type, const std::string& zoneId, const std::string& zoneName);
    void hideToolBar() { callByName("hideToolBar"); }
    void enterPlatform() { callByName("enterPlatform"); }
    void pause() { callByName("pause"); }
    void destroy() { callByName("destroy"); }
    void antiAddictionQuery() { callByName("antiAddictionQuery"); }
    void realNameRegister() { callByName("realNameRegister"); }
    /// Has a pack paid. Where the channel has several ways to pay, `payMode` must then name one.
    void pay(const std::string& productId, const std::string& packId, const std::string& price, const std::string& productName);
    void requestProducts();

private:
    struct Payment {
        std::string productId, packId, price, productName;
    };

    /// Says whether the channel has such a function.
    bool callByName(std::string_view function);
    void onActionResult(const PluginResult& result);
    void onLogin(const std::string& message);
    void onLoginFailed();
    void retryLogin(float) { login(); }
    void onLogout();
    void onAccountSwitch(const std::string& message);
    void readAccount(std::string_view occasion);

    PluginValues describePayment(const std::string& descriptionKey) const;
    void onPayResult(const PluginResult& result);
    void onRequestResult(const std::vector<PluginValues>& products);

    int m_userActionCode = UserAction::InitSuccess;
    int m_failedLogins = 0;
    std::map<std::string, ChannelPlugin> m_payPlugins;
    Payment m_payment;
    PluginValues m_payInfo;  // what a payment plug-in is asked for
    bool m_canPay = true;
};
