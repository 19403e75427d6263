/*
 * Reads the packs on sale, the month card and the reward for a first payment from the server's
 * data. A pack is filled once, by its constructor. The month card moves on: buyCard starts it,
 * addTime counts a reward as taken, resetCard opens the next one, and addTime ends the card when
 * times reaches count.
 */
#include "game/models/items/PurchaseInfo.h"

#include "game/models/Fields.h"
#include "game/models/State.h"

#include <algorithm>
#include <fmt/ranges.h>

using namespace engine;

namespace {

/// On the stores abroad a pack can come by mail.
bool canStoreSendMail() {
    constexpr std::string_view stores[] = {"market_global", "AppStore", "tstore", "nstore", "amazon"};
    return std::ranges::find(stores, state().analyticID) != std::end(stores);
}

}  // namespace

GoldExchangeItem::GoldExchangeItem(const Dictionary* data) {
    readPresent(data, {{"id", id},
                       {"type", type},
                       {"gold_doller", gold_doller},
                       {"dollar", dollar},
                       {"name_doller", name_doller},
                       {"gift", gift},
                       {"item", item},
                       {"percent", percent},
                       {"price", price},
                       {"icon", icon},
                       {"popup_image", popup_image},
                       {"name", name},
                       {"product_id", product_id},
                       {"desc", desc},
                       {"addname", addname},
                       {"sales", sales},
                       {"start", gameClock(start)},
                       {"position", position},
                       {"end", gameClock(end)},
                       {"time", time},
                       {"bought", bought},
                       {"popup", popup},
                       {"price", priceValue},
                       {"md5", md5},
                       {"equipment", equipment},
                       {"isCondition", isCondition},
                       {"order", order}});
    if (type == PackType::LimitedSale) time = 0;
    // Any text in send_mail switches this on, even "0"; only an empty one leaves it off.
    sendMail = canStoreSendMail() && data && !data->text("send_mail").empty();
}

// Joins 20 values with commas and, on stores that can send mail, adds a 21st for sendMail. A
// reader that goes by position depends on this order, and commas inside a value are not escaped.
std::string GoldExchangeItem::toString() const {
    auto text = fmt::format("{}", fmt::join(std::forward_as_tuple(id, type, gold_doller, dollar, name_doller, gift, item, percent,
                                                                  price, name, product_id, start, end, time, int(bought), popup,
                                                                  priceValue, int(saleBought), popup_image, equipment),
                                            ","));
    if (canStoreSendMail()) text += sendMail ? ",1" : ",0";
    return text;
}

MonthCardInfo::MonthCardInfo(const Dictionary* data) { setServerInfo(data); }

void MonthCardInfo::setServerInfo(const Dictionary* data) {
    readAll(data, {{"itemId", itemId}, {"times", times}, {"accepted", accepted}});
    if (!data) return;
    buy = data->flag("available");
    readPresent(data, {{"count", count}, {"reward", reward}});
}

bool MonthCardInfo::canReward() const { return buy && times < count; }

// True while the card has a reward to give that has not been accepted yet.
bool MonthCardInfo::isAlreadyReward() const { return canReward() && !accepted; }

// With a count of 30, the call that raises times from 28 to 29 returns true; the next one reaches
// 30, ends the card and returns false.
bool MonthCardInfo::addTime() {
    ++times;
    accepted = canReward();
    if (accepted) return true;
    buy = false;
    times = 0;
    return false;
}

// Makes the next reward available, and returns false if the card is not running or used up.
bool MonthCardInfo::resetCard() {
    if (!canReward()) return false;
    accepted = false;
    return true;
}

void MonthCardInfo::buyCard() {
    // Buying again must not wipe the progress of a running card.
    if (buy) return;
    times = 0;
    accepted = false;
    buy = true;
}

void FirstPayInfo::parse(const Dictionary* data) { readAll(data, {{"firstPayReward", firstPayReward}}); }
