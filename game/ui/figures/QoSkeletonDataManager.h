#pragma once

#include "engine/skeleton/Skeleton.h"
#include "game/base/CCSafeObject.h"

#include <map>
#include <string>

/// Keeps the files of figures in memory from their first use until a scene is left.
class QoSkeletonDataManager : public engine::Object {
public:
    static QoSkeletonDataManager* shared();
    static void purge();

    // Nothing in the game calls these.
    /// Null when a file is missing or broken. The atlas only counts the first time.
    engine::SkeletonData* getSkeletonData(const std::string& jsonFile, const std::string& atlasFile);
    engine::SkeletonData* getSkeletonData(const std::string& basePath) {
        return getSkeletonData(basePath + ".json", basePath + ".atlas");
    }

private:
    std::map<std::string, CCSafeObject<engine::SkeletonData>> m_figures;  // by JSON file
};
