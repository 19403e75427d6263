#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/city/QueueInfo.h"

#include <map>
#include <set>
#include <string>

class FunBuildInfo;
class WaitInterface;
namespace engine {
class Callback;
}

/// Keeper of the player's work queues: it knows which are free and which are busy, ends work whose time is up, and asks the
/// server to speed work up, to cancel it and to rent out queues. The queues themselves are `GlobalData::allQueuesInfo`.
class QueueController : public engine::Object {
public:
    /// What the look-ups by kind answer when no queue fits.
    static constexpr int noQueue = 0x7fff;

    static QueueController* getInstance();
    QueueController();
    ~QueueController() override;

    // Ids and keys
    /// What the server's numbers of a kind's queues are counted from to be unique.
    static int getQID(int type);
    /// The id of the queue that a reply is about; `noQueue` when its "type" or "qid" makes no sense.
    static int qidOf(const engine::Dictionary* data);
    /// What names a queue's work, other than a building.
    static std::string getKey(int itemId, int type);
    static int getItemId(const std::string& key);

    // Looking queues up; the first one that fits is the one with the lowest id
    /// Null when the player has no such queue.
    static QueueInfo* findQueue(int qid);
    /// The building that a queue works on; null when it does other work.
    static FunBuildInfo* findBuilding(const QueueInfo& queue);
    int getQidByType(int type) const;
    /// 0 when there is none, like the next.
    int getQueueQidByKey(const std::string& key) const;
    int getQueueQidByUuid(const std::string& uuid) const;
    /// How many queues of a kind are at work.
    int getQueueNumByType(int type) const;
    /// A queue that is free for work of so many seconds. Villages have queues of their own: `pos` is a place in one, -1 for
    /// anywhere.
    int canMakeItemByType(int type, int needSeconds, int pos = -1) const;
    /// The busy queue that is done first, or the one that works on `key`.
    int getMinTimeQidByType(int type, const std::string& key = {}) const;
    /// The busy queue of the village that a place belongs to.
    int getMinTimeQidByTypePos(int type, int pos) const;
    /// The queue that can take up so many seconds of work on the building at a place: each village has its own, the rooms of the
    /// castle share theirs.
    int getFreeBuildQid(int pos, int needSeconds) const;
    /// The busy one among them that is done first.
    int getBusyBuildQid(int pos) const;
    /// The queue to be rented for longer where none is free: a wanted one that is let, or else the second of the castle when its
    /// rent is over. Null for none.
    QueueInfo* getRentableQueue(int wantedQid) const;
    /// A queue whose work is done and waits to be collected.
    int getCanRecQidByType(int type) const;
    /// When the work on `key` is done; 0 when nobody works on it.
    double getFinishTimeByKey(const std::string& key) const;
    /// A queue whose work ended while the player was away; empty for none.
    std::string getLoginFinishQueueUuId(int type) const;

    // What the server says of queues
    /// Adds a queue, or refreshes it, and answers what it works on. `forcedKey` is a building that it works on in any case.
    std::string addQueueInfo(const engine::Dictionary* data, int forcedKey = 0);
    void initQueueData(const engine::Dictionary* data);
    /// The queues of the log-in data take the place of all but those of marches.
    void replaceQueues(const engine::Dictionary* data);
    void initLoginFinishQueues(const engine::Dictionary* data);

    /// Marks a building queue as busy before the server has answered.
    void updateQueueInfo(int qid, double endOfJob, int buildingKey);
    void removeQueue(int qid);
    void removeQueueByType(int type);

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
    /// Speeds up the queue that works on a key, with one item or none. False when nothing was sent.
    bool speedUpWithItem(const std::string& key, const std::string& itemId, int analyticsType);
    /// `job` is the key of the work that was sped up, where it may have ended since.
    void endCCDQueue(const engine::Dictionary* params, const std::string& job = {});
    void startCancelQueue(int qid);
    void endCancelQueue(const engine::Dictionary* params);
    /// Rents a queue for at least so many seconds. With the check, only one such request is under way at a time.
    void rentQueue(int qid, int seconds, bool checkDuplicate);
    void endRentQueue(const engine::Dictionary* params);
    void startOpenQueue(const std::string& uuid);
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

    std::map<std::string, std::string> loginFinishedQueues;  // ended while the player was away: item by the queue's uuid
    int allianceTipCountdown = 0;                            // seconds until the tip to join an alliance may show again

private:
    void onEnterFrame(float);
    void endDueWork();
    void endWork(QueueInfo& queue);
    void announceBuilding(const QueueInfo& queue);
    /// Schedules the notice of a queue's end.
    void announceEnd(const QueueInfo& queue);

    void takeBackSpeedUp(const QueueInfo& before, engine::Callback* onRefused);
    void cancelWork(const QueueInfo& queue);
    void showRentOverlay();
    void removeRentOverlay();

    std::set<int> finishedBuildCache;  // queues whose first building has been announced
    CCSafeObject<WaitInterface> rentWaitOverlay;
};

inline QueueController& queues() { return *QueueController::getInstance(); }
