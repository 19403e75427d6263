#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

/// A relic, and how deep it may be explored.
class MonsterDetailView : public PopupBaseView {
public:
    /// Null for a tile that is not known.
    static MonsterDetailView* create(int tile) { return engine::makeInitialised<MonsterDetailView>(tile); }
    bool init(int tile);

    engine::Node* getGuideNode(std::string_view) const { return m_buttons[0]->isEnabled() ? m_buttons[0].get() : nullptr; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForAttempts();
    void showCost();
    /// The seconds until the relic vanishes; below 0 when it is gone.
    int64_t secondsLeft() const;
    void updateView(int tile);
    /// Shows each second how long the relic stays, leaves one that is gone, and goes on to the exploration when the army has
    /// come.
    void updateViewTime();
    void setButtonState();

    template <int level>
    void onClickButton();
    void onClickButtonyiji();  // explores
    void openMarchPanel(int level);
    void yijiguan();  // closes the view

    int m_index = 0;
    int m_level = 1;
    Sheets m_sheets{Sheet::common(4), Sheet::common(206)};
    std::array<CCSafeObject<engine::ControlButton>, 4> m_buttons;  // by level
    CCSafeObject<engine::ControlButton> m_buttonyiji;
    // In these names "yiji" is the relic, "zhanli" the power that it takes, and "xiaohao" the price.
    CCSafeObject<engine::Label> m_progressLabel, m_countText, yiji_zhanli, yiji_xiaohao_txt;
    CCSafeObject<engine::Node> m_bg, yiji_xiaohao_icon;
};
