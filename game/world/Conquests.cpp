#include "game/world/Conquests.h"

#include "game/models/State.h"
#include "game/world/WorldController.h"

bool isConquered(const std::string& uid) {
    auto& falls = player().fallInfoMap;
    auto fall = falls.find(uid);
    return fall != falls.end() && fall->second.getIsFall() && fall->second.getFallUpdateTime() > world().getTime();
}
