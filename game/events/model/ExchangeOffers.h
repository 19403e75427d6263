#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <map>
#include <string>
#include <vector>

/// What an exchange event trades in, and what new offers cost.
struct Act2RefrshInfo {
    std::vector<std::string> exchangeIds;  // its items
    int refresh = 0;                       // how often the offers were replaced today
    int freeNum = 0;                       // how often that is free
    int refreshCost = 0;                   // in gold
    int64_t updateTime = 0;                // server time

    /// What the next offers cost.
    int price() const { return refresh < freeNum ? 0 : refreshCost; }
};

/// One offer: some items for a reward.
struct ActExc2Info {
    ActExc2Info() = default;
    explicit ActExc2Info(const engine::Dictionary* data) { update(data); }
    /// Reads what the data name. The rest stays.
    void update(const engine::Dictionary* data);

    int type = 0;  // its name for the server
    int multiple = 0;
    CCSafeObject<engine::Array> reward = engine::Array::create();
    std::vector<std::string> costIds;    // one for each item that is given
    std::vector<std::string> rewardIds;  // the items that this offer may come up with
};

/// The events in which items are exchanged. Every request ends in news of its success or of its failure.
class ExchangeOffers {
public:
    void startAct6Refresh(const std::string& actId);
    /// Entries count from 1. Says whether the request went out.
    bool startAct6Exchange(const std::string& actId, int entry);
    /// Whether the player has all that an offer asks for.
    bool checkCanExchange2(const std::string& actId, int entry) const;
    /// Null for none.
    const ActExc2Info* findOffer(const std::string& actId, int entry) const;
    /// The entry of an offer by its type; 0 for none.
    int entryOfOffer(const std::string& actId, int type) const;

    // What the server has granted, see ActivityCommands.h. False when a reply lacks what was asked for.
    bool endGetAct6Data(const engine::Dictionary* params);
    bool endAct6Refresh(const engine::Dictionary* params);
    bool endAct6Exchange(const engine::Dictionary* params);

    // Nothing in the game calls these.
    /// Draws one of the items that an event of kind 2 trades in.
    std::string createRandomGoodsId(const std::string& actId, int kind) const;

    // By the event's id
    std::map<std::string, Act2RefrshInfo> exchangeRefresh;
    std::map<std::string, std::map<int, ActExc2Info>> exchangeEntries;

protected:
    /// Makes new offers free again, unless the server has told of them since midnight.
    void beginExchangeDay();

private:
    bool takeOffers(const std::string& actId, const engine::Dictionary* data);
};
