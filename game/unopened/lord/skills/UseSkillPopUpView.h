/*
 * Declares a popup that keeps one chosen skill and swaps two panels, one to use the skill and one
 * for its result. The choice and the timer both lead to updateCDTime, and the button to
 * onUseClick, which picks the way on.
 */
#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// The lord's active skills in a strip, and above it the one that the player has chosen.
class UseSkillPopUpView : public PopupBaseView {
public:
    static UseSkillPopUpView* create() { return engine::makeInitialised<UseSkillPopUpView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // Claiming every touch is what brings onTouchEnded, where a touch outside closes the view.
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;

    void onPicClick(const std::string& skillId);
    void updateCDTime();
    void showUsed(std::string_view textKey, std::string_view picture);

    // The only entry to the three methods after it; successCallBack follows once the server has
    // answered.
    void onUseClick();
    void restoreStamina();
    void goToLearn();
    void sendUseSkillCommand();
    void successCallBack(const std::string& skillId, const engine::Dictionary* params);

    Sheets m_sheets{Sheet::common(209), Sheet::common(105), Sheet::common(500)};
    std::string m_skillId;  // empty until one is tapped
    CCSafeObject<ListView> m_strip;
    // m_useSkillNode holds the chosen skill and m_useNode the result; the code shows one and hides
    // the other.
    CCSafeObject<engine::Node> m_listContainer, m_viewBg, m_clickArea, m_useSkillNode, m_useNode, m_useBgNode, m_head;
    CCSafeObject<engine::Node> m_sprL, m_sprR;
    CCSafeObject<engine::Label> m_skillName, m_descTxt, m_tipsTxt, m_useTxt;
    CCSafeObject<engine::ControlButton> m_useBtn;
};
