#pragma once

#include "engine/widgets/Label.h"
#include "game/troops/march/SoldierChoice.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the screens on which soldiers are chosen: a row for each type, and their number against the size of a march.
class SoldierChoiceView : public PopupBaseView {
public:
    const SoldierChoice& choice() const { return m_choice; }

    // For the rows
    /// The player asks for so many of a type. Returns how many he gets.
    virtual int onCountChosen(const std::string& soldierId, int count) { return m_choice.choose(soldierId, count); }
    virtual void onHeadTapped(const std::string& soldierId) {}

protected:
    explicit SoldierChoiceView(SoldierChoice choice) : m_choice(std::move(choice)) {}
    bool init(std::string_view layout);

    /// Whether an effect makes marches larger now.
    static bool isMarchEnlarged();
    /// Shows what there is now. Those chosen stay so, as far as they may go.
    virtual void showState();
    void showRows();
    virtual void updateLoadInfo();

    void bindLayout(engine::LayoutBinder& layout) override;

    SoldierChoice m_choice;
    CCSafeObject<engine::Label> m_msg2Label;
    CCSafeObject<engine::ControlButton> m_marchBtn, m_quickBtn, m_formationBtn1, m_formationBtn2;

private:
    SoldierSheets m_soldierSheets;
    Sheets m_sheets{Sheet::common(4), Sheet::common(7)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_hintText;
    CCSafeObject<engine::Label> m_msg1Label, m_msg3Label;
};
