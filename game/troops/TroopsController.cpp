/*
 * Keeps the choice for the next march, the marches that were sent and the defence of the wall,
 * mostly as counts by key. `beginChoice` sets the limits, `updateTmpBattleData` moves soldiers
 * between free and chosen, and load, speed and power are worked out from the chosen. `saveBattle`
 * writes the choice down, `awaitBattle` queues it with its generals, and either `retSaveBattle` or
 * `forgetBattle` removes it again. Of these steps only `retSaveBattle` touches the soldiers at
 * home.
 */
#include "game/troops/TroopsController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/lord/GeneralManager.h"
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"
#include "game/texts/army/Soldiers.h"
#include "game/troops/ArmyController.h"
#include "game/troops/News.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

void setGeneralStatus(const std::string& uid, int status) {
    if (auto* general = GeneralManager::findGeneral(uid)) general->status = status;
}

/// Frees the place on the wall of a general who marches.
void reFreshDefInfo(const std::string& uid) {
    auto& places = generals().defenceSlots;
    auto place = std::ranges::find_if(places, [&](auto& entry) { return entry.second == uid; });
    // The place itself stays in the map with an empty uid, which marks it as free.
    if (place != places.end()) place->second.clear();
}

TroopsController::Counts countsOf(const Dictionary* counts) {
    TroopsController::Counts result;
    for (auto& key : counts->keys()) result[key] = counts->integer(key);
    return result;
}

// Works on its own copy, so the caller's real counts survive: 40 of a type become 1 only in the
// result.
TroopsController::Counts oneOfEach(TroopsController::Counts counts) {
    for (auto& [key, count] : counts) count = 1;
    return counts;
}

/// Calls a function with each known type of which some are chosen.
template <class Function>
void forEachChosen(const TroopsController::Counts& chosen, Function function) {
    // Skips counts of 0 and keys that are no known type of soldier.
    for (auto& [id, count] : chosen)
        if (auto* type = count > 0 ? ArmyController::findSoldiers(id) : nullptr) function(*type, count);
}

}  // namespace

TroopsController* TroopsController::getInstance() { return PlayerObjects::get<TroopsController>(); }

int TroopsController::getMaxSoilder() const {
    auto* musterYard = city().findHighest(BuildingType::Stone);  // it yields stone, too
    return marchSizeWith(musterYard ? musterYard->para1 : 0);
}

int TroopsController::marchSizeWith(int musterYardsSoldiers) {
    auto& settings = city().settings;
    int soldiers = settings.marchSizePerLordLevel * player().level + settings.marchSize + musterYardsSoldiers;
    // The percentage applies before the flat bonus, which it does not raise: 2500 soldiers with 50
    // percent and 50 more make 3800.
    return int(float(soldiers) * (1 + CCCommonUtils::getEffectValueByNum(Effect::MarchSizePercent) / 100) +
               CCCommonUtils::getEffectValueByNum(Effect::MarchSize));
}

int TroopsController::getMaxSendTime() const {
    return city().getFunbuildById(FunBuildController::getBuildKey(BuildingType::Main, 0)).para2;
}

void TroopsController::beginChoice(const Counts& most) {
    // The second map shrinks as soldiers are chosen, while the first keeps the limit. The
    // generals' slots are left alone; `resetGeneralToSend` empties those.
    m_freeSoldiers = m_tmpFreeSoldiers = most;
    m_tmpBattleInfos.clear();
    m_selectedCount = 0;
    m_loadNum = 0;
    m_minSpeed = 0;
}

int TroopsController::updateTmpBattleData(const std::string& soldierId, int count) {
    // The old number has to be read first, because `moveSoldiers` changes the entry through its
    // reference.
    int before = m_tmpBattleInfos[soldierId], after = moveSoldiers(m_tmpBattleInfos[soldierId], count, soldierId);
    makeLoadNum(!m_generalSlots.empty());
    post(News::soldiersChosen);
    countChoice(before, after);
    return after;
}

/// Moves soldiers between those who are chosen and those who stay at home.
int TroopsController::moveSoldiers(int& chosen, int count, const std::string& freeKey) {
    int& free = m_tmpFreeSoldiers[freeKey];
    // With 30 chosen and 20 free, asking for 60 moves 20 and ends at 50. Asking for 10 moves -20,
    // which sends 20 home. Chosen and free keep the same sum, and a negative request counts as 0.
    int more = std::min(std::max(count, 0) - chosen, free);
    free -= more;
    return chosen += more;
}

void TroopsController::countChoice(int before, int after) {
    // Only a type that enters or leaves the choice counts: going from 0 to 5 adds one entry, going
    // from 5 to 8 none.
    if ((before > 0) != (after > 0)) selHero(after > 0 ? 1 : -1);
}

bool TroopsController::selHero(int delta) {
    if (m_selectedCount + delta > m_maxGenerals) return false;
    m_selectedCount += delta;
    post(News::generalsChosen);
    return true;
}

void TroopsController::makeLoadNum(bool withGenerals) {
    m_loadNum = 0;
    // The load is rounded down for each type before it is added.
    forEachChosen(m_tmpBattleInfos,
                  [&](auto& type, int count) { m_loadNum += std::floor(army().getLoad(type, withGenerals, count)); });
    post(News::marchLoadChanged);
}

void TroopsController::changeArrTime() {
    m_minSpeed = 0;
    forEachChosen(m_tmpBattleInfos, [this](auto& type, int) {
        // 0 stands for no type seen yet, so the first one always sets the speed. Speeds of 12 and
        // 8 end at 8.
        if (m_minSpeed == 0 || m_minSpeed > int(type.speed)) m_minSpeed = int(type.speed);
    });
    post(News::marchTimeChanged);
}

int64_t TroopsController::retArmyForces() const {
    int64_t power = 0;
    // The sum is cut to a whole number after each type: two types worth 4.5 each give 4, then 8,
    // not 9.
    forEachChosen(m_tmpBattleInfos, [&](auto& type, int count) { power = int64_t(float(power) + float(count) * type.power); });
    return power + powerWithoutSoldiers();
}

int64_t TroopsController::powerWithoutSoldiers() {
    return int64_t(player().sciencePower + player().playerPower + player().equipPower);
}

void TroopsController::resetGeneralToSend() {
    // Writes an empty uid into each slot instead of erasing it, and creates the slots that did not
    // exist.
    for (int slot = 0; slot < m_maxGenerals; ++slot) m_generalSlots[slot].clear();
}

bool TroopsController::isHaveDefHeroInBattle() const {
    return std::ranges::any_of(m_tmpBattleInfos,
                               [this](auto& chosen) { return chosen.second > 0 && m_defenceInfos.contains(chosen.first); });
}

Dictionary* TroopsController::saveBattle() {
    auto* soldiers = Dictionary::create();
    m_battleTotal = 0;
    for (auto& [id, count] : m_tmpBattleInfos) {
        // Types that were chosen and then set back to 0 remain in the map and must not go into the
        // order.
        if (count <= 0 || !expect(!id.empty(), "chosen soldiers have a type")) continue;
        soldiers->set(id, count);
        m_battleTotal += count;
    }
    return soldiers;
}

/// Notes the soldiers that an order sends, once: when it has waited for a line, it goes out again with the same ones.
void TroopsController::awaitBattle(Dictionary* soldiers) {
    // Compares the object, not its content, so two marches with equal numbers are kept apart.
    if (std::ranges::count(m_sentBattles, soldiers, [](auto& battle) { return battle.soldiers.get(); }) == 0)
        m_sentBattles.push_back({soldiers, m_generalSlots});
}

int TroopsController::countLeaving(const std::string& soldierId) const {
    int count = 0;
    // These soldiers still count as `free` in their types, since only `retSaveBattle` moves them.
    for (auto& battle : m_sentBattles) count += battle.soldiers->integer(soldierId);
    return count;
}

void TroopsController::forgetBattle(const Dictionary* soldiers) {
    m_sentBattles.remove_if([=](auto& battle) { return battle.soldiers.get() == soldiers; });
}

void TroopsController::retSaveBattle() {
    if (m_sentBattles.empty()) return;
    // Marches are taken in the order in which they were sent, so the front one is the one that has
    // set out.
    auto battle = std::move(m_sentBattles.front());
    m_sentBattles.pop_front();
    forEachChosen(countsOf(battle.soldiers), [](ArmyInfo& type, int count) {
        // Never takes more than are at home: if 50 were sent and 30 are left, 30 move from `free`
        // to `march`.
        int64_t gone = std::min<int64_t>(count, type.free);
        type.free -= gone;
        type.march += gone;
    });
    for (auto& [slot, uid] : battle.generals) {
        if (uid.empty()) continue;
        setGeneralStatus(uid, GeneralStatus::Marching);
        reFreshDefInfo(uid);
    }
}

void TroopsController::initDefenceData(const Dictionary* defence) {
    // Null means that nobody stands on the wall.
    m_defenceInfos = defence ? countsOf(defence) : Counts();
    m_autoDefenceInfos = m_autoType == 1 ? oneOfEach(m_defenceInfos) : Counts();
}

void TroopsController::pushDefenceData(const Dictionary* params) {
    m_defenceInfos = countsOf(params->dictionary("defense"));
    m_autoDefenceInfos = oneOfEach(m_defenceInfos);
    // The keys can be types of soldiers as well; `setGeneralStatus` ignores those that belong to
    // no general.
    for (auto& [key, count] : m_defenceInfos) setGeneralStatus(key, GeneralStatus::OnWall);
}

void TroopsController::reSetAutoDefHero() {
    // Each entry becomes 1 or 0, and keys that the changing choice lacks are not added.
    for (auto& [key, count] : m_tmpDefenceInfos) count = m_autoDefenceInfos.contains(key);
    m_selectedCount = int(m_autoDefenceInfos.size());
    post(News::generalsChosen);
}

void TroopsController::retSaveDefence(const Dictionary* params) {
    m_defenceInfos = countsOf(params->dictionary("defense"));
    if (m_showDefenceHint)
        CCCommonUtils::tellInDialog(textFor(m_defenceInfos.empty() ? Text::nobodyDefendsWall : Text::soldiersPrepareForBattle));
}

void TroopsController::retSaveAutoDefence(const Dictionary* params) {
    bool isAutomatic = m_autoType == 1;  // who switches it off need not be told who stands there
    if (!isAutomatic && !params->has("defense")) return;
    // Has to run before `reSetAutoDefHero`, which reads the automatic defenders that are filled in
    // here.
    initDefenceData(params->dictionary("defense"));
    if (isAutomatic) reSetAutoDefHero();
}
