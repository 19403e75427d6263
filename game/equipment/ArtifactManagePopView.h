#pragma once

#include "game/base/CCSafeObject.h"
#include "game/equipment/ArtifactBoard.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

class ListView;
class ToolInfo;

/// Sets an artifact up in a village, where it yields for a time; its second tab combines artifacts.
class ArtifactManagePopView : public PopupBaseView {
public:
    /// Null when the player has no village there.
    static ArtifactManagePopView* create(int tile) { return engine::makeInitialised<ArtifactManagePopView>(tile); }
    bool init(int tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    /// How long the artifact at work still has; 0 when there is none.
    int64_t secondsLeft() const;
    /// How long an artifact would work in this village.
    int64_t secondsHere(const ToolInfo& artifact) const;
    void updateUI();
    /// Shows the artifact, and its time.
    void drawTool();
    void showTab(int tab);
    void choose(int itemId);
    void place(int itemId);
    void onPlaceClick() { place(m_chosenId); }
    void onCraftClick() { m_board.craft(); }
    /// Shows the artifact that was made, and what is left.
    void changeMateCnt();

    int m_buildingKey = 0, m_chosenId = 0;
    int m_drawnId = -1;
    std::vector<int> m_held;  // the best first
    ArtifactBoard m_board;
    Tabs m_tabs;
    engine::Weak<ListView> m_list;
    CCSafeObject<engine::Node> m_placingPage, m_craftingPage, m_listPlace, m_emptyNote, m_icon;
    CCSafeObject<engine::Label> m_name, m_yield, m_time;
    CCSafeObject<engine::ControlButton> m_placingTab, m_craftingTab, m_placeBtn;
};
