#include "game/purchase/PurchaseVerdict.h"

#include "engine/base/Log.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/channel/Analytics.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/PluginChannel.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/mail/MailRequests.h"
#include "game/models/State.h"
#include "game/purchase/News.h"
#include "game/purchase/OrderCache.h"
#include "game/purchase/OrderChecks.h"
#include "game/purchase/PayController.h"
#include "game/scripts/LuaController.h"
#include "game/store/gold/FreeListView.h"
#include "game/store/GoldPacks.h"
#include "game/store/GoldShop.h"
#include "game/store/News.h"
#include "game/store/offers/RepayController.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

namespace Verdict {
enum : int { Success = 0, Refused = 1, UnknownOrder = 2 };
}

void creditGold(const Dictionary* verdict) {
    player().readGold(verdict, "gold");
    auto paidBefore = player().payTotal;
    verdict->readIfPresent("payTotal", player().payTotal);
    if (paidBefore <= 0 && player().payTotal > 0) post(News::firstPaymentMade, boxed(1));
}

void markBought(GoldExchangeItem& pack) {
    if (pack.type == PackType::Plain) return;
    pack.bought = true;
    if (pack.type != PackType::MonthCard) return payments().setGoldExchangeSaleBoughtFlag(pack.id, true);
    if (auto* card = GoldPacks::monthCardOf(pack.id)) card->buyCard();
}

/// Closes the view in front if it sells gold, and those below it that do. What opens or comes back as they close stays.
void leaveShops() {
    auto* view = popups().getCurrentPopupView();
    while (dynamic_cast<GoldShop*>(view)) {
        int id = view->getViewID();
        leaveView(view);
        view = popups().getCurrentPopupView();
        if (view && view->getViewID() >= id) return;
    }
}

void showRewards(const Dictionary* verdict, const std::string& packId, bool closesStore) {
    if (!closesStore && !verdict->has("reward")) return;
    if (!payments().placeOfPurchase().hasGoneOn()) leaveShops();
    auto* rewards = verdict->as<Array>("reward");
    if (!rewards) return;
    openPopup(FreeListView::create(intOf(packId), Reward::allGranted(rewards)));
    rewardKeeper().retReward(rewards);
}

/// Hands out what a pack of the store brings, also when the store has it no more. Returns the price that is shown in its place
/// from now on.
std::string deliverPack(const Dictionary* verdict, bool isGift) {
    auto packId = verdict->text("itemId");
    CCSafeObject<GoldExchangeItem> pack = GoldPacks::find(packId);
    if (pack && !isGift) markBought(*pack);
    showRewards(verdict, packId, pack && !isGift);
    if (auto* pieces = verdict->as<Array>("equip")) equipment().addEquip(pieces);
    if (!pack) return {};

    tools().m_exchangeSwitch = false;
    post(News::packBought, boxed(packId));
    auto price = pack->price;
    if (auto* offer = verdict->as<Dictionary>("exchange")) price = GoldPacks::add(offer)->price;  // in its place
    post(News::shownPackChanged);
    return price;
}

/// Gives an order up. False when that was done already: the verdict on a purchase at Google Play comes as a reply and as a push.
bool giveUp(const std::string& order) {
    OrderCache::remove(order);
    return order.empty() || state().purchaseRecords.emplace(order, order).second;
}

/// Whether the buyer is still where he has bought something, in the log-in in which the store has told of the order.
bool isWaitedFor(const std::string& order) { return orderChecks().isNew(order) && !payments().placeOfPurchase().hasGoneOn(); }

/// Tells the receiver of a gift, and remembers when it was sent. A buyer who is still there may choose the next friend.
void deliverGift(const Dictionary* verdict, const std::string& price) {
    auto packId = verdict->text("itemId");
    if (auto* receiver = verdict->as<Dictionary>("exchangeto"); receiver && !price.empty()) {
        if (receiver->has("receiverName"))
            MailRequests::sendMail({.targetUid = receiver->text("receiverId"),
                                    .toName = receiver->text("receiverName"),
                                    .contents = textFor(Text::boughtGiftLetter, "1", price),
                                    .showTip = false});
        if (receiver->number("sendTime") > 0 && receiver->has("receiverId"))
            scripts().updateExchangeGiftInfo(receiver->text("receiverId"), packId, receiver->number("sendTime") / 1000);
    }
    auto* pack = GoldPacks::find(packId);
    bool canBeGivenAgain = pack && GoldPacks::mayBeGiven(*pack);
    if (canBeGivenAgain && isWaitedFor(verdict->text("orderId")))
        replacePopups([&] { scripts().toSelectUser(packId, false, GoldPacks::BackToNothing); });
    CCCommonUtils::flyText(textFor(Text::boughtGiftSent));
}

void applySuccess(const Dictionary* verdict) {
    auto order = verdict->text("orderId");
    Analytics::getInstance()->onChargeSuccess(order);
    payments().addToPurchaseIdList(order);
    creditGold(verdict);
    bool isGift = verdict->flag("exchangegift"), namesDelivery = isGift || verdict->has("reward");
    if (namesDelivery && !orderChecks().noteDelivery(order)) return theGame().removeWaitInterface();
    auto price = deliverPack(verdict, isGift);
    if (verdict->has("Token")) AppLibHelper::sendPayLog(verdict->text("Token"), verdict->text("cost"), price);
    if (verdict->has("repay_add")) repayEvents().addPoint(verdict->integer("repay_add"));

    if (isGift) return deliverGift(verdict, price);
    if (verdict->has("google_code")) return;
    CCCommonUtils::flyText(textFor(Text::purchaseArrived));
    theGame().removeWaitInterface();
}

}  // namespace

bool CCCommonUtils::payParseData(const Dictionary* verdict) {
    constexpr int none = -1;
    int status = none;
    verdict->readIfPresent("status", status);
    auto order = verdict->text("orderId");
    logInfo("payment check callback,status is {}", status);
    logInfo("payment check callback,order id is {}", order);
    switch (status) {
        case Verdict::Success: applySuccess(verdict); break;
        case Verdict::Refused:
            if (giveUp(order)) flyText(textFor(Text::purchaseNotConfirmed));
            Analytics::getInstance()->onChargeFail(order, "pay check fail");
            payments().checkPurchaseInfoList();
            break;
        case Verdict::UnknownOrder:
            if (!OrderCache::isFinished(order)) tellInDialog(textFor(Text::purchaseNotKnown));
            payments().addToPurchaseIdList(order);
            Analytics::getInstance()->onChargeFail(order, "order not exist");
            break;
        default: logError("Payment net cmd error: error status :{}", status);
    }
    PluginChannel::getInstance()->resetPayState();
    return status >= Verdict::Success && status <= Verdict::UnknownOrder;
}
