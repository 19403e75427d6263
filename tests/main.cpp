#include "engine/base/Log.h"
#include "engine/base/Object.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

namespace {

/// Each test leaves the frame's objects dead, as the main loop would: the leak checker then sees what is really lost.
class FrameEnd : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { engine::releaseFrameObjects(); }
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
    auto scratch = std::filesystem::temp_directory_path() / ("castle-tests-" + std::to_string(getpid()));
    engine::Files::shared().setWritablePath(scratch.string());
    engine::setLogLevel(engine::LogLevel::Error);
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(scratch);
    return result;
}
