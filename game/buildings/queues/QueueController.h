#pragma once

#include "game/buildings/queues/MarchQueues.h"
#include "game/buildings/queues/QueueLookup.h"
#include "game/buildings/queues/QueueNotices.h"
#include "game/buildings/queues/QueueProducts.h"
#include "game/buildings/queues/QueueRent.h"
#include "game/buildings/queues/QueueSpeedUp.h"

#include <map>

/// Keeper of the player's work queues: it takes what the server says of them, and ends work whose time is up. The queues
/// themselves are `GlobalData::allQueuesInfo`.
///
/// What else can be done with queues has a class for each matter. The rest of the game, and each of these classes, finds all of
/// it here: `queues().findFree(…)`, `queues().rentQueue(…)`.
class QueueController : public engine::Object,
                        public QueueLookup,
                        public QueueNotices,
                        public QueueSpeedUp,
                        public QueueRent,
                        public QueueProducts,
                        public MarchQueues {
public:
    static QueueController* getInstance();
    QueueController();

    // What the server says of queues
    /// Adds a queue, or refreshes it, and returns what it works on. `forcedKey` is a building that it works on in any case.
    std::string addQueueInfo(const engine::Dictionary* data, int forcedKey = 0);
    void initQueueData(const engine::Dictionary* data);
    /// Puts the queues of the log-in data in the place of all but those of marches.
    void replaceQueues(const engine::Dictionary* data);
    void removeQueue(int qid);

    // Work that ended while the player was away
    void initLoginFinishQueues(const engine::Dictionary* data);
    /// The queue whose work of a kind ended while the player was away; empty for none.
    std::string getLoginFinishQueueUuId(int type) const;

    // Work that goes on
    /// Marks a building queue as busy before the server has answered.
    void updateQueueInfo(int qid, double endOfJob, int buildingKey);
    /// Moves the end of some work: those who show it learn of that, and the device tells of its end then.
    void moveEnd(QueueInfo& queue, double endOfJob);
    /// Asks the server to call work off.
    void startCancelQueue(int qid);
    /// Ends work that the server has called off, and gives back what it has cost.
    void endCancelQueue(const engine::Dictionary* params);

    // Work that is done
    /// Ends a queue's work: a building rises a level. Tells the server when `send`. Idle queues have nothing to end.
    void startFinishQueue(int qid, bool send);
    /// Cancels the notice of work that the server has ended, and takes the healed back.
    void endFinishQueue(const engine::Dictionary* params);
    /// Tells the player of a building whose work is done and of what its new level opens. `levelOffset` is 1 while its record
    /// still has the old level.
    void showHintByType(int buildingKey, int levelOffset);

    // Nothing in the game calls these.
    void removeQueueByType(int type);

    std::map<std::string, std::string> loginFinishedQueues;  // ended while the player was away: item by the queue's uuid

private:
    /// Ends work and a fall of the city that are over, and cancels late notices.
    void onEnterFrame(float);
    void endDueWork();
    void endWork(QueueInfo& queue);
    void endBuildingWork(const QueueInfo& queue);
};

inline QueueController& queues() { return *QueueController::getInstance(); }
