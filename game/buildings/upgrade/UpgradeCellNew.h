#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/buildings/upgrade/RequirementRow.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/sheets/Sheets.h"

/// A requirement in the price lists of rooms, research and villages. Its middle is its origin.
class UpgradeCellNew : public RequirementRow {
public:
    static UpgradeCellNew* create(const Requirement& requirement, bool compact) {
        return engine::makeInitialised<UpgradeCellNew>(requirement, compact);
    }
    bool init(const Requirement& requirement, bool compact);

    /// What a building needs, for a list 540 wide. A busy queue is never compact.
    static ListRows rowsOf(const std::vector<Requirement>& requirements, int buildingKey, bool compact);

    // Nothing in the game calls these.
    static UpgradeCellNew* create(int kind, int id, int64_t amount, bool compact) { return create({kind, id, amount}, compact); }

private:
    void show() override;
    void showPicture();

    Sheets m_sheets{Sheet::newUI(8)};
    CCSafeObject<engine::Node> m_picturePlace, m_yes, m_no;
    CCSafeObject<engine::Label> m_text, m_offer;
    CCSafeObject<engine::ControlButton> m_button;
};
