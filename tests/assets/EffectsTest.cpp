/*
 * Checks the packed assets by loading them as the game would and looking for what is missing.
 * Figures are judged by the warnings that the engine logs, which a listener gathers while the test
 * runs; particle effects are judged by whether they have a texture.
 */
#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

namespace {

std::vector<std::string> packedFiles(const std::string& folder, std::string_view extension) {
    std::vector<std::string> files;
    // The folder is appended as it is, so the search path must end in a slash. A folder that
    // doesn't exist throws, which fails the test.
    for (auto& entry : std::filesystem::recursive_directory_iterator(Files::shared().getSearchPaths().front() + folder))
        if (entry.path().extension() == extension) files.push_back(entry.path());
    return files;
}

// The listener captures nothing and reaches the messages through this function.
std::vector<std::string>& warnings() {
    static std::vector<std::string> messages;
    return messages;
}

TEST(PackedAssets, EveryFigureHasItsBonesAndPictures) {
    setLogLevel(LogLevel::Warning);
    setLogListener([](LogLevel, std::string_view message) { warnings().emplace_back(message); });
    size_t figures = 0;
    for (auto& path : packedFiles("Spine", ".json")) {
        auto atlas = std::filesystem::path(path).replace_extension(".atlas").string();
        if (!Files::shared().exists(atlas)) continue;  // shares a sheet that its screen names
        ++figures;
        Ref<SkeletonData> data = SkeletonData::load(path, atlas);
        ASSERT_NE(data.get(), nullptr) << path;
        // The pictures themselves are dropped; asking for them is meant to bring out warnings.
        for (int i = 0; i < data->countPictures(); ++i) data->picture(i);
        EXPECT_TRUE(warnings().empty()) << path << ": " << warnings().front();
        // Emptied so that the next figure isn't blamed for this one's messages.
        warnings().clear();
    }
    // Without this, a folder with no complete figure would pass.
    EXPECT_GT(figures, 0u);
    setLogListener(nullptr);
    setLogLevel(LogLevel::Error);
}

TEST(PackedAssets, EveryParticleEffectHasItsPicture) {
    FrameCache::shared().addSheet("World/Particle.plist");
    for (auto& path : packedFiles("particle", ".plist")) {
        auto* effect = ParticleSystem::create(path);
        ASSERT_NE(effect, nullptr) << path;
        EXPECT_NE(effect->getTexture(), nullptr) << path;
    }
}

}  // namespace
