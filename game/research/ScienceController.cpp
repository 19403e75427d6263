#include "game/research/ScienceController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/GlobalData.h"

ScienceController* ScienceController::getInstance() { return PlayerObjects::get<ScienceController>(); }

std::vector<const ScienceItemInfo*> ScienceController::getAllNextLVCanLockItems(int buildingKey) const {
    std::map<int, std::vector<const ScienceItemInfo*>> researchByLevel;
    for (auto& [id, research] : GlobalData::shared()->scienceInfo.infos)
        researchByLevel[research.getBuildingLevel()].push_back(&research);
    auto next = researchByLevel.upper_bound(FunBuildController::getInstance()->getFunbuildById(buildingKey).level);
    return next == researchByLevel.end() ? std::vector<const ScienceItemInfo*>() : next->second;
}

void ScienceController::initAllianceScienceData(const engine::Array* items) {
    if (items) notBuilt("take how far the alliance's research is");
}

void ScienceController::onQuitAlliance() { allianceEffectMap.clear(); }

void ScienceController::startFinishScience(int, const std::string&) { notBuilt("finish a piece of research"); }
void ScienceController::retFinishScience(const engine::Dictionary*) { notBuilt("take the level that research has reached"); }

int ScienceController::getScienceLevel(int) const { return notBuilt("know how far a piece of research is"); }
