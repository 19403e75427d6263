#pragma once

#include "game/models/QuestInfo.h"

#include "engine/base/Values.h"
#include <map>

#include <string>

/// Keeper of the player's quests.
class QuestController : public engine::Object {
public:
    static QuestController* getInstance();

    // The quests of the log-in data, those of the fight between kingdoms, and those of the first seven days
    void initQuest(const engine::Array* quests);
    void initCKFTask(const engine::Array* quests);
    void initSDTask(const engine::Array* quests);

    /// The quest that the player would do best to turn to; null when there is none. `mainOnly` leaves out the side quests.
    QuestInfo* getRecommendQuest(bool mainOnly) const;
    /// Leads the player to where a quest is done. False when there is no way.
    bool goToQuestTarget(const QuestInfo* quest, bool pointsThere);

    std::string taskCompleteId;                                    // the chest that the next quests fill
    int taskCompleteNum = 0;                                       // quests done for it
    std::map<std::string, CCSafeObject<QuestInfo>> currentQuests;  // by id
};
