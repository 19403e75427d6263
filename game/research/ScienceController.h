#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>
#include <vector>

class ScienceItemInfo;

/// Keeper of the player's research and of what the alliance's research brings.
class ScienceController : public engine::Object {
public:
    static ScienceController* getInstance();

    /// The research that the academy of a key opens next.
    std::vector<const ScienceItemInfo*> getAllNextLVCanLockItems(int buildingKey) const;

    /// 0 for research that is not known.
    int getScienceLevel(int researchId) const;

    /// Tells the server that a piece of research is done.
    void startFinishScience(int researchId, const std::string& queueUuid);
    /// Takes the level that a piece of research has reached.
    void retFinishScience(const engine::Dictionary* research);

    /// Takes how far the alliance's research is; null changes nothing.
    void initAllianceScienceData(const engine::Array* items);
    /// Forgets the alliance's research: the player belongs to it no more.
    void onQuitAlliance();

    std::map<int, float> allianceEffectMap;  // what the alliance's research adds, by the number of the effect
};
