/*
 * Answers the questions that the soldier and fort screens ask about a type, mostly by turning the
 * fields of its ArmyInfo into numbers and lists.
 */
#include "game/troops/soldiers/SoldierTypes.h"

#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/city/ArmyInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/troops/ArmyController.h"
#include "game/ui/effects/ParticleController.h"

using namespace engine;

// Sheets 200 to 203 are those that sheetOfSoldier gives for arms 0 to 3: type 107203 has arm 1072
// - 1070 = 2, hence sheet 202.
SoldierSheets::SoldierSheets()
    : Sheets{Sheet::common(200), Sheet::common(201), Sheet::common(202), Sheet::common(203), sheetOfForts} {}

ArmyInfo* findUnits(const std::string& id, bool isFort) {
    return isFort ? ArmyController::findForts(id) : ArmyController::findSoldiers(id);
}

int rankOf(const ArmyInfo& type) { return intOf(type.getRank()); }
int specialOf(const ArmyInfo& type) { return intOf(type.getTypeSpecial()); }

std::vector<Gear> gearOf(const ArmyInfo& type) {
    std::vector<Gear> gear;
    for (auto& [item, count] : rowsIn<int, int64_t>(type.itemId, "|;", rows::OrMore)) gear.push_back({item, count});
    return gear;
}

// The level must still index an entry of strong: with four entries, level 3 passes and level 4
// does not.
bool canBeStrengthened(const ArmyInfo& type) { return size_t(type.level) < type.strong.size(); }

int barracksLevel() { return city().getMaxLvByType(BuildingType::Barracks); }

// Types of equal building level keep their order. Each id must belong to a known soldier, because
// the lookup is dereferenced directly.
void sortByUnlockLevel(std::vector<std::string>& ids) {
    std::ranges::stable_sort(ids, {}, [](const std::string& id) { return ArmyController::findSoldiers(id)->building; });
}

void addFortFire(Node* holder) {
    for (int flame = 2; flame <= 6; ++flame)
        if (auto* fire = ParticleController::createParticle(fmt::format("WeaponsFire_Wood_{}", flame))) holder->addChild(fire);
}
