#pragma once

#include "game/models/quests/QuestInfo.h"

#include <map>
#include <string>

/// The next levels of buildings and research, written as quests. No screen shows them at present.
class QuestGoals {
public:
    /// The keys of `getShowQuest`, besides the quests' own "order1".
    enum Group : int { RecommendedGroup = 0, FinishedGroup = 1, BuildingGroup = 3, ResearchGroup = 6, LastGroupKey = 100 };
    enum Kind : int { BuildingKind = 0, ResearchKind = 9 };

    struct Goal : QuestInfo {
        int64_t sortValue = 0;
        std::string description;
    };

    /// Null for none.
    Goal* getQuestFormMapById(const std::string& id) const;

    /// Takes the rewards out of the list.
    void setQuestReward(const std::string& id, engine::Array* rewards);

    // Nothing in the game calls these.
    static std::string getTypeIcon(int type);
    static std::string getTypeName(int type);
    std::string getQuestIcon(const QuestInfo* quest) const;
    /// Arrays of ids by `Group`.
    engine::Dictionary* getShowQuest() const;
    void addQuest(const std::string& id, int state, int kind);
    void removeQuest(const std::string& id, bool notify);
    void updateQuestState(const std::string& id, int state, bool notify);
    void resetBuildQuest(bool notify);
    void resetResearchQuest();

    std::map<int, CCSafeObject<engine::Dictionary>> questGroupConfig;  // by a goal's id without its last two digits, the level

private:
    using Goals = std::map<std::string, CCSafeObject<Goal>>;

    /// The goal of a building's level; `key` is its type plus that level.
    Goal* getQuestBuilding(int key, int state) const;
    void addQuestToBuildingList(int type, int level);
    /// Adds a goal in its order.
    void insertToArr(engine::Array& ids, const Goal& goal, bool isUnlimited) const;

    Goals buildingQuests, buildingLevelQuests, researchQuests;
};
