#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class CommandBase;
class NetResult;

/// The event that counts points: how the player stands, his targets, the ways to score and what the best win.
class ActivityBeginView : public PopupBaseView {
public:
    static ActivityBeginView* create() { return engine::makeInitialised<ActivityBeginView>(); }
    bool init();

    /// A stage of the event: when the event has begun, and the number of the stage.
    using Stage = std::pair<int64_t, int64_t>;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    enum Tab : size_t { Score, StageRank, TotalRank };

    void ask(CommandBase* command, engine::Callback* onSuccess);
    void onFailure(NetResult* result);
    void askForEvent();
    void updateEventData();
    void updateTime();
    void clearStage();

    void getServerData(NetResult* result);
    void showTargets(const engine::Array& targets, int64_t score);
    void showRewards();
    void markTab(Tab tab);
    void goToTab(Tab tab);

    /// Lists past winners.
    void onClickHistory();
    /// Lists the player's own scores.
    void onClickRecord();
    /// Lists the stage's prizes.
    void onClickRankReward();
    /// Lists the prizes of the whole event.
    void onClickReward();
    void onTargetInfoClick();
    /// Explains what earns points.
    void onInfoBtnClick();
    /// Explains the stage's prizes.
    void onInfoBtn2Click();
    /// Explains the whole event's prizes.
    void onInfoBtn3Click();

    Sheets m_sheets{Sheet::common(4)};
    std::vector<std::string> m_earnIds;
    std::array<int, 3> m_tabRows{};  // where the list goes for each tab
    bool m_isWaiting = false;
    Stage m_shownStage;
    CCSafeObject<ListView> m_list;
    /// `m_tab1` to `m_tab3` tell the score, the stage's rank, and that of the whole event.
    CCSafeObject<engine::NineSlice> m_clickNode, m_tab1, m_tab2, m_tab3;
    CCSafeObject<engine::Label> m_titleTxt, m_timeTxt, m_sorceTxt, m_sorceNum, m_rankTxt, m_rankNum, m_totalRankTxt,
        m_totalRankNum, m_totalRankTip;
    CCSafeObject<engine::Node> m_funList, m_lines, m_targetNode, m_targets, m_earnNode, m_titleNode2, m_titleNode3, m_bottomFix;
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::ControlButton> m_btnRankReward, m_btnReward;
};
