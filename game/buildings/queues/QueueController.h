#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/city/QueueInfo.h"

#include <map>
#include <optional>
#include <string>

class FunBuildInfo;
class WaitInterface;
namespace engine {
class Callback;
}

/// What the statistics call a speed-up.
enum class SpeedUpFor : int {
    Anything = 0,
    Need = 1,  // a building, or what else a list offers to hasten
    Army = 2,
    Healing = 3,
    Research = 4,
    Making = 5,
};

/// Keeper of the player's work queues: it knows which are free and which are busy, ends work whose time is up, and asks the
/// server to speed work up, to cancel it and to rent out queues. The queues themselves are `GlobalData::allQueuesInfo`.
class QueueController : public engine::Object {
public:
    static QueueController* getInstance();
    QueueController();
    ~QueueController() override;

    // Ids and keys
    /// What the server's numbers of a kind's queues are counted from to be unique.
    static int getQID(int type);
    /// The id of the queue that a reply is about; nothing when its "type" or "qid" makes no sense.
    static std::optional<int> qidOf(const engine::Dictionary* data);
    /// What names a queue's work, other than a building.
    static std::string getKey(int itemId, int type);
    static int getItemId(const std::string& key);

    // Looking queues up: null for none, and of several that fit the one with the lowest id. Fresh data replaces the queues:
    // whoever remembers one keeps its id.
    static QueueInfo* findQueue(std::optional<int> qid);
    static std::optional<int> idOf(const QueueInfo* queue) { return queue ? std::optional(queue->qid) : std::nullopt; }
    /// The building that a queue works on; null when it does other work.
    static FunBuildInfo* findBuilding(const QueueInfo& queue);
    QueueInfo* findOfType(int type) const;
    QueueInfo* findByUuid(const std::string& uuid) const;
    /// The one that works on a building, or on something else by its `getKey`.
    QueueInfo* findWorkOn(int buildingKey) const { return findWorkOn(std::to_string(buildingKey)); }
    QueueInfo* findWorkOn(const std::string& key) const;
    /// One that is free for work of so many seconds. Villages have queues of their own: `pos` is a place in one.
    QueueInfo* findFree(int type, int seconds, int pos = anywhere) const;
    /// The same for work on the building at a place: the rooms of the castle share their queues.
    QueueInfo* findFreeBuilder(int pos, int seconds) const;
    /// The busy one that is done first.
    QueueInfo* findBusy(int type, int pos = anywhere) const;
    QueueInfo* findBusyBuilder(int pos) const;
    /// One whose work is done and waits to be collected.
    QueueInfo* findDone(int type) const;
    /// The queue of a type to be rented for longer where none is free: a wanted one that is let, or else the second of the castle
    /// when its rent is over.
    QueueInfo* getRentableQueue(int type, std::optional<int> wantedQid) const;
    /// How many queues of a kind are at work.
    int getQueueNumByType(int type) const;
    /// When the work on `key` is done; 0 when nobody works on it.
    double getFinishTimeByKey(const std::string& key) const;
    /// A queue whose work ended while the player was away; empty for none.
    std::string getLoginFinishQueueUuId(int type) const;

    // What the server says of queues
    /// Adds a queue, or refreshes it, and returns what it works on. `forcedKey` is a building that it works on in any case.
    std::string addQueueInfo(const engine::Dictionary* data, int forcedKey = 0);
    void initQueueData(const engine::Dictionary* data);
    /// The queues of the log-in data take the place of all but those of marches.
    void replaceQueues(const engine::Dictionary* data);
    void initLoginFinishQueues(const engine::Dictionary* data);

    /// Marks a building queue as busy before the server has answered.
    void updateQueueInfo(int qid, double endOfJob, int buildingKey);
    void removeQueue(int qid);

    // The player's marches have queues, too
    void addMarchQueueInfo(const std::string& uuid);
    void updateMarchQueueInfo(const std::string& uuid) { addMarchQueueInfo(uuid); }
    int getMarchQueueQid(const std::string& uuid) const;
    /// Whether one of the player's marches is out.
    static bool checkMarchStatus();

    /// Work ends at another time than planned: those who show it learn of that, and the device tells of its end then.
    void moveEnd(QueueInfo& queue, double endOfJob);

    // Notices on the device when work is done
    void pushQueueNotify(int qid, int seconds, const std::string& body);
    /// Schedules them as the log-in data tell, once these are read.
    void announceAllWork();
    /// Schedules all of them anew after a change of the settings.
    void ResetNoticeParam(int on, int audio);

    // Requests, and what their answers mean
    /// Ends a queue's work: a building rises a level. Tells the server when `send`. Idle queues have nothing to end.
    void startFinishQueue(int qid, bool send);
    void endFinishQueue(const engine::Dictionary* params);
    /// Speeds a queue up with items, or with gold when `gold` is above 0. `finishNow` ends the work without waiting for the
    /// answer. The caller has taken the items. A refusal gives them back and undoes that; `onRefused` undoes what else he has
    /// changed.
    void startCCDQueue(int qid, const std::string& itemId, bool finishNow, int gold, const std::string& mark = {},
                       int analyticsType = 0, const std::string& guideFlag = {}, int itemCount = 0,
                       engine::Callback* onRefused = nullptr);
    /// Ends a queue's work for gold, under a wheel. The caller has made sure that the player has it.
    void finishForGold(int qid, int gold, SpeedUpFor purpose);
    /// Speeds up the queue that works on a key, with one item or none. False when nothing was sent.
    bool speedUpWithItem(const std::string& key, const std::string& itemId, SpeedUpFor purpose);
    /// `job` is the key of the work that was sped up, where it may have ended since.
    void endCCDQueue(const engine::Dictionary* params, const std::string& job = {});
    void startCancelQueue(int qid);
    void endCancelQueue(const engine::Dictionary* params);
    /// Rents a queue for at least so many seconds. With the check, only one such request is under way at a time.
    void rentQueue(int qid, int seconds, bool checkDuplicate);
    void endRentQueue(const engine::Dictionary* params);
    void openQueue(const engine::Dictionary* data);
    void endOpenQueue(const engine::Dictionary* params);
    void refreshMateQueue(int state);
    void endRefreshMateQueue(const engine::Dictionary* params);

    // Collecting what queues have made
    void collectSolider(int qid);
    void autoHavestEquip(int qid);
    void autoHavestMateTool(int qid, int state);

    /// Tells the player of a building whose work is done and of what its new level opens.
    void showHintByType(int buildingKey, int levelOffset);

    // Nothing in the game calls these.
    void removeQueueByType(int type);
    void startOpenQueue(const std::string& uuid);

    // Nor these look-ups, which return ids: `noQueue` when none fits, and 0 in the last two
    static constexpr int noQueue = 0x7fff;
    int getQidByType(int type) const { return idOf(findOfType(type)).value_or(noQueue); }
    int canMakeItemByType(int type, int needSeconds, int pos = anywhere) const {
        return idOf(findFree(type, needSeconds, pos)).value_or(noQueue);
    }
    int getMinTimeQidByType(int type, const std::string& key = {}) const {
        auto* queue = key.empty() ? findBusy(type) : findWorkOn(key);
        return queue && queue->type == type ? queue->qid : noQueue;
    }
    int getMinTimeQidByTypePos(int type, int pos) const { return idOf(findBusy(type, pos)).value_or(noQueue); }
    int getCanRecQidByType(int type) const { return idOf(findDone(type)).value_or(noQueue); }
    int getQueueQidByKey(const std::string& key) const { return idOf(findWorkOn(key)).value_or(0); }
    int getQueueQidByUuid(const std::string& uuid) const { return idOf(findByUuid(uuid)).value_or(0); }

    std::map<std::string, std::string> loginFinishedQueues;  // ended while the player was away: item by the queue's uuid
    int allianceTipCountdown = 0;                            // seconds until the tip to join an alliance may show again

private:
    static constexpr int anywhere = -1;

    void onEnterFrame(float);
    void endDueWork();
    void endWork(QueueInfo& queue);
    void endBuildingWork(const QueueInfo& queue);
    /// Schedules the notice of a queue's end.
    void announceEnd(const QueueInfo& queue);

    void takeBackSpeedUp(const QueueInfo& before, engine::Callback* onRefused);
    void cancelWork(const QueueInfo& queue);
    void showRentOverlay();
    void removeRentOverlay();

    CCSafeObject<WaitInterface> rentWaitOverlay;
};

inline QueueController& queues() { return *QueueController::getInstance(); }
