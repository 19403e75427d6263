#pragma once

#include "engine/scene/Node.h"
#include "game/ui/sheets/Sheets.h"

/// The picture of something that a building's level opens. It tells more when it is tapped.
class UnLockItemCell : public engine::Node {
public:
    static constexpr float width = 180;

    static UnLockItemCell* create(int buildingType, const std::string& id) {
        return engine::make<UnLockItemCell>(buildingType, id);
    }
    UnLockItemCell(int buildingType, const std::string& id);
    void showTip() const;

private:
    Sheets m_sheets;
    std::string m_id, m_icon;
};
