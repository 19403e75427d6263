// Nothing in the game calls these: choosing who mans the wall. The server still tells of it, but no screen offers the choice.

#include "engine/base/Callback.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/lord/GeneralManager.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/net/NetController.h"
#include "game/troops/News.h"
#include "game/troops/TroopsController.h"
#include "game/troops/WallCommands.h"

#include <algorithm>

using namespace engine;

namespace {

/// The type of soldiers that a general leads; empty for a uid that names none.
std::string soldiersOf(const std::string& uid) {
    auto* general = GeneralManager::findGeneral(uid);
    return general ? rowFor(general->generalId)->text("arms") : "";
}

}  // namespace

// The old count is read before moveSoldiers gets the entry, so that countChoice can compare both.
// A key met for the first time starts with an entry of 0.
int TroopsController::updateTmpDefenceData(const std::string& key, int count, const std::string& freeKey) {
    int before = m_tmpDefenceInfos[key], after = moveSoldiers(m_tmpDefenceInfos[key], count, freeKey);
    post(News::soldiersChosen);
    countChoice(before, after);
    return after;
}

// Heroes share the map with the soldiers' counts, as 1 or 0. selHero gets its step on each call,
// even for an unchanged choice, so call this on a change.
void TroopsController::updateTmpDefenceHeroData(const std::string& uid, bool isChosen) {
    m_tmpDefenceInfos[uid] = isChosen;
    selHero(isChosen ? 1 : -1);
}

void TroopsController::makeCurDefenceSoldiersType() {
    m_curDefenceSoldiers.clear();
    for (auto& [uid, count] : m_defenceInfos)
        if (auto soldiers = soldiersOf(uid); count > 0 && !soldiers.empty()) m_curDefenceSoldiers[soldiers] = 0;
}

// Brings generals with free soldiers of their type to the front by swapping. With soldiers for B
// and D, [a, B, c, D] becomes [B, D, c, a]: B and D keep their order, the rest may not. `reverse`
// turns the whole list, to [a, c, D, B].
void TroopsController::sortByIsHaveArmy(std::vector<std::string>& generals, bool reverse) const {
    auto hasSoldiers = [this](auto& uid) {
        auto free = m_freeSoldiers.find(soldiersOf(uid));
        return free != m_freeSoldiers.end() && free->second > 0;
    };
    for (auto place = generals.begin(); place != generals.end(); ++place) {
        auto next = std::find_if(place, generals.end(), hasSoldiers);
        if (next == generals.end()) break;
        std::iter_swap(place, next);
    }
    if (reverse) std::ranges::reverse(generals);
}

void TroopsController::saveDefence(int autoType, bool showHint) {
    m_showDefenceHint = showHint;
    auto lineUp = m_tmpDefenceInfos;
    // Only entries of 1 and more are sent. The callback below holds the whole choice as it was on
    // sending, so that generals with a count of 0 become Idle.
    std::erase_if(lineUp, [](auto& entry) { return entry.second < 1; });
    auto* command = new TroopsCommand(lineUp, autoType);
    command->setSuccessCallback(Callback::create(this, [chosen = m_tmpDefenceInfos](Object*) {
        for (auto& [uid, count] : chosen)
            if (auto* general = GeneralManager::findGeneral(uid))
                general->status = count > 0 ? GeneralStatus::OnWall : GeneralStatus::Idle;
    }));
    // A negative autoType leaves the setting alone: the command does not carry it, and m_autoType
    // is set to itself.
    sendSetting(command, autoType < 0 ? m_autoType : autoType);
}

void TroopsController::saveAutoDefence(int autoType) {
    if (autoType == 1 && m_autoDefenceInfos.empty()) {
        sendSetting(new TroopsAutoCommand(autoType), autoType);
    } else if (autoType == 0 && m_autoType == 1 && m_canSwitchOff) {
        sendSetting(new TroopsAutoCommand(autoType), autoType);
        // Cleared after sendSetting, which notes the old flag for its fail callback. Cleared
        // before, a refused order would leave it false.
        m_canSwitchOff = false;
    } else if (autoType == 1 && m_autoType == 0) {
        reSetAutoDefHero();
    }
}

/// Sets whether the wall is manned by itself from now on, unless the server disagrees.
void TroopsController::sendSetting(CommandBase* command, int autoType) {
    command->setFailCallback(Callback::create(this, [this, before = m_autoType, couldSwitchOff = m_canSwitchOff](Object*) {
        m_autoType = before;
        m_canSwitchOff = couldSwitchOff;
        transport().doubtState();  // the setting before may have been refused as well
    }));
    m_autoType = autoType;
    command->sendAndRelease();
}
