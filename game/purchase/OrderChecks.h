#pragma once

#include "engine/base/Object.h"
#include "game/base/PlayerObjects.h"

#include <set>
#include <string>

/// How the checks of a lord's unsettled orders go during one log-in.
class OrderChecks : public engine::Object {
public:
    OrderChecks();

    /// An order of this log-in: its pack is not sold again until the server has settled it.
    void begin(const std::string& order);
    bool isNew(const std::string& order) const { return m_new.contains(order); }

    /// What an order has brought is told. False for one that the player has read of already: a server may tell it both as a reply
    /// and as a push.
    bool tellDelivery(const std::string& order) { return order.empty() || m_delivered.insert(order).second; }

    /// The server has said nothing to a check. The player reads that once, and all is checked again after a pause, which is
    /// longer each time.
    void missAnswer(const std::string& order);
    /// Whether the next check waits for that pause to end.
    bool isResting() const;
    /// The server speaks again. What it did at an earlier check of the order that it left unanswered is to be seen in its data.
    void hearAnswer(const std::string& order);

private:
    void endPauses();
    void checkAgain(float);

    std::set<std::string> m_new, m_unanswered, m_delivered;
    int m_pause = 0;  // the latest, in seconds
    bool m_hasTold = false;
};

inline OrderChecks& orderChecks() { return *PlayerObjects::get<OrderChecks>(); }
