#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/buildings/upgrade/RequirementRow.h"

#include <string_view>

/// A requirement in the price lists of single buildings and of new ground. Its origin is the middle of its left edge.
class UpgradeCell : public RequirementRow, private engine::LayoutOwner {
public:
    static UpgradeCell* create(const Requirement& requirement, bool compact) {
        return engine::makeInitialised<UpgradeCell>(requirement, compact);
    }
    static UpgradeCell* create(int kind, int id, int64_t amount, bool compact) { return create({kind, id, amount}, compact); }
    bool init(const Requirement& requirement, bool compact);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void show() override;
    void showPicture();
    void blink();

    CCSafeObject<engine::Node> m_picNode, m_yesSprite, m_noSprite, m_rectPic;
    CCSafeObject<engine::Label> m_nameLabel, m_valueLabel, m_value2Label, m_btnLabel;
    CCSafeObject<engine::ControlButton> m_btn;
};

/// The title of such a list, or of a part of it.
class UpgradeTitleCell : public engine::Node, private engine::LayoutOwner {
public:
    static UpgradeTitleCell* create(std::string_view title) { return engine::makeInitialised<UpgradeTitleCell>(title); }
    bool init(std::string_view title);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Label> m_titleLabel;
};
