#pragma once

#include "engine/base/Object.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <vector>

class CommandBase;

/// What the player has ordered, from his tap until he can see what has come of it. An order waits for a line, is under way, and
/// is in doubt when no answer has come: the server may have acted. It ends with its answer, or with the first fresh data after
/// it. Until then its like is not given again, and what was taken for it stays taken.
class OpenOrders {
public:
    /// How long the player waits for an order, in seconds: as long as he sees a wheel over the screen.
    static constexpr int longestWait = 20;

    /// Follows a command, if it is an order.
    void open(CommandBase* command);
    /// Forgets an order without a word about it: it has been answered, or the player leaves.
    void close(const CommandBase* command);
    void closeAll();
    bool isOpen(const CommandBase* command) const;
    bool isEmpty() const { return m_orders.empty(); }
    /// Whether another order asks for the same, in whatever amount and for whatever price.
    bool hasLike(const CommandBase& command) const;
    /// Whether the player waits for the order no more. It would surprise him if it went out later.
    bool isForgotten(const CommandBase* command) const;

    // Orders in doubt
    /// Keeps an order to which no answer has come. False for what is none.
    bool doubt(const CommandBase* command);
    std::vector<CCSafeObject<CommandBase>> doubtful() const;
    /// The orders in doubt whose answers may still come.
    std::vector<CCSafeObject<CommandBase>> late() const;
    /// Ends the wheels of orders in doubt that have turned for long: nothing is filled anew meanwhile.
    void freeScreen();
    /// Expects no more answers to the orders in doubt: the line is gone over which they could have come.
    void expectNoAnswers();
    /// Ends the orders in doubt, and takes back what was done ahead of their answers: fresh data are about to be read, which hold
    /// what the server has done. The player hears of it when he can see how things stand.
    void endDoubts();
    /// Ends, without fresh data, the orders in doubt that have waited for them too often.
    void giveUpHope();

    // What the player reads of an order
    void tellThatItIsUnderWay(const CommandBase& like) const;
    void tellThatItIsNotSent(const CommandBase* command) const;

private:
    struct Order {
        CCSafeObject<CommandBase> command;
        std::string title;  // of the button that the player has tapped
        int64_t givenAt;    // by the device's clock
        bool isInDoubt = false, mayBeAnswered = true;
        int disappointments = 0;
    };

    void end(const Order& order);
    Order* find(const CommandBase* command);
    const Order* find(const CommandBase* command) const { return const_cast<OpenOrders*>(this)->find(command); }

    std::vector<Order> m_orders;  // the oldest first
};
