#include "engine/system/KeyValueStore.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemNews.h"
#include "game/items/PurchaseCommands.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/city/Buildings.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <optional>

using namespace engine;

namespace {

using Goods = std::vector<MerchantToolInfo>;

constexpr auto savedOrderKey = "tool.merchante.save.index";

bool sendPurchase(ToolPurchaseCommand* command, Callback* done) {
    command->setDone(done);
    command->sendAndRelease();
    return true;
}

/// A player who lacks the gold is shown the way to more.
bool canPayGold(double price) {
    bool isEnough = price <= double(player().gold);
    if (!isEnough) YesNoDialog::gotoPayTips();
    return isEnough;
}

void tellOfPurchase(const std::string& icon, const std::string& goods) {
    CCCommonUtils::flyHint(icon, "", textFor(Text::itemBought, goods));
}

/// The merchant's goods and prices are resources up to this number, and items above it.
constexpr int lastResource = Resource::Crystal;
constexpr int resourceGood = 0;  // the "type" of such a good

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
    if (good.itemId <= lastResource) {
        good.type = resourceGood;
        good.order = orderOfResource(good.itemId);
    } else if (auto* item = tools().findTool(good.itemId)) {
        good.order = item->orderNum;
    }
    return good;
}

MerchantToolInfo bestGoodOf(const Dictionary* data) {
    MerchantToolInfo good(data);
    auto parts = CCCommonUtils::splitString(data->text("goodsId"), ";");
    good.itemId = parts.size() >= 2 ? int(integerOf(parts[0])) : 0;
    good.itemNum = parts.size() >= 2 ? int(integerOf(parts[1])) : 0;
    return good;
}

std::string savedNameOf(const MerchantToolInfo& good) { return fmt::format("{}:{}", good.itemId, good.itemNum); }

/// Nothing when they are not the goods that the player saw last.
std::optional<Goods> inSavedOrder(Goods goods) {
    Goods ordered;
    for (auto& name : CCCommonUtils::splitString(deviceStore().text(savedOrderKey), ",")) {
        auto good = std::ranges::find(goods, name, savedNameOf);
        if (good == goods.end()) return std::nullopt;
        ordered.push_back(*good);
        goods.erase(good);
    }
    return goods.empty() ? std::optional(ordered) : std::nullopt;
}

void tellOfTrade(const MerchantToolInfo& good) {
    auto amount = " " + amountText(good.itemNum);
    if (good.itemId <= lastResource)
        tellOfPurchase(CCCommonUtils::getResourceIconByType(good.itemId),
                       CCCommonUtils::getResourceNameByType(good.itemId) + amount);
    else if (auto* item = tools().findTool(good.itemId))
        tellOfPurchase(CCCommonUtils::getIcon(good.itemId), item->getName() + amount);
    else tellOfPurchase(CCCommonUtils::getIcon(good.itemId), CCCommonUtils::getNameById(std::to_string(good.itemId)) + amount);
}

}  // namespace

bool ToolController::buyTool(int itemId, int num, const PurchaseTerms& terms) {
    double cost = terms.cost > 0 ? terms.cost : double(num) * getToolInfoById(itemId).price;
    if (terms.withGold && !canPayGold(cost)) {
        tellOfItemChange();
        return false;
    }
    return sendPurchase(new ToolBuyCommand("item.buy", itemId, num, terms), terms.done);
}

bool ToolController::buyHotTool(int itemId, int num, Callback* done) {
    int price = getToolInfoById(itemId).hotPrice;
    return canPayGold(double(num) * price) && sendPurchase(new ToolHotBuyCommand(std::to_string(itemId), num, price), done);
}

bool ToolController::buyLongJingEquip(int itemId, int num, const PurchaseTerms& terms) {
    return sendPurchase(new ToolBuyCommand("crystal.buy", itemId, num, terms), terms.done);
}

void ToolController::retBuyTool(const Dictionary* params, bool quiet, int num) {
    auto* bought = params->dictionary("item");
    auto& item = getToolInfoById(bought->integer("itemId"));
    item.SetInfoFromServer(bought, quiet);
    if (auto* offer = params->as<Dictionary>("hotItem")) item.hotNum = offer->integer("num");
    tellOfItemChange();
    params->readIfPresent("accPoint", ownAlliance().accPoint);
    player().readGold(params, "remainGold");
    if (params->integer64("remainCrystal") != 0) player().setCrystal(params->integer64("remainCrystal"));
    if (!quiet) tellOfPurchase(CCCommonUtils::getIcon(item.itemId), item.getName() + (num > 1 ? " " + amountText(num) : ""));
}

void ToolController::retBuyLongJingEquip(const Dictionary* params, bool quiet) {
    auto* piece = params->dictionary("dragonShard");
    auto& kind = equipment().getKind(piece->integer("itemId"));
    equipment().addPiece(piece);
    if (params->has("remainCrystal")) player().setCrystal(params->integer64("remainCrystal"));
    if (!quiet) tellOfPurchase(CCCommonUtils::getIcon(kind.id), textFor(kind.name));
}

void ToolController::retHotItems(const Dictionary* params) {
    for (auto& entry : *params->array("hotItem")) {
        auto* offer = CCCommonUtils::castDict(entry);
        auto* item = findTool(offer->integer("itemId"));
        if (!item) continue;
        readAll(offer, {{"price", item->hotPrice}, {"num", item->hotNum}});
        item->isHot = true;
    }
    post("msg.tool.hotget.return");
}

void ToolController::initMerchanteInfo(const Dictionary* data) {
    if (!data) return;
    if (data->integer("isOpen") == 1) m_merchantState = Merchant::Gone;  // the road is open, and he travels
    data->readIfPresent("k8", m_merchantCostTip);
}

void ToolController::retMerchantItems(const Dictionary* params) {
    m_merchantBuyIndex = 0;
    readPresent(params, {{"refreshTime", m_merchantRefreshTime}, {"goldCost", m_merchantRefreshCost}});
    if (auto* best = params->as<Dictionary>("bestItem")) m_merchantBestItem = bestGoodOf(best);

    m_merchantGoods.clear();
    for (auto& entry : *params->array("hotItem")) m_merchantGoods.push_back(goodOf(CCCommonUtils::castDict(entry)));
    if (auto known = inSavedOrder(m_merchantGoods)) {
        m_merchantGoods = std::move(*known);
    } else {
        std::ranges::stable_sort(m_merchantGoods, sortMerchantItemsByOder);
        saveMerchanteIndex();
    }
}

bool sortMerchantItemsByOder(const MerchantToolInfo& a, const MerchantToolInfo& b) { return a.order < b.order; }

void ToolController::saveMerchanteIndex() const {
    std::vector<std::string> names;
    for (auto& good : m_merchantGoods) names.push_back(savedNameOf(good));
    remember(savedOrderKey, fmt::to_string(fmt::join(names, ",")));
}

bool ToolController::buyMerchantTool(MerchantToolInfo good, Callback* done) {
    if (m_merchantBuyIndex <= 0) return false;
    if (good.priceType <= lastResource && !CCCommonUtils::isEnoughResourceByType(good.priceType, good.price)) {
        if (good.priceType == Resource::Gold) YesNoDialog::gotoPayTips();
        else CCCommonUtils::flyWarning(textFor(Text::notEnoughResources));
        return false;
    }
    good.num = 1;  // of as many as there are
    return sendPurchase(new ToolMerchantBuyCommand(good, m_merchantBuyIndex), done);
}

void ToolController::retBuyMerchantTool(const Dictionary* params, const MerchantToolInfo& bought, int position) {
    if (auto* payment = findTool(bought.priceType))
        payment->setCNT(int(std::clamp<int64_t>(payment->getCNT() - bought.price * bought.num, 0, INT_MAX)));
    if (auto* item = params->as<Dictionary>("item")) pushDelTool(item);
    if (auto* pieces = params->as<Array>("equip")) equipment().addEquip(pieces);
    tellOfTrade(bought);

    auto index = size_t(position - 1);
    bool isStillThere = index < m_merchantGoods.size() && savedNameOf(m_merchantGoods[index]) == savedNameOf(bought);
    auto* next = params->as<Dictionary>("hotItem");
    if (!next || !isStillThere) return;
    m_merchantGoods[index] = goodOf(next);
    saveMerchanteIndex();
}
