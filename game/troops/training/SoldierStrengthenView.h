/*
 * Keeps the id and the widgets of a popup for one soldier type, which refresh() fills and
 * strengthen() takes a step further.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <array>

/// Makes a type of soldier stronger, step by step, for stone.
class SoldierStrengthenView : public ArcPopupBaseView {
public:
    static SoldierStrengthenView* create(const ArmyInfo* type) { return engine::makeInitialised<SoldierStrengthenView>(type); }
    bool init(const ArmyInfo* type);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refresh();
    // For types that have a next step; refresh() checks this first.
    void showNextStep(const ArmyInfo& type);
    void strengthen();
    void onStrengthened();

    SoldierSheets m_sheets;
    // Kept in place of the pointer given to init(), so the type can be looked up afresh.
    std::string m_id;
    std::array<CCSafeObject<engine::Label>, 3> m_values, m_bonuses;  // attack, defence, health
    CCSafeObject<engine::Label> m_title, m_level, m_nextLevel, m_bonus, m_nextBonus, m_cost, m_stone;
    CCSafeObject<engine::Node> m_picture, m_nextStep, m_costNode;
};
