/*
 * Caches skeleton data by JSON path: a figure is loaded once and handed out again until `purge`
 * drops the map and the instance, which `shared` makes anew on demand.
 */
#include "game/ui/figures/QoSkeletonDataManager.h"

using namespace engine;

namespace {

CCSafeObject<QoSkeletonDataManager> instance;

}  // namespace

QoSkeletonDataManager* QoSkeletonDataManager::shared() {
    if (!instance) instance = make<QoSkeletonDataManager>();
    return instance;
}

void QoSkeletonDataManager::purge() {
    if (instance) instance->m_figures.clear();
    instance = nullptr;
    // Comes last, since the references in the map would keep the skeletons in use.
    SkeletonData::removeUnused();
}

SkeletonData* QoSkeletonDataManager::getSkeletonData(const std::string& jsonFile, const std::string& atlasFile) {
    if (!expect(!jsonFile.empty() && !atlasFile.empty(), " skeletonDataFile and atlas file nil")) return nullptr;
    if (auto known = m_figures.find(jsonFile); known != m_figures.end()) return known->second;
    logDebug("start read json file: {}", jsonFile);
    auto* data = SkeletonData::load(jsonFile, atlasFile);
    // A failed load is not stored, so the next call tries again.
    if (data) m_figures[jsonFile] = data;
    logDebug("end read json file: {}", jsonFile);
    return data;
}
