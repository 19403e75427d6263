/*
 * Turns the server's events about exploring and fishing into records that carry a finished
 * sentence for the player. An event is read into a record, the record goes on the exploration or
 * the fishing list, its description is composed from the kind of event, and news of it is posted
 * if the caller asks for that. Both lists share the record type and the kinds, and fishing borrows
 * the wording of exploring for kinds that it does not word itself. The lists grow until takeCatch
 * or forgetExploration empties them.
 */
#include "game/world/model/WorldFindings.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/Fields.h"
#include "game/texts/world/Marches.h"
#include "game/world/News.h"

using namespace engine;
using CCCommonUtils::getNameById;

namespace {

// The values that an event carries under "t". Exploring has texts for 0 to 3; fishing has its own
// for 1 and for 4 to 7.
enum Event : int { Fight = 0, Item = 1, Losses = 2, Resources = 3, Catch = 4, GreatCatch = 5, LuckyItem = 6, EmptyNet = 7 };

MonsterSearchResultInfo* readFinding(const Dictionary* event) {
    auto* finding = MonsterSearchResultInfo::create();
    readAll(event, {{"t", finding->type},
                    {"time", finding->time},
                    {"fr", finding->fr},
                    {"exp", finding->exp},
                    {"dead", finding->dead},
                    {"itemId", finding->itemId},
                    {"npcId", finding->npcId},
                    {"fid", finding->fid},
                    {"resType", finding->resType},
                    {"resValue", finding->resValue},
                    {"luckyItem", finding->luckyItem}});
    return finding;
}

std::string listLosses(const Dictionary* dead) {
    if (!dead) return {};
    std::vector<std::string> losses;
    // The keys are soldier ids. The number is fetched by its key so that it comes as a 64-bit
    // integer.
    for (auto& [soldier, count] : *dead) losses.push_back(getNameById(soldier) + " " + amountText(dead->integer64(soldier)));
    return joined(losses, ", ");
}

/// "1,000 wood", like the items that hold as much.
std::string describeResource(int type, int64_t amount) {
    constexpr const char* names[] = {"item_wood", "item_stone", "item_iron", "item_food"};  // by `Resource`
    // The cast turns a negative type into a huge one, so a single comparison sends both -1 and 4
    // to the general wording below, while 2 gives "item_iron".
    if (size_t(type) < std::size(names)) return textFor(names[type], CC_CMDITOA(amount));
    return CCCommonUtils::getResourceNameByType(type) + " " + amountText(amount);
}

std::string listResources(const MonsterSearchResultInfo& finding) {
    std::vector<std::string> resources;
    for (auto [type, amount] : pairsIn<int, int64_t>(finding.resType, finding.resValue, "|"))
        resources.push_back(describeResource(type, amount));
    return joined(resources, ", ");
}

std::string describeExploring(const MonsterSearchResultInfo& finding) {
    switch (finding.type) {
        case Fight:
            // The outcome and the account of the fight are joined without a space, so any gap
            // between them has to come from the texts.
            return textFor(finding.fr != 0 ? Text::explorationVictory : Text::explorationDefeat) +
                   textFor(Text::explorersFoughtAndGained, getNameById(finding.npcId), CC_CMDITOA(finding.exp));
        case Item: return textFor(Text::explorersFoundItem, getNameById(finding.itemId));
        case Losses: return textFor(Text::explorersLostInTrap, listLosses(finding.dead));
        case Resources: return textFor(Text::explorersFound, listResources(finding));
        // An unknown kind adds nothing, which leaves only the heading with the round in the
        // description.
        default: return {};
    }
}

std::string describeFishing(const MonsterSearchResultInfo& finding, const std::string& count) {
    switch (finding.type) {
        case Item: return textFor(Text::fishersPulledOutItem, getNameById(finding.itemId));
        case Catch: return textFor(Text::fishersCaughtFish, count);
        case GreatCatch: return textFor(Text::fishersGreatHaul, count);
        case LuckyItem: return textFor(Text::fishersLuckyItem, getNameById(finding.luckyItem));
        case EmptyNet: return textFor(Text::fishersEmptyNet);
        // Fights, losses and resources read the same for fishermen as for explorers.
        default: return describeExploring(finding);
    }
}

}  // namespace

void WorldFindings::addMonsetResearchInfo(const Dictionary* event, bool notify) {
    auto* finding = readFinding(event);
    explorationResults.emplace_back(finding);
    // The size already includes this finding, so the first one is told as round 1. The description
    // must be complete before the news hands the finding on.
    finding->description = textFor(Text::explorationRound, std::to_string(explorationResults.size())) +
                           describeExploring(*finding);
    if (notify) post(News::explorationTold, finding);
}

void WorldFindings::addFishResearchInfo(const Dictionary* event, bool notify) {
    auto* finding = readFinding(event);
    fishingResults.emplace_back(finding);
    // The number of fish is taken straight from the event, because the record has no field for it.
    finding->description = describeFishing(*finding, std::to_string(event->integer("count")));
    if (notify) post(News::catchTold, finding);
}

void WorldFindings::takeCatch(const Array& events) {
    // The new list replaces the old catch instead of adding to it, and its entries are taken in
    // without news.
    fishingResults.clear();
    for (auto* event : recordsOf(&events)) addFishResearchInfo(event, false);
}

void WorldFindings::forgetExploration() {
    explorationResults.clear();
    isExplorationLoaded = false;
    explorationStart = explorationEnd = 0;
}
