#pragma once

#include "engine/draw/Label.h"
#include "engine/widgets/ControlButton.h"
#include "game/buildings/RequirementRow.h"

/// A requirement in the price lists of rooms, research and villages. Its middle is its origin.
class UpgradeCellNew : public RequirementRow {
public:
    static UpgradeCellNew* create(int kind, int id, int64_t amount, bool compact) {
        return engine::makeInitialised<UpgradeCellNew>(Requirement{kind, id, amount}, compact);
    }
    bool init(const Requirement& requirement, bool compact);

private:
    void show() override;
    void showPicture();

    CCSafeObject<engine::Node> m_picturePlace, m_yes, m_no;
    CCSafeObject<engine::Label> m_text, m_offer;
    CCSafeObject<engine::ControlButton> m_button;
};
