#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/base/CCSafeObject.h"
#include "game/common/prices/QuotedPrice.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

/// A general's trees of skills, opened at one of them. Those of a general who is not the player's are only to be looked at.
class GeneralSkillListPopUpView : public PopupBaseView {
public:
    /// Whether talents are still closed to the player, who is told then at which level they open.
    static bool tellIfNotOpenYet();
    /// A skill that is named is scrolled to.
    static GeneralSkillListPopUpView* create(const std::string& generalUid, const std::string& abilityId,
                                             const std::string& skillId = {}) {
        return engine::makeInitialised<GeneralSkillListPopUpView>(generalUid, abilityId, skillId);
    }
    /// The trees of somebody else's general, as a report tells them.
    static GeneralSkillListPopUpView* createForStranger(GeneralInfo* stranger, const std::string& abilityId);
    bool init(const std::string& generalUid, const std::string& abilityId, const std::string& skillId);

    /// Finds a node for the tutorial: "tab1", "tab2" or the id of a skill.
    engine::Node* getGuideNode(std::string_view name) const;
    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showState();
    void onExit() override { save(); }

    /// The player's general whose trees are shown; null for somebody else's.
    GeneralInfo* general() const;
    GeneralInfo* shownGeneral() const;
    /// Where the tree on show stands among those that the general may still choose.
    std::optional<int> offerIndex() const;

    void onTabClick(int tab);
    void showTab(int tab);
    void refresh(float = 0);
    void showPoints();
    void showFreePoints(int points);
    void showResetCost();
    void save();

    void onSkillReset();
    void chooseAbility(int index);
    void askToReset();
    void confirmReset();
    void onResetDone();
    void startCountUp(float);
    void countUp(float = 0);

    std::string m_generalUid, m_abilityId;
    CCSafeObject<GeneralInfo> m_stranger;
    bool m_isDirty = false;  // a level has changed since the tree was saved
    QuotedPrice m_resetPrice{0};
    int m_countedPoints = 0, m_countsLeft = 0;  // while the free points count up after a reset
    Tabs m_tabs;
    Sheets m_sheets{Sheet::common(100), Sheet::common(7), Sheet::common(105)};
    std::vector<CCSafeObject<engine::ControlButton>> m_tabButtons{3};
    std::array<CCSafeObject<engine::Label>, 3> m_tabTexts, m_tabValues;
    CCSafeObject<engine::ScrollView> m_container;
    CCSafeObject<engine::ControlButton> m_skillResetBtn;
    CCSafeObject<engine::Label> m_expTxt, m_btnReseValue;  // the free points; the price of a reset
    CCSafeObject<engine::Node> m_parNode, m_aniContainer, m_resetNode, m_bNode;
};
