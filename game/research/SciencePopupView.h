#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/models/city/ScienceInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// One piece of research: what its next level brings and takes, and the buttons that begin, hasten or buy it.
class SciencePopupView : public PopupBaseView {
public:
    static SciencePopupView* create(int researchId) { return engine::makeInitialised<SciencePopupView>(researchId); }
    bool init(int researchId);

    /// The button that begins this research, while it can be tapped; else null.
    engine::Node* getGuideNode(int researchId) const;

private:
    enum class Mode { Ready, Running, LevelDue, Complete, Locked };

    void bindLayout(engine::LayoutBinder& layout) override;

    const ScienceItemInfo& research() const;
    Mode currentMode() const;
    bool isUnderWay() const { return m_mode == Mode::Running || m_mode == Mode::LevelDue; }
    int secondsLeft() const;

    void updateInfo();
    void showValues();
    /// Lists what the research needs.
    void onUpdateRes();
    /// Shows the parts that fit the research's state.
    void onChangeBG();
    void onSecond(float);
    void showTimeAndPrice();
    int price() const;

    void onResearchBtnClick();
    void offerItems();
    /// Begins the research.
    void lastResearch();
    void onInstantClick();
    void buyLevel();
    void buyTimeLeft();
    void closeAfterRequest();

    Sheets m_sheets{Sheet::common(5)};
    int m_researchId = 0;
    Mode m_mode = Mode::Ready;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_picNode, m_nextNode, m_infoNode, m_infoList, m_btnNode, m_timeBarNode;
    CCSafeObject<engine::NineSlice> m_bigBG;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel, m_barLabel, m_curLabel, m_curNumLabel, m_nextLabel, m_nextNumLabel,
        m_maxMsgLabel, m_timeLabel, m_btnMsgLabel, m_inBtnGoldNum;
    CCSafeObject<engine::ProgressBar> m_bar, m_timeBar;
    CCSafeObject<engine::ControlButton> m_instantBtn, m_upBtn;
};
