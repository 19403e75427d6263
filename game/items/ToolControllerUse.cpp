/*
 * Uses items up and tells the player what came of it. useTool checks the count, asks first where a
 * use would waste stamina or end another status, and then sends the request; retUseTool takes the
 * reply, shows a hint or the chest, and applies the effect. Requests of other kinds that cost an
 * item book it through takeAhead in an AdvancePayment, while takeUsed takes a single item off
 * directly. All three ways end in postItemUse with the item's id.
 */
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/texts/Names.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ItemEffects.h"
#include "game/items/ItemId.h"
#include "game/items/ItemNews.h"
#include "game/items/rewards/RewardFlight.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/lord/identity/IdentityItems.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/net/Sent.h"
#include "game/net/Waiting.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

#include <algorithm>

using namespace engine;

namespace {

/// The text key of what a resource item brings; null when players read the item's name instead.
const char* resourceText(int resource) {
    // Keys come from both Resource and ResourceItem. A map keeps only one of two equal keys, so
    // their numbers must differ.
    static const std::map<int, const char*> texts = {{Resource::Wood, Text::resourceItemWood},
                                                     {Resource::Iron, Text::resourceIron},
                                                     {Resource::Food, Text::resourceFood},
                                                     {ResourceItem::Gold, Text::resourceGold},
                                                     {ResourceItem::VipPoints, Text::resourceItemVipPoints},
                                                     {ResourceItem::Stamina, Text::resourceItemStamina},
                                                     {ResourceItem::MoreFood, Text::resourceItemFood},
                                                     {Resource::Militia, Text::resourceMilitia}};
    auto* text = findIn(texts, resource);
    return text ? *text : nullptr;
}

// The parameter is what one item brings: with 500 in it, 3 items make 1500. The count is 64 bits
// wide, so the product is too.
int64_t contentOf(const ToolInfo& item, int64_t count) { return count * integerOf(item.getPara()); }

/// How much of what items bring the player has no room for.
int64_t lostOf(const ToolInfo& item, int64_t count) {
    return item.itemId == ItemId::Stamina ? staminaLostOf(contentOf(item, count)) : 0;
}

void tellOfUse(const ToolInfo& item, int64_t used) {
    constexpr int silent[] = {0, ItemId::WallRepair, ItemId::Fireworks, ItemId::GrandFireworks};
    auto name = item.getName() + (used > 1 ? " " + amountText(used) : "");
    if (item.type == ToolType::Resource) {
        // The hint names what really arrived: two items of 50 stamina, with 30 of it lost, read as
        // 70. Without a text key the item's name and count stay.
        if (auto* resource = resourceText(item.type2))
            name = CC_CMDITOA(contentOf(item, used) - lostOf(item, used)) + " " + textFor(resource);
        CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), "", textFor(Text::itemReceived, name));
    } else if (std::ranges::find(silent, item.itemId) == std::end(silent)) {
        CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), textFor(Text::itemUsedTitle), textFor(Text::itemUsed, name));
    }
}

void tellSpent(const ToolInfo& item) {
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), textFor(Text::itemUsedTitle),
                           textFor(Text::itemUsed, item.getName()));
}

void postTaken(const ToolInfo& item) {
    postItemChange();
    postItemUse(boxed(item.itemId));
}

/// Fetches fresh data after a refusal: the player may have used the item on another device.
void askWhatIsLeft(Object* result) {
    // Other errors leave the state alone. The cast is unchecked, so this may only be the callback
    // of a request that fails with a NetResult.
    if (static_cast<NetResult*>(result)->getErrorCode() == NetResult::ServerError) transport().doubtState();
}

/// Sends a request that uses an item up, if the player has one; else it costs him gold.
void sendWithItem(CommandBase* command, int itemId, Callback* onSuccess = nullptr) {
    auto* payment = AdvancePayment::create();
    // Only a booked item gives the command an advance and the fail callback; without one the
    // command goes out bare.
    if (tools().takeAhead(*payment, itemId)) {
        command->setAdvance(payment);
        command->setFailCallback(Callback::create(nullptr, askWhatIsLeft));
    }
    command->setSuccessCallback(onSuccess);
    sendAndWait(command);
}

/// Whether the status that an item starts would end one of another kind that is in force.
bool endsOtherStatus(const ToolInfo& item) {
    constexpr int replacesOtherKinds = 2;
    auto* status = rowFor(item.paras.contains(1) ? item.paras.at(1) : std::string());
    if (status->integer("overlap") != replacesOtherKinds) return false;
    // Zero stands for no running status, so the rows are compared only when there is one.
    int running = tools().runningStatusLike(*status);
    // Groups 312 and 325 share the hundreds but have the kinds 1 and 2, so the one would end the
    // other; 312 and 315 are of one kind and raise no question.
    auto kindOf = [](int group) { return group / 10 % 10; };  // the tens; the hundreds are the family
    return running > 0 && kindOf(rowFor(running)->integer("group")) != kindOf(status->integer("group"));
}

}  // namespace

// True means that a request went out. False also covers the case in which the player is being
// asked; his yes then starts the use anew.
bool ToolController::useTool(int itemId, int num, Consent consent) {
    auto& item = getToolInfoById(itemId);
    if (num <= 0 || item.getCNT() < num || tellIfUnusable(item)) return false;
    // Holds the id and the number instead of the item, so the second call looks the item up and
    // checks its count again. Consent::Given keeps it from asking twice.
    auto* useAfterAll = Callback::create(this, [=, this](Object*) {
        Waiting waiting;
        useTool(itemId, num, Consent::Given);
    });
    if (consent == Consent::AskedFor && checkUseStateTool(itemId, useAfterAll, num)) {
        postItemChange();
        return false;
    }
    return sent(new ToolUseCommand("item.use", item.uuid, num));
}

bool ToolController::takeAhead(AdvancePayment& payment, int itemId, int num) {
    auto& item = getToolInfoById(itemId);
    // All the items must be there, or the payment stays untouched and the caller goes on without
    // it.
    if (num <= 0 || item.getCNT() < num) return false;
    payment.takeItems(itemId, num);
    // Looks the item up by its id when the news is told, so no reference has to outlive this call.
    payment.addNews([itemId] { tellSpent(toolOf(itemId)); });
    postItemUse(boxed(itemId));
    return true;
}

bool ToolController::takeUsed(int itemId) {
    auto* item = findTool(itemId);
    // A count below 1 still passes while the transport reports this id as counted.
    if (!item || (item->getCNT() < 1 && !transport().isCounted(std::to_string(itemId)))) return false;
    takeOne(itemId);
    // The item is still read after takeOne, which therefore must leave its record in place even
    // when the count reaches zero.
    tellSpent(*item);
    postTaken(*item);
    return true;
}

int ToolController::runningStatusLike(const Dictionary& status) const {
    auto* family = findIn(m_statusGroups, familyOf(status));
    if (!family) return 0;
    for (int id : *family) {
        auto* end = findIn(state().statusEndTime, id);
        // An end equal to the clock counts as over here: at 100, an end of 100 is passed over and
        // 101 is found.
        if (end && *end > gameTime()) return id;
    }
    return 0;
}

// An empty text means that the use needs no question. Status items are judged only by what they
// would end, others only by the stamina that would be lost.
std::string ToolController::warningBeforeUse(int itemId, int num) {
    auto& item = getToolInfoById(itemId);
    if (item.type == ToolType::Status) return endsOtherStatus(item) ? textFor(Text::askToEndEffect) : "";
    int64_t lost = lostOf(item, num);
    return lost > 0 ? warningOfLostStamina(lost) : "";
}

// True means that the question is on the screen. The caller must then stop, as onOk carries on
// after a yes.
bool ToolController::checkUseStateTool(int itemId, Callback* onOk, int num) {
    auto warning = warningBeforeUse(itemId, num);
    if (!warning.empty()) YesNoDialog::show(warning, onOk);
    return !warning.empty();
}

void ToolController::retUseTool(const Dictionary* params, int used) {
    int itemId = params->integer("itemId"), count = params->integer("count");
    auto& item = getToolInfoById(itemId);
    addTool(itemId, count);
    if (item.type == ToolType::Chest) openPopup(ChestUseView::create(params));
    else tellOfUse(item, used);

    if (auto* effect = params->as<Dictionary>("itemEffectObj")) {
        // Both ends of the range belong to it. Such an item opens its queue first and then takes
        // its effect like the others.
        if (itemId >= ItemId::FirstQueue && itemId <= ItemId::LastQueue) queues().openQueue(effect);
        takeEffect(item, effect);
    }
    postItemUse(boxed(itemId));
}

bool ToolController::useItemChnageName(int itemId, const std::string& newName, Callback* onRenamed) {
    auto& item = getToolInfoById(itemId);
    // Read before sendWithItem books an item: had the count fallen from 1 to 0 by then, the uuid
    // would be left out.
    auto uuid = item.getCNT() > 0 ? item.uuid : "";  // only who names no item agrees to pay gold
    sendWithItem(new ChangeNickNameCommand(newName, uuid), ItemId::Rename, onRenamed);
    return true;
}

// The picture alone decides the price: a free portrait is sent without an item, another one costs
// a Portrait item or gold. True says only that a request was sent, not that it succeeded.
bool ToolController::useItemChnagePic(int, const std::string& picture) {
    auto* command = new ChangePicCommand(picture);
    if (isPortraitFree(picture)) command->sendAndRelease();
    else sendWithItem(command, ItemId::Portrait);
    return true;
}

void ToolController::flyToolReward(int itemId) {
    if (findTool(itemId)) flyGain(itemId);
}
