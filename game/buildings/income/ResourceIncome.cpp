/*
 * Works out what one resource yields in an hour and which buildings yield it. The constructor
 * looks up the resource's row in sources, takes the base and the percentages, then goes through
 * the city's buildings for producers and boosts. The other functions need no instance.
 */
#include "game/buildings/income/ResourceIncome.h"

#include "game/buildings/FunBuildController.h"
#include "game/buildings/ResourceLevels.h"
#include "game/common/Bonuses.h"
#include "game/lord/GeneralManager.h"
#include "game/models/State.h"

#include <algorithm>

namespace {

/// By `Resource`.
constexpr struct {
    int producer, effect;
    double CityOutput::*output;
} sources[] = {{BuildingType::Wood, Effect::WoodOutput, &CityOutput::wood},
               {BuildingType::Stone, Effect::StoneOutput, &CityOutput::stone},
               {BuildingType::Iron, Effect::IronOutput, &CityOutput::iron},
               {BuildingType::Food, Effect::FoodOutput, &CityOutput::food}};

}  // namespace

ResourceIncome::ResourceIncome(int resource) {
    // An unknown resource leaves all sums at 0 and the producers empty.
    if (resource < 0 || resource >= std::ssize(sources)) return;
    auto& source = sources[resource];
    base = int64_t(city().getHourlyOutput().*source.output);
    effect = CCCommonUtils::getEffectValueByNum(source.effect, true);
    vip = CCCommonUtils::getVipEffectValueByNum(source.effect);
    general = generals().getValueByEffect(source.effect);
    for (auto& [key, building] : state().imperialInfo) {
        if (building.type != source.producer) continue;
        producers.push_back(key);
        // A boosted building adds its own output again, raised by the bonus: para1 of 100 with an
        // effect of 20 adds 120.
        if (isBoosted(building)) boost += int64_t(building.para1 * (100.0 + effect) / 100);
    }
    // Being stable, the sort keeps equal levels in the order of imperialInfo.
    std::ranges::stable_sort(producers, std::greater(), [](int key) { return city().getFunbuildById(key).level; });
}

bool ResourceIncome::isLocked(int resource) { return city().getMainCityLv() < castleLevelFor(resource); }

bool ResourceIncome::isBoosted(const FunBuildInfo& producer) { return producer.effectTime > gameTime(); }

std::vector<ResourceIncome::Guarded> ResourceIncome::guarded() {
    std::vector<Guarded> all{{Resource::Wood, 1}, {Resource::Food, 4}, {Resource::Iron, 3}, {Resource::Stone, 2}};
    std::erase_if(all, [](auto& entry) { return isLocked(entry.resource); });
    return all;
}

// A storehouse figure of 1000 with a bonus of 25 percent keeps 1250.
int64_t ResourceIncome::safeFromPlunder(double ofStorehouse) {
    return int64_t(ofStorehouse * (1 + double(CCCommonUtils::getEffectValueByNum(Effect::StoreCapacity)) / 100));
}
