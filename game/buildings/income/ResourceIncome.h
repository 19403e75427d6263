#pragma once

#include <cstdint>
#include <vector>

class FunBuildInfo;

/// What the city yields of one resource in an hour, and where that comes from.
struct ResourceIncome {
    explicit ResourceIncome(int resource);

    static bool isLocked(int resource);
    static bool isBoosted(const FunBuildInfo& producer);
    /// A resource that storehouses keep from raiders, and which of a storehouse's parameters says how much.
    struct Guarded {
        int resource, parameter;
    };
    static constexpr size_t guardedKinds = 4;
    /// What storehouses guard of the resources that the castle has come to know.
    static std::vector<Guarded> guarded();
    /// What raiders leave of a resource: as much as the storehouse itself keeps safe, and the bonus on stores.
    static int64_t safeFromPlunder(double ofStorehouse);

    /// What a bonus in percent adds to the base.
    double share(float percent) const { return double(base) * percent / 100; }
    double bonus() const { return double(boost) + share(effect); }
    int64_t total() const { return base + int64_t(bonus()); }

    std::vector<int> producers;  // building keys, the highest level first
    int64_t base = 0;
    int64_t boost = 0;                       // by items that double single buildings
    float effect = 0, vip = 0, general = 0;  // percent: all bonuses, and two shares of them
};
