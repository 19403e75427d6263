#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"

/// A row that tells what a building brings: an icon, a name and a number, and what the next level adds to it.
class BuildResCell : public engine::Node, private engine::LayoutOwner {
public:
    using Row = NextLevelBenefits::Row;

    static BuildResCell* create(const Row& row) { return engine::makeInitialised<BuildResCell>(row); }
    bool init(const Row& row);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Puts a text right behind the number.
    void setOtherInfo(std::string_view text);
    void onHelpBtnClick();

    std::string_view m_help;  // key of the text; empty where there is nothing to say
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_nameLabel, m_valueLabel, m_addLabel;
    CCSafeObject<engine::ControlButton> m_helpBtn;
};
