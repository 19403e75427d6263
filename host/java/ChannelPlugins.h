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

    // A channel with accounts also has "user"; one with a store has plug-ins such as "payment/92".
    std::set<std::string> plugins{"analytics", "adTracking", "crash", "push"};
    std::set<std::string> unsupported;  // functions that they lack
    std::string channelId = "practice", customParam, userId = "practice_user";
    // The codes that they report at once; none for no answer
    std::optional<int> loginResult = 2, payResult = 0;
    /// Hears each call, with its arguments as a JSON array.
    std::function<void(const std::string& plugin, const std::string& function, const std::string& arguments)> wiretap;

private:
    void defineAttribution();
    bool has(const std::string& plugin) const { return m_isLoaded && plugins.contains(plugin); }
    std::string paymentIds() const;
    std::string call(const std::string& plugin, const std::string& function, const std::string& arguments);

    bool m_isLoaded = false;
    int m_orders = 0;
    java::Class m_framework{"org/vantor/sdk/Plugins"};
    java::Class m_attribution{"org/vantor/sdk/Attribution"};
};
