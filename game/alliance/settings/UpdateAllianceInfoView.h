#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/alliance/settings/AllianceChangeFunCell.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The settings of the player's alliance that his rank may change, of which one is open at a time.
class UpdateAllianceInfoView : public PopupBaseView {
public:
    static constexpr int noRow = -1;
    /// Told in place of a row's kind when all rows are to stay as they are.
    static constexpr int switchMoved = 20;

    /// With the row of an `AllianceChangeFunCell::Kind` open.
    static UpdateAllianceInfoView* create(int kind = noRow) { return engine::makeInitialised<UpdateAllianceInfoView>(kind); }
    bool init(int kind);

    void addRow(const std::string& title, AllianceChangeFunCell::Kind kind);
    void openRow(int kind);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void followRecord();
    void followRank();
    void updatePosition(int openKind);

    Sheets m_sheets{Sheet::common(7)};
    int m_rank = 0;  // whose rows are shown
    int m_openKind = noRow;
    std::vector<CCSafeObject<AllianceChangeFunCell>> m_cells;
    CCSafeObject<engine::ScrollView> m_scrollView;
};
