/*
 * Checks how sheets of sprite frames are loaded, dropped and loaded again, and who owns a frame
 * name that two sheets share. The fixture writes small sheets to a temporary directory, and each
 * test works on them through the process-wide FrameCache. Because that cache outlives a test, the
 * fixture has to unload what it added before it deletes the files.
 */
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/Tasks.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

/// A directory with two sheets, "a.plist" and "b.plist", that both know "shared.png" beside one frame of their own.
class FrameCacheTest : public testing::Test {
protected:
    FrameCacheTest() {
        std::filesystem::create_directories(m_directory);
        for (std::string sheet : {"a", "b"}) {
            Image image{8, 4, std::vector<uint8_t>(8 * 4 * 4, 255)};
            EXPECT_TRUE(image.savePng(m_directory / (sheet + ".png")));
            // The frame of its own is 3 by 2 with a sourceWidth of 5 and no source height, which
            // is why a sprite of it measures 5 by 2.
            writeFile(
                path(sheet + ".plist"),
                "<plist><dict><key>texture</key><string>" + sheet +
                    ".png</string><key>frames</key><dict>"
                    "<key>" +
                    sheet +
                    "-only.png</key><dict><key>x</key><integer>1</integer><key>width</key><integer>3</integer>"
                    "<key>height</key><integer>2</integer><key>sourceWidth</key><integer>5</integer></dict>"
                    "<key>shared.png</key><dict><key>width</key><integer>1</integer><key>height</key><integer>1</integer></dict>"
                    "</dict></dict></plist>");
        }
    }
    ~FrameCacheTest() override {
        // The order matters: sheets and frame objects have to let go of their textures before
        // removeUnused can find them unused.
        for (std::string sheet : {"a", "b"}) cache.removeSheet(path(sheet + ".plist"));
        releaseFrameObjects();
        TextureCache::shared().removeUnused();
        std::filesystem::remove_all(m_directory);
    }

    std::string path(const std::string& name) const { return m_directory / name; }

    FrameCache& cache = FrameCache::shared();

private:
    std::filesystem::path m_directory = std::filesystem::temp_directory_path() / "frame-cache";
};

TEST_F(FrameCacheTest, ASheetIsReleasedWhileSpritesShowItAndComesBackWhenAsked) {
    EXPECT_EQ(cache.getFrame("a-only.png"), nullptr);
    cache.addSheet(path("a.plist"));
    Ref<Sprite> sprite = Sprite::create("a-only.png");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->getContentSize(), (Size{5, 2}));

    cache.removeSheet(path("a.plist"));
    releaseFrameObjects();
    EXPECT_FALSE(cache.isSheetLoaded(path("a.plist")));
    // The sprite keeps the texture alive although the sheet is gone.
    EXPECT_EQ(sprite->getTexture()->getSize(), (Size{8, 4}));

    // Before addSheet this name gave null. The cache still knows the name after removal, so asking
    // for it loads the sheet again.
    auto* again = cache.getFrame("a-only.png");
    ASSERT_TRUE(again);
    EXPECT_TRUE(cache.isSheetLoaded(path("a.plist")));
    EXPECT_EQ(again->texture.get(), sprite->getTexture()) << "the picture is not read twice";
}

TEST_F(FrameCacheTest, RemovingASheetSparesANameThatAnotherTookOver) {
    cache.addSheet(path("a.plist"));
    cache.addSheet(path("b.plist"));
    // Sheet b came second and took over the shared name, so removing a must leave this very frame
    // in place.
    Ref<SpriteFrame> ofB = cache.getFrame("shared.png");
    cache.removeSheet(path("a.plist"));
    EXPECT_EQ(cache.getFrame("shared.png"), ofB.get());
    EXPECT_FALSE(cache.isSheetLoaded(path("a.plist")));
}

TEST_F(FrameCacheTest, LoadsInTheBackgroundAndSaysSoOnTheMainThread) {
    int done = 0;
    // The same sheet twice and a missing one: each request gets its callback, so done reaches 3
    // whether or not loading succeeds.
    for (auto name : {"a.plist", "a.plist", "missing.plist"})
        cache.addSheetInBackground(path(name), [&, main = std::this_thread::get_id()] {
            EXPECT_EQ(std::this_thread::get_id(), main);
            ++done;
        });
    // Has to hold however quick the worker is, so a sheet may count as loaded only after the main
    // thread has run its tasks.
    EXPECT_FALSE(cache.isSheetLoaded(path("a.plist")));
    // The work has to finish first; otherwise its reports might not be waiting yet when the main
    // thread runs its tasks.
    finishBackgroundWork();
    runMainThreadTasks();
    EXPECT_EQ(done, 3);
    EXPECT_TRUE(cache.isSheetLoaded(path("a.plist")));
    EXPECT_FALSE(cache.isSheetLoaded(path("missing.plist")));
}

}  // namespace
