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
        EXPECT_TRUE((Image{width, height, std::vector<uint8_t>(size_t(width * height) * 4, 255)}.savePng(path(name))));
    }
    void load(const std::string& name) { m_textures[name] = cache.get(path(name)); }

    /// The pictures that are still in memory after a clean-up.
    std::string left() {
        releaseFrameObjects();
        cache.removeUnused();
        std::string names;
        for (auto& [name, texture] : m_textures)
            if (texture) names += name;
        return names;
    }

    TextureCache cache;

private:
    std::filesystem::path m_directory = std::filesystem::path(testing::TempDir()) / "texture-cache";
    std::map<std::string, Weak<Texture>> m_textures;
};

TEST_F(TextureCacheTest, KeepsTheLatestThatNobodyShowsAnyMore) {
    paint("L", 4096, 2560);  // half of what is kept
    for (auto* small : {"a", "b"}) paint(small, 2048, 2688);
    for (auto* name : {"L", "a", "b"}) load(name);
    Ref<Texture> shown = cache.get(path("L"));
    EXPECT_EQ(left(), "Lab");
    cache.get(path("a"));
    shown = nullptr;
    EXPECT_EQ(left(), "La") << "b has not been used for the longest time";
}

TEST_F(TextureCacheTest, ForgetsWhatItsNameNoLongerMeans) {
    for (auto* name : {"a", "b", "c", "new"}) paint(name, 1, 1);
    for (auto* name : {"a", "b", "c"}) load(name);
    std::filesystem::remove(path("a"));
    std::filesystem::rename(path("new"), path("b"));
    Ref<Texture> shown = cache.get(path("a"));
    EXPECT_EQ(left(), "ac") << "unless somebody shows it";
    shown = nullptr;
    EXPECT_EQ(left(), "c");

    auto usual = Files::shared().getSearchPaths();
    Files::shared().addSearchPath(directoryOf(path("c")));
    Weak<Texture> older = cache.get("c.png");
    EXPECT_EQ(left(), "c");
    EXPECT_TRUE(older);
    ASSERT_TRUE(writeFile(path("newer/c"), *readFile(path("c"))));
    Files::shared().addSearchPathInFront(directoryOf(path("newer/c")));
    EXPECT_EQ(left(), "c");
    EXPECT_FALSE(older);
    Files::shared().setSearchPaths(usual);
}

TEST_F(TextureCacheTest, WhoNeedsAPictureAtOnceTakesItFromTheThreadThatReadsIt) {
    paint("a", 1, 1);
    paint("b", 1, 1);
    paint("new", 2, 2);
    std::vector<Texture*> told;
    for (auto* name : {"a", "b"}) cache.getInBackground(path(name), [&](Texture* texture) { told.push_back(texture); });
    std::filesystem::rename(path("new"), path("b"));
    auto *a = cache.get(path("a")), *b = cache.get(path("b"));
    EXPECT_EQ(a->getSize(), (Size{1, 1}));
    EXPECT_EQ(b->getSize(), (Size{2, 2})) << "a download has replaced it while it was read";
    finishBackgroundWork();
    runMainThreadTasks();
    EXPECT_THAT(told, testing::UnorderedElementsAre(a, b));
}

TEST_F(TextureCacheTest, WhoNeedsAPictureAtOnceNeedNotWaitForOtherWorkInTheBackground) {
    paint("a", 1, 1);
    std::promise<void> loading;
    std::atomic<int> waitedInVain = 0;
    auto keepBusy = [&, loaded = loading.get_future().share()] {
        if (loaded.wait_for(std::chrono::seconds(5)) == std::future_status::timeout) ++waitedInVain;
    };
    for (int thread = 0; thread < 4; ++thread) runInBackground(keepBusy, [] {});
    cache.getInBackground(path("a"), [](Texture*) {});
    EXPECT_TRUE(cache.get(path("a")));
    loading.set_value();
    finishBackgroundWork();
    EXPECT_EQ(waitedInVain, 0);
    runMainThreadTasks();
}

}  // namespace
