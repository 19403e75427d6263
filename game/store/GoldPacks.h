#pragma once

#include "game/items/rewards/Reward.h"
#include "game/models/items/PurchaseInfo.h"

#include <functional>

namespace engine {
class Node;
}

/// What a pack's `popup_image` may say in place of a picture or a feast.
namespace PackTheme {
inline constexpr auto FirstPurchase = "new_recharge", NotInPopups = "close", NotInLists = "hide";
}

// The gold packs that are on offer. Every reply and purchase may replace their records, so screens keep ids.

namespace GoldPacks {

using List = std::vector<CCSafeObject<GoldExchangeItem>>;

/// Where the choice of a friend who gets a pack leads back to.
enum BackTo : int { BackToNothing = 0, BackToOffer = 1, BackToGoldPanel = 2 };

/// The pack with an id; null for none.
GoldExchangeItem* find(const std::string& id);
/// The pack that the stores know by a name; null for none.
GoldExchangeItem* soldAs(const std::string& product);
/// The month card that a pack sells, or null.
MonthCardInfo* monthCardOf(const std::string& packId);
/// Puts a pack of the server's on offer, and returns it.
GoldExchangeItem* add(const engine::Dictionary* data);
/// The packs that are wanted, in the order of their ids.
List where(const std::function<bool(const GoldExchangeItem&)>& isWanted);
List cheapestFirst(List packs);
/// The offer that is most worth a popup, or null. A plain pack counts only if `mayBePlain` lets it.
GoldExchangeItem* bestOffer(const std::function<bool(const GoldExchangeItem&)>& mayBePlain);
/// The month card that is most worth a popup, or null when the player has them all.
GoldExchangeItem* cardToOffer();
/// What a pack's row sells: the pack itself, or for a plain one an offer of its price that goes before it and brings no less
/// gold.
GoldExchangeItem* bestVersionOf(GoldExchangeItem* pack);
/// Adds to plain packs those of activities, by their price: none that stands in for one, and none beside one that brings more
/// gold for the same price.
List withActivities(List plain);

/// Asks the server for the packs unless they came today, and none has run out since. `News::packsCame` then follows.
void fetchIfOld();
/// Has an offer that is there anew each day begin its next day. What that day brings, only the server knows.
void beginNextDayOf(const std::string& id);
/// Asks the server what follows on an offer whose time has run out. Until the answer has come, the offer is past and nobody can
/// buy it.
void fetchNextOf(const GoldExchangeItem& offer);
bool isPast(const GoldExchangeItem& pack);
/// Starts the purchase, if the pack is still there to be bought.
void buy(const std::string& id);

bool isOnSale(const GoldExchangeItem& pack);
/// Whether a pack is a plain one, which the lists of gold may show.
bool isListed(const GoldExchangeItem& pack);
/// Whether a pack is sold once a day, and stays in the store when it is bought.
bool isDaily(const GoldExchangeItem& pack);
/// Whether a pack is a month card whose rewards still come: bought again, it would bring no further days.
bool isRunningCard(const GoldExchangeItem& pack);
/// Whether a pack is still to be had, and has a picture to be offered with in a popup.
bool isOnOffer(const GoldExchangeItem& pack);
/// Whether the player may buy a pack for a friend.
bool mayBeGiven(const GoldExchangeItem& pack);
/// The time that a pack's countdown shows. With a cycle the countdown begins anew each time.
int64_t secondsLeft(const GoldExchangeItem& pack);
std::string priceOf(const GoldExchangeItem& pack);
/// The gold that a pack brings if it is bought now: a plain pack multiplies its own at first, or always if its `popup` is 1.
int64_t goldOf(const GoldExchangeItem& pack);
std::vector<Reward> giftsOf(const GoldExchangeItem& pack);
/// What the player's first purchase brings on top, equipment first.
std::vector<Reward> firstPurchaseGifts();

/// Has a screen tell the player when a purchase has failed.
void tellFailuresOn(engine::Node* screen);

}  // namespace GoldPacks
