#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Invites the player into the game's group at QQ.
class QQGroupJoinView : public PopupBaseView {
public:
    static QQGroupJoinView* create() { return engine::makeInitialised<QQGroupJoinView>(); }
    bool init();
    static bool isOffered();
    /// Has QQ open a group, or tells the player that it could not.
    static void join(const std::string& group);

    // Nothing in the game calls these.
    engine::Node* getGuideNode(std::string_view area) const { return area == "end" ? m_closeBtn.get() : m_panel.get(); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void gotoJoinQQGroup();

    CCSafeObject<engine::Node> m_panel;
    CCSafeObject<engine::ControlButton> m_closeBtn;
};
