#pragma once

#include "game/base/CCSafeObject.h"
#include "game/items/rewards/Reward.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/popups/PopupBaseView.h"

/// One reward in a list: its picture, its name and how many.
class BoxInfoCell : public ListRow {
public:
    BoxInfoCell() { setLayout("BoxInfoCell"); }
    void setData(const Reward& reward);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_icon;
    CCSafeObject<engine::Label> m_infoTTF, m_numTTF;
};

/// Base of the popups that list rewards above one button. A tap beside them closes them.
class RewardListPopup : public PopupBaseView {
public:
    void setbuttonVisible(bool visible) { m_okBtn->setVisible(visible); }
    /// Sets what the button does before it closes the popup.
    void setCallback(std::function<void()> onOk, std::string_view title);

protected:
    bool initList();
    void bindLayout(engine::LayoutBinder& layout) override;
    virtual void onOkClick();

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    /// `m_vipShuoming` explains a VIP level's rewards; `m_vipLv` is the title.
    CCSafeObject<engine::Node> m_touchNode, m_listNode, m_vipShuoming;
    CCSafeObject<engine::Label> m_vipLv;
    CCSafeObject<engine::ControlButton> m_okBtn;

private:
    std::function<void()> m_onOk;
};

/// Lists what a chest, a VIP level or a day of signing in gives.
class RewardShowInfoView : public RewardListPopup {
public:
    /// `mode` chooses another title, see `openForVipLevel` and `openForDay`.
    static RewardShowInfoView* create(const std::vector<Reward>& rewards, int mode = 0) {
        return engine::makeInitialised<RewardShowInfoView>(rewards, mode);
    }
    bool init(const std::vector<Reward>& rewards, int mode);

    // Open the list only to look at, without its button
    static void openForVipLevel(int level, const std::vector<Reward>& rewards) { openToLook(rewards, level); }
    static void openForDay(int day, const std::vector<Reward>& rewards) { openToLook(rewards, beforeDays + day); }

private:
    static constexpr int beforeDays = 100;  // the modes up to here are VIP levels, and then the days of signing in

    static void openToLook(const std::vector<Reward>& rewards, int mode);
};
