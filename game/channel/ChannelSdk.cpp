/*
 * Carries calls by name to the plug-ins on the Java side, and their reports back to listeners in
 * the game. Outward, the arguments are packed into an array and sent as JSON along with the
 * plug-in's name, which is all that a ChannelPlugin holds. Inward, the two native functions copy
 * Java's texts, wait through onceLaunched and look up the listener by that same name.
 */
#include "game/channel/ChannelSdk.h"

#include "engine/system/Json.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/Lists.h"
#include "game/base/text/Strings.h"
#include "game/channel/ChannelExports.h"

using namespace engine;

namespace {

constexpr auto framework = "org/vantor/sdk/Plugins";

struct Listeners {
    ChannelPlugin::Listener result;
    ChannelPlugin::ProductsListener products;
};

/// By the names of their plug-ins.
std::map<std::string, Listeners>& listeners() {
    // Never deleted, so that no destructor takes the map away at exit while a report may still
    // come in.
    static auto& all = *new std::map<std::string, Listeners>;
    return all;
}

std::string ask(const char* method) { return callJava<std::string>(framework, method).value_or(""); }

PluginValues valuesOf(const Dictionary* record) {
    PluginValues values;
    for (auto& [key, value] : *record) values[key] = record->text(key);
    return values;
}

std::vector<PluginValues> productsIn(const std::string& json) {
    std::vector<PluginValues> products;
    for (auto* product : recordsOf(dynamic_cast<Array*>(parseJson(json)))) products.push_back(valuesOf(product));
    return products;
}

}  // namespace

bool ChannelPlugin::exists() const { return callJava<bool>(framework, "hasPlugin", m_name).value_or(false); }

bool ChannelPlugin::isFunctionSupported(std::string_view function) const {
    return callJava<bool>(framework, "isFunctionSupported", m_name, function).value_or(false);
}

// Kept by name and not in this object, so a short-lived ChannelPlugin such as the one from user()
// can set it. A second listener replaces the first.
void ChannelPlugin::setListener(Listener listener) const { listeners()[m_name].result = std::move(listener); }

void ChannelPlugin::setProductsListener(ProductsListener listener) const { listeners()[m_name].products = std::move(listener); }

// Preferred to the boxing template for maps of texts, Analytics::Report among them, so that they
// become JSON objects.
Object* ChannelPlugin::packed(const PluginValues& values) {
    auto* record = Dictionary::create();
    for (auto& [key, value] : values) record->set(key, value);
    return record;
}

// An empty result can mean a missing plug-in, a failed call or a function that returns no text;
// callers can't tell these apart.
std::string ChannelPlugin::callWith(std::string_view function, const Array& arguments) const {
    if (!exists()) return {};
    return callJava<std::string>(framework, "call", m_name, function, writeJson(&arguments)).value_or("");
}

namespace ChannelSdk {

void init(std::string_view appKey, std::string_view appSecret, std::string_view privateKey, std::string_view loginServer) {
    callJava(framework, "init", appKey, appSecret, privateKey, loginServer);
}

void loadAllPlugins() { callJava(framework, "loadAllPlugins"); }

void unloadAllPlugins() {
    listeners().clear();
    callJava(framework, "unloadAllPlugins");
}

std::string channelId() { return ask("getChannelId"); }

std::string customParam() { return ask("getCustomParam"); }

void resetPayState() { callJava(framework, "resetPayState"); }

std::map<std::string, ChannelPlugin> payments() {
    std::map<std::string, ChannelPlugin> plugins;
    for (auto& id : CCCommonUtils::splitString(ask("getPaymentIds"), ",")) plugins.emplace(id, "payment/" + id);
    return plugins;
}

}  // namespace ChannelSdk

void Java_org_vantor_sdk_Plugins_nativeOnResult(JNIEnv* java, jclass, jstring plugin, jint code, jstring message, jstring info) {
    // The texts are copied before the wait, since Java's references are valid only until this
    // native call returns.
    onceLaunched(
        [code, plugin = textFromJava(java, plugin), message = textFromJava(java, message), info = textFromJava(java, info)] {
            // The listener is copied out of the map, so it can replace itself or unload the
            // plug-ins while it runs. An unknown name yields an empty function and is skipped.
            if (auto listener = listeners()[plugin].result)
                listener({code, message, info.empty() ? PluginValues() : valuesOf(parseJsonDictionary(info))});
        });
}

void Java_org_vantor_sdk_Plugins_nativeOnProducts(JNIEnv* java, jclass, jstring plugin, jstring products) {
    onceLaunched([plugin = textFromJava(java, plugin), products = textFromJava(java, products)] {
        if (auto listener = listeners()[plugin].products) listener(productsIn(products));
    });
}
