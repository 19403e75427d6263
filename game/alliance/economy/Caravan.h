#pragma once

class AdvancePayment;

/// What the player is about to send to an ally, within what he has and what his trading post can carry.
class Caravan {
public:
    Caravan() { takeStock(); }
    /// Asks the trading post again what it can carry. What no longer fits stays at home.
    void takeStock();

    /// The resources that the player's castle has opened, in the order in which they are shown.
    static std::vector<int> getResources();

    /// The most that can be chosen of one resource alone.
    int64_t getMostOf(int resource) const;
    /// Takes as much as fits beside the others.
    void setAmount(int resource, int64_t wanted);
    void clear() { m_amounts.clear(); }
    int64_t getAmount(int resource) const;
    /// What is left of a chosen resource after the tax.
    int64_t getReceived(int resource) const;

    int64_t getLoad() const;
    int64_t getCapacity() const { return m_capacity; }
    int getTaxPercent() const { return m_taxPercent; }
    /// The chosen resources as a march's order names them.
    engine::Array* getCargo() const;
    /// Takes what a march's order names out of the player's stores.
    static AdvancePayment* load(const engine::Array& cargo);
    /// Lists any amounts of resources as a march's order names them.
    static engine::Array* cargoOf(const std::function<int64_t(int resource)>& amountOf);

private:
    // Without a trading post, these stay.
    int64_t m_capacity = 1000;
    int m_taxPercent = 22;
    std::map<int, int64_t> m_amounts;
};
