#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/troops/training/TrainingCosts.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"

#include <optional>

/// Promotes soldiers of one type: to which rank, how many, and what it costs.
class AdvanceSoliderInfoView : public PopupBaseView {
public:
    static AdvanceSoliderInfoView* create(const std::string& soldierId) {
        return engine::makeInitialised<AdvanceSoliderInfoView>(soldierId);
    }
    bool init(const std::string& soldierId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    int64_t getMaxNum() const;
    /// What the promotion costs. Nothing while there is nobody to promote, or no type to promote to.
    std::optional<PromotionCost> cost() const;
    Shortage missing() const;
    void chooseRank(int rank);
    void changeRank(int step);
    void showArrows();
    void showCosts();

    void onPromoteClick();
    void promote();

    SoldierSheets m_sheets;
    std::string m_sourceId, m_targetId;
    int m_targetRank = 0;
    CCSafeObject<CountSlider> m_count;
    CCSafeObject<engine::Node> m_sourceIcon, m_targetIcon, m_lower, m_higher, m_sliderNode, m_gearNode, m_gearIcon;
    CCSafeObject<engine::Label> m_sourceName, m_targetName, m_most, m_wood, m_gearName, m_gear;
    CCSafeObject<engine::ControlButton> m_promoteButton;
};
