/*
 * Registers two screens with the cells of generals from mail reports. One is a popup that lays out
 * three cells by hand, the other shows a single cell as a part.
 */
#include "tests/game/screens/Screens.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"
#include "game/unopened/mail/reports/GeneralCells.h"
#include "game/unopened/mail/reports/ReportNormalRewardCell.h"

using namespace engine;

namespace {

/// The cells that no report has.
class SpareCells : public PopupBaseView {
public:
    SpareCells() {
        setContentSize({640, 960});
        GeneralInfo general;
        general.setXMLGeneralInfo("240002");
        add(GeneralInfoCell::create(general, recordOf({{"exp", 40}, {"kill", 1200}, {"num", 7}}), false), {24, 600});
        add(DetectGeneralInfoCell::create("240002", 7, "107003", 1200), {24, 450});
        add(ReportNormalRewardCell::create(0, 1200, 0, 0), {320, 380});
    }

private:
    // The anchor is moved to the lower left corner, so a place of {24, 600} is where that corner
    // lies and not the middle of the cell.
    void add(Node* cell, Vec2 place) {
        cell->setAnchorPoint({0, 0});
        cell->setPosition(place);
        addChild(cell);
    }

    // Members are initialised before the constructor's body runs, so the sheets are there when the
    // cells are created, and they are held as long as the popup lives.
    Sheets m_sheets{Sheet::common(200), Sheet::common(500)};
};

void showGeneralCells() {
    auto* cell = make<OccupyMailGeneralCell>();
    cell->setData("240002", 1200, 2, 7);
    openPart(cell);
}

const Screens screens{
    {"BattleReport_spareCells", [] { openPopup(make<SpareCells>()); }},
    {"OccupyMailGeneralCell", showGeneralCells},
};

}  // namespace
