/*
 * Tests when a texture cache keeps, drops or rereads the pictures it has handed out. White PNG
 * files are painted into a temporary folder and loaded, and weak references or sizes tell which
 * texture is alive or which file it came from. What the cache hands out lasts until the frame's
 * objects are released, so that comes before a look at what is unused. The last two tests read in
 * the background, and finish that work before they run the callbacks on the main thread.
 */
#include "engine/base/Weak.h"
#include "engine/draw/Texture.h"
#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/Tasks.h"

#include <atomic>
#include <filesystem>
#include <future>
#include <gmock/gmock.h>

using namespace engine;

namespace {

class TextureCacheTest : public testing::Test {
protected:
    TextureCacheTest() { std::filesystem::create_directories(m_directory); }
    ~TextureCacheTest() override { std::filesystem::remove_all(m_directory); }

    std::string path(const std::string& name) const { return m_directory / (name + ".png"); }

    void paint(const std::string& name, int width, int height) const {
        // A name may hold a folder, as "newer/hidden" does, and the folder must exist before the
        // file is saved.
        std::filesystem::create_directories(directoryOf(path(name)));
        EXPECT_TRUE((Image{width, height, std::vector<uint8_t>(size_t(width * height) * 4, 255)}.savePng(path(name))));
    }
    /// The width of a file's picture, which is let go of at once; 0 when there is none.
    float widthOf(const std::string& file) {
        auto* texture = cache.get(file);
        float width = texture ? texture->getSize().width : 0;
        releaseFrameObjects();
        return width;
    }
    void load(const std::string& name) { m_textures[name] = cache.get(path(name)); }

    /// The pictures that are still in memory after a clean-up.
    std::string left() {
        // Without this the frame would still hold what the test has just got, and it would not
        // count as unused.
        releaseFrameObjects();
        cache.removeUnused();
        std::string names;
        // The map is sorted by name, capitals first, hence "Lab" whatever the order of loading.
        for (auto& [name, texture] : m_textures)
            if (texture) names += name;
        return names;
    }

    TextureCache cache;

private:
    std::filesystem::path m_directory = std::filesystem::path(testing::TempDir()) / "texture-cache";
    // Weak, so that remembering a texture here does not keep it alive.
    std::map<std::string, Weak<Texture>> m_textures;
};

TEST_F(TextureCacheTest, KeepsTheLatestThatNobodyShowsAnyMore) {
    paint("L", 4096, 2560);  // half of what is kept
    // At 4 bytes a pixel L takes 40 MiB and a small one 21. The two small ones fit while L is
    // shown, but once it is spare as well, the three come to 82, more than the 80 that are kept.
    for (auto* small : {"a", "b"}) paint(small, 2048, 2688);
    for (auto* name : {"L", "a", "b"}) load(name);
    Ref<Texture> shown = cache.get(path("L"));
    EXPECT_EQ(left(), "Lab");
    // Asking again makes a more recent than b, so b is the one to go.
    cache.get(path("a"));
    shown = nullptr;
    EXPECT_EQ(left(), "La") << "b has not been used for the longest time";
}

TEST_F(TextureCacheTest, ASparePictureServesOnlyWhileItsNameMeansIt) {
    for (auto* name : {"deleted", "replaced", "hidden"}) paint(name, 1, 1);
    for (auto* name : {"new", "newer/hidden"}) paint(name, 2, 2);
    auto usual = Files::shared().getSearchPaths();
    Files::shared().addSearchPath(directoryOf(path("hidden")));
    Ref<Texture> shown = cache.get(path("deleted"));
    for (auto& name : {path("replaced"), std::string("hidden.png")}) EXPECT_EQ(widthOf(name), 1);
    releaseFrameObjects();
    cache.removeUnused();

    std::filesystem::remove(path("deleted"));
    std::filesystem::rename(path("new"), path("replaced"));
    // From now on "hidden.png" means the 2 by 2 picture in the other folder, though the old file
    // is still there.
    Files::shared().addSearchPathInFront(directoryOf(path("newer/hidden")));
    // A picture in use is handed out again even though its file is gone; once it is spare, the
    // same request finds nothing.
    EXPECT_EQ(cache.get(path("deleted")), shown);
    shown = nullptr;
    releaseFrameObjects();
    EXPECT_EQ(widthOf(path("deleted")), 0);
    EXPECT_EQ(widthOf(path("replaced")), 2);
    EXPECT_EQ(widthOf("hidden.png"), 2);
    // The search paths are shared with the other tests.
    Files::shared().setSearchPaths(usual);
}

TEST_F(TextureCacheTest, KeepsNothingSpareWhenAskedTo) {
    for (auto* name : {"a", "b"}) {
        paint(name, 1, 1);
        load(name);
    }
    Ref<Texture> shown = cache.get(path("a"));
    EXPECT_EQ(left(), "ab");
    // Both would be small enough to stay as spare ones, so b goes by this call alone, and a stays
    // because it is held.
    cache.removeAllUnused();
    EXPECT_EQ(left(), "a");
}

TEST_F(TextureCacheTest, WhoNeedsAPictureAtOnceTakesItFromTheThreadThatReadsIt) {
    paint("a", 1, 1);
    paint("b", 1, 1);
    paint("new", 2, 2);
    std::vector<Texture*> told;
    for (auto* name : {"a", "b"}) cache.getInBackground(path(name), [&](Texture* texture) { told.push_back(texture); });
    // The file changes after its reading was ordered, so the background may have read the old
    // picture of 1 by 1.
    std::filesystem::rename(path("new"), path("b"));
    auto *a = cache.get(path("a")), *b = cache.get(path("b"));
    EXPECT_EQ(a->getSize(), (Size{1, 1}));
    EXPECT_EQ(b->getSize(), (Size{2, 2})) << "a download has replaced it while it was read";
    finishBackgroundWork();
    runMainThreadTasks();
    // The callbacks get the very textures that were taken directly, in whatever order the reading
    // ended.
    EXPECT_THAT(told, testing::UnorderedElementsAre(a, b));
}

TEST_F(TextureCacheTest, WhoNeedsAPictureAtOnceNeedNotWaitForOtherWorkInTheBackground) {
    paint("a", 1, 1);
    std::promise<void> loading;
    std::atomic<int> waitedInVain = 0;
    // The tasks end when the promise is kept, which this thread does only after cache.get has
    // returned. If that call waited for them, they would give up after 5 seconds and be counted.
    auto keepBusy = [&, loaded = loading.get_future().share()] {
        if (loaded.wait_for(std::chrono::seconds(5)) == std::future_status::timeout) ++waitedInVain;
    };
    for (int thread = 0; thread < 4; ++thread) runInBackground(keepBusy, [] {});
    cache.getInBackground(path("a"), [](Texture*) {});
    EXPECT_TRUE(cache.get(path("a")));
    loading.set_value();
    // The tasks use variables of this test, so they must end before it does.
    finishBackgroundWork();
    EXPECT_EQ(waitedInVain, 0);
    runMainThreadTasks();
}

}  // namespace
