#pragma once

#include <string>

namespace engine {
class Callback;
class Dictionary;
}  // namespace engine

/// What the statistics call a speed-up.
enum class SpeedUpFor : int {
    Anything = 0,
    Need = 1,  // a building, or what else a list offers to hasten
    Army = 2,
    Healing = 3,
    Research = 4,
    Making = 5,
};

/// What hastens a queue's work, and who else has to know. The caller has taken the items.
struct SpeedUpOrder {
    std::string itemId{};
    int itemCount = 0;  // 0 stands for one, unless gold is paid
    int gold = 0;       // in place of items
    SpeedUpFor purpose = SpeedUpFor::Anything;
    bool endsWork = false;                  // so much that the work ends without waiting for the answer
    std::string mark{};                     // by which the server knows the building
    bool tellsGuideStep = false;            // to the server, in the tutorial
    engine::Callback* onRefused = nullptr;  // takes back what else the caller has changed
};

/// Hastens the work of queues, for items or gold.
class QueueSpeedUp {
public:
    /// Sends a speed-up. A refusal gives the items back, and the work goes on as if nothing had happened.
    static void startCCDQueue(int qid, const SpeedUpOrder& order);
    /// Ends a queue's work for gold, under a wheel. The caller has made sure that the player has it.
    static void finishForGold(int qid, int gold, SpeedUpFor purpose);
    /// Speeds up the queue that works on a key, with one item or none. False when nothing was sent.
    static bool speedUpWithItem(const std::string& key, const std::string& itemId, SpeedUpFor purpose);
    /// Takes over what the server says of a speed-up. `job` is the key of the work, where it may have ended since.
    static void endCCDQueue(const engine::Dictionary* params, const std::string& job = {});
};
