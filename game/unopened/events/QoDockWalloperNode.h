#pragma once

#include "game/ui/figures/QoSkeletonNode.h"

/// The worker who carries crates through the port, until a reward is ready there.
class QoDockWalloperNode : public QoSkeletonNode {
public:
    enum State : int { ToBend = 0, ToShip = 1, Load = 2, BackToBend = 3, Home = 4 };

    /// Null when the worker's files are missing.
    static QoDockWalloperNode* create() { return engine::makeInitialised<QoDockWalloperNode>(); }
    bool init();

    /// Sends the worker on his way, unless he is.
    void startLoop();
    void setDockWalloperState(int state);
    int getState() const { return m_state; }

private:
    int m_state = ToBend;
    bool m_isRunning = false;
};
