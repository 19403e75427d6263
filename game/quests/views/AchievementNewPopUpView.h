#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/models/quests/QuestInfo.h"
#include "game/ui/lists/ListView.h"

/// The page of the quests: the recommended one, the chest that claimed quests fill, and the side quests.
class AchievementNewPopUpView : public CCAniNode {
public:
    static AchievementNewPopUpView* create(engine::Size room) { return engine::makeInitialised<AchievementNewPopUpView>(room); }
    bool init(engine::Size room);

    /// Finds a node for the tutorial, and lets that go on when it asks for "AC_reward" with nothing to claim.
    engine::Node* getGuideNode(std::string_view area);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refresh(); }
    void refresh();
    void updateRecommended();
    void showRecommended();
    void showHeadlineReward();
    void showStage();
    void showStageRewards();
    void playDrop(int type);
    void autoGuide(float);

    void onRewardBtnClick();
    void onClaimEnded();
    void onGoInfoBtnClick();
    void onClickStageBtn();

    CCSafeObject<QuestInfo> m_quest;  // the recommended one
    bool m_isTurning = false;         // its card turns over to the next
    bool m_isAutoGuiding = false;
    Sheets m_sheets{Sheet::common(11), Sheet::common(101)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_recommandBG, m_questNode, m_headNode, m_rewardIcon, m_stageNode, m_stageMoveNode, m_particleNode,
        m_boxIconNode, m_listContainer;
    CCSafeObject<engine::Label> m_descTxt, m_progressTxt, m_rewardNum, m_stageStartLabel, m_stageEndLabel, m_stageCurLabel,
        m_noQuestText, m_allDoneText;
    CCSafeObject<engine::ProgressBar> m_progress, m_stagePro;
    CCSafeObject<engine::ControlButton> m_btnReward, m_stageBtn;
};
