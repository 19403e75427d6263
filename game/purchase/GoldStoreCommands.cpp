#include "game/purchase/GoldStoreCommands.h"

#include "game/base/News.h"
#include "game/base/text/Strings.h"
#include "game/events/GCMRewardController.h"
#include "game/models/State.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

/// Experience flies first, then power, then the rest.
Array* inOrderOfFlight(const Array& rewards) {
    auto* ordered = Array::create();
    auto take = [&](auto fits) {
        for (auto& reward : rewards)
            if (fits(castDict(reward)->integer("type"))) ordered->add(reward.get());
    };
    take([](int type) { return type == Resource::Experience; });
    take([](int type) { return type == Resource::Power; });
    take([](int type) { return type != Resource::Experience && type != Resource::Power; });
    return ordered;
}

}  // namespace

void replaceGoldPacks(const Array& packs) {
    state().goldExchangeList.clear();
    for (auto& element : packs) {
        auto* pack = make<GoldExchangeItem>(castDict(element));
        state().goldExchangeList[pack->id] = pack;
    }
    state().goldExchangeDataTime = state().getWorldTime();
}

void GoldExchangeInfoCommand::handleSuccess(Dictionary* params) {
    replaceGoldPacks(*params->array("exchange"));
    post("exchange.info");
}

void MonthCardRewardCommand::handleSuccess(Dictionary* params) {
    rewardFlights().retReward2(inOrderOfFlight(*params->array("reward")), true);
    auto itemId = getData()->text("itemId");
    auto& cards = state().monthCardList;
    if (auto card = cards.find(itemId); card != cards.end()) card->second->addTime();
    post("exchange.info", TextValue::create(itemId));
}
