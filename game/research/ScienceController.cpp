/*
 * Runs the player's research: it works out times and prices, sends the orders and takes in the
 * replies. The records lie in state().scienceInfo and the running work in the queues; the two are
 * tied together by a key made from the research's id. An order goes out through a command, whose
 * reply comes back to one of the ret... methods. These first update the records and the payment
 * and then post news, so that screens which read the records again find the new values.
 */
#include "game/research/ScienceController.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/CityFire.h"
#include "game/channel/Analytics.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/prices/Prices.h"
#include "game/common/Resources.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/texts/castle/Research.h"
#include "game/troops/News.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>

using namespace engine;

namespace {

/// What a piece of research adds to its effects. More than any effect can have counts as none.
int64_t valueOf(const ScienceItemInfo& research) {
    int64_t value = integerOf(research.para2);
    // The value has to fit an int: 3000000000, for example, is above 2147483647 and yields 0.
    return std::in_range<int>(value) ? value : 0;
}

/// Raises all effects of a piece of research by as much as its first has grown. One that opens soldiers or traps names none.
void raiseEffects(const ScienceItemInfo& research, int64_t valueBefore) {
    if (research.para2.empty()) return;
    // Only the difference is added, as the effects already contain the old value: from 5 to 8,
    // each effect named in para1 grows by 3. It relies on para2 having been overwritten since
    // valueBefore was taken.
    int64_t growth = valueOf(research) - valueBefore;
    for (int effect : numbersIn<int>(research.para1, "|")) {
        if (effect > 0) state().scienceEffect[effect] += float(growth);
        if (effect == Effect::CityDefence) CityFire::raiseDefence(growth);
    }
}

// Null when no queue works on this research, which callers have to check.
QueueInfo* queueOf(int researchId) { return queues().findWorkOn(QueueController::getKey(researchId, QueueType::Research)); }

/// What `researchAtOnce` costs besides the goods: the last minutes are free when scholars can begin.
int goldForTime(const ScienceItemInfo& research) {
    auto price = ScienceController::areScholarsBusy(research) ? WorkPrice::Full : WorkPrice::FreeAtLast;
    return goldToFinish(ScienceController::getResearchTime(research), price);
}

/// Orders the next level of a piece of research.
void order(ScienceCommand* command, int researchId) {
    // The advance must be set before the command is sent. For an unknown id the request goes out
    // without one.
    if (auto* research = ScienceController::findScience(researchId))
        command->setAdvance(AdvancePayment::ofResources(ScienceController::getPrice(*research)));
    sendAndWait(command);
}

}  // namespace

ScienceController* ScienceController::getInstance() { return PlayerObjects::get<ScienceController>(); }

ScienceController::ScienceController() {
    for (auto& id : groupFor("scienceType")->keys()) scienceTypeIds.push_back(intOf(id));
    // Sorted as numbers, so that 9 comes before 10; as text they would stand the other way round.
    std::ranges::sort(scienceTypeIds);
    readAllianceTree();
}

// The pointer leads into the shared state and isn't the caller's to delete; it is null for an
// unknown id.
ScienceItemInfo* ScienceController::findScience(int researchId) { return findIn(state().scienceInfo.infos, researchId); }

int ScienceController::getScienceLevel(int researchId) const {
    auto* research = findScience(researchId);
    return research ? std::max(research->level, 0) : 0;
}

std::vector<const ScienceItemInfo*> ScienceController::getAllNextLVCanLockItems(int buildingKey) const {
    std::map<int, std::vector<const ScienceItemInfo*>> researchByLevel;
    // Groups research below its top level by the building level it needs. The first group strictly
    // above the present level is the answer: with groups at 3, 5 and 8 and a building of level 5,
    // it is the one at 8. Past the last group the result is empty.
    for (auto& [id, research] : state().scienceInfo.infos)
        if (research.level < research.maxLv) researchByLevel[research.getBuildingLevel()].push_back(&research);
    auto next = researchByLevel.upper_bound(city().getFunbuildById(buildingKey).level);
    return next == researchByLevel.end() ? std::vector<const ScienceItemInfo*>() : next->second;
}

int ScienceController::getResearchTime(const ScienceItemInfo& research) {
    // The bonus divides the time rather than being subtracted from it: 3600 seconds at 50 percent
    // become 2400, and at 100 percent 1800.
    return int(double(research.timeResearch) / (1 + CCCommonUtils::getEffectValueByNum(Effect::ResearchSpeed) / 100.0));
}

int ScienceController::getSecondsLeft(const ScienceItemInfo& research) {
    // cd is the moment of the end, on the clock of gameTime(). With an end at 1090 and a time of
    // 1000, 90 seconds are left; a past end or a cd of 0 gives 0.
    return int(std::max<double>(research.cd - gameTime(), 0));
}

float ScienceController::getPercentDone(const ScienceItemInfo& research) {
    return QueueProgress(queueOf(research.scienceId)).percent;
}

bool ScienceController::areScholarsBusy(const ScienceItemInfo& research) {
    // Asks with the record's own time, not the one that getResearchTime has shortened.
    return !queues().findFree(QueueType::Research, int(research.timeResearch));
}

/// An end that the record has kept without a queue counts for nothing, once no answer is due any more.
bool ScienceController::isLevelDue(const ScienceItemInfo& research) {
    // takeLevel sets cd to 0, so a level that has been collected isn't due a second time.
    return research.cd > 0 && getSecondsLeft(research) == 0 && (queueOf(research.scienceId) || !transport().isAtRest());
}

std::vector<std::pair<int, int64_t>> ScienceController::getPrice(const ScienceItemInfo& research) {
    std::vector<std::pair<int, int64_t>> price;
    for (auto [resource, amount] : rowsIn<int, int64_t>(research.researchNeed, "|;", rows::OrMore))
        if (amount > 0) price.emplace_back(resource, amount);
    return price;
}

std::map<int, int64_t> ScienceController::getMissingResources(const ScienceItemInfo& research) {
    std::map<int, int64_t> missing;
    // Only real shortages get an entry: needing 500 and having 300 gives 200, while having 500 or
    // more gives none.
    for (auto [type, amount] : getPrice(research))
        if (int64_t lack = amount - CCCommonUtils::getCurResourceByType(type); lack > 0) missing[type] = lack;
    return missing;
}

int ScienceController::getGoldForMissing(const ScienceItemInfo& research) {
    int gold = 0;
    for (auto [type, amount] : getMissingResources(research)) gold += CCCommonUtils::getResGlodByType(type, int(amount));
    return gold;
}

int ScienceController::getInstantGold(const ScienceItemInfo& research) {
    // The same two parts that researchAtOnce pays separately, time and missing goods, so the sum
    // shown and the sum paid have to change together.
    return goldForTime(research) + getGoldForMissing(research);
}

void ScienceController::startResearchScience(int researchId, int gold) {
    order(new ScienceResearchCommand(researchId, gold), researchId);
}

/// Has the scholars begin the level, and ends their work as soon as they have. These two requests name the gold that the player
/// agrees to pay; the one that buys a level can't, and takes it for all of the time.
void ScienceController::researchAtOnce(int researchId) {
    auto* research = findScience(researchId);
    // An unknown id takes this way too, so the record can be used freely below.
    if (!research || areScholarsBusy(*research)) return startDirResearchScience(researchId);
    auto* begin = new ScienceResearchCommand(researchId, getGoldForMissing(*research));
    // The gold is worked out now and captured by value: once the level has begun, the scholars may
    // count as busy, and goldForTime would then charge the full price. The queue, however, can
    // only be looked up after the reply has brought it. If there is none, nothing more is paid and
    // the level takes its normal time.
    begin->setSuccessCallback(Callback::create(nullptr, [researchId, gold = goldForTime(*research)](Object*) {
        if (auto* queue = queueOf(researchId)) queues().finishForGold(queue->qid, gold, SpeedUpFor::Research);
    }));
    order(begin, researchId);
}

void ScienceController::startDirResearchScience(int researchId) { order(new ScienceDirectlyCommand(researchId), researchId); }

void ScienceController::startFinishScience(int researchId, const std::string& queueUuid) {
    sendOrDoubt(new ScienceResearchFinishCommand(researchId, queueUuid));
}

bool ScienceController::costCD(int queueKey, const std::string& itemId) {
    return queues().speedUpWithItem(std::to_string(queueKey), itemId, SpeedUpFor::Research);
}

void ScienceController::retResearchScience(const Dictionary* params) {
    if (auto* queue = params->as<Dictionary>("queue")) {
        // Copies the queue's end into the record's cd, from which the cells count down; this has
        // to be done before the news below. A queue for unknown research is still added.
        if (auto* research = findScience(queue->dictionary("itemObj")->integer("itemId")))
            readAll(queue, {{"updateTime", gameClock(research->cd)}});
        queues().addQueueInfo(queue);
    }
    // Payment and news follow even when the reply brings no queue.
    takePayment(params);
    post(News::researchStateChanged);
}

void ScienceController::retDirResearchScience(const Dictionary* params) {
    if (!params->has("itemId")) return;
    // Reported before takePayment overwrites the player's gold with what is left.
    reportGoldSpent(params, "gold", params->text("itemId"), "science.directly");
    takePayment(params);
    takeLevel(params);
}

/// Reads what research or a donation has left of the player's gold and resources.
void ScienceController::takePayment(const Dictionary* params) {
    player().readGold(params, "gold");
    takeResources(params);
}

void ScienceController::retFinishScience(const Dictionary* reached) {
    if (!takeLevel(reached)) return;
    post(News::researchStateChanged);
    post(News::workTimeChanged);
}

/// False when the reply names no research of the tree.
bool ScienceController::takeLevel(const Dictionary* reached) {
    auto* research = findScience(reached->integer("itemId"));
    if (!research) return false;
    // Must be read before initItemInfo replaces the values of the old level, or the growth would
    // always be 0.
    int64_t valueBefore = valueOf(*research);
    research->initItemInfo(reached);
    // Ends the countdown before researchEnded is posted, since the cells read cd as soon as they
    // hear of it.
    research->cd = 0;
    updateSciencePower(reached->integer64("sciencePower"));
    raiseEffects(*research, valueBefore);
    tellOfLevel(research->scienceId);
    post(News::researchEnded, boxed(research->scienceId));
    return true;
}

void ScienceController::tellOfLevel(int researchId) {
    auto* research = findScience(researchId);
    if (!research) return;
    CCCommonUtils::flyHint("science_icon_tishi.png", textFor(Text::researchDone),
                           textFor(Text::researchReachedLevel, research->getName(), std::to_string(research->level)));
}

void ScienceController::updateSciencePower(int64_t power) {
    // A power of 0 or less changes nothing and posts nothing. Any other is the new total, which
    // replaces the old one instead of being added to it.
    if (power <= 0) return;
    player().sciencePower = double(power);
    post(News::powerGained);
    post(News::researchPowerGained);
}
