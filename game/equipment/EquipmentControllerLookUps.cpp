// Nothing in the game calls these: further ways to look up what the player owns, wears and can forge.

#include "game/base/LocalController.h"
#include "game/equipment/EquipmentController.h"

#include <algorithm>

namespace {

/// The pieces of two levels, the least valuable first.
EquipmentController::Uuids ofLevels(const EquipmentController::Pieces& pieces, int levelA, int levelB) {
    EquipmentController::Uuids found;
    for (auto& [uuid, itemId] : pieces)
        if (auto& kind = equipment().getKind(itemId); kind.id != 0 && (kind.level == levelA || kind.level == levelB))
            found.push_back(uuid);
    // The pieces come in the order of their uuids, and the stable sort keeps that order among
    // equals.
    std::ranges::stable_sort(found, EquipmentController::compareEquipMember);
    return found;
}

}  // namespace

EquipmentController::Uuids EquipmentController::FindEquipmentsByLv(int levelA, int levelB) const {
    return ofLevels(m_bagEquipMap, levelA, levelB);
}

EquipmentController::Uuids EquipmentController::FindOnEquipmentsByLv(int levelA, int levelB) const {
    return ofLevels(m_wornEquipMap, levelA, levelB);
}

bool EquipmentController::IsCanSetEquipBySite(int site) const {
    // For a given site only what is worn matters; the bag is not looked at.
    if (site != any) return FindOnEquipBySite(site).empty();
    return std::ranges::any_of(m_bagEquipMap, [this](auto& piece) {
        auto& kind = getKind(piece.second);
        // Unknown kinds are passed over. The player's level is not checked, so a piece he cannot
        // wear yet counts too.
        return kind.id != 0 && FindOnEquipBySite(kind.site).empty();
    });
}

std::string EquipmentController::GetMateNameById(int materialId) {
    constexpr int firstFamily = 201010, lastFamily = 201120, idsOfAFamily = 10, firstKey = 119284;
    // Families start at multiples of ten: 201030 is the third, so its key is 119284 + 2 = 119286,
    // while 201035 gives an empty text.
    bool isFamily = materialId >= firstFamily && materialId <= lastFamily && materialId % idsOfAFamily == 0;
    return isFamily ? textFor(std::to_string(firstKey + (materialId - firstFamily) / idsOfAFamily)) : std::string();
}

std::vector<int> EquipmentController::CheckEquipSiteMake() {
    std::vector<int> sites;
    for (int site = 0; site < EquipmentInfo::sites; ++site)
        if (CheckSelEquipMate(site, any)) sites.push_back(site);
    return sites;
}
