#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>

namespace PackType {
inline constexpr auto Plain = "1", Activity = "2", LimitedSale = "3", MonthCard = "5", Daily = "6";
}

/// A gold pack or an offer of the gold store.
class GoldExchangeItem : public engine::Object {
public:
    GoldExchangeItem() = default;
    explicit GoldExchangeItem(const engine::Dictionary* data);

    std::string toString() const;

    std::string id;
    std::string type;         // see PackType
    std::string gold_doller;  // the gold in the pack
    std::string dollar;       // its price in dollars
    std::string name_doller;
    std::string gift;
    std::string item;
    std::string percent;
    std::string price;
    std::string icon;
    std::string popup_image = "1";  // a picture, a feast or a `PackTheme`
    std::string name;
    std::string product_id;
    std::string desc;
    std::string addname;
    bool sales = false;
    int64_t start = 0;  // game clock
    int position = 0;
    int64_t end = 0;   // game clock
    int64_t time = 0;  // hours
    bool bought = false;
    int popup = 0;       // the highest is offered first
    int priceValue = 0;  // "price"
    bool saleBought = false;
    bool sendMail = false;  // "send_mail", on some stores only
    std::string md5;
    std::string equipment;
    bool isCondition = false;
    int order = 0;
};

/// A month card: a reward a day for as long as it runs.
class MonthCardInfo : public engine::Object {
public:
    explicit MonthCardInfo(const engine::Dictionary* data);

    void setServerInfo(const engine::Dictionary* data);

    const std::string& getItemId() const { return itemId; }
    bool getAccepted() const { return accepted; }
    int getCount() const { return count; }
    bool getBuy() const { return buy; }

    /// Whether the card runs.
    bool canReward() const;
    /// Whether today's reward is still there to take.
    bool isAlreadyReward() const;
    /// Counts a reward as taken; the last one ends the card. Says whether it goes on.
    bool addTime();
    /// Opens the next day's reward.
    bool resetCard();
    void buyCard();

    // Nothing in the game calls these.
    int getTimes() const { return times; }

    std::string itemId;
    int times = 0;          // rewards taken
    bool accepted = false;  // today's is taken
    int count = 0;          // rewards in all
    bool buy = false;       // "available"
    CCSafeObject<engine::Array> reward;
};

/// What the player's first purchase brings on top.
class FirstPayInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    CCSafeObject<engine::Array> firstPayReward;
};
