#pragma once

#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/KingdomOffices.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the two pages of a kingdom share: its name, its king, and the grid of its offices.
class CourtView : public PopupBaseView {
protected:
    /// The layout includes "KingdomCourt".
    bool init(std::string_view layout, int kingdomId);
    void bindLayout(engine::LayoutBinder& layout) override;

    /// Asks who holds the offices: king and offices are shown once that is known.
    void askForOfficers(KingdomOfficersCommand* command);
    virtual void getOfficersData(NetResult* result);
    void showKingdomName();
    /// Adds what the list shows before the offices.
    virtual void addFirstRows(ListRows& rows) {}

    int m_kingdomId = 0;
    KingdomOffices m_offices;
    CCSafeObject<engine::Node> m_giftArea;

private:
    void showKing();
    void refreshView();

    Sheets m_sheets{Sheet::common(307), Sheet::common(310)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_scNode, m_kingNode, m_iconNode;
    CCSafeObject<engine::Label> m_kingTxt, m_playerTxt, m_allianceTxt;  // the kingdom, its king, his alliance
};
