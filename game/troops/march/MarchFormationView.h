#pragma once

#include "game/troops/march/SoldierChoiceView.h"

/// Edits one of the two saved formations, 1 or 2.
class MarchFormationView : public SoldierChoiceView {
public:
    static MarchFormationView* create(int formation) { return engine::makeInitialised<MarchFormationView>(formation); }
    MarchFormationView() : SoldierChoiceView(SoldierChoice(SoldierChoice::From::WholeArmy)) {}
    bool init(int formation);

    int onCountChosen(const std::string& soldierId, int count) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showState() override;
    void updateLoadInfo() override;
    /// Turns to a formation. What has been changed in the other one stays until the player leaves.
    void getFormationDetail(int formation);

    void onFormation1Click() { getFormationDetail(1); }
    void onFormation2Click() { getFormationDetail(2); }
    /// Saves the formation. The button for it is enabled as long as something has been changed: the other methods ask it.
    void onClickMarchBtn();
    void onClickQuickBtn();
    /// Offers larger marches.
    void onAddClick();

    int m_formationIndex = 0;
    std::optional<SoldierChoice> m_unsaved;  // what the player has changed in the formation that is not shown
    CCSafeObject<engine::Node> m_addBtn;
};
