#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>
#include <vector>

class CommandBase;
class ResourceInfo;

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
    /// Adds what the player is told when the server has agreed.
    void addNews(std::function<void()> tell) { m_news.push_back(std::move(tell)); }

    /// Names the command that the payment is for.
    void setOrder(const CommandBase* order) { m_order = order; }
    /// Whether the player still has what was taken for an order that has waited. What he has lacked meanwhile is taken now. When
    /// that is not there, gold would have to pay for the rest.
    static bool canStillPay(const CommandBase& order);
    /// Notes that the order is on its way to the server, which may take the payment from now on.
    static void noteDeparture(const CommandBase& order);

    // The order calls one of these.
    void settle();
    void refund();
    /// Undoes the payment of a command that has not gone out: all is as if nothing had been taken.
    void undo();

    // The server has told what the player has of some resources, and the game has taken it over in place of what it had known.
    static void takeAgain(const engine::Dictionary* amounts, const ResourceInfo& known);
    static void takeAgain(int resource, int64_t known);
    /// What is left of a count that the server has told.
    static int itemsLeft(int itemId, int count);

private:
    struct Share {
        int64_t price = 0;  // what was taken when the player ordered
        int64_t taken = 0;  // what of it comes back after a refusal
    };
    using Shares = std::map<int, Share>;

    static int64_t leftOf(int64_t told, int64_t known, int id, Shares AdvancePayment::*shares);
    bool complete();
    void addItems(int itemId, int64_t count);
    void giveBack();
    void close();

    std::vector<std::function<void()>> m_news;
    Shares m_resources;                  // by type
    Shares m_items;                      // by id
    int64_t m_gold = 0, m_goldLeft = 0;  // what was taken of it, and what the player had left
    bool m_followsOthers;                // other commands were under way when it was made
    bool m_hasGoneOut = false;
    bool m_isCrossed = false;              // something came in between: at its end, fresh data are fetched
    bool m_isCounted = false;              // the server has taken it: what it tells is what is left
    const CommandBase* m_order = nullptr;  // only to be compared
};
