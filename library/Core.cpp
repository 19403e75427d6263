// The entry points by which an app drives the game. `java/org/vantor/core/Core.java` declares and explains them.

#include "engine/draw/GraphicsContext.h"
#include "engine/input/TextInput.h"
#include "engine/scene/FramePacer.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"
#include "engine/system/Surface.h"
#include "engine/system/Tasks.h"
#include "game/app/GameDelegate.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"

#include <filesystem>
#include <unistd.h>

using namespace engine;

namespace {

enum TouchPhase { Down, Move, Up, Cancel };
constexpr jint noKeyboard = -1, passwordKeyboard = jint(InputMode::Url) + 1;
constexpr int mostFramesForOnePicture = 2;  // a phone that is too slow for the game shows it slower, not in jumps

struct App {
    App() { reachStage(StartStage::Loaded); }

    GameDelegate game;
    std::optional<std::pair<std::string, std::string>> folders;  // of the assets, and of what the game writes
    std::optional<Surface> surface;                              // while the game runs
    FramePacer pacer;
    bool isInBackground = false;
};

App& app = *new App;  // as long as the process: Java never unloads the game

bool refuseLaunch(std::string_view reason) {
    logError("The game can't be launched: {}", reason);
    return false;
}

/// False when the game can't write there: the log says why.
bool makeDataFolder(const std::string& folder) {
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    if (!failure && access(folder.c_str(), W_OK | X_OK) != 0) failure.assign(errno, std::generic_category());
    if (failure) logError("The game can't write to {}: {}", folder, failure.message());
    return !failure;
}

void letGameLive() {
    if (app.isInBackground && !app.game.livesInBackground()) return;
    int due = std::min(app.pacer.framesDue(steadySeconds()), mostFramesForOnePicture);
    for (; due > 0 && !Director::shared().hasEnded(); --due) Director::shared().step();
    if (!app.isInBackground) app.surface->draw();
}

/// The game is upright, and so is its design: an app that is held sideways at first will be turned.
void openSurface(Size pixels) {
    Size upright{std::min(pixels.width, pixels.height), std::max(pixels.width, pixels.height)};
    app.surface.emplace(upright, uprightDesign(upright));
    app.surface->resize(pixels);
}

/// The process lives on, and may launch the game again. What Java tells the game from now on waits for that.
void endGame() {
    reachStage(StartStage::HasFolders);
    doWorkOfOtherThreads();  // it came for this game
    localization().init();   // this game may have fetched newer tables for the next
    app.game.applicationWillTerminate();
    app.surface.reset();
}

/// Hands a line of the log to the app's listener.
void passOn(LogLevel level, std::string_view message) {
    // A thread of the engine's own stays unknown to Java, which would have to be told of its end.
    if (!isKnownToJava()) return runOnMainThread([level, text = std::string(message)] { passOn(level, text); });
    static thread_local bool isListening = false;  // what the listener itself has logged would never end
    if (std::exchange(isListening, true)) return;
    callJava("org/vantor/core/Core", "log", int(level), message);
    isListening = false;
}

}  // namespace

extern "C" {

JNIEXPORT void Java_org_vantor_core_Core_setLogLevel(JNIEnv*, jclass, jint level) {
    setLogLevel(LogLevel(std::clamp(level, jint(LogLevel::Debug), jint(LogLevel::Error))));
}

JNIEXPORT void Java_org_vantor_core_Core_passLogOn(JNIEnv*, jclass, jboolean on) { setLogListener(on ? passOn : nullptr); }

JNIEXPORT void Java_org_vantor_core_Core_setFolders(JNIEnv* java, jclass, jstring assets, jstring data) {
    DrivingCall call;
    std::pair folders(textFromJava(java, assets), textFromJava(java, data));
    auto& [assetFolder, dataFolder] = folders;
    if (app.folders) {
        if (folders != app.folders) logError("The folders are set already, and stay.");
        return;
    }
    if (assetFolder.empty() || dataFolder.empty()) return logError("Both folders need a name.");
    Files::shared().setSearchPaths({assetFolder});
    if (!GameDelegate::findsAssets()) return logError("The game's packed assets are not in {}.", assetFolder);
    if (!makeDataFolder(dataFolder)) return;
    Files::shared().setWritablePath(dataFolder);
    app.folders = folders;
    reachStage(StartStage::HasFolders);
}

JNIEXPORT jboolean Java_org_vantor_core_Core_setSetting(JNIEnv* java, jclass, jstring name, jstring value) {
    DrivingCall call;
    return Settings::shared().change(textFromJava(java, name), textFromJava(java, value));
}

JNIEXPORT jboolean Java_org_vantor_core_Core_launch(JNIEnv*, jclass, jint width, jint height, jfloat dotsPerInch) {
    DrivingCall call;
    if (!app.folders) return refuseLaunch("no folders are set.");
    if (app.surface) return refuseLaunch("it runs already.");
    if (!GraphicsContext::current()) return refuseLaunch("contextCreated has not been called.");
    if (width <= 0 || height <= 0) return refuseLaunch(fmt::format("no screen has {} x {} pixels.", width, height));
    if (dotsPerInch > 0) Screen::shared().dotsPerInch = dotsPerInch;
    openSurface({float(width), float(height)});
    runMainThreadTasks();  // what other threads have told of the device
    app.game.applicationDidFinishLaunching();
    if (app.isInBackground) app.game.applicationDidEnterBackground();
    reachStage(StartStage::Launched);
    return true;
}

JNIEXPORT void Java_org_vantor_core_Core_contextCreated(JNIEnv*, jclass) {
    DrivingCall call;
    GraphicsContext::made();
}

JNIEXPORT void Java_org_vantor_core_Core_resize(JNIEnv*, jclass, jint width, jint height) {
    DrivingCall call;
    if (app.surface) app.surface->resize({float(width), float(height)});
}

JNIEXPORT jboolean Java_org_vantor_core_Core_frame(JNIEnv*, jclass) {
    DrivingCall call;
    auto& director = Director::shared();
    if (app.surface && !director.hasEnded()) letGameLive();
    if (app.surface && director.hasEnded()) endGame();
    return app.surface.has_value();
}

JNIEXPORT void Java_org_vantor_core_Core_touch(JNIEnv*, jclass, jint phase, jint finger, jfloat x, jfloat y) {
    DrivingCall call;
    if (!app.surface) return;
    auto& input = EventDispatcher::shared();
    Vec2 place = app.surface->placeOf({x, y});
    if (phase == Down && !isInDesign(place)) return;
    switch (phase) {
        case Down: return input.touchDown(finger, place);
        case Move: return input.touchMove(finger, place);
        case Up: return input.touchUp(finger, place);
        case Cancel: return input.cancelTouches();
    }
}

JNIEXPORT void Java_org_vantor_core_Core_key(JNIEnv*, jclass, jint key) {
    DrivingCall call;
    if (app.surface && key >= 0 && key < jint(Key::Other)) EventDispatcher::shared().keyPressed(Key(key));
}

JNIEXPORT void Java_org_vantor_core_Core_text(JNIEnv* java, jclass, jstring typed) {
    DrivingCall call;
    if (app.surface) EventDispatcher::shared().textTyped(textFromJava(java, typed));
}

JNIEXPORT void Java_org_vantor_core_Core_compose(JNIEnv* java, jclass, jstring unfinished) {
    DrivingCall call;
    if (app.surface) EventDispatcher::shared().textComposed(textFromJava(java, unfinished));
}

JNIEXPORT jint Java_org_vantor_core_Core_wantedKeyboard(JNIEnv*, jclass) {
    DrivingCall call;
    auto* target = TextInput::shared().getTarget();
    if (!target) return noKeyboard;
    auto style = target->getKeyboardStyle();
    return style.secret ? passwordKeyboard : jint(style.mode);
}

JNIEXPORT void Java_org_vantor_core_Core_keyboardChanged(JNIEnv*, jclass, jint height) {
    DrivingCall call;
    if (!app.surface) return;
    if (height <= 0) return TextInput::shared().keyboardHidden();
    float top = app.surface->placeOf({0, app.surface->pixels().height - float(height)}).y;
    TextInput::shared().keyboardShown(Rect({}, {Director::shared().getWinSize().width, std::max(top, 0.f)}));
}

JNIEXPORT void Java_org_vantor_core_Core_enterBackground(JNIEnv*, jclass) {
    DrivingCall call;
    if (std::exchange(app.isInBackground, true) || !app.surface) return;
    app.game.applicationDidEnterBackground();
}

JNIEXPORT void Java_org_vantor_core_Core_enterForeground(JNIEnv*, jclass) {
    DrivingCall call;
    if (std::exchange(app.isInBackground, false) && app.surface) app.game.applicationWillEnterForeground();
}
}
