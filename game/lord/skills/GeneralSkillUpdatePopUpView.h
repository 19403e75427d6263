/*
 * Declares the popup for a single skill. The GeneralSkillInfo it is given is shared with the list
 * that opened it, so levels raised here are seen there as well; m_firstLevel is what lets onExit
 * notice such a change.
 */
#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// One skill of the lord: what it brings, and the buttons that spend points on it.
class GeneralSkillUpdatePopUpView : public PopupBaseView {
public:
    static GeneralSkillUpdatePopUpView* create(GeneralSkillInfo* skill) {
        return engine::makeInitialised<GeneralSkillUpdatePopUpView>(skill);
    }
    bool init(GeneralSkillInfo* skill);

    engine::Node* getGuideNode(std::string_view name);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;

    // Also true for a level above the maximum, so raise cannot add a negative number of levels.
    bool isMastered() const { return m_skill->totalPoint >= m_skill->maxLv; }
    int freePoints() const;
    void showButtons();
    void showLevel();
    void showValue();
    void raise(int mostLevels);
    void onSaveEnded(const std::string& skillId);

    void onUpdateClick();
    // maxLv is just an upper bound here; raise cuts it down to the levels left and the free
    // points.
    void Btntianfujiaman() { raise(m_skill->maxLv); }
    void Btntianfuguanbi();

    CCSafeObject<GeneralSkillInfo> m_skill;
    int m_firstLevel = 0;
    Sheets m_sheets{Sheet::common(7), Sheet::common(105)};
    CCSafeObject<engine::NineSlice> m_clickArea;
    CCSafeObject<engine::Label> m_titleText, m_numTxt, m_descriptionText, m_lvText, m_nextLVText, m_arrow, m_curProTxt, m_addTxt,
        m_needsText;
    CCSafeObject<engine::ControlButton> m_tianfuGuanbi, m_updateBtn, m_tianfuJiaman;
    CCSafeObject<engine::Node> m_picContainer, m_proNode;
    CCSafeObject<engine::ProgressBar> m_nextPro, m_progress;
};
