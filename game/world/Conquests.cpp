/*
 * A fall counts only while its update time still lies ahead of the map's clock.
 */
#include "game/world/Conquests.h"

#include "game/base/Lists.h"
#include "game/models/State.h"

bool isConquered(const std::string& uid) {
    auto* fall = findIn(player().fallInfoMap, uid);
    return fall && fall->getIsFall() && fall->getFallUpdateTime() > mapTime();
}
