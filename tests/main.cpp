#include "engine/base/Log.h"
#include "engine/base/Object.h"

#include <gtest/gtest.h>

namespace {

/// Each test leaves the frame's objects dead, as the main loop would: the leak checker then sees what is really lost.
class FrameEnd : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { engine::releaseFrameObjects(); }
};

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new FrameEnd);
    engine::setLogLevel(engine::LogLevel::Error);
    return RUN_ALL_TESTS();
}
