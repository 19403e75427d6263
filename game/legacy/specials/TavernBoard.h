#pragma once

#include "game/legacy/specials/OfferBubble.h"
#include "game/legacy/specials/SpeBuildRole.h"

/// The tavern: its bubble stays while something can be had for nothing, and else suggests a pastime now and then.
class TavernBoard : public SpeBuildRole {
public:
    explicit TavernBoard(SpeBuild& building);

    bool takesTouch(const engine::Touch* touch) override;
    void onClickThis() override;

private:
    enum class Offer { None, Roulette, DailyActive, Treasure, Training };

    /// What waits for the player, and what he might do.
    static Offer changeShowIcon();
    static Offer randomShowIcon();

    void dailyQuestCallBack();
    void onShowTextAni2();

    CCSafeObject<OfferBubble> m_bubble = engine::make<OfferBubble>();
    BubbleTimer m_timer{30};
    Offer m_offer = Offer::None, m_tapped = Offer::None;
};
