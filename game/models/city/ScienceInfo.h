#pragma once

#include "engine/base/Values.h"

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// One piece of research: its place in the tree, its level and what the next one needs.
class ScienceItemInfo {
public:
    ScienceItemInfo() = default;
    explicit ScienceItemInfo(const engine::Dictionary* item);

    void initItemInfo(const engine::Dictionary* data);

    std::string getName() const;
    std::string getDescription() const;
    std::string getIcon() const;
    /// How many pieces of research are still missing for this one.
    int getCondition() const;
    bool CanResearch() const;
    /// The level that the first of the needed buildings, the academy, has to have.
    int getBuildingLevel() const;

    // Nothing in the game calls these.
    std::string getLine() const;
    /// Column, then row.
    std::vector<int> getPositionIndex() const;
    std::map<int, int> getInvest() const { return {}; }

    int scienceId = -1;  // "id"
    int tab = -1;
    int level = -1;
    int maxLv = 0;           // "max_lv"
    int posY = 0, posX = 0;  // "position": "x;y", where x is the row in the tree and y the column
    std::string relation;
    std::string scienceCondition;   // "science_condition": ids with the level in the last two digits
    std::string buildingCondition;  // "building_condition": building types with the level in the last three digits
    std::string researchNeed;       // "research_need"
    int64_t timeResearch = 0;       // "time_research"
    std::string para1;
    std::string para2;
    std::string nextPara2;
    double cd = 0;  // end of the running research, game clock
    int show = 0;
};

/// All research of the player.
class ScienceInfo {
public:
    /// Reads the tree from the data table, the first time.
    void initSelf();
    void initScienceState(const engine::Array* entries);

    // Nothing in the game calls these.
    void doResearchFinish(engine::Object*) {}

    bool xmlLoaded = false;
    bool serverLoaded = false;
    std::map<int, ScienceItemInfo> infos;
};

/// A piece of the alliance's research and what a donation to it costs and brings.
class AllianceScienceInfo : public engine::Object {
public:
    AllianceScienceInfo() = default;
    explicit AllianceScienceInfo(const engine::Dictionary* item);

    /// Takes what donations cost and bring and, unless `tiersOnly`, the progress, too.
    void SetInfoFromServer(const engine::Dictionary* data, bool tiersOnly);
    /// Takes news of its progress.
    void UpdatePushInfo(const engine::Dictionary* data);

    int scienceId = 0;        // "id"
    std::string name;         // text key
    std::string description;  // text key
    std::string icon;
    int floor = 0;   // where it stands in the tree
    int star = 0;    // stars that donations have filled
    int donate = 0;  // stars to fill for a level
    int points = 0;  // levels of all research that open its floor
    int level = 0;
    int maxLv = 0;  // "max_lv"
    int64_t currentPro = 0;
    int64_t needPro = 0;
    int64_t startTime = 0;   // game clock
    int64_t finishTime = 0;  // game clock
    std::string para1;
    std::string para2;
    std::string nextPara2;
    // The three donations: the resource, how much of it, and what that brings to the member and to the research
    int highRes = 0, highNum = 0, highContribute = 0, highProgress = 0;
    int midRes = 0, midNum = 0, midContribute = 0, midProgress = 0;
    int lowRes = 0, lowNum = 0, lowContribute = 0, lowProgress = 0;
    int midAvailable = 0, highAvailable = 0;
    int hide = 0;
};
