#pragma once

#include "game/models/QuestInfo.h"

#include <map>
#include <string>

/// Keeper of the player's quests.
class QuestController : public engine::Object {
public:
    static QuestController* getInstance();

    std::map<std::string, CCSafeObject<QuestInfo>> currentQuests;  // by id
};
