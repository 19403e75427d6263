/*
 * Works out how much a player may move into or out of the alliance warehouse, and reads the stores
 * of all members from a detail reply. Limits are counted in load, which is amount times the
 * resource's weight, while choices are kept as amounts. The player's own stored goods and his
 * storage totals live in the shared game state, so read changes them for everyone who looks there.
 */
#include "game/alliance/territory/details/Warehouse.h"

#include "game/alliance/economy/Caravan.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/common/Resources.h"
#include "game/lord/LordLevels.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

int weightOf(int resource) { return CCCommonUtils::getResourceLoadByType(resource); }

PlayerResInfo storeIn(const Dictionary* entry) {
    // The order gives the index in WarehouseGoods and the number passed to weightOf, so it must
    // match both.
    constexpr std::array keys = {"wood", "stone", "iron", "food"};
    PlayerResInfo store;
    readAll(entry, {{"uid", store.uid}, {"name", store.name}, {"pic", store.pic}, {"picVer", store.picVer}});
    for (size_t resource = 0; resource < keys.size(); ++resource) {
        double amount = std::clamp<double>(entry->number(keys[resource]), 0, UINT32_MAX);
        store.goods[resource] = int64_t(amount);
        store.load += int64_t(amount * weightOf(int(resource)));
    }
    return store;
}

}  // namespace

bool tellIfCaravanIsOut(bool stores) {
    bool isCaravanOut = std::ranges::any_of(world().marches, [stores](auto& entry) {
        auto& march = entry.second;
        // A caravan on its way home blocks storing but not fetching.
        return march.isOwn() && march.marchType == MethodWarehouse && (stores || march.stateType == MarchState::Outbound);
    });
    if (isCaravanOut) CCCommonUtils::flyWarning(textFor(Text::caravanStillUnderway));
    return isCaravanOut;
}

std::vector<PlayerResInfo> PlayerResInfo::listedIn(const Dictionary& detail) {
    std::vector<PlayerResInfo> stores;
    for (auto* entry : recordsOf(detail.array("resourceList")))
        if (entry->has("uid")) stores.push_back(storeIn(entry));
    // read relies on this: it looks for the player's own store at the front only. The others keep
    // their order.
    std::ranges::stable_partition(stores, [](auto& store) { return store.uid == player().uid; });
    return stores;
}

WarehouseTransfer::WarehouseTransfer(bool stores) : m_stores(stores) { getPlayerStorageLimit(); }

void WarehouseTransfer::getPlayerStorageLimit() {
    auto& limits = LordLevels::rowOf(city().getMainCityLv());
    // Without a row for this city level the limits stay as they were, at first 0, so nothing can
    // be stored.
    if (limits.empty()) return;
    float bonus = player().isInAlliance() ? CCCommonUtils::getEffectValueByNum(Effect::DailyStorage) : 0;
    m_dailyLimit = int64_t(limits.number("storage") + bonus);
    m_capacity = limits.integer64("content");
}

void WarehouseTransfer::read(const Dictionary& detail) {
    auto stores = PlayerResInfo::listedIn(detail);
    auto own = !stores.empty() && stores.front().uid == player().uid ? stores.front().goods : WarehouseGoods{};
    for (size_t resource = 0; resource < own.size(); ++resource) inWarehouse(int(resource)) = own[resource];
    getPlayerStorageLimit();
    // Choices are emptied, then made again one by one under the new limits. If room has shrunk,
    // earlier resources keep their share and later ones lose.
    auto wanted = std::exchange(m_amounts, {});
    for (size_t resource = 0; resource < wanted.size(); ++resource) setAmount(int(resource), wanted[resource]);
}

bool WarehouseTransfer::canCarry(int resource) { return weightOf(resource) > 0; }

int64_t WarehouseTransfer::getMostOf(int resource) const {
    if (!canCarry(resource)) return 0;
    return m_stores ? room() / weightOf(resource) : inWarehouse(resource);
}

void WarehouseTransfer::setAmount(int resource, int64_t wanted) {
    if (!canCarry(resource)) return;
    // Zeroed first, so that getLoad counts only the others. With room 1000, others at 400 and
    // weight 5, at most (1000 - 400) / 5 = 120 fit.
    auto& amount = m_amounts.at(size_t(resource)) = 0;
    if (m_stores) wanted = std::min(wanted, (room() - getLoad()) / weightOf(resource));
    amount = std::max<int64_t>(std::min(wanted, getAtSource(resource)), 0);
}

int64_t WarehouseTransfer::getLoad() const {
    int64_t load = 0;
    for (size_t resource = 0; resource < m_amounts.size(); ++resource) load += m_amounts[resource] * weightOf(int(resource));
    return load;
}

int64_t WarehouseTransfer::getLoadOfToday() const { return state().territoryStorage + getLoad(); }
int64_t WarehouseTransfer::getLoadInAll() const { return state().territoryStorageTotal + getLoad(); }

Array* WarehouseTransfer::getCargo() const {
    return Caravan::cargoOf([this](int resource) { return getAmount(resource); });
}

int64_t WarehouseTransfer::inCity(int resource) { return CCCommonUtils::getCurResourceByType(resource); }

int64_t& WarehouseTransfer::inWarehouse(int resource) {
    auto& held = state().resourceInfo;
    return *std::array{&held.warehouse1, &held.warehouse2, &held.warehouse3, &held.warehouse4}.at(size_t(resource));
}

int64_t WarehouseTransfer::room() const {
    // The tighter limit counts: 300 left today and 100 left in all give 100. Going over a limit
    // gives 0, not a negative room.
    return std::max<int64_t>(std::min(m_dailyLimit - state().territoryStorage, m_capacity - state().territoryStorageTotal), 0);
}
