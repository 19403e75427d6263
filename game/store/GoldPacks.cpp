/*
 * Finds, filters and ranks the gold packs of the shared state, works out what they bring, and
 * starts their purchase. Most choices filter the packs with `where` and then take the highest
 * `popup` or sort by price. Beside the packs stands a set of past offers: `fetchNextOf` puts an id
 * in when its time has run out, and `add` takes it out when the server sends that pack again. In
 * between, `buy` and the checks for offers refuse it.
 */
#include "game/store/GoldPacks.h"

#include "engine/scene/Actions.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Rows.h"
#include "game/base/Unasked.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/News.h"
#include "game/purchase/PayController.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace GoldPacks {

namespace {

/// The pack whose `popup`, its priority, is the highest; null for none.
GoldExchangeItem* mostUrgent(const List& packs) {
    // Of equal priorities the first in the list wins. The pointer stays good after a temporary
    // list from `where` is gone, because the state still holds the pack.
    return packs.empty() ? nullptr : std::ranges::max_element(packs, {}, [](auto& pack) { return pack->popup; })->get();
}

/// Whether the player may buy an offer now.
bool isToBeHad(const GoldExchangeItem& offer) {
    // An `end` of 0 means no end here, whereas `isOnSale` alone would call such an offer over.
    bool isOver = isPast(offer) || (offer.end > 0 && !isOnSale(offer));
    return !isOver && !offer.bought && offer.popup_image != PackTheme::FirstPurchase;
}

/// The ids of the offers whose time has run out, until the server tells of them again.
struct PastOffers : Object {
    std::set<std::string> ids;
};
std::set<std::string>& pastOffers() { return PlayerObjects::get<PastOffers>()->ids; }

/// Whether the server has still to tell what follows on a past offer. On offers that it no longer has, nothing follows.
bool awaitsNews() {
    return std::ranges::any_of(pastOffers(), [](auto& id) { return find(id); });
}

/// Adds the gifts of a list such as "200370;3|0;500": ids of one digit are resources, unless it is of equipment. What this app
/// does not know yet has no name to promise it by.
void addGifts(std::vector<Reward>& gifts, const std::string& list, bool isEquipment) {
    constexpr int lastResource = 9;
    for (auto& [id, count] : rowsIn<int, int64_t>(list, "|;")) {
        // In "200370;3|0;500" the first row becomes 3 of item 200370, and the second 500 of
        // resource 0. In a list of equipment even an id of one digit stays equipment.
        int type = isEquipment ? int(RewardType::Equipment) : id > lastResource ? int(Resource::Item) : id;
        Reward gift{type, id, count};
        if (!gift.name().empty()) gifts.push_back(gift);
    }
}

}  // namespace

GoldExchangeItem* find(const std::string& id) { return findObjectIn(state().goldExchangeList, id); }

GoldExchangeItem* soldAs(const std::string& product) {
    // An empty name would otherwise match a pack that has no product name.
    if (product.empty()) return nullptr;
    auto packs = where([&](auto& pack) { return pack.product_id == product; });
    return packs.empty() ? nullptr : packs.front().get();
}

MonthCardInfo* monthCardOf(const std::string& packId) { return findObjectIn(state().monthCardList, packId); }

GoldExchangeItem* add(const Dictionary* data) {
    auto* pack = make<GoldExchangeItem>(data);
    state().goldExchangeList[pack->id] = pack;
    // Ends the wait that `fetchNextOf` began, so the pack can be bought again.
    pastOffers().erase(pack->id);
    // A fresh record replaces the old one, so a purchase that is still unconfirmed has to be
    // marked on it anew.
    payments().setGoldExchangeSaleBoughtFlag(pack->id, payments().isUnconfirmed(pack->id));
    return pack;
}

List where(const std::function<bool(const GoldExchangeItem&)>& isWanted) {
    List packs;
    for (auto& [id, pack] : state().goldExchangeList)
        if (isWanted(*pack)) packs.push_back(pack);
    return packs;
}

List cheapestFirst(List packs) {
    // Compares numbers, not text: 9.99 comes before 10.99. Packs of one price keep their order.
    std::ranges::stable_sort(packs, {}, [](auto& pack) { return numberOf(pack->dollar); });
    return packs;
}

GoldExchangeItem* bestOffer(const std::function<bool(const GoldExchangeItem&)>& mayBePlain) {
    auto isCandidate = [](auto& pack, const char* type) { return pack.type == type && pack.popup != 0 && isOnOffer(pack); };
    // A limited sale goes before plain packs whatever their priorities: a sale with `popup` 1
    // beats a plain pack with 9.
    if (auto* sale = mostUrgent(where([&](auto& pack) { return isCandidate(pack, PackType::LimitedSale); }))) return sale;
    return mostUrgent(where([&](auto& pack) { return isCandidate(pack, PackType::Plain) && mayBePlain(pack); }));
}

GoldExchangeItem* cardToOffer() {
    return mostUrgent(where([](auto& pack) {
        // A pack without a month card record is left out, since `isRunningCard` alone would let it
        // through.
        return pack.type == PackType::MonthCard && pack.popup != 0 && monthCardOf(pack.id) && !isRunningCard(pack);
    }));
}

GoldExchangeItem* bestVersionOf(GoldExchangeItem* pack) {
    if (pack->type != PackType::Plain) return pack;
    auto* offer = mostUrgent(where([=](auto& other) {
        bool isOffer = other.type == PackType::Activity ||
                       (other.type == PackType::LimitedSale && other.popup_image != PackTheme::NotInPopups);
        return isOffer && isToBeHad(other) && other.dollar == pack->dollar && goldOf(other) >= goldOf(*pack);
    }));
    // Only the most urgent candidate is compared, and it must be strictly ahead. A pack with
    // `popup` 2 gives way to an offer of the same price and no less gold with `popup` 3, but not
    // to one with 2.
    return offer && offer->popup > pack->popup ? offer : pack;
}

List withActivities(List plain) {
    auto isWorthARow = [&plain](auto& offer) {
        bool isToBeSold = offer.type == PackType::Activity && isToBeHad(offer);
        // Against a plain pack of the same price with 600 gold, an activity with 500 gets no row.
        // One with 600 does, unless it already stands in for a pack. Comparing addresses works
        // because both sides point at the state's own records.
        return isToBeSold && std::ranges::none_of(plain, [&](auto& pack) {
                   return bestVersionOf(pack) == &offer || (pack->dollar == offer.dollar && goldOf(*pack) > goldOf(offer));
               });
    };
    // The filter reads `plain` by reference, so the choice must be complete before the offers are
    // added to it.
    auto offers = where(isWorthARow);
    plain.insert(plain.end(), offers.begin(), offers.end());
    return cheapestFirst(plain);
}

void fetchIfOld() {
    bool isOld = !isToday(state().resetTime(state().goldExchangeDataTime));
    if (isOld || awaitsNews()) (new GoldExchangeInfoCommand)->sendAndRelease();
}

void beginNextDayOf(const std::string& id) {
    auto* offer = find(id);
    if (!offer) return;
    // Counts from the old end, not from now, so a second call would move the offer on by another
    // day.
    offer->end += Seconds::day;
    offer->bought = false;
}

void fetchNextOf(const GoldExchangeItem& offer) {
    // Must be read before the insertion, because the new id would itself count as awaiting news
    // and hold back the request. Offers that run out while an answer is pending add no further
    // request.
    bool isAsked = awaitsNews();
    pastOffers().insert(offer.id);
    Unasked unasked;
    if (!isAsked) (new GoldExchangeInfoCommand)->sendAndRelease();
}

bool isPast(const GoldExchangeItem& pack) { return pastOffers().contains(pack.id); }

void buy(const std::string& id) {
    playSoundEffect("currency");
    auto* pack = find(id);
    // The null check has to come first, since the others read the pack. Having been bought bars
    // only a limited sale here; a plain pack may be bought again.
    if (!pack || isPast(*pack) || isRunningCard(*pack) || (pack->type == PackType::LimitedSale && pack->bought))
        return CCCommonUtils::flyText(textFor(Text::paymentNotPossible));
    logInfo("pay for id = {}", id);
    payments().callPayment(pack);
}

// The end itself is already too late: with an `end` of 1000 the pack is on sale at 999 and no
// longer at 1000.
bool isOnSale(const GoldExchangeItem& pack) { return gameTime() < pack.end; }

bool isListed(const GoldExchangeItem& pack) { return pack.type == PackType::Plain && pack.popup_image != PackTheme::NotInLists; }

bool isDaily(const GoldExchangeItem& pack) { return pack.type == PackType::Daily; }

bool isRunningCard(const GoldExchangeItem& pack) {
    auto* card = monthCardOf(pack.id);
    return card && card->canReward();
}

bool isOnOffer(const GoldExchangeItem& pack) {
    if (pack.bought || isPast(pack) || !isOnSale(pack)) return false;
    // A limited sale needs no picture. Of the other types only listed plain packs pass, so
    // activities, daily packs and month cards are not on offer in this sense.
    if (pack.type == PackType::LimitedSale) return pack.popup_image != PackTheme::NotInPopups;
    return isListed(pack) && !pack.popup_image.empty();
}

bool mayBeGiven(const GoldExchangeItem& pack) { return pack.type == PackType::LimitedSale && isOnOffer(pack); }

int64_t secondsLeft(const GoldExchangeItem& pack) {
    auto left = std::max<int64_t>(pack.end - gameTime(), 0);
    // With a `time` of 2 the cycle is 7200 seconds, so 10000 seconds left show as 2800. A past end
    // gives 0, never a negative time.
    return pack.time > 0 ? left % (pack.time * Seconds::hour) : left;
}

std::string priceOf(const GoldExchangeItem& pack) { return payments().getDollarText(pack.dollar, pack.id); }

int64_t goldOf(const GoldExchangeItem& pack) {
    bool isMultiplied = pack.type == PackType::Plain && (!pack.bought || pack.popup == 1);
    // A plain pack of 500 with a `priceValue` of 3 brings 1500 until it is bought, then 500,
    // unless its `popup` is 1. A `priceValue` below 1 counts as 1, so it cannot wipe out the gold.
    return integerOf(pack.gold_doller) * (isMultiplied ? std::max(pack.priceValue, 1) : 1);
}

std::vector<Reward> giftsOf(const GoldExchangeItem& pack) {
    std::vector<Reward> gifts;
    addGifts(gifts, pack.equipment, true);
    addGifts(gifts, pack.item, false);
    return gifts;
}

std::vector<Reward> firstPurchaseGifts() {
    std::vector<Reward> gifts;
    for (auto* entry : recordsOf(state().firstPayInfo.firstPayReward)) {
        auto gift = Reward::promised(entry);
        bool isCounted = gift.type != Resource::Item && gift.type != RewardType::Equipment;
        // Gifts other than items and equipment are told apart by type alone, so the type also
        // serves as id, and the amount is read from "num".
        if (isCounted) gift = {gift.type, gift.type, entry->integer64("num")};
        gifts.push_back(gift);
    }
    // False sorts before true, which puts equipment in front.
    auto equipmentFirstThenById = [](auto& gift) { return std::pair(gift.type != RewardType::Equipment, gift.id); };
    std::ranges::stable_sort(gifts, {}, equipmentFirstThenById);
    return gifts;
}

/// Failures that come in a burst are told once.
void tellFailuresOn(Node* screen) {
    auto* timer = Node::create();
    // As a child of the screen, the timer goes when the screen does, and a pending dialog with it.
    screen->addChild(timer);
    observe(screen, News::paymentFailed, [timer] {
        // Each failure starts the wait again: failures at 0, 0.2 and 0.4 seconds bring one dialog,
        // at about 0.7.
        timer->stopAllActions();
        timer->runAction(actions::sequence({actions::delay(0.3f), actions::call([] { payments().showErrorDialog(); })}));
    });
}

}  // namespace GoldPacks
