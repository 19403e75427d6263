#pragma once

#include "game/models/QuestInfo.h"

#include <map>
#include "engine/base/Values.h"

#include <string>

/// Keeper of the player's quests.
class QuestController : public engine::Object {
public:
    static QuestController* getInstance();

    // The quests of the log-in data, those of the fight between kingdoms, and those of the first seven days
    void initQuest(const engine::Array* quests);
    void initCKFTask(const engine::Array* quests);
    void initSDTask(const engine::Array* quests);

    std::string taskCompleteId;  // the chest that the next quests fill
    int taskCompleteNum = 0;     // quests done for it
    std::map<std::string, CCSafeObject<QuestInfo>> currentQuests;  // by id
};
