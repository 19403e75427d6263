#pragma once

#include "engine/scene/Scene.h"
#include "game/app/CCSafeObject.h"
#include "game/ui/PopupBaseView.h"

#include <string_view>

/// What lies around every scene: the player's resources, queues and buttons, and the titles of full views.
class UIComponent : public engine::Layer {
public:
    static UIComponent* getInstance();
    static void purgeData();

    /// Slides its parts onto the screen, or off it.
    void UIMove(bool in);
    void updateBuildState(bool refill);
    void showPopupView(HudTitle title);
    void setPopupTitleName(std::string_view title);
    /// Shows the newest line of a chat, see ChatChannel.
    void changeChatChannel(int channel);
    /// Lets the icon of a resource call attention to itself.
    void playIconByType(int type);
    /// Gold is bought in the gold store: there is no such panel.
    void showGoldBuyPanel() {}
    /// Lights the testers' button once a comment is there.
    void setTestFBFlame();

    // Where rewards fly to; empty as long as there is nothing on the screen
    CCSafeObject<engine::Node> m_woodIcon, m_stoneIcon, m_ironIcon, m_foodIcon;
    CCSafeObject<engine::Node> m_store;

    int questPromptSeconds = 0;  // since the player did something; after some, the next quest calls for attention
};
