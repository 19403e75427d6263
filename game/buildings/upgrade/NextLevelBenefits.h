#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class FunBuildInfo;

/// What a building's next level brings: numbers that grow, and what it opens. Where there is neither, a notice stands instead.
struct NextLevelBenefits {
    struct Row {
        /// What the row's help button explains. Plain figures and percentages have none.
        enum Kind : int { Plain = 0, Yield = 1, Store = 2, Capacity = 4, Percentage = 22 };

        std::string name;
        std::optional<int64_t> value = {};  // none for what is opened
        std::string increase = {};          // empty where the next level brings none
        Kind kind = Plain;
        int resource = -1;  // which one it is about; -1 for none
    };

    explicit NextLevelBenefits(const FunBuildInfo& building);
    /// The figures that the data table lists level by level, for buildings of which nothing else is told. Those that the next
    /// level raises say by how much.
    static std::vector<Row> listedFigures(const FunBuildInfo& building);
    /// What is said of a type whose next level brings nothing that could be listed.
    static const char* noticeOfNone(int buildingType);

    std::vector<Row> rows;  // from the lowest
    std::string notice;
    int space = 0;            // below the lowest row
    bool looksAhead = false;  // some of the rows come with a later level

private:
    void addRaised(const FunBuildInfo& building);
    void addGuardedResources(const FunBuildInfo& building);
    void addOpened(int level, const std::string& name);
    void addOpenedBuildings();
    void addOpenedSoldiers(int level);
    void addOpenedItems(const FunBuildInfo& building);
    void addOpenedResearch(const FunBuildInfo& academy);

    int m_nextLevel;
};
