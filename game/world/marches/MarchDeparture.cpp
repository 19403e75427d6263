/*
 * Completes an order just before it is sent. The target decides the stamina, which is taken from
 * the local count at once and noted in the order, and it may change the order's type; the finished
 * order goes into a command. When a march is refused and the answer names a point, the map around
 * it is fetched again.
 */
#include "game/world/marches/MarchDeparture.h"

#include "game/app/SceneController.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/texts/world/MarchMap.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/hints/Hints.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/MonsterType.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

/// Nothing for a target that is not hunted, and 0 for the monsters that cost no stamina.
std::optional<int> staminaFor(const MarchOrder& order) {
    auto& rules = state().worldConfig;
    auto* tile = order.target();
    bool isMonster = tile && tile->cityType == WildMonster;
    if (isMonster && MonsterType(tile->monster.id).kind() != MonsterType::Ordinary) return 0;
    // Asked before the tile has to be a monster: a rally against a boss counts even when the map
    // has nothing at its point.
    if (order.isAgainstBoss()) return rules.bossDecr;
    if (!isMonster) return std::nullopt;
    int own = WorldController::getMonsterUsePower(order.point.index);
    // 0 stands for a monster without a price of its own.
    return own != 0 ? own : rules.monsterDecr;
}

bool isPlayersVillage(const WorldCityInfo* tile) { return tile && tile->cityType == Village && tile->isOwn(); }

/// Stars fly from the player's portrait to the middle of the window, where the price rises.
void showStaminaSpent(int cost) {
    using namespace actions;
    auto* level = scenes().getLevelNode(SceneController::PopupLevel);
    // The stamina has been taken by now; without the layer just the show is left out.
    if (!level) return;
    float height = windowSize().height;
    Vec2 middle = windowMiddle();

    auto* stars = Node::create();
    addParticles(stars, "Collection_Star", 4);
    stars->setRotation(165);
    stars->setPosition(50, height - 50);
    stars->runAction(sequence({bezierTo(0.6f, {100, height - 50}, middle + Vec2{50, 0}, middle), removeSelf()}));
    level->addChild(stars);

    auto* price = Node::create();
    auto* icon = MapPieces::picture("Ui_tili.png", {}, 0.6f);
    price->addChild(icon);
    price->addChild(MapPieces::text(fmt::format("-{}", cost), {icon->getContentSize().width / 2, 0}, 24, {255, 0, 0}));
    price->setPosition(middle);
    price->runAction(sequence({blink(1.2f, 1), moveBy(0.5f, {0, 150}), removeSelf()}));
    level->addChild(price);
}

bool takeStamina(int cost) {
    // Stamina equal to the cost is enough and leaves 0.
    if (world().stamina < cost) {
        CCCommonUtils::flyWarning(textFor(Text::marchNeedsStamina));
        return false;
    }
    world().resetStaime(world().stamina - cost, world().lastStaminaTime);
    showStaminaSpent(cost);
    return true;
}

}  // namespace

WorldMarchCommand* MarchDeparture::afterMarchDeploy(MarchOrder order) {
    auto stamina = staminaFor(order);
    // An empty optional compares as less than 0, so targets without a price and free monsters both
    // pass without paying.
    if (stamina > 0 && !takeStamina(*stamina)) return nullptr;
    order.staminaCost = stamina.value_or(0);
    // Asks whether there is a price, not how high it is: a free monster, with 0, also becomes
    // `MethodMonster`.
    if (order.type == MethodNormal && stamina) order.type = MethodMonster;
    if (order.type == MethodNormal && isPlayersVillage(order.target())) order.type = MethodType11;
    return new WorldMarchCommand(order);
}

void MarchDeparture::onMarchCallback(Object* result) {
    auto* outcome = static_cast<NetResult*>(result);
    if (!outcome->isSuccess() && outcome->getParams()->has("point")) refetchMapAround(outcome->getParams()->integer("point"));
}
