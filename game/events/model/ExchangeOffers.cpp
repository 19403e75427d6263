/*
 * Sends the requests of the exchange events and takes in their replies. Offers are kept for each
 * event under entries that run from 1 without gaps, which entryOfOffer() relies on. Full lists and
 * renewed ones both pass through takeOffers(), while an exchange replaces just the one offer that
 * was used. Views learn of the results through news. An event must already be in exchangeRefresh
 * before its offers are accepted, as nothing here adds one.
 */
#include "game/events/model/ExchangeOffers.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/events/ActivityCommands.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/items/ItemNews.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

namespace {

/// A newer server may offer what this app does not know.
bool bringsKnownThing(const Dictionary* offer) { return !Reward::promised(offer->array("reward")->dictionary(0)).name().empty(); }

}  // namespace

void ActExc2Info::update(const Dictionary* data) {
    readPresent(data, {{"type", type}, {"multiple", multiple}, {"reward", reward}});
    if (auto* ids = data->as<Array>("id")) {
        // A list that is sent replaces the old one whole. Without this, the costs of the former
        // offer would be asked for as well.
        costIds.clear();
        for (size_t at = 0; at < ids->size(); ++at) costIds.push_back(ids->text(at));
    }
    if (auto* all = data->as<Array>("allReward")) {
        rewardIds.clear();
        for (size_t at = 0; at < all->size(); ++at) {
            auto* first = all->array(at)->dictionary(0);
            // Only the first reward of each possible outcome is looked at, and outcomes that are
            // not items are passed over.
            if (first->integer("type") == Resource::Item && first->dictionary("value")->has("id"))
                rewardIds.push_back(first->dictionary("value")->text("id"));
        }
    }
}

void ExchangeOffers::startAct6Refresh(const std::string& actId) {
    auto* command = new Act6RefreshCommand(actId);
    auto* event = findIn(exchangeRefresh, actId);
    // An event that is not known counts as free, and a free refresh carries no payment. With
    // freeNum 3, a refresh count of 2 is still free, while 3 costs refreshCost.
    if (int price = event ? event->price() : 0; price > 0) {
        auto* payment = AdvancePayment::create();
        payment->takeGold(price);
        command->setAdvance(payment);
    }
    command->sendAndRelease();
}

bool ExchangeOffers::startAct6Exchange(const std::string& actId, int entry) {
    auto* offer = findOffer(actId, entry);
    // The server is given the offer's type, not its entry, which is only a place in the local
    // list.
    if (offer) (new Act6ExcCommand(actId, offer->type))->sendAndRelease();
    return offer != nullptr;
}

bool ExchangeOffers::checkCanExchange2(const std::string& actId, int entry) const {
    auto* offer = findOffer(actId, entry);
    if (!offer || !exchangeRefresh.contains(actId)) return false;
    return std::ranges::all_of(offer->costIds, [&](auto& id) {
        auto* item = tools().findTool(intOf(id));
        // An id is listed once for each piece needed, so its repeats are counted: for costs of A,
        // A and B the player needs two of A and one of B.
        return item && item->getCNT() >= std::ranges::count(offer->costIds, id);
    });
}

const ActExc2Info* ExchangeOffers::findOffer(const std::string& actId, int entry) const {
    auto* offers = findIn(exchangeEntries, actId);
    return offers && offers->contains(entry) ? &offers->at(entry) : nullptr;
}

int ExchangeOffers::entryOfOffer(const std::string& actId, int type) const {
    // Stops at the first missing entry, so a gap would hide the offers behind it.
    for (int entry = 1; auto* offer = findOffer(actId, entry); ++entry)
        if (offer->type == type) return entry;
    return 0;
}

bool ExchangeOffers::endGetAct6Data(const Dictionary* params) {
    if (!params->has("exchange")) return false;
    // The result of takeOffers() is not looked at here, so an unknown event does not keep the
    // others from being read.
    for (auto* event : recordsOf(params->array("exchange"))) takeOffers(event->text("actId"), event);
    post(News::offersCame);
    return true;
}

bool ExchangeOffers::endAct6Refresh(const Dictionary* params) {
    auto actId = params->text("m_actId");
    auto* offers = params->as<Dictionary>("flush");
    if (!offers || !takeOffers(actId, offers)) return false;
    post(News::offersRenewed, boxed(actId));
    return true;
}

bool ExchangeOffers::endAct6Exchange(const Dictionary* params) {
    auto actId = params->text("actId");
    if (actId.empty()) return false;

    auto* next = params->as<Dictionary>("exchange");
    // The new offer has the type of the one it replaces, and that is how the used entry is found.
    // With 0 no items are taken, but the reward is still given and the news carries 0.
    int entry = next ? entryOfOffer(actId, next->integer("type")) : 0;
    if (entry) {
        auto& offer = exchangeEntries[actId][entry];
        // The costs must be taken before the update, which may overwrite costIds with those of the
        // next offer.
        for (auto& id : offer.costIds) tools().takeOne(intOf(id));
        offer.update(next);
    }
    port().flyReward(params->array("reward"), true);
    giveAndTell(params->array("reward"));
    postItemUse();
    post(News::exchanged, boxed(entry));
    return true;
}

void ExchangeOffers::beginExchangeDay() {
    // takeOffers() stamps updateTime, so a count that arrived today is kept and only older ones
    // return to 0.
    for (auto& [id, event] : exchangeRefresh)
        if (!isToday(event.updateTime)) event.refresh = 0;
}

bool ExchangeOffers::takeOffers(const std::string& actId, const Dictionary* data) {
    auto* found = findIn(exchangeRefresh, actId);
    if (!found) return false;
    auto& event = *found;
    readPresent(data, {{"freeNum", event.freeNum}, {"refresh", event.refresh}, {"refreshCost", event.refreshCost}});
    if (data->has("exchangeId")) event.exchangeIds = CCCommonUtils::splitString(data->text("exchangeId"), ";");
    event.updateTime = unixTime();

    auto& offers = exchangeEntries[actId];
    int entry = 0;
    for (auto* offer : recordsOf(data->array("info")))
        if (bringsKnownThing(offer)) offers[++entry] = ActExc2Info(offer);
    // Drops what is left of a longer old list: after two new offers, entries from 3 on go. If no
    // usable offer came, the old ones stay.
    if (entry > 0) offers.erase(offers.upper_bound(entry), offers.end());
    return true;
}

// Nothing in the game calls these.

std::string ExchangeOffers::createRandomGoodsId(const std::string& actId, int kind) const {
    auto* event = findIn(exchangeRefresh, actId);
    if (kind != 2 || !event || event->exchangeIds.empty()) return {};
    auto& ids = event->exchangeIds;
    return ids[size_t(state().getRand(0, int(ids.size())))];
}
