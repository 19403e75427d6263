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
    explicit ServerCity(PracticeServer& server);

    engine::Dictionary* building(const std::string& uuid) const;
    /// Where the buildings of a type are listed: those of the dragons have a village of their own.
    engine::Array& listFor(int type) const;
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
    /// Whether the buildings stand that a text such as "402000;8|400000;9" asks for.
    bool hasBuildings(const std::string& requirements) const;
    /// The highest building of a type.
    engine::Dictionary* bestBuilding(int type) const;
    /// The level of the highest building of a type; 0 for none.
    int levelOf(int type) const;
    bool hasBuildingAt(int pos) const;

    // Paying. A price has "wood", "food", "stone", "iron" and "silver".

    /// What a `Resource` is called in prices and stores.
    static const char* nameOf(int resource);
    /// The price of a text of resources and amounts such as "0;300|3;300", so many times over.
    static engine::Dictionary* priceOf(const std::string& text, int64_t times = 1);
    bool canPay(const engine::Dictionary& price) const;
    /// Takes a price as far as it is there.
    void take(const engine::Dictionary& price);
    void give(const engine::Dictionary& resources);
    /// Gives half of a price back.
    void refundHalf(const engine::Dictionary& price);
    /// Gives the player one resource, see `Resource`.
    void give(int type, int64_t amount);
    /// What the rest of a price costs in gold.
    int64_t goldForMissing(const engine::Dictionary& price) const;
    /// Takes a price, with gold for what is missing of it, and more gold for what else it buys. All or nothing.
    bool payWithGoldFor(const engine::Dictionary& price, int64_t moreGold = 0);
    /// What it costs in gold not to wait.
    int64_t goldForTime(int64_t seconds) const;
    int64_t gold() const;
    void giveGold(int64_t amount);
    /// Takes all of an amount of gold, or returns false and takes nothing.
    bool takeGold(int64_t amount);
    /// Takes so many of an item, or returns false and takes none.
    bool takeItem(engine::Dictionary& item, int count);
    /// Takes so many of an item by its id. Returns it with its new count; null when there are too few.
    engine::Dictionary* spendItem(int itemId, int count = 1);
    /// Returns the item with its new count.
    engine::Dictionary& addItem(int itemId, int count);
    /// Takes items such as "200370;2|200032;1".
    bool takeItems(const std::string& items);
    /// What the player has of these resources, as answers tell it.
    engine::Dictionary* resources() const;

    // Work in queues; `WorkKind` says how it ends.
    /// An idle queue that lasts long enough. Villages have queues of their own.
    engine::Dictionary* idleQueue(int type, int64_t seconds, int villagePos = 0) const;
    /// The queue of a kind of work that has just one, which is opened if need be.
    engine::Dictionary& openQueue(int type);
    void hireVillageBuilders(int villagePos);
    bool isBusy(const engine::Dictionary& queue) const { return queue.dictionary("itemObj")->has("itemId"); }
    /// The queue that works on a building.
    engine::Dictionary* queueAt(const engine::Dictionary& building) const;
    int64_t secondsLeft(const engine::Dictionary& queue) const;
    /// Begins work in a queue. `work` has an "itemId", and whatever else its end needs to know.
    void start(engine::Dictionary& queue, engine::Dictionary* work, int64_t seconds);

private:
    engine::Array& list(const char* name) const;

    PracticeServer& m_server;
};
