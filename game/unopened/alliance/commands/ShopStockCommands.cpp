/*
 * Applies the server's replies to purchases for the alliance's shop and from it. Stock and points
 * are written first and the news is posted after, so listeners read the new values. The hint to
 * the player comes last, and goods bought from the shop also fly into the bag.
 */
#include "game/unopened/alliance/commands/ShopStockCommands.h"

#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/Names.h"
#include "game/events/PortActController.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

// The amount is added only above one: three pieces give the name, a space and the amount, a single
// piece the name alone.
void tellPurchase(std::string_view textKey, const std::string& goodsId, int count) {
    auto goods = CCCommonUtils::getNameById(goodsId) + (count > 1 ? " " + amountText(count) : "");
    CCCommonUtils::flyHintWithDefault(CCCommonUtils::getIcon(goodsId), "", textFor(textKey, goods));
}

// Wraps the item as a list of one reward, the form that `flyToolReward` is given here. The count
// goes in as text, the id as a number.
void flyIntoBag(int itemId, int count) {
    auto *value = Dictionary::create(), *reward = Dictionary::create();
    value->set("itemId", itemId);
    value->set("rewardAdd", std::to_string(count));
    reward->set("value", value);
    auto* rewards = Array::create();
    rewards->add(reward);
    port().flyToolReward(rewards, true);
}

}  // namespace

void AllianceShopLeaderBuyCommand::handleSuccess(Dictionary* params) {
    // The reply's `num` replaces the stock and isn't added to it, so it needn't match the count
    // bought.
    toolOf(params->integer("goodsId")).allianceShopValue = params->integer("num");
    // A reply without the points leaves the present ones standing.
    params->readIfPresent("alliancePoint", ownAlliance().alliancepoint);
    post(News::allianceShopStocked, IntValue::create(intOf(m_goodsId)));
    post(News::bought);
    tellPurchase(Text::allianceShopStocked, m_goodsId, m_count);
}

void AllianceShopLeaderBuyCommand::handleRefusal(Dictionary*) { post(News::purchaseRefused); }

void AllianceShopUserBuyCommand::handleSuccess(Dictionary* params) {
    params->readIfPresent("point", ownAlliance().accPoint);
    auto* goods = params->dictionary("goods");
    int itemId = goods->integer("itemId");
    // A negative `num` leaves the known stock alone, while 0 is a real value and empties it.
    if (params->integer("num") >= 0) toolOf(itemId).allianceShopValue = params->integer("num");
    toolOf(itemId).SetInfoFromServer(goods);
    post(News::boughtInAllianceShop, IntValue::create(intOf(m_goodsId)));
    tellPurchase(Text::itemBought, m_goodsId, m_count);
    flyIntoBag(itemId, m_count);
}
