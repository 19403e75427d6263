#include "engine/base/Log.h"
#include "engine/base/Object.h"
#include "engine/system/Files.h"

#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>
#include <stdexcept>

namespace {

/// Each test leaves the frame's objects dead, as the main loop would: the leak checker then sees what is really lost.
class FrameEnd : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { engine::releaseFrameObjects(); }
};

/// An empty folder for this run, in which all temporary files of its tests lie: runs side by side, or one that was broken off,
/// don't get in each other's way.
struct ScratchFolder {
    ScratchFolder() {
        if (!mkdtemp(path.data())) throw std::runtime_error("there is no room for temporary files at " + path);
        for (auto* name : {"TMPDIR", "TEST_TMPDIR"}) setenv(name, path.c_str(), 1);  // the latter is GoogleTest's
    }
    ~ScratchFolder() { std::filesystem::remove_all(path); }
    ScratchFolder(const ScratchFolder&) = delete;

    std::string path = std::filesystem::temp_directory_path() / "castle-tests-XXXXXX";
};

}  // namespace

/// What Mesa's software renderer forgets is none of our leaks.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\n"; }

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new FrameEnd);
    auto buildFolder = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
    engine::Files::shared().setSearchPaths({buildFolder / "assets"});
    ScratchFolder scratch;
    engine::Files::shared().setWritablePath(scratch.path + "/game");
    engine::setLogLevel(engine::LogLevel::Error);
    return RUN_ALL_TESTS();
}
