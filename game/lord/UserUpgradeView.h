#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Tells the player of his new level, and what all levels have brought since the last that he was told of. The view may have to
/// wait, and therefore adds that up when it comes to the screen.
class UserUpgradeView : public PopupBaseView {
public:
    static UserUpgradeView* create() { return engine::makeInitialised<UserUpgradeView>(); }
    bool init();
    bool isLevelUp() const override { return true; }
    /// Makes room, to be told again.
    void postpone();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void tellOfLevels();
    void showGains();
    void showGifts();
    void fitPanel(int rows);
    void playLvParticle(float);
    void playGiftAnim(float);

    /// Closes the view.
    void onRewardBtnClick();
    /// Leads to the gifts for levels.
    void onGoLevelGift();
    void onShareBtnClick();
    void shareSuccess() { scheduleOnce(&UserUpgradeView::delayClose, 0.12f); }
    void delayClose(float);
    void endSharing(float = 0) { m_shareWheel = nullptr; }

    int m_lastTold = 0, m_level = 0;
    bool m_hasCelebrated = false;  // taps count from the first firework on
    CCSafeObject<engine::Object> m_shareWheel;
    Sheets m_sheets{Sheet::common(11), Sheet::common(104), Sheet::common(105)};
    CCSafeObject<engine::Node> m_panel, m_hatAnimNode, m_LvAnimNode, m_rewardlist, m_footNode, m_likeNode;
    CCSafeObject<engine::NineSlice> m_buildBG, m_kuangBG;
    CCSafeObject<engine::Label> m_lvLabel, m_powNumLabel, m_skillNumLabel;
    CCSafeObject<engine::ControlButton> m_giftBtn, m_fbShareBtn;
};
