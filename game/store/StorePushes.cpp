#include "game/store/StorePushes.h"

#include "game/base/News.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PurchaseVerdict.h"

using namespace engine;

void GoldExchangePush::handleResponse(Dictionary* message) {
    for (auto& entry : *message->dictionary("params")->array("exchange")) {
        auto* offer = dynamic_cast<Dictionary*>(entry.get());
        if (!offer) continue;
        auto* pack = make<GoldExchangeItem>(offer);
        state().goldExchangeList[pack->id] = pack;
    }
    post("GoldExchange.Change");
}

void GoldExchangeOldPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    auto& packs = state().goldExchangeList;
    if (auto pack = packs.find(params->text("itemId")); pack != packs.end())
        readAll(params, {{"bought", pack->second->bought}, {"popup", pack->second->popup}});
    post("exchange.info");
}

void PayPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    CCCommonUtils::payParseData(params);
    if (params->has("buy_gold_pack")) payments().removeWebView();
    else player().readGold(params, "gold");
}

void MerchantePush::handleResponse(Dictionary* message) { tools().initMerchanteInfo(message->dictionary("params")); }
