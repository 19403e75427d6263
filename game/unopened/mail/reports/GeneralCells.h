/*
 * Declares the cells that show generals in reports. Two are made complete by their create methods
 * from the data they are given; the third is made empty, as a list row, and gets its data through
 * setData. None of them keeps the data itself, only the nodes that show it, so a change in the
 * source needs a new cell or another call of setData.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/lists/ListRows.h"

// Generals in reports.

/// What one general has done in a battle.
class GeneralInfoCell : public CCAniNode {
public:
    // The general and the numbers need to last only for the length of the call, as the cell copies
    // them into its labels.
    static GeneralInfoCell* create(const GeneralInfo& general, const engine::Dictionary* numbers, bool hidesForces) {
        return engine::make<GeneralInfoCell>(general, numbers, hidesForces);
    }
    GeneralInfoCell(const GeneralInfo& general, const engine::Dictionary* numbers, bool hidesForces);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // m_forceNode is hidden as a whole when the caller asks to hide the forces.
    CCSafeObject<engine::Node> m_headContainer, m_forceNode;
    CCSafeObject<engine::Label> m_nameText, m_lvText, m_expText, m_killNumText, m_loseNumText, m_surplusNumText;
};

/// A general and the soldiers he leads.
class DetectGeneralInfoCell : public CCAniNode {
public:
    static DetectGeneralInfoCell* create(const std::string& generalId, int level, const std::string& armyId, int64_t count) {
        return engine::make<DetectGeneralInfoCell>(generalId, level, armyId, count);
    }
    // The two ids are told apart only by their order: the first gives picture and name, the second
    // just the picture of the soldiers.
    DetectGeneralInfoCell(const std::string& generalId, int level, const std::string& armyId, int64_t count);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_headContainer, m_armyIconContainer;
    CCSafeObject<engine::Label> m_nameText, m_levelText, m_numText;
};

/// A general and the size of his troop; three fit on a line.
class OccupyMailGeneralCell : public ListRow {
public:
    // Only the layout is set here; the row has no general until setData is called.
    OccupyMailGeneralCell() { setLayout("OccupyMailGeneralCCB"); }
    void setData(const std::string& genId, int64_t troopCount, int color, int level);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_headContainer;
    CCSafeObject<engine::Label> m_lvText, m_nameText, m_numText;
};
