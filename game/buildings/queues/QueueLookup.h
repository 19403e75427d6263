#pragma once

#include "game/models/city/QueueInfo.h"

#include <optional>
#include <string>

class FunBuildInfo;

/// Finds the player's queues in the game's state. Null stands for none, and of several that fit the one with the lowest id is
/// found. Fresh data replaces the queues: whoever remembers one keeps its id.
class QueueLookup {
public:
    // By what names them
    static QueueInfo* findQueue(std::optional<int> qid);
    static QueueInfo* findByUuid(const std::string& uuid);
    /// The queue that a reply is about.
    static QueueInfo* findNamedIn(const engine::Dictionary* data) { return findQueue(qidOf(data)); }
    static std::optional<int> idOf(const QueueInfo* queue) { return queue ? std::optional(queue->qid) : std::nullopt; }
    /// The id of the queue that a reply is about; nothing when its "type" or "qid" makes no sense.
    static std::optional<int> qidOf(const engine::Dictionary* data);
    /// What a queue of this kind adds to the server's number for it, so that its id is unique.
    static int getQID(int type) { return QueueInfo::getQID(type); }

    // By their work
    /// The queue that works on a building, or on something else by its `getKey`.
    static QueueInfo* findWorkOn(int buildingKey) { return findWorkOn(std::to_string(buildingKey)); }
    static QueueInfo* findWorkOn(const std::string& key);
    /// When the work on `key` is done; 0 when nobody works on it.
    static double getFinishTimeByKey(const std::string& key);
    /// What names a queue's work, other than a building.
    static std::string getKey(int itemId, int type) { return QueueInfo::getKey(itemId, type); }
    static int getItemId(const std::string& key);
    /// The building that a queue works on; null when it does other work.
    static FunBuildInfo* findBuilding(const QueueInfo& queue);
    /// A building that shares its builders with a place, and whose work is ordered, but has no queue from the server yet.
    static FunBuildInfo* findPromised(int pos);
    /// The key of the building in which a kind of work is done; 0 for none.
    static int workplaceOf(int type);

    // By what they could do. Villages have queues of their own: `pos` is a place in one.
    static QueueInfo* findOfType(int type);
    /// A queue that is free for work of so many seconds.
    static QueueInfo* findFree(int type, int seconds, int pos = anywhere);
    /// A queue that is free for so many seconds of work on the building at a place: the rooms of the castle share their queues.
    static QueueInfo* findFreeBuilder(int pos, int seconds);
    /// The busy queue that is done first.
    static QueueInfo* findBusy(int type, int pos = anywhere);
    static QueueInfo* findBusyBuilder(int pos);
    /// A queue whose work is done and waits to be collected.
    static QueueInfo* findDone(int type);
    /// The queue to be rented when none of a type is free: the wanted one, if that is rented at all, or else the castle's second
    /// builders, once their rent is over.
    static QueueInfo* getRentableQueue(int type, std::optional<int> wantedQid);
    /// How many queues of a kind are at work.
    static int getQueueNumByType(int type);

    // Nothing in the game calls these. They return ids: `noQueue` when none fits, and 0 in the last two.
    static int getQidByType(int type) { return idOf(findOfType(type)).value_or(noQueue); }
    static int canMakeItemByType(int type, int needSeconds, int pos = anywhere) {
        return idOf(findFree(type, needSeconds, pos)).value_or(noQueue);
    }
    static int getMinTimeQidByType(int type, const std::string& key = {}) {
        auto* queue = key.empty() ? findBusy(type) : findWorkOn(key);
        return queue && queue->type == type ? queue->qid : noQueue;
    }
    static int getMinTimeQidByTypePos(int type, int pos) { return idOf(findBusy(type, pos)).value_or(noQueue); }
    static int getCanRecQidByType(int type) { return idOf(findDone(type)).value_or(noQueue); }
    static int getQueueQidByKey(const std::string& key) { return idOf(findWorkOn(key)).value_or(0); }
    static int getQueueQidByUuid(const std::string& uuid) { return idOf(findByUuid(uuid)).value_or(0); }

private:
    static constexpr int anywhere = -1, noQueue = 0x7fff;
};
