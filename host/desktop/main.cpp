/*
 * Runs the game, with or without a display, against a practice server in the same process. main
 * reads the options, picks a data folder, sets up files and clock, opens the window, brings up the
 * server with its saved game, and only then launches the game and enters the frame loop.
 * Repeatable runs start from a fixed time, wait for background work before each frame and, unless
 * a folder is given, use one that is deleted at the end. The exit code is 2 for a command line
 * that can't be followed and 1 for other failures.
 */
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "engine/system/Window.h"
#include "game/app/GameDelegate.h"
#include "host/desktop/FramePacer.h"
#include "host/desktop/Gate.h"
#include "host/desktop/Options.h"
#include "host/server/Downloads.h"
#include "host/server/PracticeServer.h"
#include "host/server/SavedGame.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

using engine::Director;

namespace {

/// Where the game may write: the folder that was asked for, else the user's own. A scripted run gets an empty one for itself.
class DataFolder {
public:
    explicit DataFolder(const Options& options)
        : m_path(options.data), m_isTemporary(options.data.empty() && options.isRepeatable()) {
        if (m_isTemporary) {
            // mkdtemp replaces the six X in place. If it fails, the path stays empty, exists() is
            // false and main gives up.
            std::string pattern = std::filesystem::temp_directory_path() / "castle-XXXXXX";
            if (mkdtemp(pattern.data())) m_path = pattern;
        } else if (m_path.empty()) {
            std::unique_ptr<char, decltype(&SDL_free)> path(SDL_GetPrefPath(nullptr, "castle"), SDL_free);
            if (path) m_path = path.get();
        }
        // Errors are dropped here because main asks exists() right afterwards.
        std::error_code ignored;
        std::filesystem::create_directories(m_path, ignored);
    }
    ~DataFolder() {
        std::error_code ignored;
        // A folder given with --data, or the user's own, is never deleted.
        if (m_isTemporary && !m_path.empty()) std::filesystem::remove_all(m_path, ignored);
    }
    DataFolder(const DataFolder&) = delete;

    bool exists() const { return std::filesystem::is_directory(m_path); }
    const std::string& path() const { return m_path; }

private:
    std::string m_path;
    bool m_isTemporary;
};

// Found through the running program itself, so the assets don't depend on the current directory.
std::string programFolder() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }

double steadySeconds() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// Lives through frames until the player closes the window, the game quits, or all that were asked for are over.
void run(engine::Window& window, const Options& options) {
    auto& director = Director::shared();
    GesturePlayer gestures(options.gestures);
    FramePacer pacer;
    uint64_t shown = 0;
    int frame = 0;
    auto isOver = [&] { return director.hasEnded() || (options.frames > 0 && frame == options.frames); };
    while (!isOver() && window.readInput()) {
        // Real time may ask for no frame or for several; a headless run takes one each pass.
        // isOver is asked before each frame too, so a batch doesn't run past the end.
        for (int due = options.headless ? 1 : pacer.framesDue(steadySeconds()); due > 0 && !isOver(); --due, ++frame) {
            // Answers then arrive in the same frame in each run, however long they really take.
            if (options.isRepeatable()) {
                engine::HttpClient::shared().finishRequests();
                engine::finishBackgroundWork();
            }
            gestures.play(frame);
            // Tried at frames 0, 30, 60 and so on; outside the loading scene it does nothing.
            if (!options.player.empty() && frame % 30 == 0) pressOn();
            director.step();
        }
        if (options.headless) continue;  // nobody looks before the end
        // exchange gives back the number of the picture shown last, so an unchanged picture isn't
        // presented again.
        if (std::exchange(shown, director.pictureNumber()) != director.pictureNumber()) window.present();
        std::this_thread::sleep_for(std::chrono::duration<double>(pacer.nextFrame() - steadySeconds()));
    }
}

}  // namespace

int main(int count, char** arguments) {
    auto options = readOptions(count, arguments);
    if (!options) return 2;
    // fputs is negative on failure, which makes the exit code 1, and otherwise 0.
    if (options->help) return std::fputs(optionsHelp, stdout) < 0;

    DataFolder data(*options);
    if (!engine::expect(data.exists(), "a folder to write to: " + data.path())) return 1;
    engine::Files::shared().setWritablePath(data.path());
    engine::Files::shared().setSearchPaths({programFolder() + "/assets"});
    // In milliseconds, at noon UTC.
    constexpr int64_t noonOfNewYear2026 = 1767268800000;
    if (options->isRepeatable()) engine::Clock::shared().setWallTime(noonOfNewYear2026);

    // The process's end closes the window: graphics drivers leave memory behind when they are unloaded before.
    static auto* window = engine::Window::open({"Tavrel", options->width, options->height, options->headless}).release();
    if (!window) {
        std::fputs("There is no way to open a window here. --headless works without one.\n", stderr);
        return 1;
    }
    PracticeServer server;
    server.part<Downloads>().offerAll();
    SavedGame saved(server, data.path());
    if (!saved.obstacle().empty()) return std::fprintf(stderr, "%s\n", saved.obstacle().c_str()), 1;
    if (saved.savedAt() == 0) server.offerServerOf("newcomer");
    // A script's clock must not run back behind the game that it goes on with.
    if (options->isRepeatable() && saved.savedAt() > ServerTime::now()) engine::Clock::shared().setWallTime(saved.savedAt());
    if (!options->player.empty() && !server.offerServerOf(options->player)) {
        std::fprintf(stderr, "nobody is called \"%s\"\n", options->player.c_str());
        return 2;
    }
    GameDelegate game;
    game.applicationDidFinishLaunching();
    run(*window, *options);
    // Counts as saved when no screenshot was asked for. The picture has to be taken before the
    // scene goes.
    bool isSaved = options->screenshot.empty() || window->capture().savePng(options->screenshot);
    // The scene goes while the game and the server still live: they are destroyed only when main
    // returns.
    Director::shared().runScene(nullptr);
    engine::releaseFrameObjects();
    return engine::expect(isSaved, "the screenshot can be written to " + options->screenshot) ? 0 : 1;
}
