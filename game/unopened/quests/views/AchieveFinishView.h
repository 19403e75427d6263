#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells that a quest is finished, and offers its reward.
class AchieveFinishView : public PopupBaseView {
public:
    static AchieveFinishView* create(const std::string& questId) { return engine::makeInitialised<AchieveFinishView>(questId); }
    bool init(const std::string& questId);

    HudTitle hudTitle() const override { return HudTitle::AchievementDone; }

    // Nothing in the game calls these.
    /// Closes by flying to the HUD's quest bar.
    void closehandle();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void keypressedBtnOk();
    void keyPressedBtnCancel() { close(); }
    void close();

    std::string m_questId;
    CCSafeObject<engine::Node> m_mainNode;
    CCSafeObject<engine::Label> m_nameTxt;
};
