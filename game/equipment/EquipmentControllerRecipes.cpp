/*
 * Works out what the player can forge: the chances of each colour, whether a recipe's materials
 * and price are at hand, which recipes fit a place and a material, and whether a place deserves a
 * hint. SelEquipmentsByType filters and sorts recipe ids, CheckSelEquipMate goes through that list
 * and writes canForge into m_equipTable, and needsTip reads those marks. The marks are as old as
 * the last check that covered a recipe, so run the check before reading them.
 */
#include "game/base/DeviceStore.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/Resources.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/Forging.h"
#include "game/items/ToolController.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"

#include <algorithm>

using namespace engine;

namespace {

// The key starts with the player's uid, so that several players on one device keep separate marks.
std::string wornKey(int site) { return player().uid + "user_had_equip_" + std::to_string(site); }

}  // namespace

std::vector<float> EquipmentController::MakeEquipmentPro(const std::string& base, const std::vector<int>& materials,
                                                         bool baseIsUuid) const {
    ForgingOdds::Counts counts{};
    auto bring = [&](int colour, int units) {
        // A negative colour turns into a huge size_t, so this one comparison rejects both ends of
        // the range.
        if (size_t(colour) < counts.size()) counts[size_t(colour)] += units;
    };
    // A uuid that is not in the bag falls back to kind 0. If that has id 0, the base adds nothing
    // and the materials alone decide.
    auto& piece = !baseIsUuid ? getKind(intOf(base)) : m_bagEquipMap.contains(base) ? getPiece(base) : getKind(0);
    // The base weighs as much as its level has in m_levelCountMap, or 1 without an entry, and each
    // material weighs 1. A base that counts 3 and two materials of its colour bring 5 units of
    // that colour.
    if (piece.id != 0) bring(piece.color, m_levelCountMap.contains(piece.level) ? m_levelCountMap.at(piece.level) : 1);
    for (int material : materials) bring(toolOf(material).color, 1);
    auto chances = ForgingOdds::of(counts, m_colourOddsMap, m_rankWeightMap);
    return {chances.begin(), chances.end()};
}

// Looks at materials and price but not at the base piece; CheckSelEquipMate does look at the base,
// and leaves out the price.
bool EquipmentController::isEnoughMakeEquip(int itemId) const {
    auto& kind = getKind(itemId);
    auto isAtHand = [](auto& need) { return tools().getMateCntByType(need.first) >= need.second; };
    auto price = Forging::priceOf(kind);
    return std::ranges::all_of(kind.materialCounts, isAtHand) &&
           (!price || CCCommonUtils::isEnoughResourceByType(price->resource, price->amount));
}

std::vector<int> EquipmentController::SelEquipmentsByType(int site, int materialId) const {
    // Without a filter the list is empty, not full, so CheckSelEquipMate then marks nothing and
    // returns false.
    if (site == any && materialId == any) return {};
    auto recipes = m_forgeRecipeIds;
    std::erase_if(recipes, [&](int id) {
        auto& kind = getKind(id);
        return (site != any && kind.site != site) || (materialId != any && !kind.materialCounts.contains(materialId));
    });
    std::ranges::stable_sort(recipes, compareSelMember);
    return recipes;
}

bool EquipmentController::CheckSelEquipMate(int site, int materialId) {
    // Remembers the stock of each material for this run, as recipes may share one. Nothing is set
    // aside: with 4 units at hand, two recipes that need 4 each both pass.
    std::map<int, int> stock;
    auto isAtHand = [&](auto& need) {
        auto [family, isNew] = stock.try_emplace(need.first);
        if (isNew) family->second = tools().getMateCntByType(need.first);
        return family->second >= need.second;
    };
    bool canForgeAny = false;
    for (int id : SelEquipmentsByType(site, materialId)) {
        auto& kind = m_equipTable.at(id);
        bool hasBase = kind.sonEquipment <= 0 || IsHaveEquipByLv(kind.sonEquipment, kind.level);
        kind.canForge = hasBase && std::ranges::all_of(kind.materialCounts, isAtHand);
        // The loop goes on after a hit, because the later recipes need their marks too.
        canForgeAny |= kind.canForge;
    }
    return canForgeAny;
}

bool EquipmentController::isShowEquipTips(int site) {
    if (queues().findBusy(QueueType::Forging) || !city().has(BuildingType::Forge)) return false;
    if (site != any) return needsTip(site);
    for (int each = 0; each < EquipmentInfo::bodySites; ++each)
        if (needsTip(each)) return true;
    return false;
}

/// Whether the player should forge his first piece for a place. The forge must list a recipe for which he has all materials.
bool EquipmentController::needsTip(int site) {
    // The stored mark outlasts the piece: once rememberWorn has set it, the hint stays away even
    // when the place is empty again.
    if (!FindOnEquipBySite(site).empty() || deviceStore().flag(wornKey(site)) || IsExsitRealEquipBySite(site)) return false;
    // Refreshes the canForge marks that the search below reads. Its result is not enough here,
    // since it says nothing of whether the piece can be worn now.
    CheckSelEquipMate(site, any);
    return std::ranges::any_of(Forging::recipesFor(site),
                               [this](int id) { return canBeWornNow(getKind(id)) && getKind(id).canForge; });
}

void EquipmentController::rememberWorn(int site) { remember(wornKey(site), true); }
