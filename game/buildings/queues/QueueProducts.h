#pragma once

namespace engine {
class Dictionary;
}

/// Collects what queues have made.
class QueueProducts {
public:
    void collectSolider(int qid);
    /// Collects the piece that was forged.
    void autoHavestEquip(int qid);
    /// Collects what a workshop's queue has made. `workshop` is the key of the building whose sign goes with it.
    void autoHavestMateTool(int qid, int workshop);

    /// Takes the sign off a workshop, and asks how far its work is.
    void refreshMateQueue(int workshop);
    void endRefreshMateQueue(const engine::Dictionary* params);
};
