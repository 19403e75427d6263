/*
 * Checks how the desktop program reads its command line and how it plays the gestures given there.
 * Options are compared field by field for good input, and bad input must give no options at all.
 * The gesture player is run frame by frame against a listener that writes down each touch it
 * hears.
 */
#include "engine/input/EventDispatcher.h"
#include "host/desktop/Options.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Builds what main() would receive: the program's name, the arguments and a closing null, which
// the count leaves out. The pointers lead into the strings of `arguments`, so these must outlive
// the call.
std::optional<Options> read(std::vector<std::string> arguments) {
    std::vector<char*> pointers{const_cast<char*>("tavrel")};
    for (auto& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    return readOptions(int(pointers.size()) - 1, pointers.data());
}

TEST(Options, AreReadOrRefused) {
    auto options = read({"--headless", "--size", "320x568", "--tap", "10,20.5@3", "--drag=1,2-3,4@100", "--screenshot", "a.png"});
    ASSERT_TRUE(options);
    EXPECT_EQ(options->height, 568);
    EXPECT_EQ(options->gestures[0].from, (engine::Vec2{10, 20.5f}));
    EXPECT_EQ(options->gestures[1].to, (engine::Vec2{3, 4}));
    // The last gesture starts at frame 100, and the run goes on for some time after it. Without
    // gestures a headless run takes 300 frames, as the player's case below shows.
    EXPECT_EQ(options->frames, 170);
    EXPECT_TRUE(options->isRepeatable());
    EXPECT_FALSE(read({"--size", "320x568"})->isRepeatable());
    EXPECT_EQ(read({"--headless", "--player", "rowena"})->frames, 300);

    testing::internal::CaptureStderr();
    for (auto& wrong : std::vector<std::vector<std::string>>{
             {"--size", "0x5"}, {"--size", "50x50x"}, {"--tap", "1,2"}, {"--frames", "-3"}, {"--tap"}, {"--fast"}, {"more"}}) {
        EXPECT_FALSE(read(wrong)) << wrong[0];
    }
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("--size can't be \"0x5\"\n"));
}

TEST(GesturePlayer, PlaysSeveralFingers) {
    std::vector<std::string> heard;
    auto* listener = engine::TouchListener::create();
    auto hear = [&](const char* what) {
        return [&heard, what](engine::Touch* touch) {
            heard.push_back(fmt::format("{} {} {},{}", what, touch->getId(), touch->getLocation().x, touch->getLocation().y));
            return true;
        };
    };
    listener->onBegan = hear("down");
    listener->onMoved = hear("move");
    listener->onEnded = hear("up");
    auto& dispatcher = engine::EventDispatcher::shared();
    dispatcher.addListener(listener, -1);
    // Each gesture has its start, its end, the frame it begins in and the frames it takes. The
    // first finger goes down in frame 1 and is halfway, at 10,5, in frame 2, just when the second
    // goes down. The second doesn't travel, so no move is heard from it.
    GesturePlayer player({{{0, 0}, {20, 10}, 1, 2}, {{5, 5}, {5, 5}, 2, 1}});
    for (int frame = 0; frame < 5; ++frame) {
        player.play(frame);
        dispatcher.deliver();
    }
    // The dispatcher is shared and the listener writes to the local `heard`, so it must be gone
    // before the test returns.
    dispatcher.removeListener(listener);
    EXPECT_THAT(heard, ElementsAre("down 0 0,0", "move 0 10,5", "down 1 5,5", "move 0 20,10", "up 0 20,10", "up 1 5,5"));
}

}  // namespace
