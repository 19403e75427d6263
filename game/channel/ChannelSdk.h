#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

/// What plug-ins are told, and tell, beyond a single value.
using PluginValues = std::map<std::string, std::string>;

/// What a plug-in reports in its own time.
struct PluginResult {
    int code = 0;
    std::string message;  // may hold a token or a receipt
    PluginValues info;
};

/// One service of the channel's software. A build may lack any of them: what it is told is then lost, and it answers nothing.
class ChannelPlugin {
public:
    using Listener = std::function<void(const PluginResult&)>;
    using ProductsListener = std::function<void(const std::vector<PluginValues>&)>;

    explicit ChannelPlugin(std::string name) : m_name(std::move(name)) {}

    bool exists() const;
    bool isFunctionSupported(std::string_view function) const;

    /// Calls a function by its name, with numbers, texts and `PluginValues`. Returns its result, if that is a text.
    template <class... Arguments>
    std::string call(std::string_view function, const Arguments&... arguments) const {
        auto* list = engine::Array::create();
        (list->add(packed(arguments)), ...);
        return callWith(function, *list);
    }
    /// Calls a function that not every channel has, and says whether this one has it.
    template <class... Arguments>
    bool callIfSupported(std::string_view function, const Arguments&... arguments) const {
        if (!isFunctionSupported(function)) return false;
        call(function, arguments...);
        return true;
    }

    // Listeners are kept until the plug-ins are unloaded.
    void setListener(Listener listener) const;
    void setProductsListener(ProductsListener listener) const;

private:
    static engine::Object* packed(const PluginValues& values);
    static engine::Object* packed(const auto& value) { return engine::boxed(value); }
    std::string callWith(std::string_view function, const engine::Array& arguments) const;

    std::string m_name;
};

/// The framework in the app's Java part through which a publish channel offers its services.
namespace ChannelSdk {

void init(std::string_view appKey, std::string_view appSecret, std::string_view privateKey, std::string_view loginServer);
void loadAllPlugins();
void unloadAllPlugins();

std::string channelId();
/// What the channel has written into this build.
std::string customParam();
/// Ends the payment that the framework waits for: it takes one at a time.
void resetPayState();

inline ChannelPlugin user() { return ChannelPlugin("user"); }
inline ChannelPlugin analytics() { return ChannelPlugin("analytics"); }
inline ChannelPlugin adTracking() { return ChannelPlugin("adTracking"); }
inline ChannelPlugin crash() { return ChannelPlugin("crash"); }
inline ChannelPlugin push() { return ChannelPlugin("push"); }
/// The channel's plug-ins for payments, by their ids.
std::map<std::string, ChannelPlugin> payments();

}  // namespace ChannelSdk
