// The travelling merchant. Only `MerchantView` shows what he has, and nothing in the game opens it.

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/net/Sent.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>
#include <optional>

using namespace engine;

namespace {

using Goods = std::vector<MerchantToolInfo>;

constexpr auto savedOrderKey = "tool.merchante.save.index";

// Resources have no catalogue record to take an order from, so they get fixed places: 400 to 403,
// and 404 for the rest. Items are sorted among them by their own `orderNum`.
int orderOfResource(int resource) {
    switch (resource) {
        case Resource::Wood: return 400;
        case Resource::Food: return 401;
        case Resource::Iron: return 402;
        case Resource::Stone: return 403;
        default: return 404;
    }
}

MerchantToolInfo goodOf(const Dictionary* data) {
    MerchantToolInfo good(data);
    if (!isItemKind(good.itemId)) {
        good.type = MerchantToolInfo::ResourceGood;
        good.order = orderOfResource(good.itemId);
    } else if (auto* item = tools().findTool(good.itemId)) {
        // An item that the catalogue lacks keeps the order that its record was made with.
        good.order = item->orderNum;
    }
    return good;
}

MerchantToolInfo bestGoodOf(const Dictionary* data) {
    MerchantToolInfo good(data);
    // "goodsId" holds id and number together: "7;5" is five of item 7. Further fields are allowed;
    // text that cannot be read gives 0 and 0.
    std::tie(good.itemId, good.itemNum) = fieldsIn<int, int>(data->text("goodsId"), ";", rows::OrMore).value_or(std::tuple(0, 0));
    return good;
}

/// A newer server may offer what this app does not know: nobody would buy a thing without a name.
bool isKnown(const MerchantToolInfo& good) { return !Reward{good.rewardType(), good.itemId, good.itemNum}.name().empty(); }

// Id and number identify a good, as in "7:5". The price is not part of it, so a good that only
// changes its price keeps its place.
std::string savedNameOf(const MerchantToolInfo& good) { return fmt::format("{}:{}", good.itemId, good.itemNum); }

/// Goods in the order in which the player has last seen them; nothing when he has seen others.
std::optional<Goods> inSavedOrder(Goods goods) {
    // `goods` is a copy that is used up here. Saved "7:5,8:1" puts the goods 8:1 and 7:5 back as
    // 7:5, 8:1. Each match is erased, so two equal goods need two saved names.
    Goods ordered;
    for (auto& name : CCCommonUtils::splitString(deviceStore().text(savedOrderKey), ",")) {
        auto good = std::ranges::find(goods, name, savedNameOf);
        // A saved good that is no longer offered makes the whole order useless, not just its own
        // place.
        if (good == goods.end()) return std::nullopt;
        ordered.push_back(*good);
        goods.erase(good);
    }
    // What is left over was not in the saved order, so the offer is a new one.
    return goods.empty() ? std::optional(ordered) : std::nullopt;
}

/// Gold is left to the server.
AdvancePayment* pay(const MerchantToolInfo& good) {
    return isItemKind(good.priceType) ? AdvancePayment::ofItems(good.priceType, good.price)
                                      : AdvancePayment::ofResources({{good.priceType, good.price}});
}

void tellOfTrade(const MerchantToolInfo& good) {
    auto amount = " " + amountText(good.itemNum);
    if (!isItemKind(good.itemId))
        tellOfPurchase(CCCommonUtils::getResourceIconByType(good.itemId),
                       CCCommonUtils::getResourceNameByType(good.itemId) + amount);
    else tellOfPurchase(CCCommonUtils::getIcon(good.itemId), CCCommonUtils::getNameById(std::to_string(good.itemId)) + amount);
}

}  // namespace

void ToolController::initMerchanteInfo(const Dictionary* data) {
    if (!data) return;
    // For other values the state stays as it was, `Arriving` at first.
    if (data->integer("isOpen") == 1) m_merchantState = Merchant::Gone;  // the road is open, and the merchant travels
    data->readIfPresent("k8", m_merchantCostTip);
}

void ToolController::retMerchantItems(const Dictionary* params) {
    readPresent(params, {{"refreshTime", m_merchantRefreshTime}, {"goldCost", m_merchantRefreshCost}});
    if (auto* best = params->as<Dictionary>("bestItem")) m_merchantBestItem = bestGoodOf(best);
    // Runs also when the answer had no best item, on the one kept from before.
    if (!isKnown(m_merchantBestItem)) m_merchantBestItem = MerchantToolInfo();

    m_merchantGoods.clear();
    for (auto* good : recordsOf(params->array("hotItem"))) m_merchantGoods.push_back(goodOf(good));
    // Must come before the orders are compared: the saved order holds only known goods, so an
    // unknown one would be left over each time and the order never recognised.
    std::erase_if(m_merchantGoods, std::not_fn(isKnown));
    if (auto known = inSavedOrder(m_merchantGoods)) {
        m_merchantGoods = std::move(*known);
    } else {
        std::ranges::stable_sort(m_merchantGoods, sortMerchantItemsByOder);
        // Saved at once, so that the next answer with the same goods finds this order again.
        saveMerchanteIndex();
    }
}

bool sortMerchantItemsByOder(const MerchantToolInfo& a, const MerchantToolInfo& b) { return a.order < b.order; }

void ToolController::saveMerchanteIndex() const {
    std::vector<std::string> names;
    for (auto& good : m_merchantGoods) names.push_back(savedNameOf(good));
    remember(savedOrderKey, joined(names, ","));
}

bool ToolController::buyMerchantTool(MerchantToolInfo good, int position, Callback* done) {
    // Only prices in resources, gold among them, are checked here; a price in items goes straight
    // on to the request.
    if (!isItemKind(good.priceType) && !CCCommonUtils::isEnoughResourceByType(good.priceType, good.price)) {
        if (good.priceType == Resource::Gold) YesNoDialog::gotoPayTips();
        else CCCommonUtils::flyWarning(textFor(Text::notEnoughResources));
        return false;
    }
    // `good` is a copy, so the shown list keeps its number.
    good.num = 1;  // the player buys one, of as many as there are
    auto* command = new ToolMerchantBuyCommand(good, position, done);
    // The advance is worked out from the price and attached before the command is sent.
    command->setAdvance(pay(good));
    return sent(command);
}

void ToolController::retBuyMerchantTool(const Dictionary* params, const MerchantToolInfo& bought, int position) {
    if (auto* item = params->as<Dictionary>("item")) pushDelTool(item);
    if (auto* pieces = params->as<Array>("equip")) equipment().addEquip(pieces);
    tellOfTrade(bought);

    // Positions count from 1. A position of 0 would wrap to the greatest `size_t` and fail the
    // bounds check below.
    auto index = size_t(position - 1);
    // The goods may have been replaced while the request was under way. Unless the bought good
    // still stands there, the next offer must not overwrite what does.
    bool isStillThere = index < m_merchantGoods.size() && savedNameOf(m_merchantGoods[index]) == savedNameOf(bought);
    auto* next = params->as<Dictionary>("hotItem");
    if (!next || !isStillThere) return;
    m_merchantGoods[index] = goodOf(next);
    // An unknown good is dropped, and those behind it move up by one, so the order is saved after
    // this step.
    if (!isKnown(m_merchantGoods[index])) m_merchantGoods.erase(m_merchantGoods.begin() + int(index));
    saveMerchanteIndex();
}
