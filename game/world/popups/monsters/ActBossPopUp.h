#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/world/popups/monsters/MonsterPopUp.h"

/// Tells of an event's boss and its health, and lets the player call a rally against it.
class ActBossPopUp : public MonsterPopUp {
public:
    static ActBossPopUp* create(const WorldCityInfo& tile) { return engine::makeInitialised<ActBossPopUp>(tile); }
    bool init(const WorldCityInfo& tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForHealth();
    void onDetailCallback(engine::Dictionary& detail);
    void showHealth();
    void showAction();
    void nameButton();
    void onAttackButton();

    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Label> m_hpLabel;
    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2;
};
