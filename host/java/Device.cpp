#include "host/java/Device.h"

#include "engine/base/Log.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "game/base/Settings.h"
#include "game/channel/FBUtilies.h"
#include "host/java/Machine.h"

#include <filesystem>
#include <SDL.h>

using namespace engine;

namespace {

template <class Type>
using Allocated = std::unique_ptr<Type, decltype(&SDL_free)>;

/// The language that the player's system is set to, such as "de_DE".
std::string language() {
    Allocated<SDL_Locale> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language) return "en";
    return locales->country ? fmt::format("{}_{}", locales->language, locales->country) : locales->language;
}

std::string clipboard() {
    Allocated<char> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

bool hasSpace(int bytes) {
    std::error_code failure;
    auto& folder = Files::shared().getWritablePath();
    std::filesystem::create_directories(folder, failure);  // a first run has none
    auto space = std::filesystem::space(folder, failure);
    return !failure && space.available >= uint64_t(std::max(bytes, 0));
}

/// Opens a page of the web, and nothing else: the address may come from a server.
void openPage(const std::string& address) {
    if (address.starts_with("https://") || address.starts_with("http://")) SDL_OpenURL(address.c_str());
    else logWarning("no page of the web: {}", address);
}

/// Uploads a photo. A desktop has neither camera nor album: a picture stands in for each. Whether it has arrived, the gateway
/// tells the game.
void uploadPhoto(int uid, int source, int) {
    constexpr int camera = 0;
    auto photo = Files::shared().read(source == camera ? "downloads/photo_camera.png" : "downloads/photo_album.png");
    auto address = fmt::format("{}gameservice/photo?uid={}", Settings::shared().gatewayAddress, uid);
    HttpClient::shared().send(
        {.url = address, .method = "POST", .headers = {"Expect:"}, .body = photo.value_or("")}, nullptr,
        [=](auto&) { java::callNative(Java_org_jor_drel_halvend_sns_FBUtil_nativeSendHeadImgUrl, address); });
}

void quit() {
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}

}  // namespace

Device::Device() {
    defineDevice();
    defineApp();
}

void Device::defineDevice() {
    m_system.method("getDeviceModel", [] { return std::string(SDL_GetPlatform()); });
    m_device.method("getHandSetInfo", [] { return std::string(SDL_GetPlatform()); });
    m_device.method("getLanguage", language);
    m_device.method("getVersionName", [this] { return versionName; });
    m_device.method("getVersionCode", [this] { return versionCode; });
    m_device.method("clipboardGetText", clipboard);
    m_device.method("clipboardSetText", [](std::string copied) { SDL_SetClipboardText(copied.c_str()); });
    m_device.method("hasEnoughSpace", hasSpace);
    m_device.method("showWebView", openPage);
}

void Device::defineApp() {
    m_platform.method("gotoMarket", openPage);
    m_platform.method("onUploadPhoto", uploadPhoto);
    m_activity.method("downloadApk", openPage);
    m_activity.method("joinQQGroup", [](std::string group) {
        logInfo("a desktop has no QQ to open the players' group {}", group);
        return false;
    });
    m_app.method("pushNotification", [](int id, int seconds, std::string body, std::string, std::string) {
        if (!body.empty()) logInfo("notice {} in {} s: {}", id, seconds, body);  // without a text there is nothing to show
    });
    m_app.method("cancelNotification", [](int id) { logInfo("no notice {}", id); });
    m_app.method("finishGame", quit);
}
