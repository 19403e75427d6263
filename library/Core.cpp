// The entry points by which an app drives the game. `java/org/vantor/core/Core.java` declares and explains them.

#include "engine/input/TextInput.h"
#include "engine/system/Files.h"
#include "engine/system/Screen.h"
#include "engine/system/Surface.h"
#include "engine/system/Tasks.h"
#include "game/app/GameDelegate.h"
#include "game/base/java/JavaCall.h"
#include "game/base/java/JavaEntry.h"
#include "game/base/Settings.h"

using namespace engine;

namespace {

enum TouchPhase { Down, Move, Up, Cancel };
constexpr jint noKeyboard = -1;

struct App {
    App() { reachStage(StartStage::Loaded); }

    GameDelegate game;
    std::optional<Surface> surface;  // from the launch on
    bool hasContext = false;
    bool isInBackground = false;
};

App& app = *new App;  // as long as the process: Java never unloads the game

}  // namespace

extern "C" {

JNIEXPORT void Java_org_vantor_core_Core_setFolders(JNIEnv* java, jclass, jstring assets, jstring data) {
    if (areFoldersSet()) return logError("The folders are set already.");
    auto assetFolder = textFromJava(java, assets), dataFolder = textFromJava(java, data);
    if (assetFolder.empty() || dataFolder.empty()) return logWarning("Both folders need a name.");
    Files::shared().setSearchPaths({assetFolder});
    if (!GameDelegate::findsAssets()) return logError("The game's packed assets are not in {}.", assetFolder);
    Files::shared().setWritablePath(dataFolder);
    reachStage(StartStage::HasFolders);
}

JNIEXPORT jboolean Java_org_vantor_core_Core_setSetting(JNIEnv* java, jclass, jstring name, jstring value) {
    return Settings::shared().change(textFromJava(java, name), textFromJava(java, value));
}

JNIEXPORT jboolean Java_org_vantor_core_Core_launch(JNIEnv*, jclass, jint width, jint height, jfloat dotsPerInch) {
    if (!areFoldersSet() || app.surface || width <= 0 || height <= 0) return false;
    if (dotsPerInch > 0) Screen::shared().dotsPerInch = dotsPerInch;
    Size pixels{float(width), float(height)};
    app.surface.emplace(pixels, uprightDesign(pixels));
    if (app.hasContext) app.surface->takeNewContext();
    runMainThreadTasks();  // what other threads have told of the device
    app.game.applicationDidFinishLaunching();
    if (app.isInBackground) app.game.applicationDidEnterBackground();
    reachStage(StartStage::Launched);
    return true;
}

JNIEXPORT void Java_org_vantor_core_Core_contextCreated(JNIEnv*, jclass) {
    app.hasContext = true;
    if (app.surface) app.surface->takeNewContext();
}

JNIEXPORT void Java_org_vantor_core_Core_resize(JNIEnv*, jclass, jint width, jint height) {
    if (app.surface) app.surface->resize({float(width), float(height)});
}

JNIEXPORT jboolean Java_org_vantor_core_Core_frame(JNIEnv*, jclass) {
    if (!app.surface) return true;
    auto& director = Director::shared();
    if (director.hasEnded()) return false;
    if (app.isInBackground) {
        doWorkOfOtherThreads();  // the chat service's screens may be what is in front
    } else {
        director.step();
        if (app.hasContext) app.surface->draw();
    }
    return !director.hasEnded();
}

JNIEXPORT void Java_org_vantor_core_Core_touch(JNIEnv*, jclass, jint phase, jint finger, jfloat x, jfloat y) {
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
    if (app.surface && key >= 0 && key < jint(Key::Other)) EventDispatcher::shared().keyPressed(Key(key));
}

JNIEXPORT void Java_org_vantor_core_Core_text(JNIEnv* java, jclass, jstring typed) {
    if (app.surface) EventDispatcher::shared().textTyped(textFromJava(java, typed));
}

JNIEXPORT jint Java_org_vantor_core_Core_wantedKeyboard(JNIEnv*, jclass) {
    auto* target = TextInput::shared().getTarget();
    return target ? jint(target->getKeyboardStyle().mode) : noKeyboard;
}

JNIEXPORT void Java_org_vantor_core_Core_keyboardChanged(JNIEnv*, jclass, jint height) {
    if (!app.surface) return;
    if (height <= 0) return TextInput::shared().keyboardHidden();
    float top = app.surface->placeOf({0, app.surface->pixels().height - float(height)}).y;
    TextInput::shared().keyboardShown(Rect({}, {Director::shared().getWinSize().width, std::max(top, 0.f)}));
}

JNIEXPORT void Java_org_vantor_core_Core_enterBackground(JNIEnv*, jclass) {
    if (std::exchange(app.isInBackground, true) || !app.surface) return;
    EventDispatcher::shared().cancelTouches();
    app.game.applicationDidEnterBackground();
}

JNIEXPORT void Java_org_vantor_core_Core_enterForeground(JNIEnv*, jclass) {
    if (std::exchange(app.isInBackground, false) && app.surface) app.game.applicationWillEnterForeground();
}
}
