#pragma once

#include "host/java/Class.h"

#include <optional>
#include <set>

/// The framework of a channel's plug-ins, and the attribution service. Nothing that they are told leaves the machine.
class ChannelPlugins {
public:
    ChannelPlugins();

    /// Has a plug-in tell the game something. `info` is JSON.
    static void report(const std::string& plugin, int code, const std::string& message = {}, const std::string& info = {});
    /// Logs the player in with an account, at the channel's own window, which may have been open for long.
    void logIn(const std::string& account);

    // A channel with accounts also has "user"; one with a store has plug-ins such as "payment/92".
    std::set<std::string> plugins{"analytics", "adTracking", "crash", "push"};
    std::set<std::string> unsupported;  // functions that they lack
    std::string channelId = "practice", customParam;
    std::string account = "practice_user";  // with which the player logs in as soon as the game asks for it
    // The codes that they report at once, at first those of success; none for no answer
    std::optional<int> loginResult = 2, payResult = 0;
    /// Hears each call, with its arguments as a JSON array.
    std::function<void(const std::string& plugin, const std::string& function, const std::string& arguments)> wiretap;

private:
    void defineAttribution();
    bool has(const std::string& plugin) const { return m_isLoaded && plugins.contains(plugin); }
    std::string paymentIds() const;
    std::string call(const std::string& plugin, const std::string& function, const std::string& arguments);
    void answerForUser(const std::string& function);
    void changeUser(const std::string& id, int code);

    std::string m_userId;  // who is logged in; empty for nobody
    bool m_isLoaded = false;
    int m_orders = 0;
    java::Class m_framework{"org/vantor/sdk/Plugins"};
    java::Class m_attribution{"org/vantor/sdk/Attribution"};
};
