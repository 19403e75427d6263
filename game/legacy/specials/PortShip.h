#pragma once

#include "game/legacy/specials/OfferBubble.h"
#include "game/legacy/specials/SpeBuildRole.h"

class NetResult;

/// The ship that sells month cards and brings their daily gold. Its bubble also reminds the player of signing in.
///
/// Its states are its animations: "come", "collect", "buy", "leave" and "out".
class PortShip : public SpeBuildRole {
public:
    explicit PortShip(SpeBuild& building);

    void updateShipState(const std::string& state);
    bool takesTouch(const engine::Touch* touch) override;
    void onClickThis() override;

private:
    enum class Offer { None, SignIn, MonthCard };

    void addShipPop(bool offersCard);
    void onShowTextAniShip();
    void changeShipAnimation(const std::string& name, const std::string& next = {});
    void resetShipAnimation();
    void addShipParticle();

    bool canClickShip() const;
    void clickShip(const std::string& cardId);
    void clickShipCallBack(NetResult* result);
    void throwCoins();
    void shipLeave(float) { changeShipAnimation("leave"); }

    CCSafeObject<engine::Node> m_hull, m_lightSpot;
    CCSafeObject<engine::Node> m_effects = Node::create();
    CCSafeObject<OfferBubble> m_bubble = engine::make<OfferBubble>();
    BubbleTimer m_timer{30};
    std::string m_state, m_nextState;
    Offer m_offer = Offer::None, m_tapped = Offer::None;
    bool m_hullTapped = false;
    bool m_claiming = false;
};
