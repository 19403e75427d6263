#include "game/store/GoldPacks.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/events/model/EventRules.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/models/State.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/PayController.h"
#include "game/texts/events/Events.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace GoldPacks {

namespace {

GoldExchangeItem* mostUrgent(const List& packs) {
    return packs.empty() ? nullptr : std::ranges::max_element(packs, {}, [](auto& pack) { return pack->popup; })->get();
}

/// "200370;3|0;500": ids of one digit are resources, unless the list is of equipment.
void addGifts(std::vector<PackGift>& gifts, const std::string& list, bool isEquipment) {
    constexpr int lastResource = 9;
    for (auto& entry : CCCommonUtils::splitString(list, "|")) {
        auto parts = CCCommonUtils::splitString(entry, ";");
        if (parts.size() != 2) continue;
        int id = int(integerOf(parts[0]));
        gifts.push_back({isEquipment         ? RewardType::Equipment
                         : id > lastResource ? int(Resource::Item)
                                             : id,
                         id, integerOf(parts[1])});
    }
}

}  // namespace

GoldExchangeItem* find(const std::string& id) {
    auto& packs = state().goldExchangeList;
    auto found = packs.find(id);
    return found == packs.end() ? nullptr : found->second.get();
}

List where(const std::function<bool(const GoldExchangeItem&)>& isWanted) {
    List packs;
    for (auto& [id, pack] : state().goldExchangeList)
        if (isWanted(*pack)) packs.push_back(pack);
    return packs;
}

List cheapestFirst(List packs) {
    std::ranges::stable_sort(packs, {}, [](auto& pack) { return numberOf(pack->dollar); });
    return packs;
}

GoldExchangeItem* bestOffer(const std::function<bool(const GoldExchangeItem&)>& mayBePlain) {
    auto isCandidate = [](auto& pack, const char* type) {
        return pack.type == type && pack.popup != 0 && !pack.bought && isOnSale(pack);
    };
    auto* sale = mostUrgent(
        where([&](auto& pack) { return isCandidate(pack, PackType::LimitedSale) && pack.popup_image != "close"; }));
    if (sale) return sale;
    return mostUrgent(where([&](auto& pack) {
        return isCandidate(pack, PackType::Plain) && pack.popup_image != "hide" && !pack.popup_image.empty() && mayBePlain(pack);
    }));
}

GoldExchangeItem* bestVersionOf(GoldExchangeItem* plain) {
    auto* offer = mostUrgent(where([=](auto& pack) {
        bool isOffer = pack.type == PackType::Activity || (pack.type == PackType::LimitedSale && pack.popup_image != "close");
        return isOffer && !pack.bought && pack.popup_image != "new_recharge" && pack.dollar == plain->dollar;
    }));
    return offer && offer->popup > plain->popup ? offer : plain;
}

void fetchIfOld() {
    if (!isToday(state().resetTime(state().goldExchangeDataTime))) (new GoldExchangeInfoCommand)->sendAndRelease();
}

void buy(const std::string& id) {
    playSoundEffect("currency");
    auto* pack = find(id);
    if (!pack || (pack->type == PackType::LimitedSale && pack->saleBought)) return;
    logInfo("pay for id = {}", id);
    payments().callPayment(pack);
}

bool isOnSale(const GoldExchangeItem& pack) { return state().getWorldTime() < pack.end; }

bool isOnOffer(const GoldExchangeItem& pack) {
    if (pack.bought || !isOnSale(pack)) return false;
    if (pack.type == PackType::LimitedSale) return pack.popup_image != "close";
    return pack.type == PackType::Plain && !pack.popup_image.empty() && pack.popup_image != "hide";
}

int64_t secondsLeft(const GoldExchangeItem& pack) {
    auto left = std::max<int64_t>(pack.end - state().getWorldTime(), 0);
    return pack.time > 0 ? left % (pack.time * 3600) : left;
}

std::string priceOf(const GoldExchangeItem& pack) { return payments().getDollarText(pack.dollar, pack.id); }

std::vector<PackGift> giftsOf(const GoldExchangeItem& pack) {
    std::vector<PackGift> gifts;
    addGifts(gifts, pack.equipment, true);
    addGifts(gifts, pack.item, false);
    return gifts;
}

std::vector<PackGift> firstPurchaseGifts() {
    std::vector<PackGift> gifts;
    auto& rewards = state().firstPayInfo.firstPayReward;
    for (size_t i = 0; rewards && i < rewards->size(); ++i) {
        auto* reward = rewards->dictionary(i);
        int type = reward->integer("type");
        auto* thing = type == Resource::Item || type == RewardType::Equipment ? reward->dictionary("value") : nullptr;
        if (thing) gifts.push_back({type, thing->integer("id"), thing->integer64("num")});
        else gifts.push_back({type, type, reward->integer64("num")});
    }
    auto equipmentFirstThenById = [](auto& gift) { return std::pair(gift.type != RewardType::Equipment, gift.id); };
    std::ranges::stable_sort(gifts, {}, equipmentFirstThenById);
    return gifts;
}

/// Failures that come in a burst are told once.
void tellFailuresOn(Node* screen) {
    auto* timer = Node::create();
    screen->addChild(timer);
    observe(screen, "pay_failed", [timer] {
        timer->stopAllActions();
        timer->runAction(actions::sequence({actions::delay(0.3f), actions::call([] { payments().showErrorDialog(); })}));
    });
}

}  // namespace GoldPacks

void RechargeCell::setData(const PackGift& gift, bool namesLevel) {
    showIcon(m_iconNode, rewardKeeper().getPicByType(gift.type, gift.id), 52);
    auto name = rewardKeeper().getNameByType(gift.type, gift.id);
    if (namesLevel && gift.type == RewardType::Equipment)
        name += fmt::format("   {} {}", textFor(Text::levelBeforeNumber), itemFor(gift.id)->integer("level"));
    m_nameLabel->setString(name);
    m_numLabel->setString(CC_CMDITOA(gift.count));
}

void RechargeCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_iconNode, m_nameLabel, m_numLabel)); }
