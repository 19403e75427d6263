#pragma once

#include "engine/layout/Layout.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/buildings/upgrade/NextLevelBenefits.h"

#include <string_view>

/// A row that tells what a building brings: an icon, a name and a number, and what will be added to it.
class BuildResCell : public engine::Node, private engine::LayoutOwner {
public:
    /// Rows above 0 have a button that explains them, if there is anything to say.
    enum Kind : int { Plain = 0, Capacity = 4, Percentage = 22 };

    /// The icon is that of a resource unless it names a picture. `otherText` stands instead of the number.
    static BuildResCell* create(int resource, std::string_view name, int64_t value, std::string_view icon,
                                std::string_view otherText, int kind) {
        return engine::makeInitialised<BuildResCell>(resource, name, value, icon, otherText, kind);
    }
    /// What the next level brings.
    static BuildResCell* of(const NextLevelBenefits::Row& benefit);
    bool init(int resource, std::string_view name, int64_t value, std::string_view icon, std::string_view otherText, int kind);

    /// Puts a text right behind the number.
    void setOtherInfo(std::string_view text);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onHelpBtnClick();

    int m_kind = Plain;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_nameLabel, m_valueLabel, m_addLabel;
    CCSafeObject<engine::ControlButton> m_helpBtn;
};
