#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

/// The player's city as the practice server sees it: what he owns, what his queues work on, and when that is done. Answers ask
/// it before they allow anything, so that the game's own sums meet a second opinion.
///
/// It keeps nothing itself: all stands in `PracticeServer::player()`. What the player does not have is null.
class ServerCity {
public:
    static constexpr int demolition = 2;  // the "opType" of a building that is being taken down

    explicit ServerCity(PracticeServer& server);

    engine::Dictionary* building(const std::string& uuid) const;
    /// The building that some work, a queue's "itemObj", is about.
    engine::Dictionary* buildingOf(const engine::Dictionary& work) const;
    engine::Dictionary* queue(const std::string& uuid) const;
    /// The first queue for a kind of work.
    engine::Dictionary* queueOf(int type) const;
    engine::Dictionary* item(int itemId) const;
    engine::Dictionary* itemCalled(const std::string& uuid) const;
    /// What is in a chest.
    engine::Array* contentsOf(int chestId) const;
    bool hasBuilding(int type, int level) const;
    bool hasBuildingAt(int pos) const;

    // Paying. A price has "wood", "food", "stone" and "iron".
    bool canPay(const engine::Dictionary& price) const;
    /// Takes a price as far as it is there.
    void take(const engine::Dictionary& price);
    void give(const engine::Dictionary& resources);
    /// The same for one of them, see `Resource`.
    void give(int type, int64_t amount);
    /// What the rest of a price costs in gold.
    int64_t goldForMissing(const engine::Dictionary& price) const;
    int64_t gold() const;
    /// All or nothing, like the next.
    bool takeGold(int64_t amount);
    bool takeItem(engine::Dictionary& item, int count);
    /// Answers the item with its new count.
    engine::Dictionary& addItem(int itemId, int count);
    /// Takes items such as "200370;2|200032;1".
    bool takeItems(const std::string& items);
    /// What the player has of the four resources, as answers tell it.
    engine::Dictionary* resources() const;

    // Work in queues
    /// An idle queue that lasts long enough. Villages have queues of their own.
    engine::Dictionary* idleQueue(int type, int64_t seconds, int villagePos = 0) const;
    void hireVillageBuilders(int villagePos);
    bool isBusy(const engine::Dictionary& queue) const { return queue.dictionary("itemObj")->has("itemId"); }
    /// The queue that works on a building.
    engine::Dictionary* queueAt(const engine::Dictionary& building) const;
    int64_t secondsLeft(const engine::Dictionary& queue) const;
    void start(engine::Dictionary& queue, engine::Dictionary* work, int64_t seconds);
    /// Gives a building the level that work on it brings.
    void grow(const engine::Dictionary& work);
    /// The work is done: a building has its new level, or is gone when it was being demolished.
    void finish(engine::Dictionary& queue);
    /// The work is called off: a building stays as it is, or goes when it was being constructed. Half its price comes back.
    void cancel(engine::Dictionary& queue);
    /// Finishes the work on buildings whose time is up.
    void catchUp();

private:
    /// Buildings have brought power, or taken it with them.
    void addPower(int64_t power);
    engine::Array& list(const char* name) const;
    engine::Dictionary& store() const;

    PracticeServer& m_server;
};
