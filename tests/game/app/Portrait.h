/*
 * Puts the player's state, as the global controllers hold it, into a flat list of texts, so that
 * two moments or two players can be compared as plain lists. Fixed values come first in a fixed
 * order, then the sizes of some lists, then one text for each entry of the maps. It only reads.
 */
#pragma once

#include "game/items/ToolController.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"
#include "game/world/WorldController.h"

#include <fmt/format.h>
#include <string>
#include <vector>

/// What tells players apart, all over the game.
inline std::vector<std::string> portrait() {
    // Only the size counts here: an entry that changes while its list keeps its length leaves the
    // portrait as it was.
    auto amount = [](auto& list) { return std::to_string(list.size()); };
    std::vector<std::string> traits = {
        player().name,
        player().getAllianceId(),
        ownAlliance().name,
        player().serverName,
        player().officer,
        fmt::format("level {} gold {} vip {} until {} power {}", player().level, player().gold, player().vipLevel,
                    player().vipEndTime, player().getTotalPower()),
        fmt::format("wood {} silver {} energy {} medal {}", state().resourceInfo.wood, state().resourceInfo.silver,
                    state().lordInfo.energy, state().medalId),
        fmt::format("city {} {} stamina {} militia {}", world().ownCityPoint.x, world().ownCityPoint.y, world().stamina,
                    world().militiaMan),
        fmt::format("taxes {} warehouse {} wish {}", state().imposeCount, state().territoryStorage, state().sacrificeInfo.wood),
        fmt::format("quests {} hospital {} wall {}", quests().taskCompleteNum, army().getTreatFinishTime(), troops().m_autoType),
        amount(state().treatList),
        amount(state().mailList),
        amount(state().monthCardList),
        amount(state().statusEndTime),
        amount(state().statusEffects),
        amount(state().scienceEffect),
        amount(state().pushSettingList),
        amount(state().buildingsInSetUp),
    };
    // From here on the number of texts depends on the player. Each carries its key, so that a
    // difference tells which entry it is about.
    for (auto& [key, building] : state().imperialInfo) traits.push_back(fmt::format("{}: level {}", key, building.level));
    for (auto& [qid, queue] : state().allQueuesInfo) traits.push_back(fmt::format("queue {}: {}", qid, queue.key));
    // Free and training soldiers stay apart: 5 + 3 and 8 + 0 are different traits though the sum
    // is the same.
    for (auto* soldiers : {&state().armyList, &state().fortList})
        for (auto& [type, army] : *soldiers) traits.push_back(fmt::format("{}: {} + {}", type, army.free, army.train));
    for (auto& [id, research] : state().scienceInfo.infos) traits.push_back(fmt::format("research {}: {}", id, research.level));
    // A general counts by his uid alone, so a change to him does not show.
    for (auto& [uid, general] : state().generals) traits.push_back(uid);
    // An item that is known but used up is left out, and so equals one the player has never had.
    for (auto& [id, tool] : tools().m_toolInfos)
        if (tool.getCNT() > 0) traits.push_back(fmt::format("item {}: {}", id, tool.getCNT()));
    return traits;
}
