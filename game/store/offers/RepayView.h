#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/store/offers/RepayController.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The event that pays back for purchases: the player's points on a bar, and what each step brings.
class RepayView : public PopupBaseView {
public:
    static RepayView* create() { return engine::makeInitialised<RepayView>(); }
    bool init();

    HudTitle hudTitle() const override { return HudTitle::Lottery; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refresh();
    void showBar(int oldPoints);
    void onTimer();
    void onTipClick();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_lblPointNum, m_lblTime, m_lblDes;
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Node> m_nodePoints, m_nodeRewards;
};

/// Adds a step and its rewards to a list, titled by its points and its number.
void addRepayStep(ListRows& rows, const RepayRewardStruct& step, int index);
/// Adds a step with texts of its own.
void addRepayStep(ListRows& rows, const RepayRewardStruct& step, const std::string& title, const std::string& caption);
