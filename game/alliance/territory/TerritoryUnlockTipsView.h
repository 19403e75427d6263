/*
 * Declares a popup that is made through create from a fortress's name and number, and that shows
 * its conditions in up to three rows of the same build.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

#include <array>

/// How far the player's alliance is from unlocking one of its fortresses.
class TerritoryUnlockTipsView : public PopupBaseView {
public:
    static TerritoryUnlockTipsView* create(const std::string& name, int number) {
        return engine::makeInitialised<TerritoryUnlockTipsView>(name, number);
    }
    bool init(const std::string& name, int number);

private:
    struct Condition {
        void show(const char* words, const char* picture, int64_t reached, int64_t required);

        CCSafeObject<engine::Node> node, icon;
        CCSafeObject<engine::Label> demand, share;
        CCSafeObject<engine::ProgressBar> bar;
    };

    void bindLayout(engine::LayoutBinder& layout) override;

    Sheets m_sheets{Sheet::common(504)};
    // The order counts: members, power, research. init unpacks them by position, and bindLayout
    // ties them to the layout's numbers 1 to 3.
    std::array<Condition, 3> m_conditions;
    CCSafeObject<engine::Label> m_titleLabel;
    CCSafeObject<engine::Node> m_touchNode;
};
