/*
 * Runs the ship's animations, its bubble and the claiming of month card rewards. `updateShipState`
 * chooses an animation, and `m_state` then decides which effects are shown and whether the hull
 * can be tapped. A tap passes through `takesTouch`, which notes what was hit, before `onClickThis`
 * acts on it. A claimed reward throws coins to the HUD, and the ship leaves when they are done.
 */
#include "game/legacy/specials/PortShip.h"

#include "game/base/WindowSize.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/streets/FlyCell.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/store/gold/MonthCardView.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr float unloadingSeconds = 2.5f;

/// The id of the first month card whose reward waits; empty for none.
std::string cardToClaim() {
    for (auto& [id, card] : state().monthCardList) {
        if (card->canReward() && !card->getAccepted()) return id;
    }
    return {};
}

bool hasCardToBuy() {
    return std::ranges::any_of(state().monthCardList, [](auto& card) { return !card.second->getBuy(); });
}

// The box, and so the result, is in the space of the area's parent. A box at (10, 20) of 100 x 40
// with the share (0.5, 0.5) gives (60, 40).
Vec2 pointIn(const Node* area, Vec2 share) {
    Rect box = area->getBoundingBox();
    return box.origin + Vec2{box.size.width * share.x, box.size.height * share.y};
}

}  // namespace

PortShip::PortShip(SpeBuild& building) : SpeBuildRole(building) {
    CCCommonUtils::findPart(&building, "hull", m_hull);
    CCCommonUtils::findPart(&building, "lightSpot", m_lightSpot);
    Size size = building.getContentSize();
    // The state node stands over the building's middle. Going back by half the size puts the
    // origin of the effects at the building's corner, from which the points for the glow and the
    // lights are measured.
    m_effects->setPosition(-size.width / 2, -size.height / 2);
    building.stateNode()->addChild(m_effects);
    building.bubbleNode()->addChild(m_bubble);

    // At first only signing in can be offered; a month card has to wait until a state is chosen or
    // the sign-in is claimed.
    addShipPop(false);
    observe(News::signInClaimed, [this] { addShipPop(hasCardToBuy()); });
    everySecond(&PortShip::onShowTextAniShip);
}

void PortShip::updateShipState(const std::string& state) {
    if (!state.empty()) {
        changeShipAnimation(state);
    } else if (!cardToClaim().empty()) {
        changeShipAnimation("come", "collect");
    } else {
        changeShipAnimation(hasCardToBuy() ? "buy" : "out");
    }
    // A card is offered only in the state "buy", but a missing sign-in is offered in every state.
    addShipPop(m_state == "buy");
}

bool PortShip::takesTouch(const Touch* touch) {
    // Both notes are written afresh for each touch, so nothing is left over from an earlier tap.
    // In `onClickThis` the bubble comes before the hull when a touch hits both.
    m_tapped = m_bubble->isHitBy(touch) ? m_offer : Offer::None;
    m_hullTapped = canClickShip() && isTouchInside(m_hull, touch);
    return m_tapped != Offer::None || m_hullTapped;
}

void PortShip::onClickThis() {
    if (m_tapped == Offer::MonthCard) return openFullView(MonthCardView::create());
    if (m_tapped == Offer::SignIn) return openFullView(PortActView::create());
    if (m_hullTapped && !cardToClaim().empty()) return clickShip(cardToClaim());
    showRing(120);
}

void PortShip::addShipPop(bool offersCard) {
    bool hasSignedIn = port().signedToday;
    // Signing in goes before the card. With neither to offer, the card's icon is still filled in,
    // but `onShowTextAniShip` never shows it, since it stops at `Offer::None`.
    m_offer = !hasSignedIn ? Offer::SignIn : offersCard ? Offer::MonthCard : Offer::None;
    m_bubble->showIcon(hasSignedIn ? "monthcard_icon.png" : "qiandao_icon.png");
    m_timer.endRest();
}

void PortShip::onShowTextAniShip() {
    if (m_offer != Offer::None && m_timer.tick(m_bubble)) m_bubble->setVisible(true);
}

void PortShip::changeShipAnimation(const std::string& name, const std::string& next) {
    // The state must be set before `addShipParticle`, which reads it to choose the effects.
    m_state = name;
    addShipParticle();
    m_building.play(name);
    auto* animation = m_building.getAnimationManager();
    m_nextState = next;
    if (animation) animation->setCompletion(this, &PortShip::resetShipAnimation);
}

void PortShip::resetShipAnimation() {
    // The exchange empties the member as it hands on the name. So "come" is followed by "collect"
    // once, and the end of "collect" finds no name and starts nothing.
    if (!m_nextState.empty()) changeShipAnimation(std::exchange(m_nextState, {}));
}

void PortShip::addShipParticle() {
    constexpr int lights = 5;
    m_effects->removeAllChildren();
    if (m_state == "collect") addTreasureGlow(m_effects, pointIn(m_hull, {0.5f, 0.5f}));
    if (m_state != "buy") return;
    for (int index = 0; index < lights; ++index) {
        FlyCell::createCycleLight("Effect_0277.png", m_lightSpot->getContentSize().height, index, lights, m_effects,
                                  {158, 158, 255}, pointIn(m_lightSpot, {0.55f, 0}));
    }
}

bool PortShip::canClickShip() const {
    return (m_state == "collect" && !cardToClaim().empty()) || (m_state == "buy" && hasCardToBuy());
}

void PortShip::clickShip(const std::string& cardId) {
    // Further taps are dropped until the answer arrives. The answer clears the flag even when it
    // is a failure, so that the player can try again.
    if (std::exchange(m_claiming, true)) return;
    auto* command = new MonthCardRewardCommand(cardId);
    sendAndHear(command, this, &PortShip::clickShipCallBack);
}

void PortShip::clickShipCallBack(NetResult* result) {
    m_claiming = false;
    if (!result->isSuccess() || !isRunning()) return;
    throwCoins();
    // This goes round `changeShipAnimation`, so the effects of the former state stay until
    // `shipLeave` replaces them 2.5 s later.
    m_state = "buy";
    m_building.play(m_state);
    scheduleOnce(&PortShip::shipLeave, unloadingSeconds);
}

void PortShip::throwCoins() {
    struct Coin {
        Vec2 offset;
        float firstSwing, secondSwing;
    };
    static constexpr Coin round[] = {{{0, -30}, 150, -50}, {{-5, -15}, 50, -20}, {{-15, -5}, -150, 50}, {{-10, 5}, -50, 20}};
    constexpr int rounds = 5;
    // The coins hang in the HUD and not in the building, so the hull's middle is turned from its
    // parent's space into world coordinates.
    Vec2 ship = m_hull->getParent()->toWorld(pointIn(m_hull, {0.5f, 0.5f}));
    Vec2 purse{570, windowSize().height - 60};
    auto* coins = Node::create();
    // Five rounds of four coins make 20. The rounds start 0.2 s apart, the last one at 0.8 s, and
    // their common node goes away after `unloadingSeconds`.
    for (int index = 0; index < rounds; ++index) {
        for (auto [offset, first, second] : round) {
            FlyCell::createCircle(ship + offset, purse, "gold", 5, coins, 0.2f * float(index), first, second);
        }
    }
    hud().addChild(coins);
    coins->runAction(actions::sequence({actions::delay(unloadingSeconds), actions::removeSelf()}));
}
