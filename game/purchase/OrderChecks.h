#pragma once

#include "engine/base/Object.h"
#include "game/base/PlayerObjects.h"

#include <set>
#include <string>

/// How the checks of a lord's unsettled orders go during one log-in.
class OrderChecks : public engine::Object {
public:
    OrderChecks();

    /// Notes an order of this log-in. Its pack is not sold again until the server has settled the order.
    void begin(const std::string& order);
    bool isNew(const std::string& order) const { return m_new.contains(order); }

    /// Notes that the player is told what an order has brought. False when he has read it already: the server may send it both as
    /// a reply and as a push.
    bool noteDelivery(const std::string& order) { return order.empty() || m_delivered.insert(order).second; }

    /// Notes that the server has said nothing to a check. The player reads that once, and all is checked again after a pause,
    /// which is longer each time.
    void missAnswer(const std::string& order);
    /// Whether the checks are paused, as `missAnswer` says.
    bool isResting() const;
    /// Notes that the server has answered a check. If it left an earlier check of the same order unanswered, fresh data are
    /// fetched: they show what it has done then.
    void hearAnswer(const std::string& order);

private:
    void endPauses();
    void checkAgain(float);

    std::set<std::string> m_new, m_unanswered, m_delivered;
    int m_pause = 0;  // the latest, in seconds
    bool m_hasTold = false;
};

inline OrderChecks& orderChecks() { return *PlayerObjects::get<OrderChecks>(); }
