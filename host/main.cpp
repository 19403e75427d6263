#include "engine/scene/Director.h"
#include "engine/scene/FramePacer.h"
#include "engine/system/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "engine/system/Window.h"
#include "game/app/GameDelegate.h"
#include "game/app/NativeExports.h"
#include "host/desktop/Options.h"
#include "host/desktop/PressOn.h"
#include "host/desktop/Trouble.h"
#include "host/java/ChannelPlugins.h"
#include "host/java/ChatService.h"
#include "host/java/Device.h"
#include "host/java/Machine.h"
#include "host/java/SocialNetworks.h"
#include "host/java/Stores.h"
#include "host/server/Downloads.h"
#include "host/server/EarlierSaves.h"
#include "host/server/PracticeServer.h"
#include "host/server/SavedGame.h"

#include <chrono>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <SDL_events.h>
#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <thread>
#include <unistd.h>

using engine::Director;
using engine::steadySeconds;

namespace {

/// The user's own folder for this program.
std::string usersFolder() {
    std::unique_ptr<char, decltype(&SDL_free)> path(SDL_GetPrefPath(nullptr, "tavrel"), SDL_free);
    return path ? EarlierSaves::folderInUse(std::filesystem::path(path.get()).parent_path()) : "";
}

/// Where the game may write: the folder that was asked for, else the user's own. A scripted run gets an empty one for itself.
class DataFolder {
public:
    explicit DataFolder(const Options& options)
        : m_path(options.data), m_isTemporary(options.data.empty() && options.isRepeatable()) {
        if (m_isTemporary) {
            std::string pattern = std::filesystem::temp_directory_path() / "tavrel-XXXXXX";
            if (mkdtemp(pattern.data())) m_path = pattern;
        } else if (m_path.empty()) {
            m_path = usersFolder();
        }
        std::error_code ignored;
        std::filesystem::create_directories(m_path, ignored);
    }
    ~DataFolder() {
        std::error_code ignored;
        if (m_isTemporary && !m_path.empty()) std::filesystem::remove_all(m_path, ignored);
    }
    DataFolder(const DataFolder&) = delete;

    const std::string& path() const { return m_path; }

private:
    std::string m_path;
    bool m_isTemporary;
};

/// Releases what was made for a frame when the program ends before its first one.
struct FrameEnd {
    ~FrameEnd() { engine::releaseFrameObjects(); }
};

std::string programFolder() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }

/// Tells the user what is wrong and what to do. The result is the program's.
template <class... Arguments>
int fail(fmt::format_string<Arguments...> advice, Arguments&&... arguments) {
    fmt::print(stderr, "{}\n", fmt::format(advice, std::forward<Arguments>(arguments)...));
    return 1;
}

int failAtScreenshot(const std::string& path) {
    return fail("The screenshot can't be written to {}: {}. Give --screenshot a file in a folder that you may write to.", path,
                std::strerror(errno));
}

bool mayWriteBeside(const std::string& file) { return access(std::filesystem::absolute(file).parent_path().c_str(), W_OK) == 0; }

/// Has each run begin at the same moment. Chance is seeded by the clock, and so repeats itself, too.
void fixTime() {
    constexpr int64_t noonOfNewYear2026 = 1767268800000;
    setenv("TZ", "UTC", 1);
    engine::Clock::shared().setWallTime(noonOfNewYear2026);
}

/// Shakes the phone when the player presses F5.
int shakePhone(void*, SDL_Event* event) {
    bool isStruck = event->type == SDL_KEYDOWN && event->key.repeat == 0;
    if (isStruck && event->key.keysym.sym == SDLK_F5)
        java::callNative(Java_org_vantor_ext_Native_nativePostNotification, "MUserShake");
    return 0;
}

/// Puts the game in the phone's background while the window is minimised: it hears of that, and has no frames. False when the
/// window is closed there.
bool restWhileMinimised(engine::Window& window, GameDelegate& game) {
    game.applicationDidEnterBackground();
    while (window.isMinimised()) {
        window.waitForInput();
        if (!window.readInput()) return false;
    }
    game.applicationWillEnterForeground();
    return true;
}

/// Lives through frames until the player closes the window, the game quits, or all that were asked for are over.
void run(engine::Window& window, GameDelegate& game, SavedGame& saved, const Options& options) {
    auto& director = Director::shared();
    GesturePlayer gestures(options.gestures);
    engine::FramePacer pacer;
    constexpr int framesBetweenPresses = 30;
    uint64_t shownPicture = 0;
    int frame = 0;
    bool isOnWayIn = !options.player.empty();
    auto isOver = [&] { return director.hasEnded() || (options.frames > 0 && frame == options.frames); };
    while (!isOver() && window.readInput()) {
        if (window.isMinimised() && !options.isRepeatable() && !restWhileMinimised(window, game)) return;
        for (int due = options.headless ? 1 : pacer.framesDue(steadySeconds()); due > 0 && !isOver(); --due, ++frame) {
            if (options.isRepeatable()) {
                engine::HttpClient::shared().finishRequests();
                engine::finishBackgroundWork();
            }
            gestures.play(frame);
            if (isOnWayIn && frame % framesBetweenPresses == 0) isOnWayIn = pressOn();
            tellTrouble(saved);
            director.step();
        }
        if (options.headless) continue;  // nobody looks before the end
        if (std::exchange(shownPicture, director.pictureNumber()) != director.pictureNumber()) window.present();
        std::this_thread::sleep_for(std::chrono::duration<double>(pacer.nextFrame() - steadySeconds()));
    }
}

/// Finds what the program reads and writes. Like `fail`, it returns the program's result, which is 0 when all is well.
int arrangeFiles(const Options& options, const std::string& dataFolder) {
    if (dataFolder.empty() || !engine::setLogFile((dataFolder + "/log.txt").c_str()))
        return fail("The game can't write to \"{}\": {}. Name another folder with --data.", dataFolder, std::strerror(errno));
    if (!options.screenshot.empty() && !mayWriteBeside(options.screenshot)) return failAtScreenshot(options.screenshot);
    engine::Files::shared().setWritablePath(dataFolder);
    engine::Files::shared().setSearchPaths({programFolder() + "/assets"});
    if (!GameDelegate::findsAssets()) return fail("The game's assets are not in {}/assets. ./play packs them.", programFolder());
    return 0;
}

/// Has the way into the game lead to the player who was asked for. Like `fail`, it returns the program's result.
int choosePlayer(const Options& options, PracticeServer& server, const SavedGame& saved) {
    if (!saved.obstacle().empty()) return fail("{}", saved.obstacle());
    if (saved.savedAt() == 0) server.offerServerOf("newcomer");
    if (!options.player.empty() && !server.offerServerOf(options.player))
        return fail("Nobody is called \"{}\". --player takes rowena or newcomer.", options.player);
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    auto options = readOptions(count, arguments);
    if (!options) return fail("--help lists the options and their forms.");
    if (options->help) return std::fputs(optionsHelp, stdout) < 0 || std::fputs(keysHelp, stdout) < 0;

    DataFolder data(*options);
    if (int failure = arrangeFiles(*options, data.path())) return failure;
    if (options->isRepeatable()) fixTime();

    // The process's end closes the window: graphics drivers leave memory behind when they are unloaded before.
    static auto* window = engine::Window::open({.title = "Tavrel",
                                                .width = options->width,
                                                .height = options->height,
                                                .headless = options->headless,
                                                .upright = true,
                                                .icon = "window_icon.png"})
                              .release();
    if (!window && options->headless) return fail("--headless draws with Mesa's drivers, which ./play installs.");
    if (!window) return fail("Start the game on a desktop, or without a window: --headless --screenshot FILE.png");
    if (!options->isRepeatable()) std::fputs(keysHelp, stdout);
    FrameEnd frameEnd;
    Device device;
    SocialNetworks socialNetworks;
    ChatService chatService;
    PracticeServer server;
    server.part<Downloads>().offerAll();
    SavedGame saved(server, data.path());
    if (int failure = choosePlayer(*options, server, saved)) return failure;
    Stores stores(server, "market_global");
    ChannelPlugins plugins;
    java::callNative(Java_org_vantor_cpp_AppActivity_nativeInitPlugins);
    GameDelegate game;
    chatService.lieOver(game, server);
    game.applicationDidFinishLaunching();
    SDL_AddEventWatch(shakePhone, nullptr);
    run(*window, game, saved, *options);
    bool isSaved = options->screenshot.empty() || window->capture().savePng(options->screenshot);
    return isSaved ? 0 : failAtScreenshot(options->screenshot);
}
