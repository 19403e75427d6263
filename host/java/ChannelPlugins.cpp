/*
 * Plays the Java side of a channel's plug-ins: the constructor binds method names to lambdas that
 * work on this object's state. The game's requests come in through call, and the outcomes of
 * log-in and payment go back through report, which runs the native callback before call itself
 * returns. The public members choose which plug-ins exist and what they answer; until
 * loadAllPlugins is called, none counts as present.
 */
#include "host/java/ChannelPlugins.h"

#include "engine/base/Log.h"
#include "game/channel/ChannelExports.h"
#include "game/channel/PluginChannel.h"
#include "host/java/Machine.h"

using engine::logDebug;
using Text = std::string;

ChannelPlugins::ChannelPlugins() {
    m_framework.method("init", [](Text, Text, Text, Text) {});
    m_framework.method("loadAllPlugins", [this] {
        // Set first, since has() finds no plug-in before.
        m_isLoaded = true;
        if (has("user")) report("user", UserAction::InitSuccess);
    });
    m_framework.method("unloadAllPlugins", [this] { m_isLoaded = false; });
    m_framework.method("resetPayState", [] {});
    m_framework.method("getChannelId", [this] { return channelId; });
    m_framework.method("getCustomParam", [this] { return customParam; });
    m_framework.method("getPaymentIds", [this] { return paymentIds(); });
    m_framework.method("hasPlugin", [this](Text plugin) { return has(plugin); });
    // A name in unsupported counts for each plug-in alike.
    m_framework.method("isFunctionSupported",
                       [this](Text plugin, Text function) { return has(plugin) && !unsupported.contains(function); });
    m_framework.method("call", [this](Text plugin, Text function, Text arguments) { return call(plugin, function, arguments); });
    defineAttribution();
}

void ChannelPlugins::report(const std::string& plugin, int code, const std::string& message, const std::string& info) {
    java::callNative(Java_org_vantor_sdk_Plugins_nativeOnResult, plugin, code, message, info);
}

void ChannelPlugins::logIn(const std::string& id) { changeUser(id, UserAction::LoginSuccess); }

/// Reports that another account is in use, or none, with the ticket by which the channel vouches for it.
void ChannelPlugins::changeUser(const std::string& id, int code) {
    // Stored before the report, so that a getUserID asked from within the callback already gives
    // the new account.
    m_userId = id;
    report("user", code, id.empty() ? "" : "ticket of " + id);
}

void ChannelPlugins::answerForUser(const std::string& function) {
    // loginResult chooses the answer: success logs in with account, another code is just reported,
    // and none leaves the request unanswered.
    if (function == "login" && loginResult == UserAction::LoginSuccess) logIn(account);
    else if (function == "login" && loginResult) report("user", *loginResult);
    if (function == "logout") changeUser("", UserAction::LogoutSuccess);
    if (function == "accountSwitch") changeUser(account, UserAction::AccountSwitchSuccess);
}

void ChannelPlugins::defineAttribution() {
    m_attribution.method("start", [](Text, Text environment) { logDebug("attribution starts for {}", environment); });
    m_attribution.method("trackEvent", [](Text event) { logDebug("attribution: {}", event); });
    m_attribution.method("trackRevenue",
                         [](Text, double amount, Text currency) { logDebug("attribution: {} {}", amount, currency); });
    m_attribution.method("onPause", [] {});
    m_attribution.method("onResume", [] {});
}

// With "payment/7" and "payment/92" loaded this gives "7,92,": each id is followed by a comma, the
// last one too.
std::string ChannelPlugins::paymentIds() const {
    constexpr std::string_view kind = "payment/";
    std::string ids;
    for (auto& plugin : plugins)
        if (has(plugin) && plugin.starts_with(kind)) ids += plugin.substr(kind.size()) + ",";
    return ids;
}

std::string ChannelPlugins::call(const std::string& plugin, const std::string& function, const std::string& arguments) {
    // These three questions are answered on the spot and reach neither the log nor the wiretap.
    if (function == "getUserID") return m_userId;
    if (function == "getPluginId") return plugin;
    if (function == "getOrderId") return m_orders > 0 ? fmt::format("order {}", m_orders) : "";

    logDebug("plug-in {}: {}", plugin, function);
    if (wiretap) wiretap(plugin, function, arguments);
    if (plugin == "user") answerForUser(function);
    if (function == "payForProduct") {
        // Counted before the report, so that getOrderId gives the new order, at first "order 1",
        // while the game handles the result.
        ++m_orders;
        if (payResult) report(plugin, *payResult);
    }
    return {};
}
