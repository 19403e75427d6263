/*
 * Takes in the server's messages about the store and hands them to the gold packs, the payments,
 * the player's gold or the merchant. Where packs change, the data is written first and the news
 * posted after, so that listeners read the new state.
 */
#include "game/store/StorePushes.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/purchase/PurchaseVerdict.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"

using namespace engine;

void GoldExchangePush::handleResponse(Dictionary* message) {
    for (auto* offer : recordsOf(message->dictionary("params")->array("exchange"))) GoldPacks::add(offer);
    post(News::shownPackChanged);
    post(News::packsCame);
}

void GoldExchangeOldPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    // Writes the two fields straight into the stored pack. An unknown id changes nothing, yet the
    // news still goes out.
    if (auto* pack = GoldPacks::find(params->text("itemId"))) readAll(params, {{"bought", pack->bought}, {"popup", pack->popup}});
    post(News::packsCame);
}

void PayPush::handleResponse(Dictionary* message) {
    auto* params = message->dictionary("params");
    CCCommonUtils::payParseData(params);
    // Only a payment without "buy_gold_pack" has its gold read here.
    if (params->has("buy_gold_pack")) payments().removeWebView();  // paid on the web
    else player().readGold(params, "gold");
}

void MerchantePush::handleResponse(Dictionary* message) { tools().initMerchanteInfo(message->dictionary("params")); }

void LateVerdictPush::handleResponse(Dictionary* message) { payments().takeLateAnswer(message); }
