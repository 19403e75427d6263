#pragma once

#include "game/alliance/war/WarRules.h"

#include <array>

/// Amounts of wood, stone, iron and food, by `Resource`.
using WarehouseGoods = std::array<int64_t, 4>;

/// Whether the player's caravan keeps him from sending another to his alliance's warehouse, which he is told then. He may store
/// with one at a time, and fetch when none is on its way there: it may be going for the same goods.
bool tellIfCaravanIsOut(bool stores);

/// What one member keeps in the alliance's warehouse.
struct PlayerResInfo {
    /// All that a reply to "territory.detail" lists, the player's own first.
    static std::vector<PlayerResInfo> listedIn(const engine::Dictionary& detail);

    std::string uid, name, pic;
    int picVer = 0;
    WarehouseGoods goods{};
    int64_t load = 0;
    bool expanded = false;
};

/// What the player is about to store in the warehouse or to take out of it, within what is there and what he is allowed.
class WarehouseTransfer {
public:
    explicit WarehouseTransfer(bool stores);

    /// Takes what a reply to "territory.detail" says the player has stored. What is chosen stays, as far as it still fits.
    void read(const engine::Dictionary& detail);
    void clear() { m_amounts = {}; }

    bool stores() const { return m_stores; }
    int64_t getAtSource(int resource) const { return m_stores ? inCity(resource) : inWarehouse(resource); }
    int64_t getAtDestination(int resource) const { return m_stores ? inWarehouse(resource) : inCity(resource); }
    /// A resource without a weight has no load to count.
    static bool canCarry(int resource);
    /// What the limits allow of one resource alone.
    int64_t getMostOf(int resource) const;
    /// Takes as much as there is and as fits beside the others.
    void setAmount(int resource, int64_t wanted);
    int64_t getAmount(int resource) const { return m_amounts.at(size_t(resource)); }

    // Loads
    int64_t getLoad() const;
    int64_t getDailyLimit() const { return m_dailyLimit; }
    int64_t getCapacity() const { return m_capacity; }
    /// What the player has stored today, with what is chosen.
    int64_t getLoadOfToday() const;
    /// All that the player has stored, with what is chosen.
    int64_t getLoadInAll() const;

    /// The chosen resources as a march's order names them.
    engine::Array* getCargo() const;

private:
    static int64_t inCity(int resource);
    static int64_t& inWarehouse(int resource);
    /// Reads both limits from the tables.
    void getPlayerStorageLimit();
    /// The load that the player may still store today.
    int64_t room() const;

    bool m_stores;
    int64_t m_dailyLimit = 0, m_capacity = 0;
    WarehouseGoods m_amounts{};
};
