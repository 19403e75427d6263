#pragma once

#include "game/mail/reading/MailRows.h"
#include "game/troops/soldiers/SoldierTypes.h"

// Rows that several reports have. Each may also stand alone: `engine::make<DetectArmyCell>()`, then `setData`.

/// An amount of a resource that troops have brought home.
class ResourceRewardPreviewCell : public MailFigureRow {
public:
    void setData(int type, int64_t amount);
};

/// A name and a number, which scouts may have guessed.
class OccupyLossPreviewCell : public MailFigureRow {
public:
    void setData(std::string_view name, int64_t amount, bool isApproximate = false);
};

/// Soldiers of one type.
class DetectArmyCell : public ListRow {
public:
    DetectArmyCell() { setLayout("DetectMailNewView"); }
    /// Shows a type of soldier and how many there were. A negative count is not shown.
    void setData(const std::string& armyId, int64_t count, bool isApproximate = false);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    SoldierSheets m_sheets;
    CCSafeObject<engine::Node> m_headPicNode, m_levelNode;
    CCSafeObject<engine::Label> m_nameText, m_nunText;
};
