#include "game/items/ItemEffects.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/ResourceLevels.h"
#include "game/buildings/status/CityShield.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/initdata/InitSteps.h"
#include "game/items/ItemId.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/lord/News.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/Items.h"
#include "game/troops/MilitiaCall.h"
#include "game/troops/News.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

#include <algorithm>
#include <optional>

using namespace engine;

namespace {

/// Draws the player's city anew: the world map shows whether it is protected.
void showCityAnew() {
    if (auto* map = WorldMapView::instance()) map->getMap()->updateDynamicMap(world().ownCityPoint);
}

/// Notes until when a status lasts.
void takeStatusEnd(const std::string& status, const Dictionary* times) {
    int id = intOf(status);
    readAll(times, {{status.c_str(), gameClock(state().statusEndTime[id])}});
    if (!isCityShield(id)) return;
    player().protectEndTime = times->number(status);
    showCityAnew();
}

/// Keeps since when and until when the latest item of a kind is in force.
void keepStatusItem(int kind, const Dictionary* times) {
    auto& inForce = tools().m_statusItems[kind];
    if (!inForce) inForce = Dictionary::create();
    for (auto& [key, time] : *times) {
        bool isStart = key == "startTime";
        inForce->set(isStart ? "startTime" : "endTime", time.get());
        if (!isStart) inForce->set("id", intOf(key));  // by which the server is told of its end
    }
    if (!inForce->has("startTime")) inForce->set("startTime", int64_t(mapTime()));
}

/// Takes the ends of the statuses that an item has started, by their ids, and perhaps their "startTime".
void takeStatusTimes(const ToolInfo& item, const Dictionary* times) {
    for (auto& key : times->keys())
        if (intOf(key) != 0) takeStatusEnd(key, times);
    if (item.type == ToolType::Status && !times->empty()) keepStatusItem(item.type2, times);
    if (item.type2 == StatusKind::CitySkin) tools().checkMaincityCustom();
}

/// Takes over bonuses. Each takes the place of the one that the same status gave before.
void takeBonuses(const Array* bonuses) {
    for (auto* record : recordsOf(bonuses)) {
        stateEffect bonus;
        readAll(record, {{"effVal", bonus.value}, {"effNum", bonus.effectNumber}, {"stateId", bonus.stateId}});
        auto& active = state().statusEffects[bonus.effectNumber];
        auto before = std::ranges::find(active, bonus.stateId, &stateEffect::stateId);
        if (before != active.end()) active.erase(before);
        active.push_back(bonus);
    }
}

void takeSoldiers(const Dictionary* effect) {
    auto* army = findIn(state().armyList, effect->text("armyId"));
    if (army && effect->readIfPresent("free", army->free)) post(News::soldiersChanged);
}

void takeCityDefence(const ToolInfo& item, const Dictionary* effect) {
    if (!effect->has("cityDefValue") || !effect->has("lastCityDefTime")) return;
    readAll(effect, {{"cityDefValue", state().cityDefValue}, {"lastCityDefTime", state().lastCityDefTime}});
    state().cityDefReadTime = mapTime();
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), "", textFor(Text::itemRepairedWall));
}

/// From which castle level on the city can have what the item brings.
int castleLevelToUse(const ToolInfo& item) {
    if (item.itemId == ItemId::StoneBoost) return castleLevelFor(Resource::Stone);
    if (item.itemId == ItemId::IronBoost) return castleLevelFor(Resource::Iron);
    return item.type == ToolType::Resource ? castleLevelFor(item.type2) : 0;
}

/// Why the player can't use an item now; nothing when he can.
std::optional<std::string> obstacleTo(const ToolInfo& item) {
    if (item.isShield() && QueueController::checkMarchStatus()) return textFor(Text::shieldNeedsArmiesHome);
    if (player().level < item.lvLimit) return textFor(Text::itemNeedsLevel, std::to_string(item.lvLimit), item.getName());
    if (item.itemId == ItemId::Stamina && isRested()) return textFor(Text::staminaIsFull);
    int castleLevel = castleLevelToUse(item);
    if (city().getMainCityLv() < castleLevel)
        return textFor(Text::itemNeedsCastleLevel, std::to_string(castleLevel), item.getName());
    return std::nullopt;
}

/// Whether the item is a shield and the last one has ended too short a time ago; the player is told so.
bool tellIfShieldMustWait(const ToolInfo& item) {
    constexpr double minute = 60'000;
    double wait = state().shieldReleaseTime + state().shieldBase * minute - mapTime();
    if (!item.isShield() || wait <= 0) return false;
    YesNoDialog::showYesDialog(
        textFor(Text::nextShieldMustWait, std::to_string(state().shieldBase), CC_SECTOA(int64_t(wait / 1000))));
    return true;
}

}  // namespace

void takeEffect(const ToolInfo& item, const Dictionary* effect) {
    effect->readIfPresent("villageAddOutPutEndTime", state().villageAddOutPutEndTime);
    takeStatuses(item, effect);
    bool isStatus = item.type == ToolType::Status || item.itemId == ItemId::VillageBoost;
    if (isStatus) post(News::effectTimeChanged, boxed(item.type2));
    takeForces(effect);
    player().readGold(effect, "remainGold");
    takeCrystals(effect);
    if (effect->has("vip")) {
        CCCommonUtils::initVip(effect);
        post(News::vipChanged);
    }
    if (effect->has("freeFromItem")) state().sacrificeInfo.setPrayCountFromItem(effect->integer("freeFromItem"));
    takeSoldiers(effect);
    takeCityDefence(item, effect);
}

void takeStatuses(const ToolInfo& item, const Dictionary* effect) {
    if (auto* replaced = findIn(state().statusEndTime, effect->integer("oldStatus"))) *replaced = 0;
    if (auto* times = effect->as<Dictionary>("effectState")) takeStatusTimes(item, times);
    takeBonuses(effect->array("status"));
}

void takeForces(const Dictionary* effect) {
    if (effect->readIfPresent("stamina", world().stamina)) {
        world().lastStaminaTime = effect->number("lastStaminaTime");
        post(News::staminaChanged);
    }
    if (MilitiaCall::read(effect)) post(News::militiaChanged);
}

bool tellIfUnusable(const ToolInfo& item) {
    if (auto obstacle = obstacleTo(item)) {
        CCCommonUtils::flyWarning(*obstacle);
        return true;
    }
    return tools().isNewVersionGoods(item.getVersion()) || tellIfShieldMustWait(item);
}

bool isRested() { return world().stamina >= state().worldConfig.monsterCount; }

int64_t staminaLostOf(int64_t amount) {
    return std::max<int64_t>(world().stamina + amount - state().worldConfig.monsterCount, 0);
}

std::string warningOfLostStamina(int64_t lost) {
    return textFor(Text::askToLoseStamina, CC_ITOA(state().worldConfig.monsterCount), CC_CMDITOA(lost));
}

int usableCount(const ToolInfo& item) {
    if (item.itemId != ItemId::Stamina || isRested()) return item.getCNT();  // who is rested is told so when he tries
    int room = state().worldConfig.monsterCount - world().stamina;
    int each = std::max(intOf(item.getPara()), 1);
    return std::min(item.getCNT(), (room + each - 1) / each);
}
