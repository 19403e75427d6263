#pragma once

#include "game/hud/HudNodes.h"
#include "game/ui/popups/PopupBaseView.h"

class HudQuestBar;

/// What is seen of the HUD: in each scene, around each kind of full view, and as long as a new player has still to learn of it.
class HudAreas : public engine::Object {
public:
    HudAreas(const HudNodes& nodes, HudQuestBar& questBar);

    void onSceneChanged(int scene);
    void showPopupView(HudTitle title);
    /// Takes the title bar's ground and the bottom bar away, or brings them back.
    void hidePopupBG();
    void UIHide();
    void UIMove(bool in);
    void showResourceBar(bool visible);
    /// Shows the badges in the place of the militia.
    void showBadges(bool visible);
    void showUIQuestNode(bool allowed);
    void CheckGuideUIShow();

private:
    void showWorld();
    void showBattle();
    void showTitle(HudTitle title);
    void showWayBackOnly();
    void showBottomBarOnly();
    void showNothing(bool isWorldBare);
    void showButtonsOfTitle(HudTitle title);
    void hideScene();
    void offerWayHome(bool home);
    void raiseGold(bool isOnTitle);

    const HudNodes& m_nodes;
    HudQuestBar& m_questBar;
    /// A part that slides out of the window, and where it stands when it is in.
    struct Sliding {
        std::string_view name;
        float way;
        engine::Vec2 home;
    };
    std::array<Sliding, 4> m_sliding{
        {{"m_upNode", 200, {}}, {"m_goldLayer", 200, {}}, {"m_mainControlNode", -150, {}}, {"m_UIQuestNode", -220, {}}}};
    bool m_isIn = true;
    bool m_mayShowQuests = true;
};
