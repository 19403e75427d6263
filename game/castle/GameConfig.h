#pragma once

#include "engine/base/Geometry.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "game/base/CCSafeObject.h"

#include <map>
#include <string>

/// Where the view of a scrolling scene begins, and how far it zooms.
struct CameraPreset {
    engine::Size rect{3000, 2500};  // the field's size; only the city goes by it
    float startX = 0, startY = 0;   // of the field's middle, from the middle of the screen
    float startScale = 1;
    float minScale = 1, maxScale = 1;
};

/// How the scrolling scenes are looked at, and the chance that makes a battle look the same at each replay.
class GameConfig : public engine::Object {
public:
    static GameConfig* getInstance();

    /// Reads the presets once after each log-in.
    void loadConfig();
    /// Has the next log-in read the settings again, when the player has logged out.
    void purgeData() { m_loaded = false; }

    CameraPreset town, map, battle;

    /// A figure from its files; null when one is missing.
    static engine::SkeletonAnimation* createSpine(std::string_view atlasFile, std::string_view skeletonFile);
    /// A figure from two files of one name: "spine/lianzi" has an ".atlas" and a ".json".
    static engine::SkeletonAnimation* createSpine(const std::string& name) {
        return createSpine(name + ".atlas", name + ".json");
    }

    // Chance from a fixed table: the same index begins the same series.
    void setRandomIndex(unsigned index);
    float random1_1();  // -1 to 0.98

    // Nothing in the game calls these.
    float random0_1();  // 0 to 0.99
    /// A figure that is kept by its name.
    engine::SkeletonData* getGLProgram(const std::string& name) const;
    /// Keeps a figure by its name, in place of the one before; null only removes that.
    void addSpSkeletonData(engine::SkeletonData* data, const std::string& name);

private:
    int nextRandom();

    std::map<std::string, CCSafeObject<engine::SkeletonData>> m_skeletons;
    int m_randomIndex = 0;
    bool m_loaded = false;
};
