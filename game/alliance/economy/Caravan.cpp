/*
 * Works out what one load may hold and what is left of it after tax. Capacity and tax come from
 * the highest trading post together with the player's bonuses, and each chosen amount is cut to
 * the room that the others leave, measured by weight. The choice leaves here as a list of "t" and
 * "v" entries, and `load` turns such a list into an advance payment.
 */
#include "game/alliance/economy/Caravan.h"

#include "game/base/Lists.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/ResourceIncome.h"
#include "game/common/Bonuses.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/Resources.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"

using namespace engine;

namespace {

// At least 1, because amounts are divided by it.
int weightOf(int resource) { return std::max(CCCommonUtils::getResourceLoadByType(resource), 1); }

}  // namespace

void Caravan::takeStock() {
    auto* post = city().findHighest(BuildingType::TradingPost);
    if (!post) return;
    m_capacity = std::max<int64_t>(int64_t(double(post->para1) + CCCommonUtils::getEffectValueByNum(Effect::CaravanLoad)), 0);
    m_taxPercent = std::clamp(int(float(post->para2) - CCCommonUtils::getEffectValueByNum(Effect::TaxRelief)), 0, 100);
    // The old choice is taken out whole and put back one by one in the order of the resource
    // numbers, so when room shrinks, the higher numbers lose first.
    for (auto [resource, amount] : std::exchange(m_amounts, {})) setAmount(resource, amount);
}

std::vector<int> Caravan::getResources() {
    std::vector<int> resources = {Resource::Wood, Resource::Food, Resource::Iron, Resource::Stone};
    std::erase_if(resources, ResourceIncome::isLocked);
    return resources;
}

int64_t Caravan::getMostOf(int resource) const {
    return std::clamp<int64_t>(CCCommonUtils::getCurResourceByType(resource), 0, m_capacity / weightOf(resource));
}

void Caravan::setAmount(int resource, int64_t wanted) {
    // Must go first: otherwise `getLoad` would count the old amount against the new one.
    m_amounts.erase(resource);
    // With a capacity of 1000, other goods weighing 400 and a weight of 5, this gives 600 / 5 =
    // 120. A remainder is dropped.
    int64_t fitting = (m_capacity - getLoad()) / weightOf(resource);
    m_amounts[resource] = std::min({wanted, fitting, getMostOf(resource)});
}

int64_t Caravan::getAmount(int resource) const { return m_amounts.contains(resource) ? m_amounts.at(resource) : 0; }

int64_t Caravan::getReceived(int resource) const {
    // Rounded to the nearest whole: 55 at a tax of 22 gives 4290 / 100 = 42.9, so 43 arrive.
    return std::llround(double(getAmount(resource) * (100 - m_taxPercent)) / 100);
}

int64_t Caravan::getLoad() const {
    int64_t load = 0;
    for (auto [resource, amount] : m_amounts) load += amount * weightOf(resource);
    return load;
}

Array* Caravan::getCargo() const {
    return cargoOf([this](int resource) { return getAmount(resource); });
}

AdvancePayment* Caravan::load(const Array& cargo) {
    std::vector<std::pair<int, int64_t>> amounts;
    for (auto* entry : recordsOf(&cargo)) amounts.emplace_back(entry->integer("t"), entry->integer64("v"));
    return AdvancePayment::ofResources(amounts);
}

Array* Caravan::cargoOf(const std::function<int64_t(int)>& amountOf) {
    auto* cargo = Array::create();
    for (int resource : getResources()) {
        auto* entry = Dictionary::create();
        entry->set("v", int(amountOf(resource)));
        entry->set("t", resource);
        cargo->add(entry);
    }
    return cargo;
}
