/*
 * Binds a popup to one quest, which create hands to init and which is not exchanged later.
 */
#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/models/quests/QuestInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// One quest in full, with all its rewards.
class AchievementDetailPopUpView : public PopupBaseView {
public:
    static AchievementDetailPopUpView* create(QuestInfo* quest) {
        return engine::makeInitialised<AchievementDetailPopUpView>(quest);
    }
    bool init(QuestInfo* quest);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    // Draws anew on each entering, since the quest may have moved on while the view was off the
    // screen.
    void onEnter() override { refresh(); }
    void refresh();
    void onRewardBtnClick();
    void claim();

    // Set once in init and not null after it has succeeded; refresh and the button's handlers rely
    // on that.
    CCSafeObject<QuestInfo> m_quest;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_titleTxt, m_nameText, m_progressTxt, m_descTxt;
    CCSafeObject<engine::Node> m_headNode, m_rewardListNode;
    CCSafeObject<engine::ProgressBar> m_progress;
    CCSafeObject<engine::ControlButton> m_rewardBtn;
};
