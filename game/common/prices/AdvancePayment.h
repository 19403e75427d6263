#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>
#include <vector>

/// What is taken from the player ahead of a command's reply. It comes back when the command fails, and stays taken when the
/// server meanwhile tells an amount that knows nothing of it yet.
///
///     auto* payment = AdvancePayment::create();
///     payment->take(Resource::Wood, price);
///     command->setAdvance(payment);
class AdvancePayment : public engine::Object {
public:
    static AdvancePayment* create() { return engine::make<AdvancePayment>(); }
    /// A payment that begins with `addItems`.
    static AdvancePayment* ofItems(int itemId, int count);
    AdvancePayment();
    ~AdvancePayment() override;

    /// Takes wood, stone, iron, food or silver, as far as it is there.
    void take(int resource, int64_t price);
    /// Takes gold. What the server meanwhile tells of it counts as it is: nothing of that is taken or given back.
    void takeGold(int64_t price);
    /// Counts items that the caller has taken out of the bag. `ToolController::takeAhead` does both.
    void addItems(int itemId, int count);
    /// What the player is told when the server has agreed.
    void addNews(std::function<void()> tell) { m_news.push_back(std::move(tell)); }

    // The command that the payment is for calls one of these.
    void settle();
    void refund();
    /// The command has not gone out: all is as if nothing had been taken.
    void undo();

    /// The server has told the amounts of some resources, and the store has taken them over.
    static void takeAgain(const engine::Dictionary* amounts);
    static void takeAgain(int resource);
    /// What is left of a count that the server has told.
    static int itemsLeft(int itemId, int count);

private:
    void giveBack();
    void close();

    std::vector<std::function<void()>> m_news;
    std::map<int, int64_t> m_resources;  // by type
    std::map<int, int> m_items;          // by id
    int64_t m_gold = 0, m_goldLeft = 0;
    bool m_followsOthers;  // other commands were under way when it was made
    bool m_isCrossed = false;
};
