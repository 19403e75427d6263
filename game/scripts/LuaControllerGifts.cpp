// Gold packs that players give each other, and those that scripts sell.

#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/purchase/PayController.h"
#include "game/scripts/LuaController.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeACTVCell.h"
#include "game/texts/items/Purchase.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// The types of packs as numbers
enum GiftRule : int { AsThePackSays = 0, AfterAWhile = 2, OnlyOnce = 3 };

}  // namespace

// Replaces the whole list. "sendTime" comes in milliseconds and is kept in seconds: 1500000
// becomes 1500.
void LuaController::initExchangeGiftInfo(const Array* gifts) {
    m_gifts.clear();
    for (auto* gift : recordsOf(gifts))
        m_gifts.push_back(
            {gift->text("exchangeId"), gift->text("receiverId"), gift->text("uid"), gift->number("sendTime") / 1000});
}

// Changes the time of a known gift instead of adding a second record for the same pack and
// receiver. The time is stored as given, so it must already be in seconds.
void LuaController::updateExchangeGiftInfo(const std::string& receiverId, const std::string& packId, double sendTime) {
    if (auto* gift = findGift(packId, receiverId)) gift->sendTime = sendTime;
    else m_gifts.push_back({packId, receiverId, player().uid, sendTime});
}

// Missing names and, for type 0, an unknown pack give false without a dialog. A pair with no
// recorded gift may always send. After that, type 3 stays blocked, type 2 is blocked until its
// time is reached, and other types pass. If the converted time is 5000, a type 2 pack is refused
// at 4999 and allowed at 5000.
bool LuaController::canSendExchange(const std::string& packId, const std::string& receiverId, const std::string& receiverName,
                                    int type, bool showDialog) {
    if (packId.empty() || receiverId.empty() || receiverName.empty()) return false;
    if (type == AsThePackSays) {
        auto* pack = GoldPacks::find(packId);
        if (!pack) return false;
        type = intOf(pack->type);
    }
    auto* gift = findGift(packId, receiverId);
    if (!gift) return true;
    // "sendTime" lies ahead as long as the friend gets no other.
    bool isBlocked = type == OnlyOnce || (type == AfterAWhile && state().changeTime(int64_t(gift->sendTime)) > gameTime());
    if (isBlocked && showDialog) YesNoDialog::showYesDialog(textFor(Text::friendHasGiftAlready, receiverName));
    return !isBlocked;
}

// Passes `OnlyOnce` whatever the pack's own type, so any recorded gift of this pack to this friend
// stops the payment, and no dialog says so.
void LuaController::callPaymentToFriend(const std::string& packId, const std::string& receiverId,
                                        const std::string& receiverName) {
    auto* pack = GoldPacks::find(packId);
    if (pack && GoldPacks::mayBeGiven(*pack) && canSendExchange(packId, receiverId, receiverName, OnlyOnce, false))
        payments().callPaymentToFriend(pack, receiverId);
}

void LuaController::callPayment(const std::string& packId) {
    auto* pack = GoldPacks::find(packId);
    if (pack && GoldPacks::isOnOffer(*pack)) payments().callPayment(pack);
}

void LuaController::toSelectUser(const std::string& packId, bool closeAll, int backTo) {
    // The picker is made inside the lambda, so that with `closeAll` its creation is left to
    // `replaceAllViews`. The lambda holds the arguments by reference and must not be kept beyond
    // this method.
    auto openPicker = [&] {
        payments().setItemId(packId);
        auto* picker = AllianceInviteView::create({.mode = AllianceInviteView::GiftPack, .itemId = packId});
        if (picker) picker->setBackTo(backTo);
        openFullView(picker);
    };
    if (closeAll) replaceAllViews(openPicker);
    else openPicker();
}

// Any other type opens nothing.
void LuaController::backToExchange(int type) {
    if (type == GoldPacks::BackToOffer) openPopup(RechargeACTVCell::create(RechargeACTVCell::Script));
    else if (type == GoldPacks::BackToGoldPanel) hud().showGoldBuyPanel();
}

// Returns the first match, or null. The pointer leads into `m_gifts` and is good only until that
// list grows or is cleared; `updateExchangeGiftInfo` therefore adds a record only when nothing was
// found.
LuaController::ExchangeGiftStruct* LuaController::findGift(const std::string& packId, const std::string& receiverId) {
    auto found = std::ranges::find_if(m_gifts,
                                      [&](auto& gift) { return gift.exchangeId == packId && gift.receiverId == receiverId; });
    return found != m_gifts.end() ? &*found : nullptr;
}
