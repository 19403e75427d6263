#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/popups/PopupBaseView.h"

#include <array>
#include <optional>

/// The academy's first screen: the categories of research, and what is being researched.
class ScienceListView : public PopupBaseView {
public:
    static ScienceListView* create(int buildingKey) { return engine::makeInitialised<ScienceListView>(buildingKey); }
    bool init(int buildingKey);

    /// Fades out and opens the tree of a slot, from 1. An empty slot does nothing or, if forced, closes the view.
    void playClose(int slot, bool force);
    /// A category's button; null while the view is not shown.
    engine::Node* getGuideNode(std::string_view categoryId) const;

    void goBack() override;

private:
    struct Slot {
        int category = 0;
        CCSafeObject<engine::Node> button, icon, glow;
        CCSafeObject<engine::Label> name;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void updateInfo();
    void playCircleGlow();
    void showRunningResearch();
    /// Leaves, or opens what was chosen.
    void AnimationClose();
    /// Opens the research that is under way.
    void onClearCDClick();
    template <int slot>
    void onCategoryClick();

    Sheets m_sheets{Sheet::common(5), Sheet::common(8), Sheet::newUI(5)};
    std::optional<int> m_selected;  // the slot that the view fades out for, from 1; 0 to go back
    std::array<Slot, 4> m_slots;

    CCSafeObject<engine::Node> m_fireNode1, m_fireNode2, m_sceinceNode, m_hintText;
    CCSafeObject<engine::Label> m_nameText, m_descriptionText, m_timeText;
    CCSafeObject<engine::ProgressBar> m_progrossBar;
};
