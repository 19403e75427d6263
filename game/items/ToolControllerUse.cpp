#include "engine/draw/text/Label.h"
#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/ResourceLevels.h"
#include "game/buildings/status/CityShield.h"
#include "game/buildings/watchtower/MarchSighting.h"
#include "game/common/texts/Names.h"
#include "game/initdata/InitSteps.h"
#include "game/items/chests/ChestUseView.h"
#include "game/items/ItemEffects.h"
#include "game/items/ItemId.h"
#include "game/items/ItemNews.h"
#include "game/items/ToolCommands.h"
#include "game/items/ToolController.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/city/Resources.h"
#include "game/texts/items/Items.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

#include <algorithm>
#include <optional>

using namespace engine;

namespace {

/// Why the player can't use an item now; nothing when he can.
std::optional<std::string> obstacleTo(const ToolInfo& item) {
    bool isProtection = item.type == ToolType::Status && item.type2 == StatusKind::Protection;
    if (isProtection && QueueController::checkMarchStatus()) return textFor(Text::shieldNeedsArmiesHome);
    if (player().level < item.lvLimit) return textFor(Text::itemNeedsLevel, std::to_string(item.lvLimit), item.getName());
    if (item.itemId == ItemId::Stamina && isRested()) return textFor(Text::staminaIsFull);
    int castleLevel = item.type == ToolType::Resource ? castleLevelFor(item.type2) : 0;
    if (city().getMainCityLv() < castleLevel)
        return textFor(Text::itemNeedsCastleLevel, std::to_string(castleLevel), item.getName());
    return std::nullopt;
}

/// The text key of what a resource item brings; null when players read the item's name instead.
const char* resourceText(int resource) {
    static const std::map<int, const char*> texts = {{Resource::Wood, Text::resourceItemWood},
                                                     {Resource::Iron, Text::resourceIron},
                                                     {Resource::Food, Text::resourceFood},
                                                     {ResourceItem::Gold, Text::resourceGold},
                                                     {ResourceItem::VipPoints, Text::resourceItemVipPoints},
                                                     {ResourceItem::Stamina, Text::resourceItemStamina},
                                                     {ResourceItem::MoreFood, Text::resourceItemFood},
                                                     {Resource::Militia, Text::resourceMilitia}};
    auto text = texts.find(resource);
    return text == texts.end() ? nullptr : text->second;
}

void tellOfUse(const ToolInfo& item, int64_t used) {
    constexpr int silent[] = {0, ItemId::WallRepair, ItemId::Fireworks, ItemId::GrandFireworks};
    auto name = item.getName() + (used > 1 ? " " + amountText(used) : "");
    if (item.type == ToolType::Resource) {
        if (auto* resource = resourceText(item.type2))
            name = CC_CMDITOA(used * integerOf(item.getPara())) + " " + textFor(resource);
        CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), "", textFor(Text::itemReceived, name));
    } else if (std::ranges::find(silent, item.itemId) == std::end(silent)) {
        CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), textFor(Text::itemUsedTitle), textFor(Text::itemUsed, name));
    }
}

/// The world map shows whether the player's city is protected.
void showCityAnew() {
    if (auto* map = WorldMapView::instance()) map->getMap()->updateDynamicMap(world().ownCityPoint);
}

/// Notes how long the statuses last that an item has started, "500200" or the like, and since when.
void takeStatusTimes(const ToolInfo& item, const Dictionary* times) {
    auto& held = tools().m_statusItems;
    for (auto& [key, value] : *times) {
        bool isStart = key == "startTime";
        int status = int(integerOf(key));
        if (!isStart) readAll(times, {{key.c_str(), gameClock(state().statusEndTime[status])}});
        if (isCityShield(status)) {
            player().protectEndTime = times->number(key);
            showCityAnew();
        }
        if (item.type != ToolType::Status || key.empty()) continue;
        auto& entry = held[item.type2];
        if (!entry) entry = Dictionary::create();
        entry->set(isStart ? "startTime" : "endTime", times->text(key));
        if (!isStart) entry->set("id", status);  // by which the server is told of its end
    }
    auto entry = held.find(item.type2);
    if (entry != held.end() && !entry->second->has("startTime")) entry->second->set("startTime", int64_t(world().getTime()));
    if (item.type2 == StatusKind::CitySkin) tools().checkMaincityCustom();
}

/// A bonus takes the place of the one that the same status gave before.
void takeBonuses(const Array* bonuses) {
    for (auto& element : *bonuses) {
        stateEffect bonus;
        readAll(CCCommonUtils::castDict(element),
                {{"effVal", bonus.value}, {"effNum", bonus.effectNumber}, {"stateId", bonus.stateId}});
        auto& active = state().statusEffects[bonus.effectNumber];
        auto before = std::ranges::find(active, bonus.stateId, &stateEffect::stateId);
        if (before != active.end()) active.erase(before);
        active.push_back(bonus);
    }
}

void takeSoldiers(const Dictionary* effect) {
    auto army = state().armyList.find(effect->text("armyId"));
    if (army != state().armyList.end() && effect->readIfPresent("free", army->second.free)) post("msg_troops_change");
}

void takeCityDefence(const ToolInfo& item, const Dictionary* effect) {
    if (!effect->has("cityDefValue") || !effect->has("lastCityDefTime")) return;
    readAll(effect, {{"cityDefValue", state().cityDefValue}, {"lastCityDefTime", state().lastCityDefTime}});
    state().cityDefReadTime = world().getTime();
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), "", textFor(Text::itemRepairedWall));
}

void takeEffect(const ToolInfo& item, const Dictionary* effect) {
    effect->readIfPresent("villageAddOutPutEndTime", state().villageAddOutPutEndTime);
    takeStatuses(item, effect);
    bool isStatus = item.type == ToolType::Status || item.itemId == ItemId::VillageBoost;
    if (isStatus) post("msg.item.status.time.change", boxed(item.type2));
    takeForces(effect);
    player().readGold(effect, "remainGold");
    if (effect->has("remainCrystal")) player().setCrystal(effect->integer64("remainCrystal"));
    if (effect->has("vip")) {
        CCCommonUtils::initVip(effect);
        post("vip.refresh");
    }
    if (effect->has("freeFromItem")) state().sacrificeInfo.setPrayCountFromItem(effect->integer("freeFromItem"));
    takeSoldiers(effect);
    takeCityDefence(item, effect);
}

/// Sends a request that uses an item up, if the player has one. It goes when the server has agreed.
void sendWithItem(CommandBase* command, int itemId, Callback* onSuccess = nullptr) {
    command->waitOver();
    sendAndThen(command, [itemId, onSuccess = Ref(onSuccess)](Dictionary*) {
        tools().useTool(itemId, 1, false);
        if (onSuccess) onSuccess->run();
    });
}

/// An item in its glow, marked "+ 1".
Node* createGain(int itemId) {
    auto* gain = Node::create();
    for (auto* glow : {"MallBag_1", "MallBag_2", "MallBag_3"})
        if (auto* particle = ParticleController::createParticle(glow, {0, 65})) gain->addChild(particle);
    auto* icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(itemId));
    icon->setAnchorPoint({0.5f, 0});
    CCCommonUtils::setSpriteMaxSize(icon, 130);
    gain->addChild(icon);
    auto* amount = Label::create("+ 1", "Helvetica", 24);
    amount->setColor({0, 255, 0});
    amount->setAnchorPoint({0.5f, 0});
    gain->addChild(amount);
    return gain;
}

}  // namespace

void takeStatuses(const ToolInfo& item, const Dictionary* effect) {
    auto replaced = state().statusEndTime.find(effect->integer("oldStatus"));
    if (replaced != state().statusEndTime.end()) replaced->second = 0;
    if (auto* times = effect->as<Dictionary>("effectState")) takeStatusTimes(item, times);
    takeBonuses(effect->array("status"));
}

void takeForces(const Dictionary* effect) {
    if (effect->readIfPresent("stamina", world().stamina)) {
        world().lastStaminaTime = effect->number("lastStaminaTime");
        post("msg_currentStamine");
    }
    if (effect->readIfPresent("militia_man", world().militiaMan)) {
        world().lastMilitiaTime = effect->number("lastMilitiaManTime");
        post("msg_currentMilitiaMan");
    }
}

bool isRested() { return world().stamina >= state().worldConfig.monsterCount; }

int usableCount(const ToolInfo& item) {
    if (item.itemId != ItemId::Stamina || isRested()) return item.getCNT();  // who is rested is told so when he tries
    int room = state().worldConfig.monsterCount - world().stamina;
    int each = std::max(int(integerOf(item.getPara())), 1);
    return std::min(item.getCNT(), (room + each - 1) / each);
}

bool ToolController::useTool(int itemId, int num, bool send, bool confirmed) {
    auto& item = getToolInfoById(itemId);
    if (num <= 0 || item.getCNT() < num) return false;
    if (!send) {
        spend(item, num);
        return true;
    }
    if (auto obstacle = obstacleTo(item)) {
        CCCommonUtils::flyWarning(*obstacle);
        return false;
    }
    bool mayReplace = item.type == ToolType::Status && !confirmed;
    if (mayReplace && checkUseStateTool(itemId, Callback::create(this, &ToolController::onOkUse))) {
        m_useStateToolId = itemId;
        m_useStateToolCount = num;
        tellOfItemChange();
        return false;
    }
    (new ToolUseCommand("item.use", item.uuid, num))->sendAndRelease();
    return true;
}

/// Takes away what another request has used up.
void ToolController::spend(ToolInfo& item, int num) {
    item.setCNT(item.getCNT() - num);
    CCCommonUtils::flyHint(CCCommonUtils::getIcon(item.itemId), textFor(Text::itemUsedTitle),
                           textFor(Text::itemUsed, item.getName()));
    tellOfItemChange();
    tellOfItemUse(boxed(item.itemId));
}

int ToolController::runningStatusOf(int family) const {
    if (!m_statusGroups.contains(family)) return 0;
    for (int status : m_statusGroups.at(family)) {
        auto end = state().statusEndTime.find(status);
        if (end != state().statusEndTime.end() && end->second > gameTime()) return status;
    }
    return 0;
}

bool ToolController::checkUseStateTool(int itemId, Callback* onOk) {
    constexpr int replacesOtherKinds = 2;
    auto& paras = getToolInfoById(itemId).paras;
    auto* status = itemFor(paras.contains(1) ? paras.at(1) : std::string());
    if (status->integer("overlap") != replacesOtherKinds) return false;

    int running = runningStatusOf(status->integer("group") / 100);
    auto kindOf = [](int group) { return group / 10 % 10; };
    if (running <= 0 || kindOf(itemFor(running)->integer("group")) == kindOf(status->integer("group"))) return false;
    YesNoDialog::show(textFor(Text::askToEndEffect), onOk);
    return true;
}

void ToolController::onOkUse() { useTool(m_useStateToolId, m_useStateToolCount, true, true); }

void ToolController::retUseTool(const Dictionary* params) {
    int itemId = params->integer("itemId"), count = params->integer("count");
    auto& item = getToolInfoById(itemId);
    int64_t used = int64_t(item.getCNT()) - count;
    addTool(itemId, count);
    if (item.type == ChestUseView::itemType) popups().addPopupView(ChestUseView::create(params));
    else tellOfUse(item, used);

    if (auto* effect = params->as<Dictionary>("itemEffectObj")) {
        if (itemId >= ItemId::FirstQueue && itemId <= ItemId::LastQueue) queues().openQueue(effect);
        takeEffect(item, effect);
    }
    tellOfItemUse(boxed(itemId));
}

bool ToolController::useItemChnageName(int itemId, const std::string& newName, Callback* onRenamed) {
    sendWithItem(new ChangeNickNameCommand(newName, getToolInfoById(itemId).uuid), ItemId::Rename, onRenamed);
    return true;
}

bool ToolController::useItemChnagePic(int, const std::string& picture) {
    auto* command = new ChangePicCommand(picture);
    if (player().isUseCustomPic() && picture == player().pic) command->sendAndRelease();  // the way back from a photo is free
    else sendWithItem(command, ItemId::Portrait);
    return true;
}

void ToolController::flyToolReward(int itemId) {
    if (!findTool(itemId)) return;
    auto window = windowSize();
    auto* stage = scenes().getCurrentLayerByLevel(SceneController::PopupLevel);
    auto* shade = CCModelLayerColor::create();
    shade->setColor({0, 0, 0});
    shade->setOpacity(125);
    shade->setContentSize(window);
    stage->addChild(shade, -1);

    Vec2 middle{float(int(window.width / 2)), float(int(window.height / 2))};
    auto* gain = createGain(itemId);
    gain->setPosition(middle);
    gain->setScale(0);
    stage->addChild(gain);

    using namespace actions;
    auto& times = state();
    auto* arrival = parallel({backOut(scaleTo(float(times.goodScaleToTime1), 1)),
                              backOut(moveTo(float(times.goodMoveToTime1), {middle.x, middle.y + 90}))});
    auto* departure = parallel(
        {backIn(scaleTo(float(times.goodScaleToTime2), 0)), backIn(moveTo(float(times.goodMoveToTime2), {middle.x, -80}))});
    auto removeShade = [shade = Ref<Node>(shade)] { shade->removeFromParent(); };
    gain->runAction(sequence({arrival, delay(float(times.goodDelayTime)), departure, call(removeShade), removeSelf()}));
}
