#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>
#include <vector>

class CommandBase;

/// What is taken from the player ahead of a command's reply. It comes back when the command fails, and stays taken when the
/// server meanwhile tells an amount that knows nothing of it yet.
///
///     auto* payment = AdvancePayment::create();
///     payment->take(Resource::Wood, price);
///     command->setAdvance(payment);
class AdvancePayment : public engine::Object {
public:
    static AdvancePayment* create() { return engine::make<AdvancePayment>(); }
    /// A payment of one kind of items, see `takeItems`.
    static AdvancePayment* ofItems(int itemId, int64_t count);
    /// A payment of items that the caller has taken out of the bag.
    static AdvancePayment* ofTakenItems(int itemId, int count);
    /// A payment of amounts by `Resource`, see `take`. Gold and what else lies in no store is left to the server.
    static AdvancePayment* ofResources(const std::vector<std::pair<int, int64_t>>& price);
    AdvancePayment();
    ~AdvancePayment() override;

    /// Takes wood, stone, iron, food, silver or militia, as far as it is there: for the rest the server may ask gold.
    void take(int resource, int64_t price);
    /// Takes gold. What the server meanwhile tells of it counts as it is: nothing of that is taken or given back.
    void takeGold(int64_t price);
    /// Takes items out of the bag, as far as they are there. `ToolController::takeAhead` also tells the player that he uses them.
    void takeItems(int itemId, int64_t count);
    /// What the player is told when the server has agreed.
    void addNews(std::function<void()> tell) { m_news.push_back(std::move(tell)); }

    /// The command that the payment is for.
    void setOrder(const CommandBase* order) { m_order = order; }
    /// Whether the player has less left for an order than he had when he gave it: gold would have to pay for the rest.
    static bool isShortFor(const CommandBase& order);

    // The order calls one of these.
    void settle();
    void refund();
    /// The command has not gone out: all is as if nothing had been taken.
    void undo();

    // The server has told what the player has of some resources, and the game has taken it over.
    static void takeAgain(const engine::Dictionary* amounts);
    static void takeAgain(int resource);
    /// What is left of a count that the server has told.
    static int itemsLeft(int itemId, int count);

private:
    void addItems(int itemId, int count);
    void giveBack();
    void close();

    std::vector<std::function<void()>> m_news;
    std::map<int, int64_t> m_resources;  // by type
    std::map<int, int> m_items;          // by id
    int64_t m_gold = 0, m_goldLeft = 0;
    bool m_followsOthers;  // other commands were under way when it was made
    bool m_isCrossed = false;
    bool m_isShort = false;
    const CommandBase* m_order = nullptr;  // only to be compared
};
