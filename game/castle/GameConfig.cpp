/*
 * Holds the camera presets read from "gameConfig.json" and a repeatable source of chance.
 * `loadConfig` reads once, until `purgeData` clears `m_loaded`. The random methods share
 * `m_randomIndex` and each draw moves it on, so a series repeats only if the same index is set and
 * the draws come in the same number and order.
 */
#include "game/castle/GameConfig.h"

#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/world/WorldController.h"

#include <array>

using namespace engine;

namespace {

// The order is the series itself, so moving an entry changes later results. The divisors in
// `random1_1` and `random0_1` rely on entries from 0 to 99.
constexpr std::array<int8_t, 100> chances = {64, 15, 59, 80, 58, 63, 97, 89, 82, 54, 79, 22, 71, 51, 32, 48, 50, 36, 30, 74,
                                             73, 44, 40, 5,  23, 37, 1,  62, 60, 27, 39, 66, 45, 6,  93, 29, 11, 33, 81, 55,
                                             87, 72, 88, 92, 26, 76, 75, 0,  12, 96, 21, 90, 99, 52, 61, 2,  53, 4,  68, 25,
                                             70, 16, 67, 34, 24, 42, 57, 31, 38, 65, 83, 41, 86, 8,  10, 43, 18, 94, 9,  17,
                                             7,  13, 49, 3,  28, 78, 56, 85, 95, 19, 84, 20, 46, 47, 14, 91, 98, 35, 69, 77};

// The field's `rect` isn't read here, so it keeps its default size.
void read(CameraPreset& preset, const Dictionary& values) {
    preset.startX = float(values.number("startX"));
    preset.startY = float(values.number("startY"));
    preset.startScale = float(values.number("startScale"));
    preset.minScale = float(values.number("minScale"));
    preset.maxScale = float(values.number("maxScale"));
}

}  // namespace

GameConfig* GameConfig::getInstance() {
    static auto* config = new GameConfig;
    return config;
}

void GameConfig::loadConfig() {
    // Set before reading, so a file that can't be read isn't tried again until `purgeData`.
    if (std::exchange(m_loaded, true)) return;
    auto* presets = dynamic_cast<Array*>(parseJson(Files::shared().read("gameConfig.json").value_or("")));
    if (!presets) return logError("GameConfig::loadConfig parse error: gameConfig.json");
    for (auto* values : recordsOf(presets)) {
        std::string scene = values->text("type");
        if (scene == "town") read(town, *values);
        if (scene == "map") read(map, *values);
        if (scene == "battle") read(battle, *values);
    }
    world().zoom = map.startScale;
}

SkeletonAnimation* GameConfig::createSpine(std::string_view atlasFile, std::string_view skeletonFile) {
    // `create` takes the skeleton first, the other way round from this method.
    return SkeletonAnimation::create(skeletonFile, atlasFile);
}

void GameConfig::setRandomIndex(unsigned index) {
    // An index of 250 becomes 50, so it fits the table whatever the caller passes.
    m_randomIndex = index % chances.size();
    logInfo("randomIndex ={}", m_randomIndex);
}

// A draw of 0 gives -1, 50 gives 0 and 99 gives 0.98.
float GameConfig::random1_1() { return float(nextRandom()) / 50 - 1; }

int GameConfig::nextRandom() {
    int chance = chances[m_randomIndex];
    // After the last entry the series goes on from the first.
    m_randomIndex = (m_randomIndex + 1) % chances.size();
    return chance;
}

// Nothing in the game calls these.

SkeletonData* GameConfig::getGLProgram(const std::string& name) const { return findObjectIn(m_skeletons, name); }

void GameConfig::addSpSkeletonData(SkeletonData* data, const std::string& name) {
    if (data) m_skeletons[name] = data;
    else m_skeletons.erase(name);
}

float GameConfig::random0_1() { return float(nextRandom()) / 100; }
