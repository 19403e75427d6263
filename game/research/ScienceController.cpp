#include "game/research/ScienceController.h"

#include "game/app/NotBuilt.h"
#include "game/app/PlayerObjects.h"

ScienceController* ScienceController::getInstance() { return PlayerObjects::get<ScienceController>(); }

void ScienceController::initAllianceScienceData(const engine::Array* items) {
    if (items) notBuilt("take how far the alliance's research is");
}

void ScienceController::onQuitAlliance() { allianceEffectMap.clear(); }

void ScienceController::startFinishScience(int, const std::string&) { notBuilt("finish a piece of research"); }
void ScienceController::retFinishScience(const engine::Dictionary*) { notBuilt("take the level that research has reached"); }
